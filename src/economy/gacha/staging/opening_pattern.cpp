#include "economy/gacha/staging/opening_pattern.h"

#include "master/gacha/gacha_effects.h"

namespace velden {

Ref<MasterGachaEffectRecord> ChooseOpeningPattern(float effectScore, float roll) {
  constexpr float FullWeight = 10000;
  auto band = MasterGachaEffectProb::Instance().FirstWhere(
      [&](const MasterGachaEffectProbRecord& row) { return static_cast<float>(row.ScoreMax) >= effectScore; });
  if (!band) return nullptr;
  std::uint32_t pattern = 0, sum = 0;
  for (std::uint32_t weight : {band->Effect1, band->Effect2, band->Effect3, band->Effect4, band->Effect5, band->Effect6,
                               band->Effect7, band->Effect8, band->Effect9}) {
    ++pattern;
    sum += weight;
    if (weight > 0 && static_cast<float>(sum) / FullWeight >= roll) return MasterGachaEffect::Instance().Get(pattern);
  }
  return nullptr;
}

}  // namespace velden
