// The scene "Gacha": fetches the banners, and shows the top screen.
#include "api/gacha/gacha_request.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/gacha_top.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "master/loading.h"
#include "master/quests/disaster_quests.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"

namespace velden {

class GachaSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    _gachaCommon = GachaCommon::FindOrCreate();
    OpenList::Of(gameObject()).way = [this] {
      _gachaCommon->StopGachaAudio();
      return GoToSceneBefore(this);
    };
    StartTask(Load());
  }
  void UpdateLoading() override {}  // Load ends it
  // The disasters' nodes stay: home and the footer read them too.
  void Kill() override { MasterQuestDodevoDidivaDisasterQuest::Instance().Release(); }

 private:
  Task Load() {
    TouchBlock block;
    Started tables = StartTask(MasterLoading::ParallelMasterLoad(
        this,
        MasterLoading::MstDataLoads<MasterQuestDodevoDidivaDisasterQuest, MasterQuestDodevoDidivaDisasterNode>()));
    // After a failure, which the player has been shown, the banners are those that were listed last.
    auto banners = IsInTutorial() ? GachaRequest::TutorialBanners() : GachaRequest::Banners();
    co_await WebRequestManager::OrderExecute(this, {banners}).IgnoringResult();
    co_await tables;

    HeaderController::Instance()->On();
    GlobalMenuController::Instance()->Close();
    if (String asked = TakeOpening().gachaId; !asked.IsNullOrEmpty()) _gachaCommon->CurrentGachaMasterId = asked;
    _gachaCommon->SelectBanner(_gachaCommon->CurrentGachaMasterId);

    Ref<TemplateFile> file;
    co_await ResourceLoading::ResourceLoadCoroutine<TemplateFile>(GachaController::PREFAB,
                                                                  [&file](Ref<TemplateFile> loaded) { file = loaded; });
    if (file)
      DrawWithUICamera(*Templates::Create(*file));
    else
      FadeInOut::Instance()->ForceIn();  // the footer leads away
    State = CONTROLLER_STATE::IDLE;
  }

  Ptr<GachaCommon> _gachaCommon;
};
VELDEN_COMPONENT(GachaSceneController)

}  // namespace velden
