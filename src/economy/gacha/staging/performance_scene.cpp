// The scene "GachaPerformance", which presents a draw's results before the result screen.
#include "economy/gacha/gacha_common.h"
#include "engine/objects/templates.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/controller.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"

namespace velden {

class GachaPerformanceSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    GachaCommon::FindOrCreate();
    HeaderController::Instance()->Off();
    GlobalMenuController::Instance()->Wait();
    // TODO: create the GachaPerformanceTimelineController, which plays the presentation, calls DestroyGachaScreenshot
    // once its first set is loaded, and goes on to the result.
    ExSceneManager::LoadScene(this, "GachaResult", ExSceneManager::FADE_TIME::SUPER_SHORT);
  }
};
VELDEN_COMPONENT(GachaPerformanceSceneController)

}  // namespace velden
