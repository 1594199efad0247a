// What the changes of scene leave behind: which scenes the player can return to.
#pragma once
#include "basics/date_time.h"
#include "engine/values/door.h"
#include "frame/scenes/scene_opening.h"

namespace velden {

inline constinit Door<bool()> HasLoginBonus;  // one is still to be shown before the home screen

struct LeftScene {
  String name;
  SceneOpening opening = {};  // when the player comes back
};

struct SceneChangeState {
  String PreviousSceneName = "";   // the scene that was left last
  bool isInHistory = false;        // it is returned to from the one that is shown
  std::vector<LeftScene> History;  // to return to; the oldest first

  DateTime changedAt = DateTime::Now();  // has a new day begun since?
  Event<std::int32_t> onFadeOut;         // the scene that is shown begins to fade, for so many milliseconds
};

// Formerly ExSceneManager.
struct SceneHistory {
  static constinit Global<SceneChangeState> state;

  static void LoadPreviousScene(Ptr<Component> owner);
  static bool ReturnsTo(const String& sceneName);  // LoadPreviousScene leads there, as the player has left it
  static bool Exists(const String& sceneName);     // asking for one that doesn't leaves the player where they are
};

}  // namespace velden
