// The scene "BattleArenaResult": loads what the arena's result needs, and shows it.
#include "frame/scenes/fade.h"
#include "master/loading.h"
#include "modes/arena/arena_tables.h"
#include "modes/arena/result/arena_result_screen.h"
#include "modes/arena/season_pass.h"
#include "net/web_request_manager.h"
#include "quest/result/result_scene.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class ArenaResultScene : public ResultScene {
 public:
  void CleanUp() override {
    ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(ArenaResultScreen::PREFAB));
    ArenaTables::Release();
  }

 private:
  Task Load() override {
    Ptr<QuestManager> quest = QuestManager::Current();
    if (!quest) co_return;
    co_await MasterLoading::LoadTables(this, ArenaTables::LoadTasks());
    co_await WebRequestManager::RunInOrder(SeasonPass::PrepareRefresh(quest->QuestNodeId)).IgnoringResult();
    co_await CreateScreen(ArenaResultScreen::PREFAB);
  }

  void Uncover() override { FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT); }
};
VELDEN_COMPONENT(ArenaResultScene, "BattleArenaResultSceneController")

}  // namespace velden
