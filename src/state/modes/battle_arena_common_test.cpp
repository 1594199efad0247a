#include "state/modes/battle_arena_common.h"

#include "master/arena/arena_quests.h"
#include "master/arena/arena_rewards.h"
#include "state/quests_state.h"
#include "state/testing/mode_game.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class BattleArenaCommonTest : public testing::Test, protected ModeGame {
 protected:
  using Arena = BattleArenaCommon;
  using League = EnumQuestBattleArenaDifficulty;

  BattleArenaCommonTest() {
    FillTable<MasterQuestBattleArenaNode>(
        "Id | RankingResultStart | BeginnerRankingEnable | HigherRankingEnable | PopImagePath4 | RecordSerialNo\n"
        "spring | 350 | 1 | 2 | page | 7\nsummer | 0 | 1 | 1 | | 8");
    state.contentRelease["闘技場"] = 1;
    node->CommonQuestInfos.Add(New<CommonQuestInfo>(CommonQuestInfo{.MasterQuestId = "q1", .Score = 900}));
  }
  static BattleArenaLocalData Marks() {
    BattleArenaLocalData marks;
    marks.Load();
    return marks;
  }
  Ref<QuestNodeInfo> node = AddNode(state.quests->battleArenaQuestList, "spring");
};

TEST_F(BattleArenaCommonTest, ATournamentIsPlayedAndThenLookedAt) {
  for (auto [now, expected] : {std::pair(199, ""),
                               {200, "reached open challenge notice "},
                               {300, "reached open "},
                               {349, "reached "},
                               {350, "reached notice "},
                               {401, ""}}) {
    SetServerTime(now);
    std::string held;
    if (Arena::IsHeld()) held += "reached ";
    if (Arena::IsOpen()) held += "open ";
    if (Arena::CanBattle()) held += "challenge ";
    if (Arena::HasNews()) held += "notice ";
    EXPECT_EQ(held, expected) << now;
  }
  SetServerTime(250);
  node->NodeInfo->PlaysLeft = 0;
  EXPECT_FALSE(Arena::HasNews());
  SetServerTime(350);
  node->CommonQuestInfos[0]->Score = 0;
  EXPECT_FALSE(Arena::HasNews()) << "he has no part in its results";
}

TEST_F(BattleArenaCommonTest, MarksBelongToOneTournament) {
  SetServerTime(350);
  Arena::ForgetMarksOfPastTournament();
  auto marks = Marks();
  marks.MarkMissionSeen("q1");
  EXPECT_TRUE(marks.SetRankingSeen(true));
  marks.Save();
  Arena::ForgetMarksOfPastTournament();
  EXPECT_TRUE(Arena::HasUnseenResults()) << "the best hundred";
  EXPECT_TRUE(marks.SetTopRankingSeen(true));
  marks.Save();
  EXPECT_FALSE(Arena::HasUnseenResults());
  EXPECT_TRUE(Marks().WasMissionSeen("q1"));

  node->NodeInfo->StartDate = 201;  // it is held again
  EXPECT_TRUE(Arena::HasUnseenResults() && Arena::IsTopRankingUnseen());
  Arena::ForgetMarksOfPastTournament();
  EXPECT_FALSE(Marks().WasMissionSeen("q1") || Marks().IsRankingSeen(node->IdOfThisTime()));
  node->NodeInfo->Id = "summer";
  EXPECT_FALSE(Marks().BelongsTo(node->IdOfThisTime()));
}

TEST_F(BattleArenaCommonTest, TheOpeningIsShownOnceAGameDay) {
  EXPECT_FALSE(Marks().WasOpeningShownToday());
  std::int64_t now = DateTime::At(2030, 6, 1, 4, 59).unixSeconds, dayBegan = DateTime::At(2030, 5, 31, 5).unixSeconds;
  world.startedAt = now * 1000;
  for (auto [shown, isToday] : {std::pair(dayBegan, true), {dayBegan - 1, false}, {now + 60, false}}) {
    BattleArenaLocalData{.openingShownAt = {shown}}.Save();
    EXPECT_EQ(Marks().WasOpeningShownToday(), isToday) << shown - now;
  }
}

TEST_F(BattleArenaCommonTest, AClassBeginsBelowItsUpperRank) {
  FillTable<MasterQuestBattleArenaRewardGroup>("RewardGroupId | MasterQuestNodeId | QuestDifficulty\ng | spring | 3");
  FillTable<MasterQuestBattleArenaRankingRewardContent>(
      "RewardGroupId | RankUpper | RankLower | RankingClassName\ng | 0 | 100 | S\ng | 100 | 500 | A");
  for (auto [topShare, name] : {std::pair(0u, ""), {100u, "S"}, {110u, "A"}, {510u, ""}})
    EXPECT_EQ(Arena::GetRankingClassName("spring", League::HIGHER, topShare), name);
  EXPECT_EQ(Arena::GetRankingClassName("spring", League::MIDDLE, 100), "");

  EXPECT_TRUE(Arena::IsLeagueRanked("spring", League::HIGHER));
  EXPECT_FALSE(Arena::IsLeagueRanked("spring", League::BEGINNER));
}

}  // namespace
}  // namespace velden
