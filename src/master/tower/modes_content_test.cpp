// What readers count on in the rows of towers, raids, the arena and the rankings.
#include "engine/objects/world.h"
#include "master/arena/arena_quests.h"
#include "master/arena/arena_rewards.h"
#include "master/battle/blocks.h"
#include "master/battle/enemy_actions.h"
#include "master/enums/characters.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/materials.h"
#include "master/items/tower_items.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/missions.h"
#include "master/passes/season_passes.h"
#include "master/quests/event_effects.h"
#include "master/quests/quest_rules.h"
#include "master/quests/quest_scenarios.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/ranking/combat_power.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"

namespace velden {
namespace {

class ModesContentTest : public testing::Test {
 protected:
  ModesContentTest() { FillAllFromContent(); }
  World world;
};

TEST_F(ModesContentTest, EveryIdNamesARow) {
  CHECK_LINK(MasterTower, MasterTowerFloorId), CHECK_LINK(MasterTower, MasterTowerAbilityRateId),
      CHECK_LINK(MasterTower, MasterRaidGuardianDragonAppearanceId),
      CHECK_LINK(MasterTower, MasterTowerFloorClearRewardId), CHECK_LINK(MasterTower, MasterTowerFloorBandId),
      CHECK_LINK(MasterTower, TowerBlessSet), CHECK_LINK(MasterTower, TowerRegularTagUpItem),
      CHECK_LINK(MasterTower, MasterDefeatPointMissionId), CHECK_LINK(MasterTower, GachaId),
      CHECK_LINK(MasterTower, DestinationMissionLimitedTermId),
      CHECK_LINK(MasterTower, MasterQuestCommonReleaseConditionId), CHECK_LINK(MasterTower, MasterTowerDefeatRankingId),
      CHECK_LINK(MasterTower, MasterTowerDefeatMissionId), CHECK_LINK(MasterTower, MasterTowerTopClimberId),
      CHECK_LINK(MasterTower, MasterRentedRewardId), CHECK_LINK(MasterTower, MasterQuestScenarioId);
  CHECK_LINK(MasterTowerFloor, MasterTowerEventLotteryId);
  CHECK_LINK(MasterTowerFloorClearReward, MasterTowerRewardSetId);
  CHECK_LINK(MasterTowerFloorGuardianDragon, MasterTowerId),
      CHECK_LINK(MasterTowerFloorGuardianDragon, GuardianDragonId);
  CHECK_LINK(MasterTowerDefeatRanking, MasterTowerRewardSetId);
  CHECK_LINK(MasterTowerTopClimber, MasterTowerRewardSetId);
  CHECK_LINK(MasterTowerBlessLottery, MasterTowerBlessId);
  CHECK_LINK(MasterTowerTreasureLottery, TreasureReward);

  CHECK_LINK(MasterRaidGuardianDragonAppearance, TowerId),
      CHECK_LINK(MasterRaidGuardianDragonAppearance, GuardianDragonSetId),
      CHECK_LINK(MasterRaidGuardianDragonAppearance, RaidBackground),
      CHECK_LINK(MasterRaidGuardianDragonAppearance, SoloRaidBackground);
  CHECK_LINK(MasterRaidGuardianDragonSet, GuardianDragonId), CHECK_LINK(MasterRaidGuardianDragonSet, DefeatRewardSet),
      CHECK_LINK(MasterRaidGuardianDragonSet, DamageRanking);
  CHECK_LINK(MasterRaidGuardianDragon, TavrinCategory), CHECK_LINK(MasterRaidGuardianDragon, AttributeResistance),
      CHECK_LINK(MasterRaidGuardianDragon, AnomalyResistance),
      CHECK_LINK(MasterRaidGuardianDragon, TavrinPassiveSkillTree), CHECK_LINK(MasterRaidGuardianDragon, ActionId);
  CHECK_ATTRIBUTE_RESISTANCES(MasterRaidGuardianDragonAttributeResistance);
  CHECK_ANOMALY_RESISTANCES(MasterRaidGuardianDragonAnomalyResistance);
  CHECK_LINK(MasterRaidGuardianDragonCommon, GuardianDragonId),
      CHECK_LINK(MasterRaidGuardianDragonCommon, MasterQuestCommonLoseConditionId);
  CHECK_LINK(MasterRaidGuardianDragonDamageRanking, DamageRankingRewardSetId);

  CHECK_LINK(MasterQuestBattleArenaNode, BreakBeginnerReward),
      CHECK_LINK(MasterQuestBattleArenaNode, BreakMiddleReward),
      CHECK_LINK(MasterQuestBattleArenaNode, TargetBuildupItemId), CHECK_LINK(MasterQuestBattleArenaNode, SeasonPass),
      CHECK_LINK(MasterQuestBattleArenaNode, GachaId),
      CHECK_LINK(MasterQuestBattleArenaNode, DestinationMissionLimitedTermId);
  CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestNodeId),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestCommonLoseConditionId),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterBattleBlockSetId),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestRuleSetId),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterRewardRandomGroupId1),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterRewardRandomGroupId2),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestMissionId1),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestMissionId2),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestMissionId3),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestMissionId4),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestMissionId5),
      CHECK_LINK(MasterQuestBattleArenaQuest, MasterQuestBattleArenaMissionRewardId);
  CHECK_LINK(MasterQuestBattleArenaRewardRandomGroup, MasterRewardRandomId);
  CHECK_LINK(MasterQuestBattleArenaRewardGroup, MasterQuestNodeId);
  CHECK_LINK(MasterQuestBattleArenaRankingRewardContent, RewardGroupId),
      CHECK_LINK(MasterQuestBattleArenaRankingRewardContent, RankingRewardId);
  CHECK_LINK(MasterQuestBattleArenaTopRankingRewardContent, MasterQuestNodeId),
      CHECK_LINK(MasterQuestBattleArenaTopRankingRewardContent, RankingRewardId);

  CHECK_LINK(MasterCombatPowerGroupRankingReward, MasterCombatPowerItemSetId);
}

