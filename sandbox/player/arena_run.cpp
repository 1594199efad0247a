#include "sandbox/player/arena_run.h"

#include <cmath>

#include "api/quest/arena_battle.h"
#include "basics/date_time.h"
#include "basics/id.h"
#include "master/passes/season_passes.h"
#include "master/quests/quest_families.h"
#include "master/rows_or_none.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

constexpr std::uint64_t Hour = 60 * 60;
// Nodes by their SortNumber: those up to PlayedNodes are fought in turn; those above ArchiveStart each show the past
// tournament of one month of the year; those in between only appear as past tournaments.
constexpr std::uint32_t PlayedNodes = 2, ArchiveStart = 100;

Tournament TournamentIn(const TimeWindow& month, const String& nodeId) {
  return {.node = nodeId,
          .month = month.start,
          .open = {month.start + 7 * Hour, GameDay::Of(month.start).PlusDays(26).start - 1},
          .resultsUntil = month.end};
}

String NodePlayedIn(const TimeWindow& month) {
  int turn = (PeriodStart(month.start).NumberOfMonth() + 1) % static_cast<int>(PlayedNodes);
  for (auto& node : MasterQuestBattleArenaNode::Instance().Records())
    if (node.SortNumber <= PlayedNodes && static_cast<int>(node.SortNumber % PlayedNodes) == turn) return node.Id;
  return NoId;
}

String ArchiveNodeOf(const Tournament& tournament) {
  auto number = static_cast<std::uint32_t>(ArchiveStart + tournament.month.NumberOfMonth() % 12 + 1);
  return MasterQuestBattleArenaNode::Instance().FirstWhere([&](auto& node) { return node.SortNumber == number; })->Id;
}

List<Tournament> RememberedTournaments(TimeWindow lastMonth) {  // the latest first
  auto remembered = List<Tournament>::Empty();
  for (auto& node : MasterQuestBattleArenaNode::Instance().Records()) {
    if (node.SortNumber <= PlayedNodes || node.SortNumber > ArchiveStart) continue;
    remembered.Add(TournamentIn(lastMonth, node.Id));
    lastMonth = GameDay::Of(lastMonth.start - 1).Month();
  }
  return remembered;
}

TimeWindow MonthsAgo(int months) {
  TimeWindow month = Current(Period::MONTH);
  for (; months > 0; --months) month = GameDay::Of(month.start - 1).Month();
  return month;
}

}  // namespace

// ---- the calendar

Tournament TournamentMonthsAgo(int months) { return TournamentIn(MonthsAgo(months), NodePlayedIn(MonthsAgo(months))); }

Tournament TournamentOf(const String& nodeId) {
  TimeWindow month = Current(Period::MONTH);
  if (NodePlayedIn(month) != nodeId) month = GameDay::Of(month.end + 1).Month();
  return TournamentIn(month, nodeId);
}

Tournament TournamentOf(const ArenaRun& run) { return TournamentIn(run.month.Month(), run.node); }

// Rankings are requested by node. If a node has been played again, its earlier tournaments are listed under archive
// nodes, for a year. All other nodes count as tournaments held monthly until July 2026, and are listed for a year after
// that.
List<Tournament> PastTournaments() {
  constexpr std::uint64_t InJuly = 1'783'000'000;
  auto past = List<Tournament>::Empty();
  for (int months = 0; months <= 12; ++months) {
    Tournament tournament = TournamentMonthsAgo(months);
    if (tournament.month.at <= InJuly) {
      past.AddRange(RememberedTournaments(GameDay::Of(InJuly).Month()));
      break;
    }
    if (months >= static_cast<int>(PlayedNodes)) tournament.node = ArchiveNodeOf(tournament);
    if (tournament.HasResults()) past.Add(tournament);
  }
  return past;
}

// ---- the player's part

