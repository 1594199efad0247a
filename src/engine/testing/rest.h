// Waiting until nothing on the screen moves any more, loops aside.
#pragma once
#include <string>

namespace velden {

class Stage;

bool WaitForRest(Stage& stage, int mostFrames = 150, double secondsPerFrame = 1.0 / 60);  // false: it still moves

// Stage::Look in a few long frames, for a road that meets a hundred screens which are known to have arrived.
// Missing content is left to the next Look.
void Glance(Stage& stage, const std::string& name);

}  // namespace velden
