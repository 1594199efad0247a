// What the rules of a quest add to the rates of either side.
#pragma once
#include "battle/core/kinds.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

enum class EnumQuestRuleEffectType : std::int32_t;

// TODO: take the values from the quest's rules.
class BattleQuestRuleController {
 public:
  float GetEffectValue(EnumQuestRuleEffectType, bool /*isPlayer*/) const { return 0; }
  float GetRangeDamageQuestRuleValue(EnumBattleSkillRange, bool /*isPlayer*/) const { return 0; }
  float GetAttrDamageQuestRuleValue(EnumAttribute, bool /*isPlayer*/) const { return 0; }
  float GetAnomalyRateQuestRuleValue(EnumBattleAnomaly, bool /*isPlayer*/) const { return 0; }
  float GetHealRateQuestRuleValue(bool /*isPlayer*/) const { return 0; }
  float GetPlayerUseSpQuestRuleValue(ACTIVE_SKILL_CATEGORY, bool /*isDirect*/) const { return 0; }
};

}  // namespace velden