const ArenaRun& ArenaRunIn(const Player& player, const Tournament& tournament) {
  static const ArenaRun none;
  // Found by the month, because the archive gives the tournament another node.
  auto* run = player.arenas.Find([&](auto& run) { return run->month == tournament.month; });
  return run ? **run : none;
}

ArenaRun& FindOrAddRun(Player& player, const Tournament& tournament) {
  const ArenaRun& run = ArenaRunIn(player, tournament);
  if (!run.node.IsNull()) return const_cast<ArenaRun&>(run);
  return Append(player.arenas, {.node = tournament.node, .month = tournament.month});
}

Ref<CommonBattleArenaScoreInfo> BestScoreOf(const ArenaRun& run, const String& questId) {
  auto best = FindById(run.bests, &ArenaBest::quest, questId);
  return best ? best->score : nullptr;
}

std::uint32_t TotalScoreIn(const ArenaRun& run, League league) {
  std::uint32_t total = 0;
  for (auto& best : run.bests)
    if (auto quest = MasterQuestBattleArenaQuest::Instance().Find(best->quest);
        quest && quest->QuestDifficulty == Number(league))
      total += best->score->TotalScore;
  return total;
}

League HighestOpenLeague(const ArenaRun& run) {
  auto isWon = [&](League league) {
    return QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST).GetQuestsOfNode(run.node).All([&](auto& quest) {
      return LeagueOf(*quest) != league || BestScoreOf(run, quest->Id);
    });
  };
  if (run.node.IsNull() || !isWon(League::BEGINNER)) return League::BEGINNER;
  return isWon(League::MIDDLE) ? League::HIGHER : League::MIDDLE;
}

// ---- rankings

std::uint32_t RivalScore(League league, std::uint32_t rank) {
  constexpr float Best[] = {0, 30'000, 70'000, 95'000};
  float lead = static_cast<float>(FixedRandom(rank, Number(league), 90)) / 100;  // on the way to the rank above
  float part = 1 - (static_cast<float>(rank) - lead) / ArenaEntrants;
  return static_cast<std::uint32_t>(Best[Number(league)] * part * part) + 100;
}

std::uint32_t ArenaRankOf(std::uint32_t score, League league) {
  std::uint32_t rank = 1;
  while (rank < ArenaEntrants && RivalScore(league, rank) > score) ++rank;
  return score ? rank : 0;
}

std::uint32_t NextRankScore(std::uint32_t score, League league) {
  std::uint32_t rank = ArenaRankOf(score, league);
  return rank > 1 ? RivalScore(league, rank - 1) : 0;
}

// ---- the season pass

Ref<MasterSeasonPassPassRecord> SeasonPassOf(const Tournament& tournament) {
  return RowOf<MasterSeasonPassPass>(MasterQuestBattleArenaNode::Instance().Get(tournament.node)->SeasonPass);
}

CommonSeasonPassLevelInfo SeasonPassLevelAt(const MasterSeasonPassPassRecord& pass, std::uint32_t exp) {
  CommonSeasonPassLevelInfo level{1, exp};
  for (auto& step : RowsOrNone<MasterSeasonPassExp>(pass.ExpTable)) {
    if (level.Exp < step->ExpAmount) return level;
    level.Exp -= step->ExpAmount;
    ++level.Level;
  }
  return {level.Level, 0};  // the last one
}

std::uint32_t LevelReached(const MasterSeasonPassPassRecord& pass, std::uint32_t exp) {
  return exp ? SeasonPassLevelAt(pass, exp).Level : 0;
}

Items SeasonPassRewards(const String& rewardTable, std::uint32_t aboveLevel, std::uint32_t upToLevel) {
  Items rewards;
  for (auto& level : RowsOrNone<MasterSeasonPassReward>(rewardTable))
    if (level->Level > aboveLevel && level->Level <= upToLevel)
      for (auto& item : RowsOrNone<MasterSeasonPassRewardItem>(level->ItemList)) rewards.push_back(ItemOf(*item));
  return rewards;
}

}  // namespace velden::sandbox
