// The size that the player has given the window, from one start to the next.
#pragma once
#include <optional>

#include "engine/draw/app_window.h"

namespace velden {

struct KeptWindowSize {
  static std::optional<WindowSize> Load();  // none: the player has never changed it
  static void Save(const WindowSize& size);
};

}  // namespace velden
