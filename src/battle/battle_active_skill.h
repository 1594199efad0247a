#pragma once
#include "engine/values/string.h"
#include "master/enums/characters.h"

namespace velden {

// A skill that a unit chooses on its turn.
struct BattleActiveSkillBase {
  String Id;
  EnumAttribute Attribute = EnumAttribute::NONE;
};

}  // namespace velden
