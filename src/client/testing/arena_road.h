// For roads into the arena: on the tests' day its tournament "first_wind" is open, and a week later its results are
// out.
#pragma once
#include "api/quest/arena_battle.h"
#include "client/testing/players_road.h"
#include "sandbox/player/arena_run.h"

namespace velden {

class ArenaRoad : public PlayersRoad {
 protected:
  static constexpr auto TournamentNode = "first_wind", SkipButton = "_skipButton";

  void StartInArena(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    OpenArena();
  }
  void OpenArena() {
    Touch("_presentButton");
    WaitFor("_backButton");
    if (!IsTouchable("_closeButton")) Touch("_hamburgerButton");
    Touch("_battleArenaButton");
    WaitForScene("BattleArena");
  }
  // Gives the player this best score in each of the quests.
  static void AddBestScores(SandboxPlayer& player, std::initializer_list<const char*> quests, std::uint32_t score) {
    auto& run = sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode));
    for (auto* quest : quests) {
      auto best = New<CommonBattleArenaScoreInfo>(score);
      best->ScoreDetailListArray = {New<CommonBattleArenaScoreDetail>(4u, score), New<CommonBattleArenaScoreDetail>(),
                                    New<CommonBattleArenaScoreDetail>(9999u, 0u, true),
                                    New<CommonBattleArenaScoreDetail>()};
      run.bests.Add(New<sandbox::ArenaBest>(quest, best));
    }
  }
  static void AddBeginnerScores(SandboxPlayer& player) {
    AddBestScores(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000);
    AddBestScores(player, {"arena_middle_1"}, 12000);
  }
  static void AddAllScores(SandboxPlayer& player, std::uint32_t score) {
    AddBestScores(player, {"arena_beginner_1", "arena_beginner_2", "arena_beginner_3"}, 8000);
    AddBestScores(player, {"arena_middle_1", "arena_middle_2", "arena_middle_3"}, 12000);
    AddBestScores(player, {"arena_higher_1", "arena_higher_2", "arena_higher_3"}, score);
  }
  void CloseExplanation() {  // it is shown at the first visit to the arena
    Touch("閉じる");
    WaitFor("Quest0");
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

}  // namespace velden
