// The texts of a panel's stats. UI/Parts/Prefab/StatRow lays one out with its name.
#pragma once
#include <array>

#include "engine/ui/text_element.h"

namespace velden {

struct CommonAllParameter;

std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param);  // HP, attack, defense, intelligence, speed

// Six fields of its owner: the combat power and the five stats.
struct StatTexts {
  explicit StatTexts(Component* owner);
  void Set(std::uint32_t combatPower, const CommonAllParameter& param) const;
  void SetBlank() const;  // "-"

  Layout<TextElement> _cpText;
  std::array<Layout<TextElement>, 5> stats;  // _hpText, _atkText, _defText, _intText, _spdText
};

}  // namespace velden
