// What the player may choose by hand. The buttons ask here; automatic play asks BaseBattleUnit::CanUseSkill.
#pragma once
#include "combat/core/fixed_list.h"

namespace velden {

class BattleActiveSkillBase;

inline constexpr int AllTargetsNo = -1;  // the ChosenTargetNo of a skill for a whole side, or for a random unit

// Why a skill's button is not usable. A skill without a target is usable, but can't be confirmed.
struct SkillHindrances {
  bool isSealed = false;
  bool isWrongForm = false;  // it needs the changed form, or the normal one
  bool lacksSp = false;      // with 0 SP, even if the skill costs nothing
  bool isUsedUp = false;
  bool isCooling = false;

  bool Any() const { return isSealed || isWrongForm || lacksSp || isUsedUp || isCooling; }
};
SkillHindrances GetSkillHindrances(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill);

// Always the plain attack; any other skill if it has a slot and nothing hinders it.
bool CanChooseByHand(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill);

// The values that ChosenTargetNo may get: unit numbers, or only AllTargetsNo; none if the skill reaches nobody.
FixedList<int, UnitNoCount> GetTargetChoices(BaseBattleUnit& unit, const BattleActiveSkillBase& skill);

}  // namespace velden
