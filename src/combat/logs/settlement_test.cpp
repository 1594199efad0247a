#include "api/quest/settlement.h"

#include "api/box/tavrins.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "api/quest/scenario.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/profile.h"
#include "engine/platform/platform.h"
#include "master/arena/arena_quests.h"
#include "master/quests/story_quests.h"
#include "master/system/constants.h"
#include "state/adjust_sdk_manager.h"
#include "state/economy/released_offers.h"
#include "state/quest/tally.h"
#include "state/testing/quest_game.h"

namespace velden {
namespace {

class SettlementTest : public QuestGame {
 protected:
  using Kind = LapRewardKind;

  SettlementTest() {
    FillTable<MasterQuestStoryQuest>(
        "Id | MasterQuestStoryChapterId | QuestDifficulty | MasterQuestMissionRewardId\nwolf | 第1章 | 1 | prizes");
    FillTable<MasterQuestStoryMissionReward>(
        "Id | MasterQuestMissionRewardId1 | MasterQuestMissionRewardId2\nprizes | orbs | orbs");
    FillTable<MasterQuestStoryRewardFix>("Id | Idx | ItemType | ItemId | Amount\norbs | 1 | 1 | orb | 5");
    FillTable<MasterQuestBattleArenaQuest>("Id\nduel");
    FillTable<MasterDefine>("ConstName | ValueText\n10 | kurel");
    Templates::Create<AdjustSDKManager>(Templates::Parse("Attribution", R"({"components": {"AdjustSDKManager": {
        "_storyQuestTokenList": [[1, "NORMAL", "chapter"]], "_contentReleaseTokenList": [["arena", "arena"]],
        "_userRankTokenList": [[5, "rank"]], "_questForResemaraTokenList": [["wolf", "quest"]]}}})"));
    state.tutorialStep = TutorialComplete;
    quest->QuestId = "before";
  }

  // A first clear with a level-up, in whichever of the answers.
  template <class Output>
  static Ref<Output> Win() {
    Output answer;
    answer.RewardInfo = New<CommonQuestRewardInfo>(CommonQuestRewardInfo{
        .KurelAmount = 100,
        .RewardFirstListArray = {Reward(EnumItemType::ORB, "orb", 10)},
        .RewardRandomListArray = {Reward(EnumItemType::MISC, "herb", 2), Reward(EnumItemType::POINT, "herb"),
                                  Reward(EnumItemType::MISC, "herb", 3)},
        .EnemyDefeatRewardListArray = {Reward(EnumItemType::MISC, "herb")}});
    answer.IsLevelUp = true;
    answer.UserParam = New<CommonUserLevelAndStamina>(5u);
    answer.AddUserParam = New<CommonQuestPlayerBefore>(4u);
    answer.TavrinProficiencyInfoArray = {New<CommonQuestTavrinProficiencyInfo>(CommonQuestTavrinProficiencyInfo{
        .MasterTavrinCategoryId = "fox", .BeforeExp = 10, .AfterExp = 20, .OrderEffect = 20000, .OrderRemainNum = 1})};
    if constexpr (requires { answer.MissionInfo; }) {
      answer.MissionInfo = New<CommonQuestMissionInfo>(1u, 2u);
      NameTheQuest(answer);
    }
    return Filled(answer);
  }
  template <class Output>
  static void NameTheQuest(Output& answer) {
    answer.MasterNodeId = "第1章";
    answer.MasterQuestId = "wolf";
    answer.QuestCategory = answer.TabEnum = 1;
    answer.ContentReleaseListArray = {New<CommonAllContentRelease>("arena", 1u)};
    answer.ShopReleaseCatalogListArray = {New<CommonQuestShopReleaseCatalog>(1u, "shop", "hat")};
  }
  static Ref<AnyCall> End() { return QuestRequest::EndBattle(List<String>::Empty(), {}); }

  static Ref<AnyCall> EndOfScenario() {
    return QuestRequest::EndOrdinaryScenario(STORY_QUEST, "wolf", /*isAuto=*/false, /*isSkipped=*/false);
  }

  static LapTally SavedTally() {
    LapTally tally;
    tally.Load();
    return tally;
  }
  static std::string TakeReports() {
    std::string tokens;
    for (auto& event : std::exchange(Platform::Current().attribution.events, {})) tokens += event.token.str() + " ";
    return tokens;
  }
  auto Observe() {
    return [this] {
      return std::tuple(quest->QuestId, state.contentRelease.Count(), state.tutorialStep, SavedTally().GainedKurel);
    };
  }
};

