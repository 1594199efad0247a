#include "sandbox/player/clock.h"

#include "frame/helpers/date_time.h"
#include "frame/helpers/define.h"

namespace velden::sandbox {

std::uint64_t Now() { return DateTime::Now().unixSeconds; }

Window Current(Period period) {
  constexpr int Hour = Common::Define::DATE_LINE_HOUR;
  constexpr std::uint64_t Year2100 = 4'102'444'800;
  DateTime::Parts date = DateTime{DateTime::Now().unixSeconds - Hour * 3600}.Local();
  auto dawnOf = [](int year, int month, int day) -> std::uint64_t {
    return DateTime::At(year, month, day, Hour).unixSeconds;
  };
  std::uint64_t today = dawnOf(date.year, date.month, date.day), monday = today - (date.weekday + 6) % 7 * Day;
  switch (period) {
    case Period::DAY:
      return {today, today + Day - 1};
    case Period::WEEK:
      return {monday, monday + 7 * Day - 1};
    case Period::MONTH:
      return {dawnOf(date.year, date.month, 1), dawnOf(date.year + date.month / 12, date.month % 12 + 1, 1) - 1};
    default:
      return {1, Year2100};
  }
}

}  // namespace velden::sandbox
