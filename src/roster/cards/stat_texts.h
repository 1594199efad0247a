// The texts of a panel's stats. UI/Parts/Prefab/StatRow lays one out with its name.
#pragma once
#include <array>

#include "engine/ui/text_element.h"
#include "engine/values/dictionary.h"

namespace velden {

struct CommonAllParameter;

std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param);  // HP, attack, defense, intelligence, speed

// Six fields of its owner: the combat power and the five stats.
struct StatTexts {
  explicit StatTexts(Component* owner);
  void Set(std::uint32_t combatPower, const CommonAllParameter& param) const;
  void SetBlank() const;  // "-"

  Layout<TextElement> _combatPowerValue;
  std::array<Layout<TextElement>, 5> stats;  // _hpText, _atkText, _defText, _intText, _spdText
};

// Two more: the SP with which a tag begins a battle, and its limit.
struct SpTexts {
  explicit SpTexts(Component* owner) : _initSpText{owner, "_initSpText"}, _maxSpText{owner, "_maxSpText"} {}
  // `bonuses` by EnumRiderPotentialSkillType. A raid's battle begins with more.
  void Set(bool isInRaid, const Dictionary<std::uint32_t, std::uint32_t>& bonuses) const;

  Layout<TextElement> _initSpText, _maxSpText;
};

}  // namespace velden
