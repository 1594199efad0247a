// What follows a battle of the arena: its pages, a new league, laps, the season pass, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include "api/quest/arena_battle.h"
#include "api/quest/quest_request.h"
#include "client/testing/road.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "api/quest/quest_list.h"
#include "modes/arena/arena_tables.h"
#include "modes/arena/season_pass_info.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

// As the quest's detail in the arena does.
Task BeginBattle(String questId, bool isAuto) {
  constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
  Ptr<Component> owner = GlobalMenuController::Instance();
  co_await WebRequestManager::ParallelMasterLoad(owner, ArenaTables::Loads());
  Ptr<QuestManager> quest = QuestManager::KeepFor({"Battle", "BattleArenaResult", "BattleArena"});
  auto start = QuestRequest::StartBattle(Arena, questId, /*isRetry=*/false, isAuto);
  co_await WebRequestManager::OrderExecute(owner, {start}).IgnoringResult();
  quest->QuestCategory = Arena;
  quest->QuestId = questId;
  quest->IsAutoRestartMode = isAuto;
  quest->QuestListTabType = EnumQuestListTabType::BATTLE_ARENA;
  quest->QuestNodeId = "first_wind";
  ExSceneManager::LoadScene(owner, "Battle", FadeInOut::FADE_TIME::SUPER_SHORT);
}

class ArenaResultRoad : public Road {
 protected:
  static constexpr auto Node = "first_wind", Cover = "_skipButton";

  void Enter(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(PlayerWithAllModes);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void Fight(const char* questId, bool isAuto = false) {
    GlobalMenuController::Instance()->StartTask(BeginBattle(questId, isAuto));
    FightBattle();
  }
  // His best score in these quests.
  static void Win(SandboxPlayer& player, std::initializer_list<const char*> quests, std::uint32_t score) {
    auto& run = sandbox::EnterRun(player, sandbox::TournamentOf(Node));
    for (auto* quest : quests) run.bests.Add(New<sandbox::ArenaBest>(quest, New<CommonBattleArenaScoreInfo>(score)));
  }
  void PageThrough() {
    WaitForScene("BattleArenaResult");
    WaitUntil([&] {
      for (const char* target : {"閉じる", "_btnSkip", "_okButton", Cover})
        if (IsTouchable(target)) app->stage.Tap(target);
      return IsTouchable("_arenaButton");
    });
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String Scene() const { return app->stage.world.activeScene().name; }
  SandboxPlayer& OnServer() { return app->server.game.player; }
};

TEST_F(ArenaResultRoad, AWinGoesThroughAllPagesAndBackToTheArena) {
  Enter([](SandboxPlayer& player) { Win(player, {"arena_beginner_2", "arena_beginner_3"}, 2000); });
  Fight("arena_beginner_1");
  WaitForScene("BattleArenaResult");
  WaitFor("_okButton");
  Look("arena_result_missions");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("スコア報酬獲得！"); });
  app->stage.Wait(1);
  Look("arena_result_score_reward");
  for (int card = 0; card < 3; ++card) {
    app->stage.Tap(Cover);
    app->stage.Wait(1);
  }
  WaitUntil([&] { return app->stage.IsShown("リーグ昇格！"); });
  app->stage.Wait(2);
  Look("arena_result_league");
  Touch(Cover);
  WaitFor("_okButton");
  Look("arena_result_score");
  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("PASS LEVEL UP!"); });
  app->stage.Wait(2);
  Look("arena_result_pass_level");
  Touch(Cover);
  WaitFor("_okButton");
  Look("arena_result_pass");
  PageThrough();
  Look("arena_result_rewards");
  Touch("_arenaButton");
  WaitForScene("BattleArena");
}

}  // namespace
}  // namespace velden
