// A rate in ten-thousandths, as tables and servers send it. It is calculated with whole numbers only: a float would
// lose parts of large amounts, and show 1.18 as 1.1800001.
//
//   Rate::WithBonus(1800).Text()         "1.18": a bonus as a factor
//   Rate{1800}.Percent()            "18"
//   Rate::WithDiscount(2000).CeilOf(price)  a price after a discount
#pragma once
#include <compare>
#include <concepts>
#include <cstdint>

#include "engine/values/string.h"

namespace velden {

struct Rate {
  static constexpr std::int64_t Whole = 10'000;
  std::int64_t value = 0;

  static constexpr Rate WithBonus(std::int64_t bonus) { return {Whole + bonus}; }
  static constexpr Rate WithDiscount(std::int64_t discount) { return {discount < Whole ? Whole - discount : 0}; }

  // This share of an amount: Of rounds down, CeilOf up. It is calculated in two parts, so that no amount overflows.
  template <std::integral T>
  constexpr T Of(T amount) const {
    std::int64_t whole = amount;
    return static_cast<T>(whole / Whole * value + whole % Whole * value / Whole);
  }
  template <std::integral T>
  constexpr T CeilOf(T amount) const {
    return Of(amount) + (static_cast<std::int64_t>(amount) % Whole * value % Whole > 0);
  }

  String Text() const { return Format("{0:0.####}", static_cast<double>(value) / Whole); }
  String Percent() const { return Format("{0:0.##}", static_cast<double>(value) / (Whole / 100)); }

  friend constexpr auto operator<=>(Rate, Rate) = default;
};

}  // namespace velden
