// For roads into the arena: on the tests' day its tournament "first_wind" is open, and a week later its results stand.
#pragma once
#include "api/quest/arena_battle.h"
#include "client/testing/players_road.h"
#include "sandbox/player/arena_run.h"

namespace velden {

class ArenaRoad : public PlayersRoad {
 protected:
  static constexpr auto Node = "first_wind", Cover = "_skipButton";

  void Enter(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    Open();
  }
  void Open() {
    Touch("_presentButton");
    WaitFor("_backButton");
    if (!IsTouchable("_closeButton")) Touch("_hamburgerButton");
    Touch("_battleArenaButton");
    WaitForScene("BattleArena");
  }
  // His best score in these quests.
  static void Win(SandboxPlayer& player, std::initializer_list<const char*> quests, std::uint32_t score) {
    auto& run = sandbox::EnterRun(player, sandbox::TournamentOf(Node));
    for (auto* quest : quests) {
      auto best = New<CommonBattleArenaScoreInfo>(score);
      best->ScoreDetailListArray = {New<CommonBattleArenaScoreDetail>(4u, score), New<CommonBattleArenaScoreDetail>(),
                                    New<CommonBattleArenaScoreDetail>(9999u, 0u, true),
                                    New<CommonBattleArenaScoreDetail>()};
      run.bests.Add(New<sandbox::ArenaBest>(quest, best));
    }
  }
  static void WinBeginners(SandboxPlayer& player) {
    Win(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000);
    Win(player, {"arena_middle_1"}, 12000);
  }
  static void WinAll(SandboxPlayer& player, std::uint32_t score) {
    Win(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000);
    Win(player, {"arena_middle_1", "arena_middle_2", "arena_middle_3"}, 12000);
    Win(player, {"arena_higher_1", "arena_higher_2", "arena_higher_3"}, score);
  }
  void CloseExplanation() {  // of the arena, at the first visit
    Touch("閉じる");
    WaitFor("Quest0");
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

}  // namespace velden
