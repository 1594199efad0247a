// How conditions compare a unit's HP with their thresholds: as fractions (float) or as whole percent × 100 (int).
#pragma once

namespace velden {

template <class T>
struct HpComparison {
  T HpRate{}, Amount{};
  bool (*Condition)(T hpRate, T amount) = nullptr;

  bool Holds() const { return Condition && Condition(HpRate, Amount); }
};

}  // namespace velden
