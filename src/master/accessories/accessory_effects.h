#pragma once
#include "engine/values/enums.h"

namespace velden {

// What the passive skills of accessories do.
VELDEN_ENUM(EnumAccessoryBattleEffectPassiveSkill, NONE, DAMAGE_UP, DAMAGE_DOWN, USE_SP_DOWN, HIT_UP, CRITICAL_UP,
            HP_RECOVERED_UP, HP_RECOVER_UP, ALL_ANOMALY_GUARD_UP, ANOMALY_GUARD_UP, PARAM_UP, ANOMALY_GRANT_RATE_UP,
            ATTRIBUTE_DAMAGE_UP, ATTRIBUTE_DAMAGE_DOWN, ATTRIBUTE_GUARD_UP, SP_MAX_UP, SP_INIT_UP, PARAM_ADD, MAX)

}  // namespace velden
