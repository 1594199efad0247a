// How conditions compare a unit's HP with their thresholds: as fractions (float) or as whole percent × 100 (int).
#pragma once

namespace velden {

template <class T>
struct HpComparison {
  T Hp{}, Threshold{};
  bool (*Compare)(T hp, T threshold) = nullptr;

  bool Holds() const { return Compare && Compare(Hp, Threshold); }
};

}  // namespace velden
