// The texts of a panel's stats. UI/Parts/Prefab/StatRow lays one out with its name.
#pragma once
#include <array>

#include "engine/ui/text_element.h"
#include "engine/values/dictionary.h"

namespace velden {

struct CommonAllParameter;

std::array<std::uint32_t, 5> FiveStatsOf(const CommonAllParameter& param);  // HP, attack, defense, intelligence, speed

// Six fields of its owner's template: the combat power and the five stats.
struct StatTexts {
  explicit StatTexts(Component* owner);
  void Set(std::uint32_t combatPower, const CommonAllParameter& param) const;
  void SetBlank() const;  // "-"

  Part<TextElement> combatPowerText;
  std::array<Part<TextElement>, 5> statTexts;  // _hpText, _atkText, _defText, _intText, _spdText
};

// Two fields of its owner's template: the SP with which a tag begins a battle, and the most that it can have.
struct SpTexts {
  explicit SpTexts(Component* owner) : _initSpText{owner, "_initSpText"}, _maxSpText{owner, "_maxSpText"} {}
  // `bonuses` are by EnumRiderPotentialSkillType. Battles in a tower begin with more SP.
  void Set(bool isInTower, const Dictionary<std::uint32_t, std::uint32_t>& bonuses) const;

  Part<TextElement> _initSpText, _maxSpText;
};

}  // namespace velden
