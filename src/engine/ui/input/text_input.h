// Connects the window's keyboard with the text fields.
#pragma once
#include "engine/draw/shapes.h"

namespace velden {

class AppWindow;

struct TextInput {
  static void Connect(AppWindow* window);  // once, by the loop that runs the frames; without a window, tests type
  static void Open(const Area& area);      // pixels; where the player types
  static void Close();
};

}  // namespace velden
