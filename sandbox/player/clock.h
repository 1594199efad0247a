// The servers' calendar, in Unix seconds. A day begins at five in the morning, a week on Monday.
#pragma once
#include "basics/game_day.h"

namespace velden::sandbox {

inline constexpr std::uint64_t Day = SecondsOfADay;

enum class Period { EVER, DAY, WEEK, MONTH };

std::uint64_t Now();
Window Current(Period period);

class ClockAt {  // while it lives, rules work as they did at that time
 public:
  explicit ClockAt(std::uint64_t time);
  ClockAt(const ClockAt&) = delete;
  ~ClockAt();
};

}  // namespace velden::sandbox
