#include "home/missions/mission_master.h"

#include <gtest/gtest.h>

#include "basics/date_time.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

std::int64_t September(int day, int hour, int minute = 0) {  // the 21st is a Monday
  return DateTime::At(2026, 9, day, hour, minute).unixSeconds;
}

TEST(MissionTimes, DaysEndAtFiveAndWeeksOnMonday) {
  World world;
  struct {
    std::int64_t now;
    int dailyEnd, weeklyEnd;
  } cases[] = {{September(21, 4, 59), 21, 21}, {September(21, 5), 22, 28}, {September(22, 4), 22, 28},
               {September(23, 12), 24, 28},    {September(27, 4), 27, 28}, {September(27, 23), 28, 28}};
  for (auto [now, dailyEnd, weeklyEnd] : cases) {
    EXPECT_EQ(NextDailyReset(now), September(dailyEnd, 5)) << now;
    EXPECT_EQ(NextWeeklyReset(now), September(weeklyEnd, 5)) << now;
  }
}

TEST(MissionTimes, TextsAtTheirLimits) {
  World world;
  EXPECT_EQ(MissionTimeLeftText(86401), "あと1日");
  EXPECT_EQ(MissionTimeLeftText(86400), "あと24:00:00");
  EXPECT_EQ(MissionTimeLeftText(3599), "あと00:59:59");
  EXPECT_EQ(MissionTimeLeftText(-5), "あと00:00:00");
  EXPECT_EQ(TermSpanText(September(1, 5), September(30, 4, 59)), "2026/09/01 05:00 ～ 09/30 04:59 まで");
  EXPECT_TRUE(ShortMissionTitle("あいうえおかきくけこさしすせそたちつてと").EndsWith("と"));
  EXPECT_EQ(ShortMissionTitle("あいうえおかきくけこさしすせそたちつてとな"), "あいうえおかきくけこさしすせそたちつて…");
}

}  // namespace
}  // namespace velden
