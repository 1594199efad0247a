// The scene "BattleArena": loads the arena's tables, and shows its top while there is a tournament.
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "master/loading.h"
#include "modes/arena/arena_tables.h"
#include "modes/arena/detail/arena_opening_show.h"
#include "modes/arena/top/arena_screen.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/open_modes.h"
#include "state/quest/quest_nodes.h"
#include "storage/assets/resource_loading.h"
#include "storage/records/mode_records.h"

namespace velden {

class ArenaScene : public CoveredScene {
 public:
  ArenaScene() : CoveredScene({}) {}
  void CleanUp() override { ArenaTables::Release(); }

 private:
  Task Load() override {
    StartedTask pictures = StartTask(
        PreloadPictures(*this, {"UI/QuestCommon/Atlas", "UI/BattleArena/Atlas", "UI/QuestDetail/Image/battlefield"}));
    co_await MasterLoading::LoadTables(this, ArenaTables::LoadTasks());
    if ((co_await WebRequestManager::RunInOrder(QuestRequest::CallsBeforeListing())).leadsToTitle)
      co_return StayCovered();
    auto node = BattleArenaCommon::ListedTournament();  // it may close while its top is loaded
    if (!OpenModes::HasArena()) co_return co_await LeaveClosedArena();
    auto file = co_await ResourceLoading::Load<TemplateFile>(ArenaScreen::PREFAB);
    co_await pictures;
    Ptr<ArenaScreen> top = Templates::Create<ArenaScreen>(*file);
    UseUICamera(top->gameObject());
    co_await top->Load(node->NodeInfo->Id);
    if (!BattleArenaLocalData().WasOpeningShownToday()) co_await CreateOpeningShow();
    Uncover();
    top->Begin();
  }

  static Task CreateOpeningShow() {
    auto file = co_await ResourceLoading::Load<TemplateFile>(ArenaOpeningShow::PREFAB);
    Templates::Create<ArenaOpeningShow>(*file)->gameObject().name = "BattleArena_open";
  }

  Task LeaveClosedArena() {
    FooterMenu::Instance()->Hide();
    Uncover();
    co_await TellAndWait("確認", "闘技大会が開催されていません。\n\nホームに戻ります。", Se::SND_SYSTEM_DECIDE,
                         {.isError = true});
    LoadScene(this, SceneName::Home, {.fades = false});
  }
};
VELDEN_COMPONENT(ArenaScene, "BattleArenaSceneController")

}  // namespace velden