// Rows of one id follow one another: the next begins `gap` after the end of the one before.
template <class Row>
std::uint32_t EndOfRun(const Rows<Row>& rows, std::uint32_t Row::* begin, std::uint32_t Row::* end, std::uint32_t gap) {
  std::uint32_t last = 0;
  for (auto& row : rows) {
    EXPECT_EQ(row.*begin, last + gap);
    EXPECT_GE(row.*end, row.*begin);
    last = row.*end;
  }
  return last;
}

TEST_F(ModesContentTest, TowersHaveEveryFloor) {
  for (auto& tower : MasterTower::Instance().Records()) {
    auto floors = tower.MasterTowerFloorIdTable().GetList(tower.MasterTowerFloorId);
    auto bands = tower.MasterTowerFloorBandIdTable().GetList(tower.MasterTowerFloorBandId);
    auto dragons = tower.MasterRaidGuardianDragonAppearanceIdTable().GetList(tower.Id);
    using Floor = MasterTowerFloorRecord;
    using Band = MasterTowerFloorBandRecord;
    using Appearance = MasterRaidGuardianDragonAppearanceRecord;
    std::uint32_t top = EndOfRun(floors, &Floor::UnderFloor, &Floor::UpperFloor, 1);
    EXPECT_EQ(EndOfRun(bands, &Band::UnderFloor, &Band::UpperFloor, 1), top);
    EXPECT_EQ(EndOfRun(dragons, &Appearance::AppearanceFloorLower, &Appearance::AppearanceFloorUpper, 1), top);
    EXPECT_EQ(tower.MasterRaidGuardianDragonAppearanceId, tower.Id);
    EXPECT_TRUE(tower.RankingStart >= tower.Start && tower.End > tower.RankingStart && tower.Delay > tower.End);
  }
}

TEST_F(ModesContentTest, RankingsLeaveNobodyOut) {
  using Tower = MasterTowerDefeatRankingRecord;
  for (auto& tower : MasterTower::Instance().Records()) {
    auto brackets = tower.MasterTowerDefeatRankingIdTable().GetList(tower.MasterTowerDefeatRankingId);
    EXPECT_EQ(EndOfRun(brackets, &Tower::RankUpper, &Tower::RankLower, 0), 10000u);
  }
  using Arena = MasterQuestBattleArenaRankingRewardContentRecord;
  for (auto& group : MasterQuestBattleArenaRewardGroup::Instance().Records()) {
    auto bands = MasterQuestBattleArenaRankingRewardContent::Instance().GetList(group.RewardGroupId);
    EXPECT_EQ(EndOfRun(bands, &Arena::RankUpper, &Arena::RankLower, 0), 10000u);
  }
  std::uint32_t last = 0;
  for (auto& grade : MasterCombatPowerGrade::Instance().Records()) {
    EXPECT_GT(grade.UpperRank, last);
    last = grade.UpperRank;
    auto first = MasterCombatPowerGroupRankingReward::Instance().FirstWhere(
        [&](auto& reward) { return reward.Grade == grade.Grade; });
    EXPECT_TRUE(first && first->UpperRank == 1) << grade.Grade;
  }
}

TEST_F(ModesContentTest, GuardianDragonsCanBeFoughtAndTheHigherAreWorthMore) {
  String dragon;
  std::uint32_t level = 0;
  double pointsForHp = 0;
  for (auto& step : MasterRaidGuardianDragon::Instance().Records()) {
    if (step.Id != dragon) EXPECT_EQ(step.Level, 1u) << step.Id.view();
    if (step.Id == dragon) EXPECT_GT(step.Level, level) << step.Id.view();
    EXPECT_TRUE(MasterRaidGuardianDragonCommon::Instance().ContainsKey(step.Id)) << step.Id.view();
    double before = std::exchange(pointsForHp, double(step.DefeatPoint) / step.Hp);
    if (step.Id == dragon) EXPECT_GT(pointsForHp, before) << step.Id.view() << " " << step.Level;
    dragon = step.Id;
    level = step.Level;
  }
  EXPECT_EQ(MasterRaidGuardianDragonStaminaBonus::Instance().Count(), 4) << "players choose among the last three";
  EXPECT_TRUE(MasterRaidGuardianDragonStaminaBonus::Instance().ContainsKey("1倍"));
}

TEST_F(ModesContentTest, EveryStatHasItsWeight) {
  using enum EnumParameterType;
  for (auto stat : {ATTACK, DEFENSE, INTELLIGENCE, SPEED, HP})
    EXPECT_TRUE(MasterCombatPower::Instance().ContainsKey(static_cast<std::uint32_t>(stat))) << NameOf(stat).view();
}

}  // namespace
}  // namespace velden
