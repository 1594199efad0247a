// What the lines of the tables of effect kinds refer to. A timed status without numbers, or with one amount, needs no
// handler of its own:
//
//   {AVOID_GRANT, Grant<SKILL_STATUS::AVOID, Value>},
#pragma once
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/units/skill_status.h"

namespace velden {

struct EffectHandlers : SkillEffects, EffectArguments {
  template <SKILL_STATUS status, auto amount = Fixed<0>>
  static constexpr EffectHandler Grant = Call<GrantStatus, Fixed<status>, amount, Turns, Target, OutlastsClearing>;
  template <SKILL_STATUS status>
  static constexpr EffectHandler Lift = Call<LiftStatus, Fixed<status>, Turns, Target>;
};

}  // namespace velden
