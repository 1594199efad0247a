// Lets the window's keyboard write into the text fields.
#pragma once
#include "engine/draw/shapes.h"

namespace velden {

class AppWindow;

struct TextInput {
  static void Connect(AppWindow* window);  // once, by whoever runs the frames; without one, tests type
  static void Open(const Area& area);      // pixels; where the player types
  static void Close();
};

}  // namespace velden
