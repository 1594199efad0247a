// From when until when something is open, in Unix seconds. Both ends are included. A date of 0 means no limit on that
// side.
//
//   if (TimeWindow{banner->StartDate, banner->EndDate}.IsOpen()) ...
#pragma once
#include <cstdint>

namespace velden {

struct TimeWindow {
  std::uint64_t start = 0, end = 0;

  static constexpr TimeWindow Closed() { return {.end = 1}; }  // it ended long ago

  constexpr bool HasBegun(std::uint64_t now) const { return start <= now; }
  constexpr bool HasEnded(std::uint64_t now) const { return end && end < now; }
  constexpr bool Contains(std::uint64_t now) const { return HasBegun(now) && !HasEnded(now); }
  constexpr bool Overlaps(const TimeWindow& other) const { return !HasEnded(other.start) && !other.HasEnded(start); }
  bool IsOpen() const;  // now, on the servers' clock

  friend bool operator==(const TimeWindow&, const TimeWindow&) = default;
};

}  // namespace velden
