// Waiting until nothing on the screen moves any more, loops aside.
#pragma once

namespace velden {

class Stage;

bool WaitForRest(Stage& stage, int mostFrames = 150, double secondsPerFrame = 1.0 / 60);  // false: it still moves

}  // namespace velden
