#include "basics/game_day.h"

#include "basics/define.h"
#include "basics/utility.h"

namespace velden {
namespace {

constexpr int DawnHour = Common::Define::DawnHour;

// Months and days outside their range carry over.
std::uint64_t DawnOf(int year, int month, int day) {
  return std::max<std::int64_t>(DateTime::At(year, month, day, DawnHour).unixSeconds, 0);
}
GameDay DayOf(int year, int month, int day) { return {{DawnOf(year, month, day), DawnOf(year, month, day + 1) - 1}}; }
DateTime::Parts LocalDate(std::uint64_t unixSeconds) { return Utility::ToDateTime(unixSeconds).Local(); }

}  // namespace

GameDay GameDay::Of(std::uint64_t unixSeconds) {
  DateTime::Parts now = LocalDate(unixSeconds);
  return DayOf(now.year, now.month, now.hour < DawnHour ? now.day - 1 : now.day);
}
GameDay GameDay::Today() { return Of(Utility::GetServerTimeNow()); }

GameDay GameDay::PlusDays(int days) const {
  DateTime::Parts date = LocalDate(start);
  return DayOf(date.year, date.month, date.day + days);
}

int GameDay::DaysSince(const GameDay& earlier) const {
  constexpr std::int64_t HalfADay = SecondsOfADay / 2;  // a clock change moves dawn by an hour or two
  std::int64_t passed = static_cast<std::int64_t>(start) - static_cast<std::int64_t>(earlier.start);
  return static_cast<int>((passed + (passed < 0 ? -HalfADay : HalfADay)) / SecondsOfADay);
}

TimeWindow GameDay::Week() const {
  GameDay monday = PlusDays(-(LocalDate(start).weekday + 6) % 7);
  return {monday.start, monday.PlusDays(6).end};
}

TimeWindow GameDay::Month() const {
  DateTime::Parts date = LocalDate(start);
  return {DawnOf(date.year, date.month, 1), DawnOf(date.year, date.month + 1, 1) - 1};
}

}  // namespace velden
