// A moment, read and written in the device's local time.
#pragma once
#include <compare>
#include <cstdint>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

struct DateTime {
  std::int64_t unixSeconds = 0;

  static DateTime Now();  // on the world's clock
  static DateTime At(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  // Tables give times in Japan's time zone. Seasons and holidays follow the calendar instead: they begin when this
  // device's clock shows that time.
  static constexpr int JapanHoursAheadOfUtc = 9;
  static DateTime OnLocalCalendar(std::uint64_t tableTime);

  struct Parts {
    int year, month, day, hour, minute, second, weekday;  // Sunday is 0
  };
  Parts Local() const;
  int Hour() const { return Local().hour; }
  DateTime AtHour(int hour) const;  // of the same date

  // "yyyy/MM/dd HH:mm:ss": single letters ("M/d") stand for numbers without a leading zero.
  String ToString(std::string_view pattern) const;

  friend auto operator<=>(DateTime, DateTime) = default;
};

}  // namespace velden
