// The game's day, from five in the morning to five the next morning, in the device's time zone. Whatever counts days
// uses it: orders, missions, banners, marks on the device, and the sandbox.
//
//   if (!GameDay::Today().Contains(lastShownAt)) ...
#pragma once
#include "basics/time_window.h"

namespace velden {

inline constexpr std::int64_t SecondsOfADay = 24 * 60 * 60;  // of most days

struct GameDay : TimeWindow {  // from its first second to its last
  static GameDay Of(std::uint64_t unixSeconds);
  static GameDay Today();  // on the servers' clock

  GameDay PlusDays(int days) const;  // by the calendar: a day may have 23 or 25 hours
  int DaysSince(const GameDay& earlier) const;
  TimeWindow Week() const;  // from Monday
  TimeWindow Month() const;
  std::uint64_t Dawn() const { return start; }
  std::uint64_t NextDawn() const { return end + 1; }
};

}  // namespace velden
