#include "modes/tower/screen_scene.h"

#include "engine/objects/templates.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/ui_camera.h"

namespace velden {

Task TowerScreenScene::Load() {
  UseUICamera(*Templates::Create("UI/Tower/Prefab/TowerBg"));
  if (co_await Build()) co_return;
  StayCovered();
  SceneHistory::LoadPreviousScene(this);
}

}  // namespace velden
