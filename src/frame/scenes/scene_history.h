// What the changes of scene leave behind: which scenes the player can return to.
#pragma once
#include "basics/date_time.h"
#include "engine/values/door.h"
#include "frame/scenes/scene_opening.h"

namespace velden {

inline constinit Door<bool()> HasLoginBonus;  // one is still to be shown before the home screen

struct PastScene {
  String name;
  SceneOpening opening = {};  // when the player comes back
};

struct SceneChangeState {
  String previousScene = "";       // the scene that was left last
  bool isInHistory = false;        // the current scene's back button leads there
  std::vector<PastScene> history;  // to return to; the oldest first

  DateTime changedAt = DateTime::Now();  // when the last change of scene began
  Event<std::int32_t> onFadeOut;         // the current scene begins to fade out, over this many milliseconds
};

struct SceneHistory {
  static constinit Global<SceneChangeState> state;

  static void LoadPreviousScene(Ptr<Component> owner);
  static bool ReturnsTo(const String& sceneName);    // the latest in the history, where LoadPreviousScene leads
  static bool SceneExists(const String& sceneName);  // LoadScene ignores unknown scenes
};

}  // namespace velden
