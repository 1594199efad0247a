#include "basics/game_day.h"

#include <gtest/gtest.h>

#include "basics/date_time.h"
#include "basics/testing/in_time_zone.h"

namespace velden {
namespace {

std::uint64_t At(int month, int day, int hour, int minute = 0, int second = 0) {
  return DateTime::At(2026, month, day, hour, minute, second).unixSeconds;
}

TEST(WindowTest, HoldsBothEndsAndADateOfZeroIsOpen) {
  EXPECT_TRUE((TimeWindow{50, 60}.Contains(50)) && (TimeWindow{50, 60}.Contains(60)));
  EXPECT_FALSE((TimeWindow{50, 60}.Contains(49)) || (TimeWindow{50, 60}.Contains(61)));
  EXPECT_TRUE((TimeWindow{0, 0}.Contains(1)) && (TimeWindow{50, 0}.Contains(99)) && (TimeWindow{0, 60}.Contains(1)));
  EXPECT_FALSE((TimeWindow{50, 0}.Contains(49)) || (TimeWindow{0, 60}.Contains(61)));
  EXPECT_TRUE((TimeWindow{50, 60}.Overlaps({60, 70})) && (TimeWindow{50, 60}.Overlaps({0, 0})));
  EXPECT_FALSE((TimeWindow{50, 60}.Overlaps({61, 0})) || (TimeWindow{50, 60}.Overlaps({1, 49})));
}

TEST(GameDayTest, TurnsAtFiveInTheDevicesZone) {
  for (const char* zone : {"UTC", "JST-9", "PST8", "CET-1CEST,M3.5.0,M10.5.0/3"}) {
    InTimeZone there(zone);
    GameDay monday = GameDay::Of(At(9, 21, 5));
    EXPECT_EQ(monday, (TimeWindow{At(9, 21, 5), At(9, 22, 4, 59, 59)})) << zone;
    EXPECT_EQ(GameDay::Of(At(9, 22, 4, 59, 59)), monday) << zone;
    EXPECT_EQ(GameDay::Of(At(9, 22, 5)), monday.PlusDays(1)) << zone;
    EXPECT_EQ(GameDay::Of(At(11, 2, 4)).DaysSince(monday), 41) << zone;  // the clocks changed in between
    EXPECT_EQ(GameDay::Of(At(3, 1, 2)), GameDay::Of(At(2, 28, 23))) << zone;
    for (int days : {0, 3, 6})
      EXPECT_EQ(monday.PlusDays(days).Week(), (TimeWindow{At(9, 21, 5), At(9, 28, 5) - 1})) << zone;
    EXPECT_EQ(GameDay::Of(At(10, 1, 4)).Month(), (TimeWindow{At(9, 1, 5), At(10, 1, 5) - 1})) << zone;
    EXPECT_EQ(GameDay::Of(At(12, 31, 12)).Month().end, At(12, 31, 5) + 24 * 3600 - 1) << zone;
    EXPECT_FALSE(GameDay::Of(0).Contains(At(9, 21, 5))) << "what never was is not today";
  }
  InTimeZone summer("CET-1CEST,M3.5.0,M10.5.0/3");
  EXPECT_EQ(GameDay::Of(At(10, 24, 12)).PlusDays(1).Dawn(), At(10, 25, 5)) << "a day of 25 hours";
}

}  // namespace
}  // namespace velden
