// After battles against guardian dragons: their results, the group's, and what is left of them when the app is killed.
#include <gmock/gmock.h>

#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "client/testing/road.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/ex_scene_manager.h"
#include "master/enums/items.h"
#include "modes/tower/tower_common.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

class RaidResultsRoad : public Road {
 protected:
  void StartInTower(std::uint32_t floor, std::uint32_t progress = 0) {
    StartAs([=] {
      SandboxPlayer who = PlayerInTower(floor, progress);
      who.previewsRaids = true;
      sandbox::ServerSide side;
      MeetGroupBoss(who, *who.towers[0]);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
    WaitUntil([] { return !TouchInvalidController::IsShow(); });
  }
  // TODO: by touches, once the screens before a raid stand.
  void StartBattle(EnumRaidBattleType type) {
    auto* screen = World::Current().Create<Component>("Start");
    QuestManager::KeepFor({"Battle", "RaidBattleResult", "RaidResult"});
    Started run = screen->StartTask(
        WebRequestManager::OrderExecute(screen, {RaidRequest::BattleStartRequest("hoshimi", type, "", "1倍", {})})
            .IgnoringResult());
    WaitUntil([&] { return run.IsOver(); });
    ExSceneManager::LoadScene(screen, "Battle", FadeInOut::FADE_TIME::SUPER_SHORT);
    WaitForScene("Battle");
  }
  void Fight(EnumRaidBattleType type) {
    StartBattle(type);
    FightBattle();
    WaitForScene("RaidBattleResult");
  }
  sandbox::TowerRun& Run() { return *app->server.game.player.towers[0]; }
  std::string TextOf(const char* target) const { return std::string(app->stage.TextOf(target).view()); }
};

TEST_F(RaidResultsRoad, ABattleTellsWhatItHasDone) {
  StartInTower(20);
  Run().groupBoss->CurrentHp = Run().groupBoss->MaxHp = 10'000'000;
  std::uint32_t hp = Run().groupBoss->CurrentHp;
  Fight(EnumRaidBattleType::RAID_BATTLE);
  WaitFor("_okButton");
  Look("raid_result");
  EXPECT_EQ(TextOf("_damageDealtPtText/value"), std::to_string(hp - Run().groupBoss->CurrentHp));
  Touch("_okButton");
  app->stage.Wait(4);
  Look("raid_proficiency");
  Touch("_okButton");
}

TEST_F(RaidResultsRoad, TheLastBlowLeadsToTheGroupsResult) {
  StartInTower(20);
  Run().groupBoss->CurrentHp = 1;
  Fight(EnumRaidBattleType::RAID_BATTLE);
  Touch("_okButton");
  Touch("_okButton");
  WaitForScene("RaidResult");
  Film("raid_score", [this] { return IsTouchable("_okButton"); });
  Look("raid_defeat_score");
  Touch("_okButton");
  WaitFor("_okButton");
  Look("raid_defeat_rewards");
  Touch("_okButton");
  WaitFor("_okButton");
  Look("raid_defeat_members");
  Touch("_okButton");
  WaitForScene("Tower");
}

}  // namespace
}  // namespace velden
