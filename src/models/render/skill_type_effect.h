// What a skill or a lasting effect shows on a unit.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(SkillEffectKind, BUFF, DEBUFF, HEAL, SP_HEAL, SP_HEAL_TURN_START, DAMAGE, BLAST, RELEASE, DAMAGE_FIRE,
            DAMAGE_WATER, DAMAGE_ICE, DAMAGE_THUNDER, DAMAGE_DRAGON)

}  // namespace velden
