// What the passive skills of accessories add to SP, whoever wears them.
#pragma once
#include "state/roster/skill_lists.h"

namespace velden {

void AddSpOfAccessories(const SkillLists::SpTotals& totals, const List<String>& passiveSkillIds);

}  // namespace velden
