// What the blessings of a tower add to the rates of either side.
#pragma once
#include "battle/core/kinds.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

enum class EnumTowerBlessEffect : std::int32_t;

// TODO: take the values from the blessings in use.
class BattleTowerBlessController {
 public:
  float GetEffectValue(EnumTowerBlessEffect, bool /*isPlayer*/) const { return 0; }
  float GetAttackDamageQuestTowerBlessValue(bool /*isPlayer*/) const { return 0; }
  float GetRangeDamageQuestTowerBlessValue(EnumBattleSkillRange, bool /*isPlayer*/) const { return 0; }
  float GetTypeDamageQuestTowerBlessValue(EnumRoleType, bool /*isPlayer*/) const { return 0; }
  float GetAttrDamageQuestTowerBlessValue(EnumAttribute, bool /*isPlayer*/) const { return 0; }
  float GetHealRateQuestTowerBlessValue(bool /*isPlayer*/) const { return 0; }
  float GetPlayerUseSpQuestTowerBlessValue(ACTIVE_SKILL_CATEGORY, bool /*isDirect*/) const { return 0; }
};

}  // namespace velden
