// What quests count on in their rows.
#include <array>
#include <map>
#include <set>

#include "engine/objects/world.h"
#include "master/arena/arena_quests.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/battle/player_parties.h"
#include "master/cities/cities.h"
#include "master/enums/characters.h"
#include "master/enums/items.h"
#include "master/enums/quests.h"
#include "master/quests/challenge_quests.h"
#include "master/quests/commission_quests.h"
#include "master/quests/daily_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_effects.h"
#include "master/quests/event_points.h"
#include "master/quests/event_quests.h"
#include "master/quests/orders.h"
#include "master/quests/quest_conditions.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/quests/quest_rules.h"
#include "master/quests/quest_scenarios.h"
#include "master/quests/story_quests.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/system/content_release.h"
#include "master/system/observation.h"
#include "master/system/user.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class QuestContentTest : public testing::Test {
 protected:
  QuestContentTest() { FillAllFromContent(); }
  World world;
};

// Calls `check` with the quests and missions of each family.
template <class Check>
void ForEachFamily(Check check) {
  using enum EnumQuestCategory;
  check(MasterQuestStoryQuest::Instance(), MasterQuestStoryMission::Instance(), STORY_QUEST);
  check(MasterQuestEventQuest::Instance(), MasterQuestEventMission::Instance(), EVENT_QUEST);
  check(MasterQuestDailyQuest::Instance(), MasterQuestDailyMission::Instance(), DAILY_QUEST);
  check(MasterQuestChallengeQuest::Instance(), MasterQuestChallengeMission::Instance(), CHALLENGE_QUEST);
  check(MasterQuestCommissionQuest::Instance(), MasterQuestCommissionMission::Instance(), COMMISSION_QUEST);
  check(MasterQuestDragonHeavenDisasterQuest::Instance(), MasterQuestDragonHeavenDisasterMission::Instance(),
        DRAGON_HEAVEN_DISASTER_QUEST);
}

