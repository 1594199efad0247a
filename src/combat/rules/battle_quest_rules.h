// What the rules of a quest add to the rates of either side. `isPlayer` includes friends.
#pragma once
#include "combat/rules/modifiers.h"

namespace velden {

class QuestManager;
enum class EnumQuestRuleEffectType : std::int32_t;

class BattleQuestRules {
 public:
  explicit BattleQuestRules(const QuestManager* questManager = nullptr) : _questManager(questManager) {}
  void SumUpRules();  // anew, from the quest's rules

  float FirstValueOf(EnumQuestRuleEffectType type, bool isPlayer) const;       // of the first rule of that kind alone
  float SpCostChange(ACTIVE_SKILL_CATEGORY category, bool isInPoints) const {  // NONE: for all skills
    return _values.SpCostChange(category, isInPoints);
  }
  float AttributeBonus(EnumAttribute attribute, bool isPlayer) const {
    return _values.Get({ModifierSlot::ATTRIBUTE, attribute}, isPlayer);
  }
  float RangeBonus(EnumBattleSkillRange range, bool isPlayer) const {
    return _values.Get({ModifierSlot::RANGE, range}, isPlayer);
  }
  float AnomalyBonus(EnumBattleAnomaly anomaly, bool isPlayer) const;  // the side that would suffer it
  float HealBonus(bool isPlayer) const { return _values.Get(ModifierSlot::HEAL, isPlayer); }

 private:
  const QuestManager* _questManager;
  BattleModifiers _values;
};

}  // namespace velden
