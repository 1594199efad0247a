#pragma once
#include <stdlib.h>

#include "engine/draw/app_window.h"

namespace velden {

// For tests that really draw: 200 pixels wide and high, and needs no screen. All tests share it, because its context
// has to stay the current one, and the driver leaks when it is unloaded.
inline AppWindow& OffscreenWindow() {
  static auto* window = [] {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    auto* made = new AppWindow({.title = "test", .width = 200, .height = 200});
    unsetenv("SDL_VIDEODRIVER");
    return made;
  }();
  return *window;
}

}  // namespace velden
