// What the next scene shall open. The record belongs to this one change: the scene takes it once, and it is gone with a
// change that fails, is replaced or leads to the title.
//
//   LoadScene(this, "Gacha", {.gachaId = banner, .isInHistory = true});
//   SceneOpening opening = TakeOpening();  // in the new scene
#pragma once
#include "frame/scenes/ex_scene_manager.h"

namespace velden {

struct SceneOpening {
  ExSceneManager::EX_PARAM page = ExSceneManager::EX_PARAM::NONE;
  String detail = "";  // what the page selects
  String gachaId = "";

  // How the change is made.
  bool fades = true, isInHistory = false, clearsHistory = false;
  ExSceneManager::FADE_TIME fadeTime = ExSceneManager::FADE_TIME::SUPER_SHORT;
  Action<> onCovered = {};
};

void LoadScene(Ptr<Component> owner, String scene, SceneOpening opening);
SceneOpening TakeOpening();
Task GoToSceneBefore(Ptr<Component> owner);  // the way out of a screen that stands in for its scene

}  // namespace velden
