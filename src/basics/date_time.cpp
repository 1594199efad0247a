#include "basics/date_time.h"

#include <ctime>

#include "engine/objects/world.h"

namespace velden {

DateTime DateTime::Now() {
  std::int64_t milliseconds = World::Current().UnixMilliseconds();
  return {milliseconds / 1000};
}

DateTime DateTime::At(int year, int month, int day, int hour, int minute, int second) {
  std::tm local{};
  local.tm_year = year - 1900;
  local.tm_mon = month - 1;
  local.tm_mday = day;
  local.tm_hour = hour;
  local.tm_min = minute;
  local.tm_sec = second;
  local.tm_isdst = -1;
  return {std::mktime(&local)};
}

DateTime DateTime::OnLocalCalendar(std::uint64_t tableTime) {
  std::time_t seconds = static_cast<std::time_t>(tableTime) + JapanHoursAheadOfUtc * 3600;
  std::tm inJapan{};
  gmtime_r(&seconds, &inJapan);
  inJapan.tm_isdst = -1;
  return {std::mktime(&inJapan)};
}

DateTime::Parts DateTime::Local() const {
  std::time_t seconds = unixSeconds;
  std::tm local{};
  localtime_r(&seconds, &local);
  return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour,
          local.tm_min,         local.tm_sec,     local.tm_wday};
}

DateTime DateTime::AtHour(int hour) const {
  Parts day = Local();
  return At(day.year, day.month, day.day, hour);
}

String DateTime::ToString(std::string_view pattern) const {
  Parts parts = Local();
  std::string text;
  while (!pattern.empty()) {
    char letter = pattern.front();
    std::size_t count = std::min(pattern.find_first_not_of(letter), pattern.size());
    pattern.remove_prefix(count);
    int value = letter == 'y'   ? parts.year
                : letter == 'M' ? parts.month
                : letter == 'd' ? parts.day
                : letter == 'H' ? parts.hour
                : letter == 'm' ? parts.minute
                : letter == 's' ? parts.second
                                : -1;
    if (value < 0) {
      text.append(count, letter);
      continue;
    }
    std::string digits = std::to_string(value);
    if (digits.size() < count) digits.insert(0, count - digits.size(), '0');
    text += digits;
  }
  return text;
}

}  // namespace velden
