// The climb of a tower: the first visit, walks until the stamina ends, the goal, and servers that fail.
#include <gmock/gmock.h>

#include "api/tower/tower.h"
#include "client/testing/road.h"
#include "frame/state/velden_manager.h"
#include "master/tower/tower_lotteries.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/tower_common.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"

namespace velden {
namespace {

using STEP = TowerProgressTimelineController::TIMELINE_STEP;

class TowerRoad : public Road {
 protected:
  void EnterTower() {
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
  }
  // At the lantern, past all notices.
  void StartInTower(std::uint32_t floor, std::uint32_t progress = 0) {
    StartAs([=] { return PlayerInTower(floor, progress); });
    MarkTowerAsVisited();
    ArriveAtHome();
    EnterTower();
    WaitUntilReady();
  }
  void WaitUntilReady() {
    WaitUntil([this] { return IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton"); });
  }

  sandbox::TowerRun& OnServer() { return *app->server.game.player.towers[0]; }
  std::uint32_t StaminaOnServer() { return sandbox::StaminaNow(*OnServer().exploration).amount; }
  TowerState& Tower() const { return *TowerCommon::state; }
};

TEST_F(TowerRoad, TheLanternLeadsUpTheStairs) {
  StartInTower(12, 3000);
  Look("tower_climb");
  Touch("_crossingButton");
  Film("tower_walk", [this] { return CallsOf("api/tower/end") && IsTouchable("_towerPartyButton"); });
  Look("tower_climbed");
}

}  // namespace
}  // namespace velden
