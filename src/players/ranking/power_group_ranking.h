// The group ranking by combat power: its grades, its weekly periods, and what they bring.
#pragma once
#include <vector>

#include "basics/time_window.h"
#include "engine/values/string.h"

namespace velden {

struct MasterCombatPowerGroupRankingRewardRecord;

// A grade's index is its row's place in MasterCombatPowerGrade, the best first.
struct PowerGroupRanking {
  static String GradeNameAt(std::int32_t index);
  static std::int32_t GradeIndexOfRank(std::uint32_t rank);  // -1 if it is better than the first row's best rank
  static std::int32_t IndexOfGrade(std::uint32_t gradeId);
  static String GradeNameOfRank(std::uint32_t rank);
  static String GradeNameOf(std::uint32_t gradeId);

  // In Unix seconds. Players join a period in the days before it.
  static std::uint64_t FirstRankingStart();
  static std::uint64_t JoinStart(std::uint64_t periodStart);
  static std::uint64_t JoinEnd(std::uint64_t periodStart);
  static bool CanJoin(std::uint64_t periodStart);  // whether players can join now
  static std::uint32_t PowerToJoin();
  static String PeriodText(TimeWindow period);

  // The rewards of a period, in the table's order: those that begin in it, or else the latest ones before it.
  static std::vector<const MasterCombatPowerGroupRankingRewardRecord*> RewardsOf(std::uint32_t gradeId,
                                                                                 TimeWindow period);
};

}  // namespace velden
