// Whether the conditions of an effect or a passive skill hold.
#pragma once
#include "battle/core/kinds.h"
#include "battle/skills/condition_set.h"

namespace velden {

class BaseBattleUnit;

struct BattleConditionCheck {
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
