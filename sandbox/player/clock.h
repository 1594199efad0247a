// The servers' calendar, in Unix seconds. A day begins at five in the morning, a week on Monday.
#pragma once
#include "basics/game_day.h"

namespace velden::sandbox {

inline constexpr std::uint64_t Day = SecondsOfADay;

enum class Period { EVER, DAY, WEEK, MONTH };

// The first second of a week or month, by which the player's record names it. In another time zone the same one begins
// up to a day sooner or later.
struct PeriodStart {
  std::uint64_t at;

  constexpr PeriodStart(std::uint64_t firstSecond = 0) : at(firstSecond) {}
  TimeWindow Month() const;   // in this zone
  int NumberOfMonth() const;  // the same in every zone
  friend constexpr bool operator==(PeriodStart one, PeriodStart other) {
    return (one.at < other.at ? other.at - one.at : one.at - other.at) < 2 * Day;
  }
  constexpr bool IsPast(PeriodStart present) const { return at < present.at && !(*this == present); }
};

std::uint64_t Now();
TimeWindow Current(Period period);

class AssumedTime {  // while it lives, Now() is that time
 public:
  explicit AssumedTime(std::uint64_t time);
  AssumedTime(const AssumedTime&) = delete;
  ~AssumedTime();
};

}  // namespace velden::sandbox
