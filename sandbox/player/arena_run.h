// The arena's tournaments, which take turns by the month, and the player's part in them. One is fought from the first
// at noon to the 27th; its results stand until the month's end.
#pragma once
#include "master/arena/arena_quests.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden {

struct CommonSeasonPassLevelInfo;
struct MasterSeasonPassPassRecord;

namespace sandbox {

using League = EnumQuestBattleArenaDifficulty;
inline League LeagueOf(const QuestRow& quest) { return static_cast<League>(quest.QuestDifficulty); }

// ---- the calendar

struct Tournament {
  String node;
  PeriodStart month;  // tells runs apart
  TimeWindow open;
  std::uint64_t resultsUntil = 0;
  bool HasResults() const { return Now() > open.end; }
};
Tournament TournamentOf(const String& nodeId);  // the node's current one, or else its next
Tournament TournamentOf(const ArenaRun& run);
Tournament TournamentMonthsAgo(int months);  // 0: this month's
List<Tournament> PastTournaments();          // those with results, the latest first and each node once

// ---- the player's part

const ArenaRun& ArenaRunIn(const Player& player, const Tournament& tournament);  // empty if he took no part
ArenaRun& FindOrAddRun(Player& player, const Tournament& tournament);

Ref<CommonBattleArenaScoreInfo> BestScoreOf(const ArenaRun& run, const String& questId);  // null: none
std::uint32_t TotalScoreIn(const ArenaRun& run, League league);                           // the sum of the best scores
League HighestOpenLeague(const ArenaRun& run);

// ---- rankings. In each league 1,999 others take part; their scores are worked out from their ranks.

inline constexpr std::uint32_t ArenaEntrants = 2000;
std::uint32_t RivalScore(League league, std::uint32_t rank);      // `rank` 1 is the best
std::uint32_t ArenaRankOf(std::uint32_t score, League league);    // 0: no score
std::uint32_t NextRankScore(std::uint32_t score, League league);  // 0: nobody is above

// ---- the season pass of a tournament

Ref<MasterSeasonPassPassRecord> SeasonPassOf(const Tournament& tournament);  // null: it has none
CommonSeasonPassLevelInfo SeasonPassLevelAt(const MasterSeasonPassPassRecord& pass, std::uint32_t exp);  // from level 1
std::uint32_t LevelReached(const MasterSeasonPassPassRecord& pass, std::uint32_t exp);  // 0 before the first battle
Items SeasonPassRewards(const String& rewardTable, std::uint32_t aboveLevel, std::uint32_t upToLevel);

}  // namespace sandbox
}  // namespace velden
