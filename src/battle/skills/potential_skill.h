// The SP that a rider's potential adds in battle.
#pragma once
#include "engine/values/dictionary.h"

namespace velden {

// TODO: apply it to the player's side as the battle starts.
struct BattlePotentialSkill {
  Dictionary<std::uint32_t, std::uint32_t> PotentialDic;  // totals by EnumRiderPotentialSkillType
};

}  // namespace velden
