// The SP that a rider's potential adds in battle.
#pragma once
#include "engine/values/dictionary.h"

namespace velden {

struct BattlePotentialSkill {
  Dictionary<std::uint32_t, std::uint32_t> Totals;  // totals by EnumRiderPotentialSkillType
};

}  // namespace velden
