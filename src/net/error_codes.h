// The codes with which the servers refuse a call, by domain. The error's action, not its code, chooses the popup.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumErrorCode, TUTORIAL_STEP_INVALID = 10006, TUTORIAL_STEP_ALREADY_COMPLETE = 10007,
            TUTORIAL_STEP_USER_CONDITION_INVALID = 10008, USER_TUTORIAL_STEP_NOT_EXIST = 10009,
            TUTORIAL_FORCED_OPERATION_INVALID = 10200, TUTORIAL_FORCED_OPERATION_TRUST_LEVELUP_INVALID = 10201)

}  // namespace velden
