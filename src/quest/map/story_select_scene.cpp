// The scene "QuestStorySelect": loads what the map and the quest lists need, and shows them.
#include "api/quest/quest_request.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "master/arena/arena_quests.h"
#include "master/loading.h"
#include "master/quests/commission_quests.h"
#include "master/quests/disaster_quests.h"
#include "net/web_request_manager.h"
#include "quest/map/chapter_select.h"

namespace velden {

class QuestStorySelectSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    GlobalMenuController::Instance()->Close();
    HeaderController::Instance()->On();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    Tasks loads(
        ResourceLoading::ResourceLoadCoroutine<TemplateFile>(
            "UI/QuestStory/Prefab/QuestStorySelect", Guard(this, [this](Ref<TemplateFile> file) { _screens = file; })),
        MasterLoading::ParallelMasterLoad(this, Tables::Loads()),
        PreloadPictures(*this, {"UI/QuestStory/Image/world", "UI/QuestStory/Atlas", "UI/QuestCommon/Atlas"}));
    // After a failure, which the player has been shown, the old list serves.
    loads.Add(WebRequestManager::OrderExecute(this, QuestRequest::OverdueLists()).IgnoringResult());
    StartTask(WaitCoroutines(std::move(loads), [this] { Init(); }));
  }
  void Kill() override { Tables::Release(); }

 private:
  template <class... Table>
  struct SceneTables {
    static Tasks Loads() { return MasterLoading::MstDataLoads<Table...>(); }
    static void Release() { (Table::Instance().Release(), ...); }
  };
  using Tables = SceneTables<MasterQuestCommissionStatement, MasterQuestBattleArenaQuest,
                             MasterQuestDodevoDidivaDisasterQuest, MasterQuestDodevoDidivaDisasterNode>;

  void Init() {
    if (_screens) {
      GameObject& screens = *Templates::Create(*_screens);
      DrawWithUICamera(screens);
      screens.GetInChildren<ChapterSelectController>().front()->Begin();
    }
    FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  }

  Ref<TemplateFile> _screens;
};
VELDEN_COMPONENT(QuestStorySelectSceneController)

}  // namespace velden
