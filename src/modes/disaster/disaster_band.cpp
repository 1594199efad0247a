#include "modes/disaster/disaster_band.h"

#include <algorithm>

#include "api/quest/events.h"

namespace velden {

namespace {

constexpr std::array<std::uint32_t, 6> BandColors{0x0098FF, 0x00EE80, 0xFFCB00, 0xFF5359, 0xB758FF, 0xFF99C7};

std::uint32_t GaugeColor(const CommonEventDisasterInfo& event, std::uint64_t amount) {
  std::size_t exceeded = 0;
  for (std::uint32_t threshold : event.PointLimitThresholdArray) {
    if (amount <= threshold) break;
    ++exceeded;
  }
  return BandColors[std::min(exceeded, BandColors.size() - 1)];
}

}  // namespace

DisasterBand DisasterBand::WholeTrack(const CommonEventDisasterInfo& event, std::uint32_t points) {
  auto& rewards = event.AccumulatePointRewardListArray;
  std::uint32_t last = rewards.IsNullOrEmpty() ? 0 : rewards[rewards.Count() - 1]->PointValue;
  if (points >= last) return Of(event, points, 0);
  return {.upper = last, .start = points, .end = points, .color = GaugeColor(event, points)};
}

DisasterBand DisasterBand::Of(const CommonEventDisasterInfo& event, std::uint32_t points, std::uint32_t gain) {
  std::uint64_t before = points - std::min(gain, points), lastReached = 0;
  for (auto& reward : event.AccumulatePointRewardListArray) {
    std::uint32_t goal = reward->PointValue;
    if (before >= goal) {
      lastReached = goal;
      continue;
    }
    bool isReached = points >= goal;
    return {.lower = lastReached,
            .upper = goal,
            .start = before - lastReached,
            .end = points - lastReached,
            .isReached = isReached,
            .reward = event.PointLimitThresholdArray.Contains(goal) ? Reward::SUBJUGATION_REQUEST : Reward::STAR,
            .color = GaugeColor(event, isReached ? before : points)};
  }

  // Without repeated rewards, the track ends at its last reward, with a full gauge.
  std::uint64_t step = event.LoopPointRewardInfo ? event.LoopPointRewardInfo->PointValue : 0;
  std::uint64_t lower = step ? before - (before - lastReached) % step : lastReached;
  return {.lower = lower,
          .upper = lower + step,
          .start = before - lower,
          .end = points - lower,
          .isReached = step && points >= lower + step,
          .reward = Reward::LOOP,
          .color = BandColors.back()};
}

float DisasterBand::FractionAt(float value) const {
  return upper == lower ? 1 : std::min(value / static_cast<float>(upper - lower), 1.f);
}

}  // namespace velden
