// How conditions compare a unit's HP with their thresholds: as fractions (float) or as whole percent × 100 (int).
#pragma once
#include <algorithm>
#include <initializer_list>

namespace velden {

template <class T>
struct HpRateJudgeInfo {
  T HpRate{}, Amount{};
  bool (*Condition)(T hpRate, T amount) = nullptr;

  bool Judge() const { return Condition && Condition(HpRate, Amount); }
};

struct HpRateJudge {
  template <class T>
  static bool Judge(const HpRateJudgeInfo<T>& hpRateJudgeInfo) {
    return hpRateJudgeInfo.Judge();
  }
  template <class T>
  static bool JudgeRange(std::initializer_list<HpRateJudgeInfo<T>> hpRateJudgeInfos) {
    return std::ranges::all_of(hpRateJudgeInfos, &HpRateJudgeInfo<T>::Judge);
  }
};

}  // namespace velden
