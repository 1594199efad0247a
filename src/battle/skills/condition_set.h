// The conditions that guard an effect or a passive skill.
#pragma once
#include "engine/values/string.h"

namespace velden {

// TODO: its packages, read from their table, and their judgment.
struct BattleConditionSet {
  String Id;
};

struct BattleConditionBeforeDamageSet {
  String Id;
};

}  // namespace velden
