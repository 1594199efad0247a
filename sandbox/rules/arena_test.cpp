#include "combat/testing/arena.h"

#include <set>

#include "api/arena/arena_request.h"
#include "api/arena/ranking_calls.h"
#include "api/box/presents.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "master/quests/quest_families.h"
#include "modes/arena/arena_standings.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/shops_state.h"

namespace velden {
namespace {

class ArenaRules : public SandboxTest {
 protected:
  using League = EnumQuestBattleArenaDifficulty;
  static constexpr auto Node = "first_wind", NextNode = "ember_ring", First = "arena_beginner_1";
  static constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
  static constexpr std::int64_t Day = 24 * 60 * 60;

  Ref<AnyCall> Start(const String& id) {
    quest->QuestCategory = Arena;
    quest->QuestId = id;
    quest->LoadArenaMissions(id);
    return QuestRequest::StartOrdinaryBattle(Arena, id, false, false);
  }
  // With the first mission cleared.
  Ref<AnyCall> End(std::uint32_t dealt, std::uint32_t taken) {
    quest->ArenaMissionLines[0]->Verdict = MissionJudge::VERDICT::SUCCESS;
    velden::Arena fight;
    fight.missions.DamageDealt[0] = dealt;
    fight.missions.TotalDamageTaken = taken;
    return QuestRequest::EndOrdinaryBattle(0, 0, 0, {"★3_homura"}, {});
  }
  void Win(const String& id, std::uint32_t dealt = 1000, std::uint32_t taken = 0) {
    SCOPED_TRACE(id.str());
    player.counters.Clear();  // the day's plays
    ASSERT_TRUE(Send({Start(id)}) && Send({End(dealt, taken)}));
    ASSERT_TRUE(quest->BattleArenaResultData);
  }
  Ref<OutputQuestBattleArenaRankingHeader> Header(const String& node = Node) {
    auto standings = ArenaRequest::Standings(node);
    EXPECT_TRUE(Send({standings}));
    return standings.Answer();
  }
  Ref<OutputQuestBattleArenaRankingTop> Top(const String& node = Node) {
    auto top = ArenaRequest::TopHundred(node);
    EXPECT_TRUE(Send({top}));
    return top.Answer();
  }
  void SetBest(const String& questId, std::uint32_t total) {
    sandbox::ServerSide side;
    sandbox::ArenaRun& run = sandbox::FindOrAddRun(player, sandbox::TournamentOf(Node));
    run.bests.Add(New<sandbox::ArenaBest>(questId, New<CommonBattleArenaScoreInfo>(total)));
  }

  Ptr<QuestManager> quest = QuestManager::Create();
};

TEST_F(ArenaRules, AWinIsScoredAndOnlyABetterOneCounts) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Header()->HighestOpenLeague, 1u);
  EXPECT_EQ(Header()->RankingInfosArray[0]->Rank, 0u);
  std::uint32_t books = player.AmountOf(EnumItemType::MISC, "rider_book");

