// The raw input of the frame, for the few that want more than pointer events.
#pragma once
#include "engine/draw/input.h"

namespace velden {

struct Input {
  static const FrameInput& Frame();  // with every touch on the screen, in the order of their coming
  static int TouchCount();
  static bool IsBackKeyDown();                // in this frame
  static void Feed(const FrameInput& input);  // by the window or a test, before the world's frame
};

// Turns touches into pointer events. Switched off, nobody hears of any.
struct InputDispatcher {
  static void SetEnabled(bool on);
  static bool IsEnabled();
};

}  // namespace velden
