// What a line of a table of effect kinds names. A timed status that only stands, or has one amount, needs no handler of
// its own:
//
//   {AVOID_GRANT, Grant<SKILL_STATUS::AVOID, Value>},
#pragma once
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/units/skill_status.h"

namespace velden {

struct EffectHandlers : SkillEffects, EffectArguments {
  template <SKILL_STATUS status, auto amount = Fixed<0>>
  static constexpr EffectHandler Grant = Call<GrantStatus, Fixed<status>, amount, Turn, Target, CanNotRemove>;
  template <SKILL_STATUS status>
  static constexpr EffectHandler Lift = Call<LiftStatus, Fixed<status>, Turn, Target>;
};

}  // namespace velden
