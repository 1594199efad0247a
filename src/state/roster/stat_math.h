// Sums and products of the five stats, rounded as the servers round them.
#pragma once
#include <algorithm>
#include <cmath>

#include "api/shared/stats.h"
#include "master/enums/characters.h"

namespace velden::stat_math {

using Stats = CommonAllParameter;

struct StatKind {
  std::uint32_t Stats::* value;
  EnumParameterType type;
};
inline constexpr StatKind StatKinds[] = {{&Stats::Vitality, EnumParameterType::HP},
                                         {&Stats::Attack, EnumParameterType::ATTACK},
                                         {&Stats::Defense, EnumParameterType::DEFENSE},
                                         {&Stats::Intelligence, EnumParameterType::INTELLIGENCE},
                                         {&Stats::Speed, EnumParameterType::SPEED}};

// Wraps around as sums of stats do.
inline std::uint32_t ToStat(double whole) {
  return static_cast<std::uint32_t>(static_cast<std::int64_t>(std::clamp(whole, -0x1p62, 0x1p62)));
}

template <class Row>
Stats StatsOf(const Row& row) {
  return {row.Vitality, row.Attack, row.Defense, row.Intelligence, row.Speed};
}
template <class Row>
Stats StatsOf(const Ref<Row>& row) {
  return row ? StatsOf(*row) : Stats{};
}

inline void Raise(Stats& stats, const Stats& by) {
  for (auto& kind : StatKinds) stats.*kind.value += by.*kind.value;
}

// The tavrin's stats are percentages on top of the rider's.
inline Ref<Stats> TagStatsOf(const Stats& rider, const Stats& tavrin) {
  auto tag = New<Stats>();
  for (auto& kind : StatKinds) {
    std::uint32_t percent = tavrin.*kind.value + 100;
    (*tag).*kind.value = ToStat(std::ceil(static_cast<double>(rider.*kind.value) * percent / 100.0));
  }
  return tag;
}

}  // namespace velden::stat_math
