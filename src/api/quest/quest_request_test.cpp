#include "api/quest/quest_request.h"

#include <gmock/gmock.h>

#include "api/box/tavrins.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/events.h"
#include "api/quest/progress.h"
#include "api/quest/settlement.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/raid_request.h"
#include "api/user/profile.h"
#include "basics/kept_objects.h"
#include "master/record_codecs.h"
#include "net/codec/resolver.h"
#include "state/items_state.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class OpenBattleTest : public testing::Test, protected Game {
 protected:
  Ptr<QuestManager> Kept() const { return KeptObjects::Instance()->Get<QuestManager>(); }
};

TEST_F(OpenBattleTest, AQuestThatWaitsIsKept) {
  auto progress = QuestRequest::PendingBattle();
  EXPECT_EQ(Ref<AnyCall>(progress)->body, "");
  OutputQuestProgress answer{.MasterQuestId = "story_1_1",
                             .QuestCategory = 1,
                             .BlockListArray = {New<CommonQuestBattleBlock>()},
                             .SpecialEffectTagListArray = {New<CommonQuestTagEffects>()},
                             .MissionInfo = New<CommonQuestMissionInfo>(),
                             .UniqueId = "run 7"};
  Answer(progress, Filled(answer));
  EXPECT_FALSE(Kept());

  answer.QuestState = 2;
  ExpectWholeOrNothing(progress, Filled(answer), [&] { return bool(Kept()); }, {".MissionInfo"});
  Answer(progress, Filled(answer));
  EXPECT_EQ(progress.Answer()->QuestState, 2u);
  ASSERT_TRUE(Kept());
  EXPECT_EQ(Kept()->QuestId, "story_1_1");
  EXPECT_EQ(Kept()->QuestUniqueId, "run 7");
  EXPECT_EQ(Kept()->BlockList.Count(), 1);
  EXPECT_EQ(Kept()->SpecialEffectTagList.Count(), 1);
}

class StandingsTest : public testing::Test, protected Game {};

TEST_F(StandingsTest, PointsAndSkipsReplaceThoseBefore) {
  auto points = QuestRequest::EventPointTotals();
  auto totals = New<OutputEventPointTotalList>(Array{New<CommonEventPointTotal>("leaf", 40u)});
  Answer(points, totals);
  Answer(points, totals);
  EXPECT_EQ(state.items->eventPointTotalList.Count(), 1);
  ExpectWholeOrNothing(points, totals, [&] { return state.items->eventPointTotalList.Count(); });

  Answer(QuestRequest::SkipsLeft(), New<OutputQuestSkipInfo>(2u, 5u, true, 101u));
  EXPECT_EQ(state.quests->questSkipInfo->SkipCount, 2u);
  for (std::uint64_t now : {100, 101}) {
    SetServerTime(now);
    EXPECT_EQ(state.quests->questSkipInfo->IsUnlimitedNow(), now == 100);
  }
}

TEST_F(StandingsTest, ARaisedProficiencyCapStaysNewsThroughLaterPlays) {
  QuestManager::Create();
  for (CommonProficiencyCapRise rise : {CommonProficiencyCapRise{true, 10, 15}, {false, 15, 15}})
    Settle(Filled(OutputQuestBattleSkip{.TavrinProficiencyLimitLevel = New<CommonProficiencyCapRise>(rise)}));
  const CommonProficiencyCapRise& last = *state.roster->lastProficiencyCapRise;
  EXPECT_TRUE(last.IsRelease);
  EXPECT_EQ(last.LimitLevel, 15);
  EXPECT_EQ(last.BeforeLimitLevel, 15) << "the next result counts from the cap that was there before its play";
}

TEST(QuestRecordsTest, AnAnswerThatIsNoRecordIsNoSuccess) {
  EXPECT_ANY_THROW(QuestRequest::BuyPlays(3, "node", 1, /*paysWithItems=*/true)->callback("<html>"));
  EXPECT_ANY_THROW(QuestRequest::StartOrdinaryScenario({}, "talk")->callback("<html>"));
}

TEST(QuestRecordsTest, EachHasTheLengthThatTheServersExpect) {
  std::pair<const char*, std::uint32_t> lengths[] = {
      {"CommonQuestStartLogData", 9},       {"CommonQuestStartRiderInfo", 24}, {"CommonQuestEndLogData", 15},
      {"CommonQuestEndTurnLog", 31},        {"CommonQuestRetireLogData", 13},  {"InputQuestBattleEnd", 9},
      {"OutputQuestBattleEnd", 20},         {"OutputQuestBattleResult", 20},   {"OutputQuestBattleSkip", 7},
      {"CommonQuestRewardInfo", 13},        {"CommonQuestNode", 22},           {"CommonQuestInfo", 11},
      {"OutputTutorialQuestBattleEnd", 15}, {"OutputQuestDebugResult", 15},    {"OldCommonQuestQuest", 17},
      {"OldCommonBattleBlock", 6},          {"CommonQuestListCategoryInfo", 3}};
  for (auto [name, length] : lengths) {
    const Codec* codec = RecordCodecs::Find(name);
    ASSERT_TRUE(codec) << name;
    EXPECT_EQ(codec->fieldCount, length) << name;
  }
  EXPECT_EQ(QuestRequest::EventPointTotals()->body, "\x90");
  EXPECT_EQ(QuestRequest::Lists()->body + QuestRequest::SkipsLeft()->body, "");
}

TEST_F(OpenBattleTest, ARaidThatWaitsIsKeptWithItsSupport) {
  auto support = New<CommonRaidSupportParty>();
  support->UserId = "friend";
  Answer(RaidRequest::PendingBattle(),
         Filled(OutputRaidProgress{.QuestState = 1,
                                   .MasterTowerId = "tower_1",
                                   .RaidBattleType = 2,
                                   .UniqueId = "run 8",
                                   .RentalPartyInfo = support,
                                   .CurrentHp = 70,
                                   .SpecialEffectTagListArray = {New<CommonQuestTagEffects>()},
                                   .RentalSpecialEffectTagListArray = Array<Ref<CommonQuestTagEffects>>::Empty()}));
  ASSERT_TRUE(Kept());
  EXPECT_EQ(Kept()->RaidProgressState, EnumRaidProgressState::IN_PROGRESS);
  EXPECT_EQ(Kept()->QuestUniqueId, "run 8");
  EXPECT_EQ(Kept()->RaidBattleInfo->CurrentHp, 70u);
  EXPECT_EQ(Kept()->SpecialEffectTagList.Count(), 1);
  EXPECT_EQ(Kept()->GetBattleCategory(), QuestManager::BATTLE_CATEGORY::SOLO_RAID_BATTLE);
  EXPECT_EQ(TowerCommon::state->ChosenSupportParty->UserId, "friend");
}

}  // namespace
}  // namespace velden
