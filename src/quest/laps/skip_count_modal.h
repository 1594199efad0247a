// Asks how many plays of the current quest to skip.
#pragma once
#include "quest/laps/repeat_count_modal.h"

namespace velden {

class SkipCountModal : public RepeatCountModal {
 public:
  static constexpr auto PREFAB = "UI/Auto/Prefab/AutoLapPassModal";
  static constexpr std::uint32_t SkipLimit = 999;

  Ref<std::uint32_t> result = New<std::uint32_t>(0u);  // the chosen number; 0: none
  void Open(const String& buttonLabel, const LapBudget& budget, std::uint32_t combatPower);
  std::uint32_t Skips() const { return Count(); }

 private:
  String WhatIsRepeated() const override { return "スキップ"; }
  void ShowOutcome() const override;
  void OnDecided() override { *result = Skips(); }

  Part<TextElement> _skipCountText{this, "_skipCountText"};
  Part<TextElement> _skipCountBefore{this, "_skipCountBefore"}, _skipCountAfter{this, "_skipCountAfter"};
  Part<GameObject> _skipCounts{this, "_skipCounts"};
};

}  // namespace velden
