#include "home/login_bonus/login_bonus_calendar.h"

#include <gtest/gtest.h>

#include "basics/date_time.h"

namespace velden {
namespace {

TEST(LoginBonusCalendarTest, TheLayoutFollowsTheDaysUnlessRewardsGoOnAfterThem) {
  using enum LoginBonusCalendar::LAYOUT_TYPE;
  LoginBonusCalendar calendar;
  for (auto [days, layout] : {std::pair{5, SMALL}, {6, MIDDLE}, {15, MIDDLE}, {16, LARGE}, {1, SMALL}}) {
    calendar.days.resize(days);
    EXPECT_EQ(calendar.LayoutType(), layout) << days;
  }
  calendar.laterItems.Add(New<LoginBonusRewardInfo>());
  EXPECT_EQ(calendar.LayoutType(), LARGE);
}

TEST(LoginBonusCalendarTest, APeriodNamesItsLastYearOnlyWhereThatIsAnother) {
  auto text = [](DateTime start, DateTime end) {
    return LoginBonusCalendar::PeriodText(start.unixSeconds, end.unixSeconds);
  };
  DateTime may = DateTime::At(2024, 5, 1, 5);
  EXPECT_EQ(text(may, DateTime::At(2024, 5, 31, 4, 59)), "開催期間　2024/05/01 ～ 05/31 04:59 まで");
  EXPECT_EQ(text(may, DateTime::At(2025, 1, 5, 5)), "開催期間　2024/05/01 ～ 2025/01/05 05:00 まで");
  EXPECT_EQ(text(may, DateTime::At(2038, 1, 1)), "");
}

}  // namespace
}  // namespace velden
