// How another player stands to this one.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumRelation, NONE, FOLLOW, FOLLOWER, PAIR, BLOCK, OWN, MAX)

}  // namespace velden
