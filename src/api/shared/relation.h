// How another player stands to this one. FOLLOW: this player follows him. FOLLOWER: he follows this player. PAIR: each
// follows the other. OWN: it is this player himself.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumRelation, NONE, FOLLOW, FOLLOWER, PAIR, BLOCK, OWN, MAX)

}  // namespace velden
