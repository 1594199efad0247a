// The scene "GachaResult": reports the presentation that was watched, and shows the result screen.
#include "api/tutorial/tutorial_steps.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/result/result_screen.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_camera.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class GachaResultScene : public CoveredScene {
 public:
  GachaResultScene() : CoveredScene({.footer = false, .fadeTime = FadeInOut_FADE_TIME::ULTRA_SHORT}) {}

 private:
  Task Load() override {
    Ptr<GachaCommon> gacha = GachaCommon::FindOrCreate();
    auto& [banner, option, pattern, skipped] = gacha->WatchedPresentation;
    if (!banner.IsNull() && !option.IsNull())
      WebRequestManager::SendLogs({LogRequest::KpiEffectGacha({banner, option, pattern, skipped})});
    // The app may have been restarted while the tutorial's ten draws were undecided.
    if (VeldenManager::state->tutorialStep == static_cast<std::uint32_t>(EnumTutorialStep::GACHA_TEN_DRAWS_RESULT))
      co_await gacha->FetchUndecidedResult();
    auto file = co_await ResourceLoading::Load<TemplateFile>(GachaResultScreen::PREFAB);
    if (!file || !gacha->LastOption) {  // nothing to show: back to the title
      StayCovered();
      LoadScene(this, SceneName::MaintenanceCheck, {.fades = false});
      co_return;
    }
    UseUICamera(*Templates::Create(*file));
    co_await NextFrame();
  }
};
VELDEN_COMPONENT(GachaResultScene, "GachaResultSceneController")

}  // namespace velden
