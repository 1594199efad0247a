// A tag of the player or of a friend.
#pragma once
#include "battle/units/battle_unit.h"

namespace velden {

// TODO: build it from a party's tag or a support tag.
class UnitPlayer : public BaseBattleUnit {};

}  // namespace velden
