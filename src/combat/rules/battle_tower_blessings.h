// What the blessings of a tower add to the rates of the player's side in a raid. For enemies all are 0.
#pragma once
#include "combat/rules/modifiers.h"

namespace velden {

class QuestManager;
enum class EnumTowerBlessEffect : std::int32_t;

class BattleTowerBlessings {
 public:
  explicit BattleTowerBlessings(const QuestManager* questManager = nullptr) : _questManager(questManager) {}
  void SumUpBlessings();  // replaces the sums by those of the blessings in use

  float FirstValueOf(EnumTowerBlessEffect type, bool isPlayerSide) const;  // only of the first blessing of that kind
  float SpCostChange(ACTIVE_SKILL_CATEGORY category, bool isInPoints) const {  // NONE: for all skills
    return _values.SpCostChange(category, isInPoints);
  }
  float AttackBonus(bool isPlayerSide) const {
    return _values.Get(ModifierSlot::ATTACK, isPlayerSide) / 10000.0f;  // summed in ten-thousandths
  }
  float AttributeBonus(EnumAttribute attribute, bool isPlayerSide) const {
    return _values.Get({ModifierSlot::ATTRIBUTE, attribute}, isPlayerSide);
  }
  float RangeBonus(EnumBattleSkillRange range, bool isPlayerSide) const {
    return _values.Get({ModifierSlot::RANGE, range}, isPlayerSide);
  }
  float RoleBonus(EnumRoleType type, bool isPlayerSide) const {
    return _values.Get({ModifierSlot::ROLE, type}, isPlayerSide);
  }
  float HealBonus(bool isPlayerSide) const { return _values.Get(ModifierSlot::HEAL, isPlayerSide); }

 private:
  const QuestManager* _questManager;
  BattleModifiers _values;
};

}  // namespace velden
