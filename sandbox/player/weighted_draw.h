// Drawing from the rows of a table, each with its Weight.
#pragma once
#include "sandbox/rule.h"

namespace velden::sandbox {

// `draw(below)` returns a random number less than `below`.
template <class Rows, class Draw>
auto DrawByWeight(const Rows& rows, Draw draw) {
  std::uint32_t total = 0;
  for (auto& row : rows) total += row.Weight;
  Require(total > 0, "there is nothing to draw");
  std::uint32_t lot = draw(total);
  auto row = rows.begin();
  for (; lot >= (*row).Weight; ++row) lot -= (*row).Weight;
  return *row;
}

template <class Rows>
auto DrawFor(Player& player, const Rows& rows) {
  return DrawByWeight(rows, [&](std::uint32_t below) { return player.Draw(below); });
}

}  // namespace velden::sandbox
