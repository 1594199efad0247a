#include "api/quest/arena_battle.h"
#include "api/quest/battle_start.h"
#include "api/quest/campaigns.h"
#include "api/shared/item.h"
#include "api/tower/raid.h"
#include "master/arena/arena_quests.h"
#include "master/battle/blocks.h"
#include "master/items/tower_items.h"
#include "master/loading.h"
#include "master/quests/event_quests.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rules.h"
#include "master/quests/story_quests.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "state/economy/item_info.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"
#include "state/testing/quest_game.h"

namespace velden {
namespace {

// "together" is met once it is the only one left; "lost" never; the others always.
struct ScriptedJudge final : MissionJudge {
  VERDICT JudgeMission(EnumQuestCategory, const String& id, int openMissionCount) override {
    bool isMet = id == "together" ? openMissionCount == 1 : id != "lost";
    return isMet ? VERDICT::SUCCESS : VERDICT::FAILURE;
  }
};

class QuestManagerTest : public QuestGame {
 protected:
  void Choose(EnumQuestCategory category, const String& id) {
    quest->QuestCategory = category;
    quest->QuestId = id;
  }
  void FillArena() {
    FillTable<MasterQuestBattleArenaQuest>(
        "Id | MasterQuestNodeId | MasterQuestMissionId1 | MasterQuestMissionId2 | MasterQuestMissionId3 | "
        "MasterQuestBattleArenaMissionRewardId\nduel | cup | together | なし | won | rates");
    FillTable<MasterQuestBattleArenaMission>("Id | DisplayName | MissionType\ntogether | 全部 | 23\nwon | 勝利 | 5");
    FillTable<MasterQuestBattleArenaMissionReward>(
        "Id | MasterQuestMissionRewardRate1 | MasterQuestMissionRewardRate3\nrates | 2900 | 2500");
  }
};

TEST_F(QuestManagerTest, AQuestIsSetUpFromItsTablesAndJudged) {
  FillTable<MasterQuestEventQuest>(
      "Id | DisplayName | MasterBattleBlockSetId | MasterQuestMissionId1 | MasterQuestMissionId2 | "
      "MasterQuestMissionId3 | MasterQuestMissionRewardId | MasterQuestCommonLoseConditionId | MasterQuestRuleSetId\n"
      "hunt | 狩り | waves | together | lost | won | prizes | both | rules");
  FillTable<MasterBattleBlockSet>("Id | Block | RecomCombatPower\nwaves | a | 100\nwaves | b | 900");
  FillTable<MasterQuestEventMissionReward>("Id | MasterQuestMissionRewardId3\nprizes | orbs");
  FillTable<MasterQuestEventRewardFix>("Id | Idx | ItemType | ItemId | Amount\norbs | 1 | 1 | orb | 5");
  FillTable<MasterQuestCommonLoseCondition>("Id | Index | Text\nboth | 1 | 全滅\nboth | 2 | 時間切れ\n全滅 | 1 | 負け");
  FillTable<MasterQuestRuleSet>("Id | SortNo | Rule\nrules | 2 | stone\nrules | 3 | gone\nrules | 1 | fire");
  FillTable<MasterQuestRule>("Id | Effect | Target\nstone | one | all\nfire | less | enemy");
  FillTable<MasterQuestRuleEffect>("Id | EffectDirection | EffectValue\none | 1 | 1\nless | 2 | 1500");
  FillTable<MasterQuestRuleTarget>("Id | Target\nall | 1\nenemy | 2");
  Choose(EVENT_QUEST, "hunt");
  quest->QuestMissionInfo->Mission2State = 1;
  quest->ReadQuestTables();

  EXPECT_EQ(quest->CurrentSummary->RecomCombatPower, 900u);
  EXPECT_EQ(quest->GetCurrentLoseConditionText(), "全滅\n時間切れ");
  EXPECT_EQ(quest->CurrentMissionData[2]->RewardList[0]->Amount, 5u);
  auto& rules = quest->CurrentRules;
  ASSERT_EQ(rules.Count(), 2) << "the rule that no table knows is left out";
  EXPECT_EQ(rules[0]->SignedValue(EnumQuestRuleEffectType::FIRE_DAMAGE), -0.15f);
  EXPECT_EQ(rules[1]->SignedValue(EnumQuestRuleEffectType::MEMORY_STONE), 1);
  EXPECT_TRUE(rules[0]->Affects(false) && !rules[0]->Affects(true) && rules[1]->Affects(true));

  ScriptedJudge judge;
  quest->JudgeMissions(judge);
  EXPECT_EQ(quest->CurrentMissionData[0]->State, EnumQuestMissionState::NOW_CLEAR);
  EXPECT_EQ(quest->CurrentMissionData[1]->State, EnumQuestMissionState::CLEARED);

  Choose(EVENT_QUEST, "unknown");
  quest->ReadQuestTables();
  EXPECT_EQ(quest->CurrentSummary->DisplayName, "なし");
  EXPECT_EQ(quest->GetCurrentLoseConditionText(), "負け");
  EXPECT_FALSE(quest->CurrentMissionData[0] || rules.Count());
}

TEST_F(QuestManagerTest, ArenaLinesPassOverEmptySlots) {
  FillArena();
  Choose(BATTLE_ARENA_QUEST, "duel");
  quest->ReadQuestTables();
  auto lines = quest->ArenaMissionLines;
  ASSERT_EQ(lines.Count(), 2);
  EXPECT_EQ(lines[0]->Rate, 29u);
  EXPECT_EQ(lines[1]->Rate, 25u);
  ScriptedJudge judge;
  quest->JudgeArenaMissions(judge);
  EXPECT_TRUE(lines[0]->IsClear());

  auto missed = New<CommonBattleArenaMissionInfo>(), met = New<CommonBattleArenaMissionInfo>(true, 1000u);
  quest->BattleArenaResultData = New<CommonBattleArenaQuestResultData>(Array{missed, missed, met, met, met, met});
  lines = quest->ArenaMissionResults();
  ASSERT_EQ(lines.Count(), 2);
  EXPECT_EQ(lines[0]->Verdict, MissionJudge::VERDICT::FAILURE);
  EXPECT_TRUE(lines[1]->IsClear());
}

TEST_F(QuestManagerTest, ARaidHasOneWaveAndCountsEachBlessing) {
  FillTable<MasterRaidGuardianDragonCommon>("GuardianDragonId | MasterQuestCommonLoseConditionId\nboss | turns");
  FillTable<MasterRaidGuardianDragonLoseCondition>("Id | Index | Text\nturns | 1 | 10ターン");
  FillTable<MasterRaidGuardianDragonAppearance>(
      "TowerId | AppearanceFloorLower | AppearanceFloorUpper | RaidBackground | SoloRaidBackground\n"
      "tower | 1 | 9 | low | low_solo\ntower | 10 | 19 | high | high_solo");
  FillTable<MasterItemTowerBless>("Id | Direction | Value | Target\nwind | 2 | 500 | 1");
  auto noEffects = Array<Ref<CommonQuestTagEffects>>::Empty();
  quest->ChooseRaid(New<OutputRaidBattleStart>(
      OutputRaidBattleStart{.RaidBattleType = static_cast<std::uint32_t>(EnumRaidBattleType::SOLO_RAID_BATTLE),
                            .MasterTowerId = "tower",
                            .MasterRaidBossId = "boss",
                            .FloorLoop = 10,
                            .ActiveBlessListArray = {New<CommonTowerActiveBless>("wind", 0u, 3u)},
                            .DamageBonusRate = 20000,
                            .SpecialEffectTagListArray = noEffects,
                            .RentalSpecialEffectTagListArray = noEffects}));
  EXPECT_TRUE(quest->MakeRaidWave());
  quest->ReadQuestTables();
  EXPECT_EQ(quest->BlockList[0]->MasterBattleBackgroundId, "high_solo");
  EXPECT_EQ(quest->GetCurrentLoseConditionText(), "10ターン");
  EXPECT_EQ(quest->NameOfPrice(), "守護竜特効") << "no stamina";
  ASSERT_EQ(quest->CurrentBlessings.Count(), 3);
  auto bless = quest->CurrentBlessings[2];
  EXPECT_EQ(bless->SignedValue(EnumTowerBlessEffect::FIRE_DAMAGE), -0.05f);
  EXPECT_EQ(bless->SignedValue(EnumTowerBlessEffect::ATTACK_DAMAGE), -500);
  state.tutorialStep = 100000;
  EXPECT_FALSE(QuestManager::AllowsAutoLap("any"));

  quest->RaidBattleInfo->FloorLoop = 20;
  EXPECT_FALSE(quest->MakeRaidWave());
  quest->RaidBattleInfo->MasterTowerId = "gone";
  EXPECT_FALSE(quest->MakeRaidWave());
  EXPECT_EQ(quest->BlockList.Count(), 1);

  FillArena();
  Choose(BATTLE_ARENA_QUEST, "duel");
  quest->ReadQuestTables();
  EXPECT_EQ(quest->DamageBonusRate, 0) << "the raid's bonus is gone";
  EXPECT_TRUE(QuestManager::AllowsAutoLap("any"));
  EXPECT_FALSE(QuestManager::AllowsAutoLap("第1章_バトルクエスト_3_N"));
}

TEST_F(QuestManagerTest, ACampaignAndAnOpenOrderEachHalveTheStamina) {
  constexpr std::uint32_t Over = 1;
  struct {
    std::uint32_t stamina, campaignEnd, clears, cost, withoutOrder;
  } cases[] = {{10, Over, 3, 10, 10}, {10, Over, 2, 5, 10}, {10, Now, 3, 5, 5}, {10, Now, 2, 2, 5},
               {3, Now, 0, 1, 1},     {1, Now, 0, 1, 1},    {0, Now, 0, 0, 0},  {10, Over, 4, 10, 10}};
  state.quests->eventQuestList.Add(EntryOf({NodeOf(EVENT_QUEST, OpenNode("node"))}));
  state.quests->staminaCampaigns.Add(New<CommonCampaignStamina>(1u));
  state.quests->questOrderList.Add(
      New<QuestOrder>(QuestOrder{.targetClearNum = 3, .questCategory = 2, .questId = "hunt"}));
  Choose(EVENT_QUEST, "hunt");
  for (auto& test : cases) {
    FillTable<MasterQuestEventQuest>("Id | MasterQuestNodeId | StaminaCost\nhunt | node | " +
                                     std::to_string(test.stamina));
    state.quests->staminaCampaigns[0]->End = test.campaignEnd;
    state.quests->questOrderList[0]->clearNum = test.clears;
    auto cost = quest->GetCurrentQuestCost();
    EXPECT_EQ(cost->QuestStaminaCost, test.cost) << &test - cases;
    EXPECT_EQ(cost->QuestStaminaCostAfterOrder, test.withoutOrder) << &test - cases;
  }
  EXPECT_EQ(QuestOrder::CountReceivable(), 1u);
  EXPECT_EQ(QuestOrder::CountNotReceived(), 1u);
  state.quests->questOrderList[0]->isReceived = true;
  EXPECT_EQ(QuestOrder::CountNotReceived(), 0u);
  EXPECT_EQ(QuestOrder::OrderCount(), 1u);

  state.quests->eventQuestList[0]->NodeList[0]->CommonQuestInfos = {New<CommonQuestInfo>("hunt"),
                                                                    New<CommonQuestInfo>("raid")};
  *state.quests->staminaCampaigns[0] = {.TargetIdType = 2, .QuestCategory = 2, .TargetId = "raid"};
  EXPECT_EQ(quest->GetCurrentQuestCost()->QuestStaminaCost, 10) << "the campaign is on its neighbour";
  state.quests->staminaCampaigns[0]->TargetId = "hunt";
  EXPECT_EQ(quest->GetCurrentQuestCost()->QuestStaminaCost, 5);

  FillArena();
  state.quests->battleArenaQuestList.Add(EntryOf({NodeOf(BATTLE_ARENA_QUEST, OpenNode("cup"))}));
  state.quests->battleArenaQuestList[0]->NodeList[0]->NodeInfo->PlaysLeft = 4;
  Choose(BATTLE_ARENA_QUEST, "duel");
  auto cost = quest->GetCurrentQuestCost();
  EXPECT_EQ(cost->TicketCost, 1u);
  EXPECT_EQ(cost->ArenaTicketNow, 4u);
  quest->LocateQuest();
  EXPECT_EQ(quest->QuestListTabType, EnumQuestListTabType::BATTLE_ARENA);
}

TEST_F(QuestManagerTest, EachDifficultyOfAChapterHasItsLastQuest) {
  FillTable<MasterQuestStoryQuest>(
      "Id | MasterQuestStoryChapterId | QuestDifficulty | SortNumber\n"
      "end | one | 1 | 30\nbegin | one | 1 | 10\nhard | one | 2 | 20\nlater | two | 1 | 90");
  auto isLast = [](const char* id) {
    return QuestManager::IsLastOfItsChapter(*QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest(id));
  };
  EXPECT_TRUE(isLast("end"));
  EXPECT_FALSE(isLast("begin"));
  EXPECT_TRUE(isLast("hard"));
}

TEST_F(QuestManagerTest, ANewEggIsMarkedWhereItIsFirstShown) {
  FillTable<MasterTavrin>(
      "Id | MasterTavrinCategoryId | MasterTavrinRarityId\nfox3 | fox | 3\nfox5 | fox | 5\nowl | owl | 3\ncat | cat | "
      "3");
  auto egg = [](const char* id) { return Reward(EnumItemType::TAVRIN_EGG, id); };
  auto group = [](const char* id) {
    return New<CommonBattleArenaScoreReward>(0u, Array{New<CommonAllItem>(3u, id, 1u)});
  };
  quest->AddNewEggIds({"fox3", "owl", "fox5", "cat"});
  quest->FirstRewardList = {egg("fox3"), egg("fox5"), Reward(EnumItemType::TAVRIN_GEM, "cat")};
  quest->RandomRewardList = {egg("fox5"), egg("owl"), egg("cat")};
  quest->AdditionalRewardList = {egg("fox5")};
  quest->BattleArenaResultData = New<CommonBattleArenaQuestResultData>();
  quest->BattleArenaResultData->NormaRewardListArray = {group("fox5"), group("owl"), group("owl")};
  quest->MarkNewEggs();
  EXPECT_EQ(Joined(quest->NewEggIdFirstRewardList), "fox5");
  auto& groups = quest->NewEggIdScoreRewardList;
  EXPECT_EQ(Joined(groups[0]) + "," + Joined(groups[1]) + "," + Joined(groups[2]), ",owl,");
  EXPECT_EQ(Joined(quest->NewEggIdRandomRewardList), "cat");
  EXPECT_EQ(Joined(quest->NewEggIdAdditionalRewardList), "fox5");
}

TEST_F(QuestManagerTest, ABattleThatIsStillListedCanBePlayedAgain) {
  FillTable<MasterQuestStoryQuest>("Id | QuestType\nfight | 1\ntalk | 2\ngone | 1");
  auto node = OpenNode("node", "なし", {OpenQuest("fight"), OpenQuest("talk")});
  state.quests->mainStoryQuestList.Add(EntryOf({NodeOf(STORY_QUEST, node)}));
  state.quests->battleArenaQuestList.Add(EntryOf({NodeOf(BATTLE_ARENA_QUEST, node)}));
  auto offersRestart = [&](EnumQuestCategory category, const char* questId) {
    quest->QuestCategory = category;
    quest->QuestListTabType = TabOf(category);
    quest->QuestNodeId = "node";
    quest->QuestId = questId;
    return quest->CanPlayAgain();
  };
  EXPECT_TRUE(offersRestart(STORY_QUEST, "fight"));
  EXPECT_FALSE(offersRestart(STORY_QUEST, "talk"));
  EXPECT_FALSE(offersRestart(STORY_QUEST, "gone"));
  EXPECT_TRUE(offersRestart(BATTLE_ARENA_QUEST, "fight"));
  EXPECT_FALSE(*MasterLoading::hasErrors) << "the arena's quests are released with the battle";
}

}  // namespace
}  // namespace velden