  Win(First, 10'000, 100);
  auto result = quest->BattleArenaResultData;
  auto lines = result->ScoreInfo->ScoreDetailListArray;
  EXPECT_EQ(lines[1]->ScoreValue, 4000u);
  EXPECT_EQ(lines[2]->ScoreValue, 2900u);
  EXPECT_FALSE(lines[2]->LimitFlag);
  EXPECT_EQ(lines[3]->ScoreValue, 1000u);
  EXPECT_EQ(result->MissionInfoListArray.Length(), 5);
  std::uint32_t total = result->ScoreInfo->TotalScore;
  EXPECT_EQ(total, (lines[0]->ScoreValue + 4000 + 2900) * 11 / 10);
  EXPECT_EQ(result->BestScoreInfo->TotalScore, 0u);
  EXPECT_EQ(quest->GainedExp, 0u) << "none of its pages would tell of a new level";
  EXPECT_EQ(result->NormaRewardListArray.Length(), 3) << "for 3000, 6000 and 9000";
  EXPECT_GE(player.AmountOf(EnumItemType::MISC, "rider_book"), books + 5);

  Win(First, 0, 999'999'999);
  result = quest->BattleArenaResultData;
  EXPECT_TRUE(result->ScoreInfo->ScoreDetailListArray[2]->LimitFlag);
  EXPECT_EQ(result->BestScoreInfo->TotalScore, total);
  EXPECT_EQ(result->DifficutlyTotalScore, total);
  EXPECT_EQ(result->NormaRewardListArray.Length(), 0);
  auto best = ArenaRequest::BestScore(Node, First);
  ASSERT_TRUE(Send({best}));
  EXPECT_EQ(best.Answer()->ScoreInfo->TotalScore, total);
  Reload();
  EXPECT_EQ(BattleArenaCommon::ListedTournament()->CommonQuestInfos[0]->Score, total);
}

TEST_F(ArenaRules, ASumOfScoresIsRewardedOnceItIsReached) {
  LogIn(SeasonedPlayer());
  Win(First, 10'000, 100);
  std::uint32_t score = quest->BattleArenaResultData->ScoreInfo->TotalScore;
  for (auto [missing, rewarded] : {std::pair{1u, 9000u}, {0u, 14'000u}}) {
    player.arenas.Clear();
    SetBest("arena_beginner_2", 14'000 - missing - score);
    Win(First, 10'000, 100);
    auto rewards = quest->BattleArenaResultData->NormaRewardListArray;
    EXPECT_EQ(rewards[rewards.Length() - 1]->Score, rewarded);
  }
}

TEST_F(ArenaRules, ALeagueOpensOnceTheOneBelowIsWon) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(RefusalOf(Start("arena_middle_1")), 400);
  auto fought = [&] {
    return sandbox::DeedCount(player, sandbox::Deed::BATTLE_ARENA_PLAY, NoId, sandbox::Period::WEEK);
  };
  EXPECT_EQ(fought(), 0u);
  ASSERT_TRUE(Send({Start(First)}) && Send({Start(First)}) && Send({QuestRequest::RetireFromBattle({})}));
  EXPECT_EQ(fought(), 1u) << "a lost one counts, too";
  Win("arena_beginner_1");
  Win("arena_beginner_2");
  EXPECT_FALSE(quest->IsLeagueChange);
  int presents = player.presents.Count();
  Win("arena_beginner_3");
  EXPECT_TRUE(quest->IsLeagueChange);
  EXPECT_EQ(sandbox::DeedCount(player, sandbox::Deed::BATTLE_ARENA_LEAGUE_CHANGE, NoId, sandbox::Period::EVER), 1u);
  EXPECT_EQ(quest->RankingInfoBefore->Difficulty, 1u);
  EXPECT_EQ(quest->RankingInfo->Difficulty, 2u);
  ASSERT_EQ(player.presents.Count(), presents + 1) << "which says what it is for";
  EXPECT_EQ(player.presents[presents]->Message, "闘技大会のリーグ昇格報酬です。");
  EXPECT_EQ(player.presents[presents]->Amount, 100u);
  EXPECT_FALSE(quest->HasOverflowed) << "the pouch wasn't full";
  Win("arena_beginner_3", 5000);
  EXPECT_FALSE(quest->IsLeagueChange);
  EXPECT_EQ(Header()->HighestOpenLeague, 2u);
  Win("arena_middle_1");
}

// The highest league may have opened with the last battle, and hold no score.
TEST_F(ArenaRules, ResultsNameTheLeagueThatIsPaidFor) {
  LogIn(SeasonedPlayer());
  for (auto& quest : QuestFamily::Of(Arena).GetQuestsOfNode(Node))
    if (sandbox::LeagueOf(*quest) != League::HIGHER) SetBest(quest->Id, 50'000);
  auto named = [this] {
    auto mine = ArenaRequest::OwnRank(Node);
    EXPECT_TRUE(Send({mine}));
    EXPECT_EQ(mine.Answer()->Difficulty, Header()->HighestOpenLeague);
    return static_cast<League>(mine.Answer()->Difficulty);
  };
  EXPECT_EQ(named(), League::HIGHER) << "which is open";
  LetPass(7 * Day);
  EXPECT_EQ(named(), League::MIDDLE);
  EXPECT_GT(Header()->RankingInfosArray[1]->Rank, 0u);
}

TEST_F(ArenaRules, TheSeasonPassRisesWithEachBattleAndItsPremiumIsBoughtOnce) {
  LogIn(SeasonedPlayer());
  auto& pass = *state.shops->seasonPassInfo;
  int runs = player.arenas.Count();
  ASSERT_TRUE(Send({ArenaRequest::PassState("season_1")}));
  EXPECT_EQ(pass.Level, 1u);
  EXPECT_EQ(player.arenas.Count(), runs) << "who only looks has taken no part";
  Win(First, 500'000);
  auto gain = quest->BattleArenaResultData->SeasonPassInfo;
  EXPECT_GT(gain->AfterLevelInfo->Level, 3u);
  EXPECT_EQ(gain->StandardRewardListArray[0]->ItemId, "クレル") << "the first level's";
  EXPECT_EQ(gain->PremiumRewardListArray.Length(), 0);

  auto buy = [] { return ArenaRequest::BuyPremiumPass("season_1"); };
  sandbox::TakeOrbs(player, {EnumItemType::ORB, "2", player.AmountOf(EnumItemType::ORB, "2")});
  EXPECT_EQ(RefusalOf(buy()), 400) << "free orbs don't count";
  player.Give({{EnumItemType::ORB, "2", 1000}});
  ASSERT_TRUE(Send({buy(), ArenaRequest::PassState("season_1")}));
  EXPECT_TRUE(pass.IsPremium);
  EXPECT_EQ(pass.Level, gain->AfterLevelInfo->Level);
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), 20u);
  EXPECT_EQ(RefusalOf(buy()), 400);
  Win(First, 900'000);
  EXPECT_GT(quest->BattleArenaResultData->SeasonPassInfo->PremiumRewardListArray.Length(), 0);
  LetPass(15 * Day);
  ASSERT_TRUE(Send({ArenaRequest::PassState("season_1")}));
  EXPECT_TRUE(pass.IsPremium) << "laps that were cut short in its season are still summed up";
}

TEST_F(ArenaRules, TheResultsStandForAWeekAndThenTheNextTournamentBegins) {
  LogIn(SeasonedPlayer());
  for (auto [score, rank] : {std::pair(0u, 0u), {200'000u, 1u}}) {
    sandbox::ServerSide side;
    EXPECT_EQ(sandbox::ArenaRankOf(score, League::HIGHER), rank);
  }
  std::uint32_t ofThird = sandbox::RivalScore(League::HIGHER, 3);
  SetBest("arena_higher_1", ofThird);
  EXPECT_EQ(Header()->RankingInfosArray[2]->Rank, 3u);
  EXPECT_TRUE(BattleArenaCommon::CanBattle());
  EXPECT_EQ(Top()->RankingListArray.Length(), 0) << "it is still being fought";

  LetPass(7 * Day);
  player.Give({{EnumItemType::ORB, "2", 1000}});
  EXPECT_EQ(RefusalOf(ArenaRequest::BuyPremiumPass("season_1")), 400) << "it would bring nothing more";
  EXPECT_EQ(RefusalOf(QuestRequest::BuyPlays(static_cast<std::uint32_t>(EnumQuestCategory::BATTLE_ARENA_QUEST), Node, 1,
                                             /*isItem=*/false)),
            400);
  Reload();  // with what was not received in time
  int presents = player.presents.Count();
  std::uint32_t orbs = 0;
  for (int login = 0; login < 2; ++login) ASSERT_TRUE(Send({AccountRequest::LogInAs(LoadAccount())}));
  for (int i = presents; i < player.presents.Count(); ++i)
    if (player.presents[i]->ItemType == static_cast<std::uint32_t>(EnumItemType::ORB))
      orbs += player.presents[i]->Amount;
  EXPECT_EQ(orbs, 300u + 500) << "the first of a hundred, and one of the best hundred: paid once";
  Reload();
  EXPECT_FALSE(BattleArenaCommon::CanBattle());
  EXPECT_TRUE(BattleArenaCommon::IsHeld() && BattleArenaCommon::AreResultsOut(Node));
  auto top = Top();
  ASSERT_EQ(top->RankingListArray.Length(), 100);
  EXPECT_TRUE(top->ContainsPlayer);
  EXPECT_EQ(top->MyIndex, 2u);
  EXPECT_EQ(top->RankingListArray[2]->UserId, player.id);
  for (int i = 1; i < 100; ++i) {
    EXPECT_LE(top->RankingListArray[i]->Score, top->RankingListArray[i - 1]->Score);
    EXPECT_GE(top->RankingListArray[i]->UserLevel, 30u) << i;
  }

  LetPass(2 * Day);
  Reload();
  EXPECT_TRUE(BattleArenaCommon::IsHeld()) << "until the month's end: February has no days to spare";
  LetPass(2 * Day);
  Reload();
  ASSERT_TRUE(BattleArenaCommon::CanBattle());
  EXPECT_EQ(BattleArenaCommon::ListedTournament()->NodeInfo->Id, NextNode);
  EXPECT_EQ(Header(NextNode)->RankingInfosArray[2]->Score, 0u);
  EXPECT_EQ(Top()->MyIndex, 2u) << "the last one is remembered";
  EXPECT_EQ(RefusalOf(ArenaRequest::BuyPremiumPass("season_1")), 400) << "its season is over";
}

TEST_F(ArenaRules, ABattleLeftOpenCountsOnlyInItsOwnTournament) {
  LogIn(SeasonedPlayer());
  for (int days : {30, 60}) {  // to the next tournament, and to the next one on the same node
    ASSERT_TRUE(Send({Start(First)}));
    LetPass(days * Day);
    ASSERT_TRUE(Send({End(1000, 0)}));
    EXPECT_EQ(Header()->RankingInfosArray[0]->Score, 0u) << days;
    LetPass((60 - days) * Day);
  }
}

TEST_F(ArenaRules, EveryLeaguesRewardsAndEachPastTournamentAreListedOnce) {
  LogIn(SeasonedPlayer());
  sandbox::ServerSide side;
  auto norma =
      sandbox::RunRule<OutputQuestBattleArenaRankingScoreReward>(player, InputQuestBattleArenaRankingScoreReward{Node});
  for (auto& league : norma->ScoreRewardsByLeagueArray) EXPECT_EQ(league->NormaRewardListArray.Length(), 5);
  auto ranks = sandbox::RunRule<OutputQuestBattleArenaRankingReward>(player, InputQuestBattleArenaRankingReward{Node});
  EXPECT_EQ(ranks->RankingLeagueRewardInfoArray.Length(), 2) << "the beginners' league has no ranking";
  EXPECT_EQ(ranks->RankingTopRewardInfo->RewardListArray[0]->ItemType,
            static_cast<std::uint32_t>(EnumItemType::EMBLEM));
}

TEST_F(ArenaRules, NoPastTournamentIsForgottenWhenItsNodeIsPlayedAgain) {
  constexpr int Remembered = 9;  // in September
  LogIn(SeasonedPlayer());
  SetBest("arena_higher_1", 5'000'000);
  for (int months = 0; months <= 14; ++months) {
    SCOPED_TRACE(months);
    auto past = ArenaRequest::PastTournaments();
    ASSERT_TRUE(Send({past}));
    auto& list = past.Answer()->PastTournamentsArray;
    ASSERT_EQ(list.Length(), months <= 10 ? Remembered + months : 12);
    std::set<std::string> nodes;
    {
      sandbox::ServerSide side;
      nodes.insert(sandbox::TournamentMonthsAgo(0).node.str());  // which is being fought
    }
    for (int i = 0; i < list.Length(); ++i) {
      nodes.insert(list[i]->NodeId.str());
      if (i) EXPECT_LT(list[i - 1]->StartDate - list[i]->StartDate, 32 * Day) << "one in each month";
    }
    EXPECT_EQ(std::ssize(nodes), 1 + list.Length()) << "a ranking is asked for by its node";
    if (months && months <= 12) {
      const CommonBattleArenaPastTournament& september = *list[months - 1];
      EXPECT_EQ(september.MyRank, 1u);
      EXPECT_EQ(Top(september.NodeId)->RankingListArray[0]->Score, 5'000'000u);
    }
    LetPass(30 * Day);
  }
}

TEST_F(ArenaRules, ATournamentThatComesAgainIsWonAnew) {
  LogIn(SeasonedPlayer());
  auto listed = [this](const char* id) {
    Reload();
    return *BattleArenaCommon::FindTournament(Node)->CommonQuestInfos.Find(
        [&](auto& quest) { return quest->MasterQuestId == String(id); });
  };
  for (auto& quest : QuestFamily::Of(Arena).GetQuestsOfNode(Node))
    if (sandbox::LeagueOf(*quest) != League::HIGHER) SetBest(quest->Id, 100);
  EXPECT_TRUE(listed("arena_higher_3")->IsLocked);
  for (auto id : {First, "arena_higher_2"}) Win(id);
  EXPECT_TRUE(listed(First)->IsClear && !listed(First)->IsNew);
  EXPECT_FALSE(listed("arena_higher_3")->IsLocked);
  LetPass(60 * Day);
  EXPECT_FALSE(listed(First)->IsClear) << "the next league asks for it";
  EXPECT_TRUE(listed(First)->IsNew);
  EXPECT_EQ(listed(First)->Score, 0u);
  EXPECT_TRUE(listed("arena_higher_3")->IsLocked);
}

}  // namespace
}  // namespace velden
