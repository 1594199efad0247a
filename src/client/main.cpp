#include <cstdlib>
#include <stdexcept>

#include "engine/app/app.h"
#include "frame/scenes/scene_history.h"
#include "launch/launcher.h"
#include "tools/debug_menu/debug_menu.h"

// velden [SCENE]: the game, or one of the scenes in content/scenes/DesignCheck/.
int main(int count, char** arguments) {
  velden::String first = count > 1 ? arguments[1] : "Launch";
  return velden::RunApp({
      .title = "Varnholt",
      .icon = "UI/Title/Image/maker.png",  // the logo's egg
      .begin =
          [first](velden::World&) {
            if (!velden::SceneHistory::SceneExists(first)) throw std::runtime_error("there is no scene " + first.str());
            velden::LaunchState& launch = *velden::Launcher::state;
            if (std::getenv("VELDEN_DEBUG")) launch.hasDebugTools = true;
            launch.onLaunched = velden::DebugMenu::Install;
            velden::Launcher::Launch(first);
          },
  });
}