TEST_F(SettlementTest, ASinglePlayIsShownReleasesOnceAndLeavesNoTally) {
  for (const char* reports : {"arena chapter quest rank ", "chapter quest rank "}) {
    Answer(End(), Win<OutputQuestBattleEnd>());
    EXPECT_EQ(TakeReports(), reports);
    EXPECT_EQ(quest->RandomRewardList.Count(), 3);
    EXPECT_EQ(quest->ShopReleaseCatalogList.Count(), 1);
  }
  EXPECT_EQ(quest->QuestNodeId, "第1章");
  EXPECT_EQ(quest->GainedKurel, 100u);
  EXPECT_EQ(quest->EnemyDefeatRewardList.Count(), 1);
  EXPECT_EQ(state.contentRelease.At("arena"), 1u);
  EXPECT_EQ(ReleasedOffers().EntryCount(), 2);
  EXPECT_EQ(SavedTally().GainedKurel, 0u);
}

TEST_F(SettlementTest, LapsAddUp) {
  quest->IsAutoLap = true;
  LapTally{.Category = STORY_QUEST, .QuestId = "wolf"}.Save(false);
  Answer(End(), Win<OutputQuestBattleEnd>());
  auto skip = Win<OutputQuestBattleSkip>();
  *skip->TavrinProficiencyInfoArray[0] = {.MasterTavrinCategoryId = "fox", .BeforeExp = 20, .AfterExp = 30};
  Answer(QuestRequest::SkipBattle(STORY_QUEST, "wolf", 1), skip);
  EXPECT_EQ(quest->QuestId, "wolf") << "a skip is of the chosen quest";

  auto tally = SavedTally();
  EXPECT_EQ(tally.GainedKurel, 200u);
  ASSERT_EQ(tally.RewardsByKind.At(Kind::RANDOM_DROP).Count(), 2);
  EXPECT_EQ(tally.RewardsByKind.At(Kind::RANDOM_DROP)[0]->Amount, 10u);
  EXPECT_EQ(tally.RewardsByKind.At(Kind::DEFEAT)[0]->Amount, 2u);
  EXPECT_EQ(tally.RewardsByKind.At(Kind::MISSION_1_CLEAR)[0]->Amount, 5u);
  EXPECT_FALSE(tally.RewardsByKind.ContainsKey(Kind::MISSION_2_CLEAR));
  auto& fox = *tally.TavrinProficiencyInfoList[0];
  EXPECT_THAT((std::array{fox.BeforeExp, fox.AfterExp, fox.OrderEffect, fox.OrderRemainNum}),
              testing::ElementsAre(10, 30, 20000, 0));
}

TEST_F(SettlementTest, TheArenaNeedsItsDataAndOtherQuestsDoNot) {
  quest->IsAutoLap = true;
  auto answer = Win<OutputQuestBattleEnd>();
  auto arena = answer->BattleArenaResultData;
  arena->SeasonPassInfo->StandardRewardListArray = {Reward(EnumItemType::CURRENCY, "kurel", 70),
                                                    Reward(EnumItemType::CURRENCY, "medal")};
  answer->BattleArenaResultData = nullptr;
  answer->RankingInfo = nullptr;
  Answer(End(), answer);
  answer->BattleArenaResultData = New<CommonBattleArenaQuestResultData>();
  Answer(End(), answer);
  EXPECT_EQ(SavedTally().GainedKurel, 200u);
  EXPECT_NO_THROW(quest->MarkNewEggs());

  answer->QuestCategory = 6;
  answer->MasterQuestId = "duel";
  EXPECT_THROW(Answer(End(), answer), BrokenData);
  answer->BattleArenaResultData = arena;
  arena->SeasonPassInfo->BeforeLevelInfo->Level = 4;
  Answer(End(), Filled(*answer));
  EXPECT_EQ(SavedTally().SeasonPassKurelAmount, 70u);
  EXPECT_EQ(SavedTally().SeasonPassBeforeLevel, 4u) << "nobody knew the pass when the laps began";
  EXPECT_EQ(SavedTally().RewardsByKind.At(Kind::SEASON_PASS_NORMAL).Count(), 1);
}