#define CHECK_QUEST_FAMILY(Family)                                                        \
  CHECK_LINK(MasterQuest##Family##Quest, MasterQuestScenarioId),                          \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestCommonLoseConditionId),           \
      CHECK_LINK(MasterQuest##Family##Quest, MasterBattleBlockSetId),                     \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestRuleSetId),                       \
      CHECK_LINK(MasterQuest##Family##Quest, MasterRewardFirstClearId),                   \
      CHECK_LINK(MasterQuest##Family##Quest, MasterRewardRandomGroupId1),                 \
      CHECK_LINK(MasterQuest##Family##Quest, MasterRewardRandomGroupId2),                 \
      CHECK_LINK(MasterQuest##Family##Quest, MasterAddDropRewardId),                      \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestMissionId1),                      \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestMissionId2),                      \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestMissionId3),                      \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestMissionRewardId),                 \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestCommonOpenConditionId),           \
      CHECK_LINK(MasterQuest##Family##MissionReward, MasterQuestMissionRewardId1),        \
      CHECK_LINK(MasterQuest##Family##MissionReward, MasterQuestMissionRewardId2),        \
      CHECK_LINK(MasterQuest##Family##MissionReward, MasterQuestMissionRewardId3),        \
      CHECK_LINK(MasterQuest##Family##MissionReward, MasterQuestMissionCompleteRewardId), \
      CHECK_LINK(MasterQuest##Family##RewardRandomGroup, MasterRewardRandomId),           \
      CHECK_LINK(MasterQuest##Family##RewardAddDrop, AddDropEffectId)
#define CHECK_NODE(Family)                                                         \
  CHECK_LINK(MasterQuest##Family##Quest, MasterQuestNodeId),                       \
      CHECK_LINK(MasterQuest##Family##Quest, MasterQuestCommonReleaseConditionId), \
      CHECK_LINK(MasterQuest##Family##Node, MasterQuestCommonOpenConditionId),     \
      CHECK_LINK(MasterQuest##Family##Node, MasterQuestCommonReleaseConditionId)
#define CHECK_GROUP(Family)                                      \
  CHECK_NODE(Family);                                            \
  CHECK_LINK(MasterQuest##Family##Node, MasterQuestNodeGroupId), \
      CHECK_LINK(MasterQuest##Family##Node, NodeBackground),     \
      CHECK_LINK(MasterQuest##Family##NodeGroup, MasterQuestCommonReleaseConditionId)

TEST_F(QuestContentTest, EveryIdNamesARow) {
  CHECK_QUEST_FAMILY(Story);
  CHECK_LINK(MasterQuestStoryQuest, MasterQuestStoryChapterId);
  CHECK_LINK(MasterQuestStoryChapter, MasterQuestStoryPartId);
  CHECK_QUEST_FAMILY(Event);
  CHECK_GROUP(Event);
  CHECK_LINK(MasterQuestEventQuest, ReleaseConditionPointId);
  CHECK_QUEST_FAMILY(Daily);
  CHECK_GROUP(Daily);
  CHECK_QUEST_FAMILY(Challenge);
  CHECK_GROUP(Challenge);
  CHECK_QUEST_FAMILY(Commission);
  CHECK_NODE(Commission);
  CHECK_LINK(MasterQuestCommissionNode, MasterQuestCommissionDifficultyId);
  CHECK_LINK(MasterQuestCommissionQuest, StatementId);
  CHECK_QUEST_FAMILY(DragonHeavenDisaster);
  CHECK_NODE(DragonHeavenDisaster);
  CHECK_LINK(MasterQuestDragonHeavenDisasterQuest, AfterPlayQuestId);

  CHECK_LINK(MasterQuestRuleSet, Rule);
  CHECK_LINK(MasterQuestRule, Effect), CHECK_LINK(MasterQuestRule, Target);
  CHECK_LINK(MasterQuestScenario, ScenarioRiderId1), CHECK_LINK(MasterQuestScenario, ScenarioRiderId2),
      CHECK_LINK(MasterQuestScenario, ScenarioRiderId3), CHECK_LINK(MasterQuestScenario, ScenarioRiderId4),
      CHECK_LINK(MasterQuestScenario, ScenarioRiderId5), CHECK_LINK(MasterQuestScenario, ScenarioRiderId6);

  CHECK_LINK(MasterEventPoint, MasterEventBaseId);
#define CHECK_EFFECT(Effect)                                             \
  CHECK_LINK(MasterEventSpecialEffect##Effect, MasterEventBaseId),       \
      CHECK_LINK(MasterEventSpecialEffect##Effect, LinkCharacterListId), \
      CHECK_LINK(MasterEventSpecialEffect##Effect, TermId)
  CHECK_EFFECT(PointIncrease), CHECK_LINK(MasterEventSpecialEffectPointIncrease, TargetPoint),
      CHECK_LINK(MasterEventSpecialEffectPointIncrease, TargetQuestListId);
  CHECK_EFFECT(AddDrop), CHECK_LINK(MasterEventSpecialEffectAddDrop, TargetQuestListId);
  CHECK_EFFECT(DamageUp), CHECK_LINK(MasterEventSpecialEffectDamageUp, TargetQuestListId),
      CHECK_LINK(MasterEventSpecialEffectDamageUp, TargetTowerListId);
  CHECK_EFFECT(ParameterUp), CHECK_LINK(MasterEventSpecialEffectParameterUp, TargetQuestListId);
  CHECK_EFFECT(ProgressUp), CHECK_LINK(MasterEventSpecialEffectProgressUp, TargetTowerListId);

  CHECK_LINK(MasterOrderReward, OrderRewardItem);
  CHECK_LINK(MasterOrderRewardItem, OrderRewardItemSet);
  CHECK_LINK(MasterOrderRewardRate, LotTable);

  CHECK_LINK(MasterCity, ConditionQuest);
  CHECK_LINK(MasterContentRelease, ConditionQuest);
  CHECK_LINK(MasterObservation, ReleaseStoryQuest);
}

TEST_F(QuestContentTest, QuestsAreInTheTableOfTheirCategory) {
  auto check = [](std::uint32_t number, const String& id) {
    bool isThere = number == static_cast<std::uint32_t>(EnumQuestCategory::BATTLE_ARENA_QUEST) &&
                   MasterQuestBattleArenaQuest::Instance().ContainsKey(id);
    ForEachFamily([&](auto& quests, auto&, EnumQuestCategory category) {
      isThere |= number == static_cast<std::uint32_t>(category) && quests.ContainsKey(id);
    });
    EXPECT_TRUE(isThere) << number << ": " << id.view();
  };
  for (auto& row : MasterQuestCommonOpenCondition::Instance().Records())
    if (row.ConditionType) check(row.ConditionContentType, row.ConditionContentId);
  for (auto& row : MasterQuestCommissionDifficulty::Instance().Records())
    check(row.ReleaseConditionCategory, row.ReleaseConditionQuestId);
  for (auto& row : MasterBattlePlayerParty::Instance().Records()) check(row.QuestCategoryId, row.QuestId);
  for (auto& row : MasterUserConditionQuest::Instance().Records()) check(row.QuestCategory, row.QuestId);
  for (auto& row : MasterOrderDenyQuestList::Instance().Records()) check(row.TargetQuestType, row.TargetQuestId);
}

TEST_F(QuestContentTest, EveryQuestCanBePlayed) {
  ForEachFamily([](auto& quests, auto&, EnumQuestCategory) {
    for (auto& quest : quests.Records()) {
      SCOPED_TRACE(quest.Id.str());
      auto type = static_cast<EnumQuestType>(quest.QuestType);
      EXPECT_EQ(type == EnumQuestType::BATTLE, !NamesNothing(quest.MasterBattleBlockSetId));
      EXPECT_EQ(type == EnumQuestType::SCENARIO, !NamesNothing(quest.MasterQuestScenarioId));
      // These are looked up for every quest, whatever they say.
      EXPECT_TRUE(MasterBattleBlockSet::Instance().ContainsKey(quest.MasterBattleBlockSetId));
      EXPECT_TRUE(MasterQuestCommonLoseCondition::Instance().ContainsKey(quest.MasterQuestCommonLoseConditionId));
      EXPECT_TRUE(MasterQuestCommonOpenCondition::Instance().ContainsKey(quest.MasterQuestCommonOpenConditionId));
      // All three missions are shown and rewarded, or none.
      int missions = !NamesNothing(quest.MasterQuestMissionId1) + !NamesNothing(quest.MasterQuestMissionId2) +
                     !NamesNothing(quest.MasterQuestMissionId3);
      EXPECT_EQ(missions, NamesNothing(quest.MasterQuestMissionRewardId) ? 0 : 3);
    }
  });
  EXPECT_TRUE(MasterQuestCommonLoseCondition::Instance().Get("全滅", 1));  // of battles that belong to no quest
}

// Clearing what is open opens more, until everything has been played.
TEST_F(QuestContentTest, EveryQuestCanBeReached) {
  std::set<std::pair<std::uint32_t, std::string>> cleared;
  std::size_t all = 0;
  ForEachFamily([&](auto& quests, auto&, EnumQuestCategory) { all += quests.Count(); });
  for (std::size_t before = 1; before != cleared.size();) {
    before = cleared.size();
    ForEachFamily([&](auto& quests, auto&, EnumQuestCategory category) {
      for (auto& quest : quests.Records()) {
        bool isOpen = true;
        for (auto& condition :
             MasterQuestCommonOpenCondition::Instance().GetList(quest.MasterQuestCommonOpenConditionId))
          isOpen &= !condition.ConditionType ||
                    cleared.contains({condition.ConditionContentType, condition.ConditionContentId.str()});
        if (isOpen) cleared.emplace(static_cast<std::uint32_t>(category), quest.Id.str());
      }
    });
  }
  EXPECT_EQ(cleared.size(), all);
}

// A node's list opens at the hardest quest that can be played, which mustn't be what greets a newcomer.
TEST_F(QuestContentTest, HardQuestsOfEventsWaitForOthers) {
  for (auto& quest : MasterQuestEventQuest::Instance().Records())
    if (static_cast<EnumQuestDifficulty>(quest.QuestDifficulty) > EnumQuestDifficulty::NORMAL)
      EXPECT_FALSE(NamesNothing(quest.MasterQuestCommonReleaseConditionId)) << quest.Id.str();
}

// Compares only what a table always gives, such as an event's points.
TEST_F(QuestContentTest, AHarderQuestOfANodeBringsMoreForItsStamina) {
  int compared = 0;
  for (auto category : {EnumQuestCategory::EVENT_QUEST, EnumQuestCategory::DAILY_QUEST}) {
    const QuestFamily& family = QuestFamily::Of(category);
    for (auto& node : family.GetNodes()) {
      std::map<std::string, double> best;
      for (auto& quest : family.GetQuestsOfNode(node->Id))
        for (const String& table : family.DropTablesOf(quest->MasterRewardRandomGroupId1)) {
          auto rows = family.PossibleDrops(table);
          double sum = 0;
          for (auto& row : rows) sum += row->Amount;
          if (!rows.All([&](auto& row) { return row->ItemId == rows[0]->ItemId; })) continue;
          double rate = sum / rows.Count() / quest->StaminaCost, &before = best[rows[0]->ItemId.str()];
          EXPECT_GE(rate, before) << quest->Id.view();
          compared += before > 0;
          before = rate;
        }
    }
  }
  EXPECT_GT(compared, 15);
}

// After an event's story, players should go on to the hunts for its points.
TEST_F(QuestContentTest, AnEventsStoryPaysLessForItsStaminaThanItsHunts) {
  const QuestFamily& family = QuestFamily::Of(EnumQuestCategory::EVENT_QUEST);
  int compared = 0;
  for (const char* event : {"kazami", "nabe"}) {
    auto quests = [&](const char* part) { return family.GetQuestsOfNode(Format("{0}_{1}", event, part)); };
    auto rates = [&](const QuestRow& quest) {  // points with everybody whom the event favors, Kurel, experience
      double points = 0;
      for (const String& table : family.DropTablesOf(quest.MasterRewardRandomGroupId1)) {
        auto rows = family.PossibleDrops(table);
        for (auto& row : rows)
          if (row->ItemType == static_cast<std::uint32_t>(EnumItemType::EVENT_POINT))
            points += static_cast<double>(row->Amount) / rows.Count();
      }
      for (auto& drop : family.EventDrops(quest.MasterAddDropRewardId))
        if (drop->ItemType == static_cast<std::uint32_t>(EnumItemType::EVENT_POINT)) points += drop->Amount;
      double stamina = quest.StaminaCost;
      return std::array{points / stamina, quest.KurelRewardAmount / stamina, quest.UserExp / stamina};
    };
    for (auto& story : quests("story"))
      for (auto& hunt : quests("hunt"))
        if (story->StaminaCost > 0) {
          ++compared;
          for (int i = 0; i < 3; ++i) EXPECT_LT(rates(*story)[i], rates(*hunt)[i]) << story->Id.view() << ", " << i;
        }
  }
  EXPECT_GT(compared, 10);
}

// A player who finds an egg has met its tavrin: as an enemy, as the node's subject, or as the egg that is guarded.
TEST_F(QuestContentTest, EggsAreOfTavrinsOfTheFight) {
  int found = 0;
  auto kindOf = [](const String& tavrin) { return MasterTavrin::Instance().Get(tavrin)->MasterTavrinCategoryId.str(); };
  for (int category = 1; category < static_cast<int>(EnumQuestCategory::MAX); ++category) {
    const QuestFamily& family = QuestFamily::Of(static_cast<EnumQuestCategory>(category));
    for (auto& node : family.GetNodes())
      for (auto& quest : family.GetQuestsOfNode(node->Id)) {
        std::set<std::string> met;
        if (node->NodeCharacterType == static_cast<std::uint32_t>(EnumQuestNodeCharacterType::TAVRIN))
          met.insert(kindOf(node->NodeCharacterId));
        if (IsId(quest->MasterBattleBlockSetId))
          for (auto& wave : RowsOrNone<MasterBattleBlockSet>(quest->MasterBattleBlockSetId)) {
            auto block = MasterBattleBlock::Instance().Get(wave->Block);
            for (auto& enemy : SlotsOf(*MasterBattleEnemyParty::Instance().Get(block->EnemyParty)))
              if (enemy.type == static_cast<std::uint32_t>(EnumBattleEnemyType::TAVRIN))
                met.insert(MasterBattleEnemyTavrin::Instance().Get(enemy.id)->TavrinCategoryId.str());
          }
        bool isGuarded = quest->DisplayName.EndsWith("タマゴを守れ");
        auto check = [&](const auto& rewards) {
          for (auto& reward : rewards)
            if (reward->ItemType == static_cast<std::uint32_t>(EnumItemType::TAVRIN_EGG)) {
              ++found;
              EXPECT_TRUE(isGuarded || met.contains(kindOf(reward->ItemId)))
                  << quest->Id.view() << ": " << reward->ItemId.view();
            }
        };
        check(family.FixedRewards(quest->MasterRewardFirstClearId));
        if (auto missions = family.GetMissionReward(quest->MasterQuestMissionRewardId)) {
          for (const String& id : missions->MasterQuestMissionRewardIds) check(family.FixedRewards(id));
          check(family.FixedRewards(missions->MasterQuestMissionCompleteRewardId));
        }
        for (const String& group : {quest->MasterRewardRandomGroupId1, quest->MasterRewardRandomGroupId2})
          for (const String& table : family.DropTablesOf(group)) check(family.PossibleDrops(table));
        check(family.EventDrops(quest->MasterAddDropRewardId));
      }
  }
  EXPECT_GT(found, 25);
}

TEST_F(QuestContentTest, EveryMissionCanBeJudged) {
  auto isNumberOf = [](auto member, const String& text) {
    for (auto [name, value] : MembersOf<decltype(member)>())
      if (name != "NONE" && name != "MAX" && text == ToText(static_cast<std::uint32_t>(value))) return true;
    return false;
  };
  ForEachFamily([&](auto&, auto& missions, EnumQuestCategory) {
    for (auto& mission : missions.Records()) {
      SCOPED_TRACE(mission.Id.str());
      const String& select = mission.MissionContentSelect;
      using enum EnumQuestMissionType;
      switch (static_cast<EnumQuestMissionType>(mission.MissionType)) {
        case NONE:
        case MAX:
          ADD_FAILURE() << "can't be achieved";
          break;
        case RIDER:
          EXPECT_TRUE(MasterRider::Instance().ContainsKey(select));
          break;
        case RIDER_CATEGORY:
          EXPECT_TRUE(MasterRiderCategory::Instance().ContainsKey(select));
          break;
        case TAVRIN_CATEGORY:
          EXPECT_TRUE(MasterTavrinCategory::Instance().ContainsKey(select));
          break;
        case NO_ASSIGN_ANOMALY:
        case ENEMY_ASSIGN_ANOMALY_NUM:
          EXPECT_TRUE(isNumberOf(EnumBattleAnomaly::NONE, select));
          break;
        case ELEMENT_DAMAGE_NUM:
        case ELEMENT_LAST_ATTACK:
          EXPECT_TRUE(isNumberOf(EnumAttribute::NONE, select));
          break;
        case QUEST_ACTION_COUNT_GTE:
        case QUEST_ACTION_COUNT_LTE:
          EXPECT_TRUE(isNumberOf(EnumQuestActionType::NONE, select));
          break;
        case QUEST_DEBUFF_COUNT:
        case QUEST_BUFF_COUNT_LIMIT:
        case QUEST_DEBUFF_COUNT_LIMIT:
          EXPECT_TRUE(isNumberOf(EnumParameterType::NONE, select));
          break;
        case QUEST_RIDER_TYPE_COUNT:
        case QUEST_TAVRIN_TYPE_COUNT:
        case QUEST_RIDER_OR_TAVRIN_TYPE_COUNT:
          EXPECT_TRUE(isNumberOf(EnumRoleType::NONE, select));
          break;
        default:
          EXPECT_TRUE(select.IsNullOrEmpty());
      }
    }
  });
}

// The client names these itself.
TEST_F(QuestContentTest, TheTutorialFindsItsQuests) {
  auto& quests = MasterQuestStoryQuest::Instance();
  for (const char* id : {"序章_シナリオクエスト_第一話", "序章_バトルクエスト_1_N", "序章_シナリオクエスト_第二話",
                         "序章_バトルクエスト_2_N", "序章_シナリオクエスト_第三話", "第1章_シナリオクエスト_第一話",
                         "第1章_バトルクエスト_1_N", "第1章_シナリオクエスト_第二話", "第1章_バトルクエスト_2_N",
                         "第1章_バトルクエスト_3_N"})
    EXPECT_TRUE(quests.ContainsKey(id)) << id;
  // The result of the prologue says that the player is still at level 1.
  EXPECT_LT(quests.Get("序章_バトルクエスト_1_N")->UserExp + quests.Get("序章_バトルクエスト_2_N")->UserExp,
            MasterUserLevelExp::Instance().Get(1)->Exp);
}

}  // namespace
}  // namespace velden
