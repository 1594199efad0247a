// The scene "QuestStorySelect": loads what the map and the quest lists need, and shows them.
#include "api/quest/quest_request.h"
#include "frame/scenes/covered_scene.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "master/arena/arena_quests.h"
#include "master/loading.h"
#include "master/quests/commission_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/scene_tables.h"
#include "net/web_request_manager.h"
#include "quest/map/chapter_select_screen.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class QuestStorySelectScene : public CoveredScene {
 public:
  QuestStorySelectScene() : CoveredScene({.header = true}) {}
  void CleanUp() override { Tables::Release(); }

 private:
  using Tables = SceneTables<MasterQuestCommissionStatement, MasterQuestBattleArenaQuest,
                             MasterQuestDragonHeavenDisasterQuest, MasterQuestDragonHeavenDisasterNode>;

  Task Load() override {
    StartedTask others = StartTask(Together(
        Tasks(MasterLoading::LoadTables(this, Tables::LoadTasks()),
              PreloadPictures(*this, {"UI/QuestStory/Image/world", "UI/WorldMap/Atlas", "UI/QuestCommon/Atlas"}),
              // If this fails, the player has been told so, and the old list is used.
              WebRequestManager::RunInOrder(QuestRequest::CallsBeforeListing()).IgnoringResult())));
    auto file = co_await ResourceLoading::Load<TemplateFile>("UI/QuestStory/Prefab/QuestStorySelect");
    co_await others;
    GameObject& screens = *Templates::Create(*file);
    UseUICamera(screens);
    Uncover();
    screens.GetInChildren<ChapterSelectScreen>().front()->Begin();
  }
};
VELDEN_COMPONENT(QuestStorySelectScene, "QuestStorySelectSceneController")

}  // namespace velden
