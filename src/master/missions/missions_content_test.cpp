// What readers count on in the rows of missions and login bonuses.
#include "engine/objects/world.h"
#include "master/enums/quests.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/clear_conditions.h"
#include "master/missions/mission_kinds.h"
#include "master/missions/mission_rewards.h"
#include "master/missions/missions.h"
#include "master/missions/player_conditions.h"
#include "master/quests/challenge_quests.h"
#include "master/quests/commission_quests.h"
#include "master/quests/daily_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/orders.h"
#include "master/quests/story_quests.h"
#include "master/riders/riders.h"
#include "master/system/user.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/content_rows.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class MissionContentTest : public testing::Test {
 protected:
  MissionContentTest() { FillAllFromContent(); }
  World world;
};

#define CHECK_MISSIONS(Kind) \
  CHECK_LINK(MasterGameMission##Kind, PreGameMission), CHECK_LINK(MasterGameMission##Kind, RewardId)
#define CHECK_COMPANION(Place, Companion) \
  CHECK_LINK(MasterGameMissionConditionQuestClear##Place##Companion, Target##Companion##Id)

TEST_F(MissionContentTest, EveryIdNamesARow) {
  CHECK_MISSIONS(Beginner);
  CHECK_MISSIONS(Daily);
  CHECK_MISSIONS(Weekly);
  CHECK_MISSIONS(Regular);
  CHECK_MISSIONS(Limited), CHECK_LINK(MasterGameMissionLimited, MasterGameMissionLimitedTermId);
  CHECK_LINK(MasterGameMissionZuvePoint, PreGameMission),
      CHECK_LINK(MasterGameMissionZuvePoint, MasterZuvePointGameMissionGroupId);
  CHECK_LINK(MasterQuestEventNodeGroup, DestinationMissionLimitedTermId);
  CHECK_LINK(MasterQuestDailyNodeGroup, DestinationMissionLimitedTermId);
  CHECK_LINK(MasterQuestChallengeNodeGroup, DestinationMissionLimitedTermId);
  CHECK_LINK(MasterQuestDragonHeavenDisasterNode, DestinationMissionLimitedTermId);
  CHECK_LINK(MasterOrderReleaseGameMission, BeginnerGameMissionId);

  CHECK_COMPANION(Node, Rider), CHECK_COMPANION(Node, RiderCategory), CHECK_COMPANION(Node, RiderGroup);
  CHECK_COMPANION(Node, Tavrin), CHECK_COMPANION(Node, TavrinCategory), CHECK_COMPANION(Node, TavrinGroup);
  CHECK_COMPANION(NodeGroup, Rider), CHECK_COMPANION(NodeGroup, RiderCategory), CHECK_COMPANION(NodeGroup, RiderGroup);
  CHECK_COMPANION(NodeGroup, Tavrin), CHECK_COMPANION(NodeGroup, TavrinCategory),
      CHECK_COMPANION(NodeGroup, TavrinGroup);
  CHECK_COMPANION(Quest, RiderCategory), CHECK_COMPANION(Quest, TavrinCategory);
  CHECK_LINK(MasterGameMissionConditionQuestClearStory, QuestId);
  CHECK_LINK(MasterGameMissionConditionQuestClearQuestGroup, TargetQuestGroupId);
  CHECK_LINK(MasterGameMissionConditionQuestRiderGroup, TargetRiderId);
  CHECK_LINK(MasterGameMissionConditionQuestTavrinGroup, TargetTavrinId);
  CHECK_LINK(MasterGameMissionConditionRiderLevelTarget, RiderName);
  CHECK_LINK(MasterGameMissionConditionRiderTrustLevel, RiderCategoryId);

  CHECK_LINK(MasterLoginBonusBeginner, RewardId), CHECK_LINK(MasterLoginBonusBeginner, Condition);
  CHECK_LINK(MasterLoginBonusComeBack, RewardId), CHECK_LINK(MasterLoginBonusComeBack, Condition);
  CHECK_LINK(MasterLoginBonusRegular, OverCountItemSet);
  CHECK_LINK(MasterLoginBonusShop, MasterShopLoginBonusRewardId);
  CHECK_LINK(MasterLoginBonusTotal, MasterLoginBonusItemSetId);
  CHECK_LINK(MasterLoginBonusBeginnerReward, MasterLoginBonusItemSetId);
  CHECK_LINK(MasterLoginBonusComeBackReward, MasterLoginBonusItemSetId);
  CHECK_LINK(MasterLoginBonusRegularRewardEvent, MasterLoginBonusItemSetId);
  CHECK_LINK(MasterLoginBonusRegularRewardMonthly, MasterLoginBonusItemSetId);
  CHECK_LINK(MasterLoginBonusShopReward, MasterShopLoginBonusItemSetId);
  for (auto& row : MasterLoginBonusRegular::Instance().Records()) {
    bool isMonthly = row.LoginBonusCategoryId == static_cast<std::uint32_t>(EnumLoginBonusCategory::MONTHLY);
    EXPECT_TRUE(isMonthly ? MasterLoginBonusRegularRewardMonthly::Instance().ContainsKey(row.RewardId)
                          : MasterLoginBonusRegularRewardEvent::Instance().ContainsKey(row.RewardId))
        << row.Id.view();
  }
}

template <class... Missions>
void CheckConditions() {
  auto check = [](const auto& mission) {
    String kind = NameOf(static_cast<EnumGameMissionConditionType>(mission.ConditionType));
    const TableEntry* table = FindTable(("master_game_mission_condition_" + kind.ToLower()).view());
    bool isGoal = std::atoi(mission.ConditionId.str().c_str()) > 0;
    EXPECT_EQ(!table, isGoal || NamesNothing(mission.ConditionId)) << mission.Id.view();
    if (table)
      EXPECT_TRUE(ContentRows(*table->shape).ContainsKey(mission.ConditionId))
          << mission.Id.view() << ": " << table->shape->name << " has no " << mission.ConditionId.view();
  };
  (std::ranges::for_each(Missions::Instance().Records(), check), ...);
}

TEST_F(MissionContentTest, ConditionsAreInTheTableOfTheirKindOrSayHowOften) {
  CheckConditions<MasterGameMissionBeginner, MasterGameMissionDaily, MasterGameMissionWeekly, MasterGameMissionRegular,
                  MasterGameMissionLimited, MasterGameMissionZuvePoint, MasterGameMissionSerialCampaign,
                  MasterGameMissionGooglePlay>();
}

bool IsQuest(std::uint32_t category, const String& id) {
  using enum EnumQuestCategory;
  auto kind = static_cast<EnumQuestCategory>(category);
  return kind == STORY_QUEST        ? MasterQuestStoryQuest::Instance().ContainsKey(id)
         : kind == EVENT_QUEST      ? MasterQuestEventQuest::Instance().ContainsKey(id)
         : kind == DAILY_QUEST      ? MasterQuestDailyQuest::Instance().ContainsKey(id)
         : kind == CHALLENGE_QUEST  ? MasterQuestChallengeQuest::Instance().ContainsKey(id)
         : kind == COMMISSION_QUEST ? MasterQuestCommissionQuest::Instance().ContainsKey(id)
                                    : MasterQuestDragonHeavenDisasterQuest::Instance().ContainsKey(id);
}
bool IsNode(std::uint32_t category, const String& id) {
  using enum EnumQuestCategory;
  auto kind = static_cast<EnumQuestCategory>(category);
  return kind == STORY_QUEST        ? MasterQuestStoryChapter::Instance().ContainsKey(id)
         : kind == EVENT_QUEST      ? MasterQuestEventNode::Instance().ContainsKey(id)
         : kind == DAILY_QUEST      ? MasterQuestDailyNode::Instance().ContainsKey(id)
         : kind == CHALLENGE_QUEST  ? MasterQuestChallengeNode::Instance().ContainsKey(id)
         : kind == COMMISSION_QUEST ? MasterQuestCommissionNode::Instance().ContainsKey(id)
                                    : MasterQuestDragonHeavenDisasterNode::Instance().ContainsKey(id);
}
bool IsNodeGroup(std::uint32_t category, const String& id) {
  using enum EnumQuestNodeGroupMasterCategory;
  auto kind = static_cast<EnumQuestNodeGroupMasterCategory>(category);
  return kind == EVENT_NODE_GROUP   ? MasterQuestEventNodeGroup::Instance().ContainsKey(id)
         : kind == DAILY_NODE_GROUP ? MasterQuestDailyNodeGroup::Instance().ContainsKey(id)
                                    : MasterQuestChallengeNodeGroup::Instance().ContainsKey(id);
}

template <class... Conditions>
void CheckPlaces() {
  auto check = [](const auto& row) {
    SCOPED_TRACE(row.Id.str());
    if constexpr (requires { row.TargetNodeId; })
      EXPECT_TRUE(IsNode(row.TargetNodeCategory, row.TargetNodeId));
    else if constexpr (requires { row.TargetNodeGroupId; })
      EXPECT_TRUE(IsNodeGroup(row.TargetNodeGroupCategory, row.TargetNodeGroupId));
    else if constexpr (requires { row.TargetQuestId; })
      EXPECT_TRUE(IsQuest(row.TargetQuestCategory, row.TargetQuestId));
    else
      EXPECT_TRUE(IsQuest(row.Category, row.QuestId));
  };
  (std::ranges::for_each(Conditions::Instance().Records(), check), ...);
}

TEST_F(MissionContentTest, ButtonsLeadToQuestsThatAreThere) {
  CheckPlaces<
      MasterGameMissionConditionQuestClearName, MasterGameMissionConditionQuestClearNode,
      MasterGameMissionConditionQuestClearNodeGroup, MasterGameMissionConditionQuestClearNodeRider,
      MasterGameMissionConditionQuestClearNodeRiderCategory, MasterGameMissionConditionQuestClearNodeRiderGroup,
      MasterGameMissionConditionQuestClearNodeTavrin, MasterGameMissionConditionQuestClearNodeTavrinCategory,
      MasterGameMissionConditionQuestClearNodeTavrinGroup, MasterGameMissionConditionQuestClearNodeGroupRider,
      MasterGameMissionConditionQuestClearNodeGroupRiderCategory,
      MasterGameMissionConditionQuestClearNodeGroupRiderGroup, MasterGameMissionConditionQuestClearNodeGroupTavrin,
      MasterGameMissionConditionQuestClearNodeGroupTavrinCategory,
      MasterGameMissionConditionQuestClearNodeGroupTavrinGroup, MasterGameMissionConditionQuestClearQuestRiderCategory,
      MasterGameMissionConditionQuestClearQuestTavrinCategory, MasterGameMissionConditionQuestQuestGroup>();
}

// The list of their rewards relies on this.
TEST_F(MissionContentTest, BeginnersHaveFortyMissionsInOrder) {
  auto missions = MasterGameMissionBeginner::Instance().Records();
  ASSERT_EQ(missions.Count(), 41);
  String before = "なし";
  for (std::uint32_t i = 0; i < 40; ++i) {
    auto mission = missions[static_cast<int>(i)];
    EXPECT_EQ(mission->PreGameMission, std::exchange(before, mission->Id));
    EXPECT_EQ(mission->SortNumber, i + 1);
    EXPECT_EQ(mission->RecordSerialNo, i);
    EXPECT_FALSE(NamesNothing(mission->RewardId)) << i;
  }
  EXPECT_EQ(missions[40]->Id, "なし");
}

}  // namespace
}  // namespace velden
