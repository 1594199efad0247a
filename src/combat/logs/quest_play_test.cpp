#include "api/party/party.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "api/testing/answers.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_steps.h"
#include "combat/testing/arena.h"
#include "master/battle/blocks.h"
#include "master/loading.h"
#include "master/testing/links.h"
#include "state/quest/tally.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/testing/quest_game.h"
#include "state/user_local_data.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

class QuestPlayTest : public QuestGame {
 protected:
  static constexpr auto Wolves = "第1章_バトルクエスト_1_N";

  QuestPlayTest() {
    FillAllFromContent();
    auto aoi = New<CommonPartyTag>(CommonPartyTag{
        .Order = 1,
        .Rider = New<CommonPartyRider>("aoi", 3u, "rider_aoi", 35u),
        .Tavrin = New<CommonPartyTavrin>("", "hayate", 4u, "★4_hayate", 1u),
        .CityBless = "なし",
        .FreeSkillListArray = {New<CommonPartyFreeSkill>(1u, 1u, "skill")},
    });
    auto nobody = New<CommonPartyTag>(3u, New<CommonPartyRider>("なし", 0u, "なし"),
                                      New<CommonPartyTavrin>("", "なし", 0u, "なし"));
    state.roster->partyList.Add(New<CommonPartyInfo>(CommonPartyInfo{.TagListArray = {aoi, nullptr, nobody}}));
    state.tutorialStep = TutorialComplete;
  }

  template <class Output>
  static Ref<Output> Waves(int count) {
    auto block = MasterBattleBlock::Instance().Records()[0];
    auto wave = New<CommonQuestBattleBlock>(CommonQuestBattleBlock{.MasterBattleBackgroundId = block->Background,
                                                                   .MasterBattleEnemyPartyId = block->EnemyParty});
    return Filled(Output{.BlockListArray = Array<Ref<CommonQuestBattleBlock>>(std::vector(count, wave))});
  }
  static Ref<AnyCall> Start() { return QuestRequest::StartBattle(STORY_QUEST, Wolves, /*isRetry=*/true, false); }
  static Ref<InputQuestBattleEnd> Ending(const BattleReport& battle) {
    return Decode<InputQuestBattleEnd>(QuestRequest::EndBattle({"fox"}, battle)->body);
  }
};

TEST_F(QuestPlayTest, AStartReplacesTheWavesOfAnEarlierOne) {
  quest->QuestId = Wolves;
  Answer(Start(), Waves<OutputQuestBattleStart>(3));
  Answer(Start(), Waves<OutputQuestBattleStart>(2));
  EXPECT_EQ(quest->BlockList.Count(), 2);
  LapTally tally;
  tally.Load();
  EXPECT_EQ(tally.QuestId, Wolves);

  ExpectWholeOrNothing(Start(), Waves<OutputQuestBattleStart>(1), [&] { return quest->BlockList.Count(); },
                       {".MissionInfo"});
  auto strangers = Waves<OutputQuestBattleStart>(1);
  strangers->BlockListArray[0]->MasterBattleEnemyPartyId = "unknown";
  EXPECT_THROW(Answer(Start(), strangers), BrokenData);
  EXPECT_THROW(Answer(Start(), Waves<OutputQuestBattleStart>(0)), BrokenData);

  state.tutorialStep = 10100;
  EXPECT_EQ(Decode<InputTutorialQuestBattleStart>(Start()->body)->LogData->RetryType, 1u);
  auto twin = Waves<OutputTutorialQuestBattleStart>(1);
  twin->TutorialStep = 10200;
  Answer(Start(), twin);
  EXPECT_EQ(quest->BlockList.Count(), 1);
  EXPECT_EQ(state.tutorialStep, 10200u);
}

