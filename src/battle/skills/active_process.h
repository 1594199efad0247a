// Judges the effect packages of active skills, and carries them out.
#pragma once
#include "battle/core/kinds.h"
#include "battle/skills/active_effect.h"

namespace velden {

class BaseBattleUnit;

// TODO: the checks and the handlers of every kind.
struct BattleActiveSkillEffectProcess {
  static ACTIVE_SKILL_EFFECT_RESULT CheckConditionAll(BaseBattleUnit& /*attackUnit*/, BaseBattleUnit& /*targetUnit*/,
                                                      const BattleActiveSkillEffectPackage&,
                                                      const BattleConditionSet&) {
    return ACTIVE_SKILL_EFFECT_RESULT::SUCCESS;
  }
  static ACTIVE_SKILL_EFFECT_RESULT BeforeDamageCheckConditionAll(BaseBattleUnit& /*attackUnit*/,
                                                                  BaseBattleUnit& /*targetUnit*/,
                                                                  const BattleActiveSkillEffectBeforeDamagePackage&) {
    return ACTIVE_SKILL_EFFECT_RESULT::SUCCESS;
  }
  static bool BeforeDamageExecution(const BattleActiveSkillEffectBeforeDamagePackage&, BaseBattleUnit& /*attackUnit*/,
                                    BaseBattleUnit& /*targetUnit*/) {
    return false;
  }
};

}  // namespace velden
