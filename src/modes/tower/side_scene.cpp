#include "modes/tower/side_scene.h"

#include "engine/objects/templates.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/ui_camera.h"

namespace velden {

Task TowerSideScene::Load() {
  DrawWithUICamera(*Templates::Create("UI/Tower/Prefab/TowerBg"));
  if (co_await Build()) co_return;
  StayCovered();
  ExSceneManager::LoadBackScene(this);
}

}  // namespace velden