TEST_F(QuestPlayTest, TheStartLogTellsWhichPassivesWake) {
  UserLocalData::Save(New<UserLocalData>(UserLocalData{.SpeedType = 2}));
  std::uint32_t power = UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray);
  ASSERT_GT(power, 0u);
  for (std::uint32_t recommended : {power, power + 1}) {
    FillTable<MasterBattleBlockSet>(
        Format("Id | Block | RecomCombatPower\nstory_1_1 | a | {0}\nstory_1_1 | b | 999999", recommended).view());
    auto log = Decode<InputQuestBattleStart>(Start()->body)->LogData;
    EXPECT_EQ(log->RetryType, 2u);
    EXPECT_EQ(log->BattleSpeed, 2u);
    auto& tags = log->QuestStartRiderListArray;
    EXPECT_EQ(tags[0]->RiderPassivesAtRecommendedPower, recommended == power ? 1u : 0u);
    EXPECT_EQ(tags[0]->HasPassivesAtRecommendedPower, 1u);
    EXPECT_EQ(tags[0]->RiderTrustLevel, 1u);
    ASSERT_EQ(tags[0]->FreeSkillArray.Length(), 4);
    EXPECT_EQ(tags[0]->FreeSkillArray[1]->SkillId, "未開放");
    EXPECT_EQ(tags[0]->FreeSkillArray[1]->SlotNo, 2u);
    EXPECT_FALSE(tags[1]);
    EXPECT_EQ(tags[2]->MaxSp, 100u);
  }
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(QuestPlayTest, TheEndLogTakesItsTotalsFromTheResumeData) {
  auto without = Ending({});
  EXPECT_EQ(without->LogData->PlayStyle, 4294967295u);
  EXPECT_EQ(without->LogData->TurnLogListArray[0]->UnitName, "なし");
  EXPECT_EQ(without->ArenaMeasures->MissionClearArray.Length(), 5);

  BattleInterruptionMission mission{.TotalDamageTaken = 40, .MemoryStoneUses = 2};
  Arena arena;
  arena.missions.PlayStyle = PLAY_STYLE::SEMI_AUTO;
  arena.missions.DamageDealt = {100, 0, 200, 70};
  arena.missions.EffectDamageTaken = {9, 9, 9, 1, 2};
  BattleReport battle{.resume = Filled(BattleInterruptionData{
                          .Turn = 7, .Mission = New<BattleInterruptionMission>(mission), .PlayedSeconds = 59.9f})};
  quest->QuestCategory = BATTLE_ARENA_QUEST;
  quest->CurrentMissionData[1] = New<QuestMissionData>(QuestMissionData{.State = EnumQuestMissionState::CLEARED});
  auto with = Ending(battle);
  EXPECT_THAT((std::array{with->Mission1State, with->Mission2State, with->ClearTurn, with->DamageTaken,
                          with->LogData->ClearTime, with->LogData->PlayStyle, with->LogData->MemoryStone,
                          with->ArenaMeasures->Damage}),
              testing::ElementsAre(0, 2, 7, 40, 59, 2, 1, 303));
  EXPECT_TRUE(with->ArenaMeasures->MissionClearArray.IsNull());
}

TEST_F(QuestPlayTest, OnlyTheEndOfAnAutomaticLapTellsItsNumber) {
  BattleReport battle{.resume = Filled(BattleInterruptionData{})};
  LapTally{.LapCount = 3}.Save(false);
  EXPECT_EQ(Ending(battle)->LogData->AutoLapCount, 0u);
  quest->IsAutoLap = true;
  EXPECT_EQ(Ending(battle)->LogData->AutoLapCount, 3u);
}

TEST_F(QuestPlayTest, ARetireAtTheTitleGuessesThePlayStyle) {
  for (auto [autoType, style] : {std::pair(0u, 3u), {2u, 1u}, {9u, 4294967295u}}) {
    UserLocalData::Save(New<UserLocalData>(UserLocalData{.AutoType = autoType}));
    auto request = QuestRequest::RetireFromBattle(RetireReason::MISSING_DATA);
    auto log = Decode<InputQuestBattleRetire>(request->body)->LogData;
    EXPECT_EQ(log->PlayStyle, style);
    EXPECT_EQ(log->RetireType, 4u);
  }
}

TEST_F(QuestPlayTest, TheTitleRestartsATutorialBattleWithoutPartiesOrTables) {
  auto answer = Waves<OutputTutorialQuestBattleStart>(1);
  state.roster->partyList.Clear();
  MasterTables::ReleaseAll();
  auto request = QuestRequest::StartTutorialBattle(STORY_QUEST, Wolves, /*isAutoLap=*/false);
  EXPECT_EQ(Decode<InputTutorialQuestBattleStart>(request->body)->LogData->QuestStartRiderListArray.Length(), 0);
  Answer(request, answer);
  EXPECT_EQ(quest->BlockList.Count(), 1);
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
