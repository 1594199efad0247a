#include "players/ranking/power_group_ranking.h"

#include <algorithm>
#include <cstdio>

#include "basics/utility.h"
#include "master/ranking/combat_power.h"
#include "master/system/constants.h"
#include "storage/binary/date_text.h"

namespace velden {

namespace {

constexpr std::uint64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr const char* GradeNames[] = {"SSS", "SS", "S", "AAA", "AA", "A", "B", "C", "D", "E"};

std::uint64_t TimeOfDay(EnumConfig name) {  // "05:00:00"
  unsigned hours = 0, minutes = 0, seconds = 0;
  std::sscanf(ConstantTextOf(name).str().c_str(), "%u:%u:%u", &hours, &minutes, &seconds);
  return hours * Hour + minutes * Minute + seconds;
}

}  // namespace

// ---- grades

String PowerGroupRanking::GradeNameAt(std::int32_t index) {
  constexpr std::int32_t Last = std::size(GradeNames) - 1;
  return GradeNames[std::clamp(index, 0, Last)];
}

std::int32_t PowerGroupRanking::GradeIndexOfRank(std::uint32_t rank) {
  std::int32_t index = -1;
  for (auto& grade : MasterCombatPowerGrade::Instance().Records()) {
    if (grade.UpperRank > rank) break;
    ++index;
  }
  return index;
}

std::int32_t PowerGroupRanking::IndexOfGrade(std::uint32_t gradeId) {
  std::int32_t index = 0;
  for (auto& grade : MasterCombatPowerGrade::Instance().Records()) {
    if (grade.Grade == gradeId) break;
    ++index;
  }
  return index;
}

String PowerGroupRanking::GradeNameOfRank(std::uint32_t rank) { return GradeNameAt(GradeIndexOfRank(rank)); }

String PowerGroupRanking::GradeNameOf(std::uint32_t gradeId) { return GradeNameAt(IndexOfGrade(gradeId)); }

// ---- periods

// "2024/01/01 05:00:00 +09:00", or without the offset, by the device's own clock.
std::uint64_t PowerGroupRanking::FirstRankingStart() {
  constexpr int DateLength = 19;
  std::string text = ConstantTextOf(EnumConfig::COMBAT_POWER_GROUP_RANKING_ITSELF_START_TIME).str();
  DateTime universal = DateOfText(text.substr(0, DateLength));
  char sign = 0;
  unsigned hours = 0, minutes = 0;
  std::string offset = text.size() > DateLength ? text.substr(DateLength) : "";
  if (std::sscanf(offset.c_str(), " %c%u:%u", &sign, &hours, &minutes) == 3) {
    auto east = static_cast<std::int64_t>(hours * Hour + minutes * Minute);
    return static_cast<std::uint64_t>(universal.unixSeconds - (sign == '-' ? -east : east));
  }
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  std::sscanf(text.c_str(), "%d/%d/%d %d:%d:%d", &year, &month, &day, &hour, &minute, &second);
  return Utility::ToUnixTime(DateTime::At(year, month, day, hour, minute, second));
}

// Unsigned differences may wrap around; the sum wraps back.
std::uint64_t PowerGroupRanking::JoinStart(std::uint64_t periodStart) {
  using enum EnumConfig;
  std::uint64_t joinDay = ConstantOf(COMBAT_POWER_GROUP_RANKING_RECEPT_WEEK);
  std::uint64_t startDay = ConstantOf(COMBAT_POWER_GROUP_RANKING_START_WEEK);
  return periodStart + Day * (joinDay - startDay) + TimeOfDay(COMBAT_POWER_GROUP_RANKING_RECEPT_START_TIME) -
         TimeOfDay(COMBAT_POWER_GROUP_RANKING_START_TIME);
}

std::uint64_t PowerGroupRanking::JoinEnd(std::uint64_t periodStart) {
  return JoinStart(periodStart) + Hour * ConstantOf(EnumConfig::COMBAT_POWER_GROUP_RANKING_RECEPT_TIME);
}

bool PowerGroupRanking::CanJoin(std::uint64_t periodStart) {
  return Utility::GetServerTimeNow() >= FirstRankingStart() &&
         TimeWindow{JoinStart(periodStart), JoinEnd(periodStart)}.IsOpen();
}

std::uint32_t PowerGroupRanking::PowerToJoin() {
  constexpr std::uint32_t Usual = 50'000;
  auto key = static_cast<std::uint32_t>(EnumConfig::COMBAT_POWER_GROUP_RANKING_JOIN_POWER);
  return MasterConfig::Instance().ContainsKey(key) ? MasterConfig::Instance().Get(key)->Value : Usual;
}

String PowerGroupRanking::PeriodText(TimeWindow period) {
  auto text = [](std::uint64_t time) { return Utility::ToDateTime(time).ToString("MM/dd HH:mm"); };
  return Format("開催期間　{0} ～ {1}", text(period.start), text(period.end));
}

// ---- rewards

std::vector<const MasterCombatPowerGroupRankingRewardRecord*> PowerGroupRanking::RewardsOf(std::uint32_t gradeId,
                                                                                           TimeWindow period) {
  auto all = MasterCombatPowerGroupRankingReward::Instance().Records();
  std::uint64_t latest = 0;
  for (auto& reward : all)
    if (reward.Start < period.end) latest = std::max<std::uint64_t>(latest, reward.Start);
  std::vector<const MasterCombatPowerGroupRankingRewardRecord*> rewards;
  for (auto& reward : all)
    if (reward.Grade == gradeId && reward.Start >= std::min(latest, period.start) && reward.Start < period.end)
      rewards.push_back(&reward);
  return rewards;
}

}  // namespace velden