TEST_F(SettlementTest, AResultAskedForAgainOnlyShows) {
  quest->IsAutoLap = true;
  MasterTables::ReleaseAll();  // as at the title
  auto request = QuestRequest::BattleResult();
  EXPECT_EQ(request->body + QuestRequest::MarkResultAsSeen()->body, "");
  Answer(request, Win<OutputQuestBattleResult>());
  EXPECT_EQ(quest->FirstRewardList.Count(), 1);
  EXPECT_EQ(state.contentRelease.Count() + SavedTally().GainedKurel, 0u);
  EXPECT_EQ(TakeReports(), "");
}

TEST_F(SettlementTest, AScenarioEndsAlsoWhereItsFamilyIsNotLoaded) {
  OutputQuestScenarioEnd read{.RewardInfo =
                                  New<CommonQuestScenarioRewardInfo>(Array{Reward(EnumItemType::ORB, "orb")})};
  NameTheQuest(read);
  quest->IsConvertedFirstReward = true;
  Answer(EndOfScenario(), Filled(read));
  EXPECT_EQ(TakeReports(), "arena chapter quest ");
  EXPECT_FALSE(quest->IsConvertedFirstReward);

  read.QuestCategory = static_cast<std::uint32_t>(DRAGON_HEAVEN_DISASTER_QUEST);
  Answer(EndOfScenario(), Filled(read));
  EXPECT_EQ(quest->QuestCategory, DRAGON_HEAVEN_DISASTER_QUEST);
  EXPECT_EQ(quest->FirstRewardList.Count(), 1);
  read.QuestCategory = 0;
  EXPECT_THROW(Answer(EndOfScenario(), Filled(read)), BrokenData);
}

TEST_F(SettlementTest, TheTutorialsTwinsMoveTheStepAndReportNothing) {
  state.tutorialStep = 10200;
  auto win = Win<OutputTutorialQuestBattleEnd>();
  win->TutorialStep = 10300;
  ExpectWholeOrNothing(End(), win, Observe(), {".RewardInfo.EnemyDefeatRewardListArray"});
  EXPECT_EQ(End()->endpoint, "tutorial/quest/battle/end");
  Answer(End(), win);
  EXPECT_EQ(state.tutorialStep, 10300u);
  EXPECT_EQ(quest->RandomRewardList.Count(), 3);
  EXPECT_EQ(quest->EnemyDefeatRewardList.Count(), 0);
  EXPECT_EQ(state.contentRelease.Count(), 1);

  OutputTutorialQuestScenarioEnd read{.TutorialStep = 10500};
  NameTheQuest(read);
  quest->IsConvertedFirstReward = quest->IsPriceTaken = true;
  Answer(QuestRequest::EndTutorialScenario(STORY_QUEST, "wolf"), Filled(read));
  EXPECT_EQ(state.tutorialStep, 10500u);
  EXPECT_EQ(quest->RandomRewardList.Count(), 0);
  EXPECT_FALSE(quest->IsConvertedFirstReward || quest->IsPriceTaken) << "they are of the play before";
  EXPECT_EQ(TakeReports(), "");
}

TEST_F(SettlementTest, ABadAnswerChangesNothing) {
  quest->IsAutoLap = true;
  std::vector<std::string> arenaData{".RankingInfo", ".BattleArenaResultData"};
  ExpectWholeOrNothing(End(), Win<OutputQuestBattleEnd>(), Observe(), arenaData);
  ExpectWholeOrNothing(QuestRequest::BattleResult(), Win<OutputQuestBattleResult>(), Observe(), arenaData);
  ExpectWholeOrNothing(QuestRequest::SkipBattle(STORY_QUEST, "wolf", 2), Win<OutputQuestBattleSkip>(), Observe());
  ExpectWholeOrNothing(QuestRequest::RetireFromBattle({}), New<OutputQuestBattleRetire>(), Observe());
  OutputQuestScenarioEnd read;
  NameTheQuest(read);
  ExpectWholeOrNothing(EndOfScenario(), Filled(read), Observe());

  auto before = Observe()();
  auto unknown = Win<OutputQuestBattleEnd>();
  unknown->MasterQuestId = "nowhere";
  EXPECT_THROW(Answer(End(), unknown), BrokenData);
  auto nameless = Win<OutputQuestBattleEnd>();
  nameless->ContentReleaseListArray[0]->ContentReleaseId = nullptr;
  EXPECT_THROW(Answer(End(), nameless), BrokenData);
  EXPECT_EQ(Observe()(), before);
}

}  // namespace
}  // namespace velden
