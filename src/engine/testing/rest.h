// Waits until nothing on the screen moves any more, apart from loops.
#pragma once
#include <string>

namespace velden {

class Stage;

bool WaitForRest(Stage& stage, int mostFrames = 150, double secondsPerFrame = 1.0 / 60);  // false: it still moves

// Stage::Look in a few long frames, for a road that visits a hundred screens and knows that they have arrived. Missing
// content is left for the next Look to report.
void Glance(Stage& stage, const std::string& name);

}  // namespace velden
