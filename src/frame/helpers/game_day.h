// The game's day, which changes at five in the morning on the device's clock.
#pragma once
#include "frame/helpers/date_time.h"

namespace velden {

// The date of the game's day that holds this moment: "2026/12/31".
inline String GameDayOf(std::uint64_t unixSeconds) {
  return DateTime{static_cast<std::int64_t>(unixSeconds - 5 * 3600)}.ToString("yyyy/MM/dd");
}

}  // namespace velden
