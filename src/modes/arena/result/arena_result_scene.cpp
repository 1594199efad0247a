// The scene "BattleArenaResult": loads what the arena's result needs, and shows it.
#include "frame/helpers/utility.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "modes/arena/arena_tables.h"
#include "modes/arena/result/arena_result.h"
#include "modes/arena/season_pass.h"
#include "quest/quest_manager.h"

namespace velden {

class BattleArenaResultSceneController : public VeldenBaseController {
 public:
  void Setup() override {
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->Wait();
    if (HeaderController::CheckInstance()) HeaderController::Instance()->Off();
    bool showsLastPicture = DontDestroyObjectManager::Instance()->gameObject().Find("ScreenShotCamera");
    if (!showsLastPicture) FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }
  void UpdateLoading() override {}  // Load ends it
  void Kill() override {
    Utility::AssetBundleUnload(Utility::GetBundleName(BattleArenaResultController::PREFAB));
    ArenaTables::Release();
  }

 private:
  Task Load() {
    TouchBlock block;
    if (Ptr<QuestManager> quest = QuestManager::Current()) co_await ShowResult(quest);
    if (FadeInOut::Instance()->IsFading())
      FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
    State = CONTROLLER_STATE::IDLE;
  }

  Task ShowResult(Ptr<QuestManager> quest) {
    co_await WebRequestManager::ParallelMasterLoad(this, ArenaTables::Loads());
    quest->LocateQuest();  // after a restart only the quest is known
    co_await WebRequestManager::OrderExecute(this, SeasonPass::InfoRequests(quest->QuestNodeId)).IgnoringResult();
    Ref<TemplateFile> file;
    co_await Utility::ResourceLoadCoroutine<TemplateFile>(BattleArenaResultController::PREFAB,
                                                          [&file](Ref<TemplateFile> loaded) { file = loaded; });
    if (file) Templates::Create(*file);
  }
};
VELDEN_COMPONENT(BattleArenaResultSceneController)

}  // namespace velden
