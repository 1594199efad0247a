// How much real money a player may spend in a month, by age.
#pragma once
#include "basics/date_time.h"

namespace velden {

struct SpendingLimit {
  static constexpr std::uint32_t LimitUnder16 = 5000, LimitUnder20 = 30000;  // yen

  // A player is a year older from the first day of the birth month.
  static int AgeAt(DateTime now, std::uint32_t year, std::uint32_t month) {
    DateTime::Parts today = now.Local();
    return today.year - static_cast<int>(year) - (today.month < static_cast<int>(month) ? 1 : 0);
  }
  static std::uint32_t OfAge(int age) {  // 0: none
    return age < 16 ? LimitUnder16 : age < 20 ? LimitUnder20 : 0;
  }
};

}  // namespace velden
