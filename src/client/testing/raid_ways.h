// For roads to the tower's guardian dragons: from home to the group's dragon or to a floor's, and into battle.
#pragma once
#include "client/testing/players_road.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/server_side.h"

namespace velden {

class RaidWays : public PlayersRoad {
 protected:
  static constexpr auto BattleButton = "_battleButton";
  static constexpr std::uint32_t FullProgress = 10000;
  using Prepare = std::function<void(SandboxPlayer&, sandbox::TowerRun&)>;

  void StartInTower(std::uint32_t floor, std::uint32_t progress, const Prepare& prepare = [](auto&, auto&) {}) {
    StartAs([&] {
      SandboxPlayer who = PlayerInTower(floor, progress);
      sandbox::ServerSide side;
      MeetGroupBoss(who, *who.towers[0]);
      prepare(who, *who.towers[0]);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    EnterTower();
  }
  void EnterTower() {
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
  }
  void StartInRaid(std::uint32_t floor, const Prepare& prepare = [](auto&, auto&) {}) {
    StartInTower(floor, 0, prepare);
    Touch("_raidButton");
    WaitForScene("Raid");
    WaitFor("_menuButton");
  }
  void Fight() {
    Touch(BattleButton);
    WaitForScene("Battle");
    FightBattle();
    WaitForScene("RaidBattleResult");
  }

  sandbox::TowerRun& RunOnServer() { return *app->server.game.player.towers[0]; }
  std::string TextOf(const char* target) const { return app->stage.TextOf(target).str(); }
};

}  // namespace velden
