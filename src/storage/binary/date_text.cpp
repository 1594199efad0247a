#include "storage/binary/date_text.h"

#include <cstdio>
#include <ctime>

namespace velden {

String TextOfDate(DateTime date) {
  std::time_t seconds = date.unixSeconds;
  std::tm parts{};
  gmtime_r(&seconds, &parts);
  return Format("{0:D4}/{1:D2}/{2:D2} {3:D2}:{4:D2}:{5:D2}", parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday,
                parts.tm_hour, parts.tm_min, parts.tm_sec);
}

DateTime DateOfText(const String& text) {
  constexpr DateTime Least{-62'135'596'800};
  std::tm parts{};
  if (std::sscanf(text.str().c_str(), "%d/%d/%d %d:%d:%d", &parts.tm_year, &parts.tm_mon, &parts.tm_mday,
                  &parts.tm_hour, &parts.tm_min, &parts.tm_sec) != 6)
    return Least;
  parts.tm_year -= 1900;
  parts.tm_mon -= 1;
  DateTime date{timegm(&parts)};
  return TextOfDate(date) == text ? date : Least;  // no 31st of February
}

}  // namespace velden
