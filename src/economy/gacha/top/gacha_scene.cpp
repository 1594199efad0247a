// The scene "Gacha": fetches the banners, and shows the top screen.
#include "api/gacha/gacha_request.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/gacha_screen.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "master/loading.h"
#include "master/quests/disaster_quests.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class GachaScene : public CoveredScene {
 public:
  GachaScene() : CoveredScene({.header = true}) {}
  void Initialize() override {
    OpenList::EntryOf(gameObject()).back = [this] {
      GachaCommon::FindOrCreate()->StopGachaIntroduction();
      return GoToPreviousScene(this);
    };
  }
  // The disasters' nodes stay: home and the footer read them too.
  void CleanUp() override { MasterQuestDragonHeavenDisasterQuest::Instance().Release(); }

 private:
  Task Load() override {
    StartedTask tables = StartTask(MasterLoading::LoadTables(
        this, MasterLoading::LoadTasksOf<MasterQuestDragonHeavenDisasterQuest, MasterQuestDragonHeavenDisasterNode>()));
    // After a failure, of which the player has been told, the screen shows the last known banners.
    auto banners = IsInTutorial() ? GachaRequest::TutorialBanners() : GachaRequest::Banners();
    co_await WebRequestManager::RunInOrder({banners}).IgnoringResult();
    co_await tables;

    Ptr<GachaCommon> gacha = GachaCommon::FindOrCreate();
    String asked = TakeOpening().gachaId;
    gacha->SelectBanner(asked.IsNullOrEmpty() ? gacha->CurrentBannerId : asked);
    OpenOnReturn([gacha] { return SceneOpening{.gachaId = gacha ? gacha->CurrentBannerId : ""}; });

    TemplateFile top = *co_await ResourceLoading::Load<TemplateFile>(GachaScreen::PREFAB);
    StayCovered();  // until it has made its stage
    UseUICamera(*Templates::Create(top));
  }
};
VELDEN_COMPONENT(GachaScene, "GachaSceneController")

}  // namespace velden
