// What the rules of a quest add to the rates of either side. `isPlayerSide` includes friends.
#pragma once
#include "combat/rules/modifiers.h"

namespace velden {

class QuestManager;
enum class EnumQuestRuleEffectType : std::int32_t;

class BattleQuestRules {
 public:
  explicit BattleQuestRules(const QuestManager* questManager = nullptr) : _questManager(questManager) {}
  void SumUpRules();  // replaces the sums by those of the quest's rules

  float FirstValueOf(EnumQuestRuleEffectType type, bool isPlayerSide) const;   // only of the first rule of that kind
  float SpCostChange(ACTIVE_SKILL_CATEGORY category, bool isInPoints) const {  // NONE: for all skills
    return _values.SpCostChange(category, isInPoints);
  }
  float AttributeBonus(EnumAttribute attribute, bool isPlayerSide) const {
    return _values.Get({ModifierSlot::ATTRIBUTE, attribute}, isPlayerSide);
  }
  float RangeBonus(EnumBattleSkillRange range, bool isPlayerSide) const {
    return _values.Get({ModifierSlot::RANGE, range}, isPlayerSide);
  }
  // `isPlayerSide` tells which side would suffer it.
  float AnomalyBonus(EnumBattleAnomaly anomaly, bool isPlayerSide) const;
  float HealBonus(bool isPlayerSide) const { return _values.Get(ModifierSlot::HEAL, isPlayerSide); }

 private:
  const QuestManager* _questManager;
  BattleModifiers _values;
};

}  // namespace velden
