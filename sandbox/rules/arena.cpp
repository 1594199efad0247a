// The arena's rankings, their rewards, and the season pass.
#include "sandbox/rules/arena.h"

#include <ranges>

#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/box/items.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "master/arena/arena_rewards.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"
#include "state/modes/battle_arena_common.h"

namespace velden::sandbox {
namespace {

constexpr League Leagues[] = {League::BEGINNER, League::MIDDLE, League::HIGHER};
constexpr std::uint32_t TopPlaces = 100;

// The total that counts for the league's ranking; 0 if the league has none.
std::uint32_t RankedTotal(const ArenaRun& run, const String& nodeId, League league) {
  return BattleArenaCommon::IsLeagueRanked(nodeId, league) ? TotalScoreIn(run, league) : 0;
}

// The player's rank among the best hundred, all of them in the highest league; 0: he isn't one of them.
std::uint32_t TopRankOf(const Player& player, const Tournament& tournament) {
  std::uint32_t rank = ArenaRankOf(TotalScoreIn(ArenaRunIn(player, tournament), League::HIGHER), League::HIGHER);
  return rank <= TopPlaces ? rank : 0;
}

Array<Ref<CommonAllItem>> ItemsIn(const String& rewardId) {
  auto items = Array<Ref<CommonAllItem>>::Empty();
  for (auto& item : RowsOrNone<MasterQuestBattleArenaRewardArena>(rewardId))
    Append(items, {item->ItemType, item->ItemId, item->Amount});
  return items;
}

Ref<MasterQuestBattleArenaRewardGroupRecord> RewardGroupOf(const String& nodeId, League league) {
  return MasterQuestBattleArenaRewardGroup::Instance().FirstWhere(
      [&](auto& row) { return row.MasterQuestNodeId == nodeId && row.QuestDifficulty == Number(league); });
}

// During a tournament, the player is ranked in the highest league that is open to him. The results show the highest
// league in which he has a rank, and only that one is rewarded.
League RankedLeagueOf(const ArenaRun& run) {
  if (run.node.IsNull() || !TournamentOf(run).HasResults()) return HighestOpenLeague(run);
  for (League league : std::views::reverse(Leagues))
    if (RankedTotal(run, run.node, league)) return league;
  return HighestOpenLeague(run);
}

// The rewards for his rank in his league, and those for the best hundred.
Items RewardsOfRank(const ArenaRun& run) {
  League league = RankedLeagueOf(run);
  std::uint32_t rank = ArenaRankOf(RankedTotal(run, run.node, league), league);
  if (!rank) return {};
  auto reached = BattleArenaCommon::RankingClassOf(run.node, league, Utility::RankPerTenThousand(rank, ArenaEntrants));
  Items rewards = reached ? ItemsOf(ItemsIn(reached->RankingRewardId)) : Items{};
  if (league == League::HIGHER && rank <= TopPlaces)
    for (auto& top : RowsOrNone<MasterQuestBattleArenaTopRankingRewardContent>(run.node))
      std::ranges::copy(ItemsOf(ItemsIn(top->RankingRewardId)), std::back_inserter(rewards));
  return rewards;
}

// This month's tournament, or else the last one, since a summary of laps may still ask how that ended.
Tournament TournamentOfPass(const String& passId) {
  for (int months : {0, 1}) {
    Tournament tournament = TournamentMonthsAgo(months);
    if (auto pass = SeasonPassOf(tournament); pass && pass->Id == passId) return tournament;
  }
  Refuse("シーズンパスが見つかりません。");
}

}  // namespace

// Not while an arena battle is open, since that may still raise his rank.
void SendArenaRankRewards(Player& player) {
  if (player.run && player.run->category == EnumQuestCategory::BATTLE_ARENA_QUEST) return;
  for (auto& run : player.arenas)
    if (TournamentOf(*run).HasResults() && !std::exchange(run->isPaid, true))
      player.SendPresent(RewardsOfRank(*run), "闘技大会のランキング報酬です。");
}

// ---- the player's standing

VELDEN_RULE(QuestBattleArenaRankingHeader) {
  const ArenaRun& run = ArenaRunIn(player, TournamentOf(in.NodeId));
  out.HighestOpenLeague = Number(RankedLeagueOf(run));
  for (League league : Leagues) {
    std::uint32_t score = TotalScoreIn(run, league);
    Append(out.RankingInfosArray,
           ViewOf<CommonBattleArenaStanding>(player, Self,
                                             {.Rank = ArenaRankOf(RankedTotal(run, in.NodeId, league), league),
                                              .RankingMax = ArenaEntrants,
                                              .Difficulty = Number(league),
                                              .Score = score}));
  }
}

VELDEN_RULE(QuestBattleArenaRankingScore) {
  if (auto best = BestScoreOf(ArenaRunIn(player, TournamentOf(in.NodeId)), in.QuestId)) out.ScoreInfo = best;
}

VELDEN_RULE(QuestBattleArenaRankingMyRank) {
  const ArenaRun& run = ArenaRunIn(player, TournamentOf(in.NodeId));
  League league = RankedLeagueOf(run);
  std::uint32_t score = RankedTotal(run, in.NodeId, league);
  out = {Number(league), ArenaEntrants, ArenaRankOf(score, league), score, NextRankScore(score, league)};
}

// ---- the best hundred

VELDEN_RULE(QuestBattleArenaRankingTop) {
  auto past = PastTournaments();
  auto* tournament = past.Find([&](auto& tournament) { return tournament.node == in.NodeId; });
  if (!tournament) return;  // still being counted
  std::uint32_t own = TopRankOf(player, *tournament);
  auto others = SomeOf(player, BestPlayers(), static_cast<std::uint64_t>(tournament->month.NumberOfMonth()), TopPlaces);
  for (std::uint32_t rank = 1; rank <= TopPlaces; ++rank) {
    PlayerNo who = rank == own ? Self : others[rank - 1];
    std::uint32_t score = rank == own ? TotalScoreIn(ArenaRunIn(player, *tournament), League::HIGHER)
                                      : RivalScore(League::HIGHER, own && rank > own ? rank - 1 : rank);
    Append(out.RankingListArray, ViewOf<CommonBattleArenaRankedPlayer>(player, who, {.Rank = rank, .Score = score}));
  }
  out.ContainsPlayer = own;
  out.MyIndex = own ? own - 1 : 0;
}

VELDEN_RULE(QuestBattleArenaRankingTopList) {
  for (auto& tournament : PastTournaments())
    Append(out.PastTournamentsArray,
           {tournament.node, tournament.open.start, tournament.open.end, TopRankOf(player, tournament)});
}

// ---- rewards

VELDEN_RULE(QuestBattleArenaRankingReward) {
  for (League league : Leagues) {
    auto group = RewardGroupOf(in.NodeId, league);
    if (!group || !BattleArenaCommon::IsLeagueRanked(in.NodeId, league)) continue;
    auto& info = Append(out.RankingLeagueRewardInfoArray, {.Difficulty = Number(league)});
    for (auto& band : RowsOrNone<MasterQuestBattleArenaRankingRewardContent>(group->RewardGroupId))
      Append(info.RankingRewardListArray, {band->RankUpper, band->RankLower, ItemsIn(band->RankingRewardId)});
  }
  for (auto& top : RowsOrNone<MasterQuestBattleArenaTopRankingRewardContent>(in.NodeId))
    out.RankingTopRewardInfo->RewardListArray = ItemsIn(top->RankingRewardId);
}

VELDEN_RULE(QuestBattleArenaRankingScoreReward) {
  for (League league : Leagues) {
    auto group = RewardGroupOf(in.NodeId, league);
    auto& info = Append(out.ScoreRewardsByLeagueArray, {.Difficulty = Number(league)});
    for (auto& step : RowsOrNone<MasterQuestBattleArenaRewardNormaGroup>(group ? group->RewardGroupId : NoId)) {
      auto& reward = Append(info.NormaRewardListArray, {.Score = step->Score});
      for (auto& item : RowsOrNone<MasterQuestBattleArenaRewardNorma>(step->MasterRewardNormaId))
        Append(reward.RewardListArray, {item->ItemType, item->ItemId, item->Amount});
    }
  }
}

// ---- the season pass

VELDEN_RULE(SeasonPassInfo) {
  const ArenaRun& run = ArenaRunIn(player, TournamentOfPass(in.PassId));
  CommonSeasonPassLevelInfo level = SeasonPassLevelAt(*MasterSeasonPassPass::Instance().Get(in.PassId), run.passExp);
  out = {level.Level, level.Exp, run.hasPremiumPass};
}

VELDEN_RULE(SeasonPassPremiumBuy) {
  auto pass = MasterSeasonPassPass::Instance().Get(in.PassId);
  Tournament season = TournamentOfPass(in.PassId);
  RequireOpen({season.open.start, std::min<std::uint64_t>(season.open.end, pass->PremiumSaleEnd)});
  ArenaRun& run = FindOrAddRun(player, season);
  Require(!run.hasPremiumPass, "プレミアムパスは購入済みです。");
  PayAndEarnZuve(player, {ItemOf(*MasterSeasonPassConsumeItem::Instance().GetList(pass->ConsumeItem)[0])});
  run.hasPremiumPass = true;
  for (auto& got : player.Give(SeasonPassRewards(pass->PremiumRewardTable, 0, LevelReached(*pass, run.passExp))))
    Append(out.ReceivedRewardsArray, {got->ItemType, got->ItemId, got->Amount});
}

}  // namespace velden::sandbox
