#include "modes/tower/side_scene.h"

#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"

namespace velden {

void TowerSideScene::Setup() {
  GlobalMenuController::Instance()->Close();
  HeaderController::Instance()->Off();
  FadeInOut::Instance()->ForceOut(0, 0, 0);
  StartTask(Load());
}

Task TowerSideScene::Load() {
  DrawWithUICamera(*Templates::Create("UI/Tower/Prefab/TowerBg"));
  LoadingHold loading;
  bool isBuilt = co_await Build();
  loading.Release();  // a change of scene waits for the touch blocker
  State = CONTROLLER_STATE::IDLE;
  if (isBuilt)
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  else
    ExSceneManager::LoadBackScene(this);
}

}  // namespace velden
