#include "api/tower/tower.h"

#include "api/shared/shared.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "master/tower/tower_lotteries.h"
#include "modes/tower/tower_common.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

using enum EnumTowerFloorEventType;

class TowerRules : public SandboxTest {
 protected:
  void Enter(const SandboxPlayer& who) {
    LogIn(who);
    ASSERT_TRUE(Send({TowerRequest::TowerListRequest()}));
    ASSERT_TRUE(Refresh());
  }
  bool Refresh() {
    return Send({TowerRequest::TowerResourceRequest({TowerCommon::TowerNodeId(), true, true, true, true}),
                 RaidRequest::RaidResourceRequest({TowerCommon::TowerNodeId(), true, true, true, true}),
                 TowerRequest::TowerStartRequest(TowerCommon::TowerNodeId())});
  }
  int RefusalOfWalk(std::uint32_t step) { return RefusalOf(request.EndRequest(TowerCommon::TowerNodeId(), step)); }
  void Walk(std::uint32_t step) {
    ASSERT_EQ(RefusalOfWalk(step), 0);
    ASSERT_TRUE(Refresh());
  }
  std::vector<EnumTowerFloorEventType> Events() const {
    std::vector<EnumTowerFloorEventType> kinds;
    for (auto& event : tower.TowerFloorEventList)
      kinds.push_back(static_cast<EnumTowerFloorEventType>(event->EventType));
    return kinds;
  }

  TowerRequest request;
  TowerState& tower = *TowerCommon::state;
};

TEST_F(TowerRules, AWalkIsPaidAndItsListGoesOn) {
  Enter(PlayerWithAllModes());
  EXPECT_EQ(TowerCommon::TowerNodeId(), "hoshimi");
  EXPECT_EQ(tower.SpecialRegularTagList.Count(), 3);
  EXPECT_EQ(tower.RegularTagList.Count(), 8);
  EXPECT_EQ(tower.MaxTagNum, 3u);
  auto before = Events();
  ASSERT_GT(before.size(), 4u);
  EXPECT_EQ(before.front(), START);
  EXPECT_EQ(before.back(), GOAL);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(Events(), before) << "the same until it has been played";

  Walk(3);  // the start, and two steps
  EXPECT_EQ(Events(), std::vector(before.begin() + 3, before.end()));
  EXPECT_EQ(tower.Proggress, 2 * tower.ProgressPerStep);
  EXPECT_EQ(tower.TowerStaminaNow, 80u);
  EXPECT_EQ(RefusalOfWalk(static_cast<std::uint32_t>(before.size())), 400) << "more than is left of the floor";
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.TowerStaminaNow, 80u);
  Pass(180 * 3 + 1);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.TowerStaminaNow, 83u);
}

TEST_F(TowerRules, FindsAreGivenAsTheyAreTold) {
  Enter(PlayerWithAllModes());
  std::uint32_t found = 0;
  while (tower.TowerStaminaNow >= 10) {
    auto event = tower.TowerFloorEventList[0]->EventType == static_cast<std::uint32_t>(START) ? 1 : 0;
    auto item = tower.TowerFloorEventList[event]->Item;
    auto type = item ? static_cast<EnumItemType>(item->ItemType) : EnumItemType::NONE;
    std::uint32_t held = item ? player.AmountOf(type, item->ItemId) : 0;
    Walk(event + 1);
    if (!item) continue;
    ++found;
    EXPECT_EQ(player.AmountOf(type, item->ItemId), held + item->Amount) << item->ItemId.view();
    auto& told = *request.LastTowerEndInfo();
    auto& list = type == EnumItemType::TOWER_BLESS ? told.TowerBlessListArray : told.ProgressRewardListArray;
    ASSERT_EQ(list.Count(), 1);
    EXPECT_EQ(list[0]->ItemId, item->ItemId);
  }
  EXPECT_GT(found, 0u);
  if (Events().front() != GOAL) EXPECT_EQ(RefusalOfWalk(1), 400) << "without stamina";
}

TEST_F(TowerRules, AClearedFloorPaysAndLeadsToTheNext) {
  Enter(PlayerInTower(10, 10000));
  EXPECT_EQ(Events(), std::vector{GOAL});
  Walk(1);
  auto& told = *request.LastTowerEndInfo();
  EXPECT_EQ(told.BeforeFloorInfo->Floor, 10u);
  EXPECT_EQ(told.AfterFloorInfo->Floor, 11u);
  EXPECT_EQ(told.FloorClearRewardInfo->RewardListArray.Count(), 3);
  EXPECT_EQ(tower.Floor, 11u);
  EXPECT_EQ(tower.Proggress, 0u);
  EXPECT_EQ(tower.TowerStaminaNow, 100u) << "the goal is no step";
  EXPECT_EQ(tower.MaxTagNum, 4u) << "the reward has an armband";
  EXPECT_EQ(Events().front(), START);
}

TEST_F(TowerRules, DragonsComeWithTheRaids) {
  SandboxPlayer climber = PlayerInTower(30, 10000);
  Enter(climber);
  EXPECT_EQ(Events(), std::vector{GOAL}) << "raids have no screens yet";

  climber.previewsRaids = true;
  Enter(climber);
  for (int times = 0; times < 2; ++times) {
    EXPECT_EQ(Events(), std::vector{ENCOUNT_BOSS}) << "until it is beaten";
    Walk(1);
    EXPECT_EQ(tower.Floor, 30u);
    ASSERT_EQ(tower.CommonSoloRaidBossInfos.Count(), 1);
    EXPECT_EQ(tower.CommonSoloRaidBossInfos[0]->MasterRaidBossId, "ember_guardian");
  }
  server.game.Change([](SandboxPlayer& me) { sandbox::FallFromFloorBoss(*me.towers[0]); });
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.Proggress, 9500u);
  EXPECT_EQ(Events().front(), FALL_DOWN);
  Walk(1);
  EXPECT_NE(Events().front(), FALL_DOWN);
  EXPECT_EQ(tower.CommonSoloRaidBossInfos.Count(), 0);
}

TEST_F(TowerRules, OnlyATowerInDateIsClimbed) {
  LogIn(SeasonedPlayer());
  ASSERT_TRUE(Send({TowerRequest::TowerListRequest()}));
  EXPECT_EQ(TowerCommon::TowerNodeId(), "") << "the mode is withheld";
  EXPECT_EQ(RefusalOf(TowerRequest::TowerStartRequest("hoshimi")), 400);
}

}  // namespace
}  // namespace velden
