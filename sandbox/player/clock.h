// The servers' calendar, in Unix seconds. A day begins at five in the morning, a week on Monday.
#pragma once
#include <cstdint>

namespace velden::sandbox {

inline constexpr std::uint64_t Day = 24 * 60 * 60;

enum class Period { EVER, DAY, WEEK, MONTH };

struct Window {  // both ends belong to it
  std::uint64_t start = 0, end = 0;
  bool Contains(std::uint64_t time) const { return start <= time && time <= end; }
};

std::uint64_t Now();
Window Current(Period period);

}  // namespace velden::sandbox
