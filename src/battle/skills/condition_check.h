// Whether the conditions of an effect or a passive skill hold.
#pragma once
#include "battle/core/kinds.h"
#include "battle/skills/condition_set.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleAnomaly : std::int32_t;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;

struct BattleConditionProcess {
  // Draws whether `actionUnit` gives `unit` the ailment.
  static bool Check_Anomaly_Rate_Sub(float rate, EnumBattleAnomaly anomaly, const BaseBattleUnit& unit,
                                     const BaseBattleUnit& actionUnit);
};

struct BattleConditionCheck {
  // Of one package. TODO: judge the conditions; until then only FAIL fails.
  static bool ConditionCheck(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                             const BattleConditionSet& conditionSet, bool isNoneOk, bool isActiveSkill,
                             std::uint32_t effectType, EnumBattleEffectActiveSkillEffect type);

  // Of a skill's whole effect. TODO: judge the packages (isNoneOk false, isActiveSkill true, no effect type).
  static ACTIVE_SKILL_EFFECT_RESULT ConditionCheckResult(BaseBattleUnit& /*attackUnit*/, BaseBattleUnit& /*targetUnit*/,
                                                         const BattleConditionSet&) {
    return ACTIVE_SKILL_EFFECT_RESULT::SUCCESS;
  }
};

struct BattleConditionBeforeDamageCheck {
  // TODO: judge the packages.
  static bool ConditionCheck(const BattleConditionBeforeDamageSet&, BaseBattleUnit& /*attackUnit*/,
                             BaseBattleUnit& /*targetUnit*/, bool /*isAttack*/) {
    return false;
  }
};

}  // namespace velden
