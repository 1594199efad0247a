#include "sandbox/player/clock.h"

#include "basics/date_time.h"

namespace velden::sandbox {

static std::uint64_t assumedTime = 0;  // 0: the real time

AssumedTime::AssumedTime(std::uint64_t time) { assumedTime = time; }
AssumedTime::~AssumedTime() { assumedTime = 0; }

std::uint64_t Now() { return assumedTime ? assumedTime : DateTime::Now().unixSeconds; }

TimeWindow PeriodStart::Month() const { return GameDay::Of(at + 2 * Day).Month(); }
int PeriodStart::NumberOfMonth() const {
  auto date = DateTime{static_cast<std::int64_t>(at + 2 * Day)}.Local();
  return date.year * 12 + date.month - 1;
}

TimeWindow Current(Period period) {
  constexpr std::uint64_t Year2100 = 4'102'444'800;
  switch (period) {
    case Period::DAY:
      return GameDay::Of(Now());
    case Period::WEEK:
      return GameDay::Of(Now()).Week();
    case Period::MONTH:
      return GameDay::Of(Now()).Month();
    default:
      return {1, Year2100};
  }
}

}  // namespace velden::sandbox
