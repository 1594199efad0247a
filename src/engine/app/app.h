// The program around the world: a window, and one frame after another until it is closed.
#pragma once
#include <string>

#include "engine/values/callback.h"

namespace velden {

class World;

struct AppSettings {
  std::string title;
  std::string icon;      // a PNG file in the app's content
  Action<World&> begin;  // before the first frame: usually asks for the first scene
};

// Runs the app until it is closed, and gives the exit code.
int RunApp(const AppSettings& settings);

}  // namespace velden
