// The stretch of a disaster event's reward track that a gauge shows.
#pragma once
#include <cstdint>

namespace velden {

struct CommonEventDisasterInfo;

struct DisasterBand {
  enum class Reward { STAR, SUBJUGATION_REQUEST, LOOP };

  std::uint64_t lower = 0, upper = 0;  // points
  std::uint64_t start = 0, end = 0;    // before and after the gain, counted from `lower`; `end` may lie beyond the band
  bool isReached = false;              // the gain has reached `upper`
  Reward reward = Reward::STAR;        // at `upper`
  std::uint32_t color = 0;             // 0xRRGGBB

  // The whole track; once its last reward is reached, from one repeated reward to the next.
  static DisasterBand WholeTrack(const CommonEventDisasterInfo& event, std::uint32_t points);
  // From one reward to the next, around the points before the gain. `points` include the gain.
  static DisasterBand Of(const CommonEventDisasterInfo& event, std::uint32_t points, std::uint32_t gain);
  float FractionAt(float value) const;  // how much of the band is filled by a value counted from `lower`: 0 to 1
};

}  // namespace velden
