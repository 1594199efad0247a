#include "combat/units/skill_choice.h"

#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_skills.h"

namespace velden {
namespace {

bool FitsForm(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  auto* tavrinSkill = dynamic_cast<const BattleActiveSkillTavrin*>(&skill);
  auto forbidden = unit.HasChangedForm() ? EnumBattleMetamorphose::META_PROHIBIT : EnumBattleMetamorphose::META_ONLY;
  return !tavrinSkill || tavrinSkill->FormRule != forbidden;
}

bool IsConfirmedForAll(EnumBattleSkillTarget target) {
  using enum EnumBattleSkillTarget;
  return target == ENEMY_ALL || target == PLAYER_ALL || target == ENEMY_AND_PLAYER_ALL || target == ENEMY_RANDOM ||
         target == PLAYER_RANDOM;
}

}  // namespace

SkillHindrances GetSkillHindrances(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  std::int64_t sp = unit.HeldSp();
  return {.isSealed = skill.IsSealed,
          .isWrongForm = !FitsForm(unit, skill),
          .lacksSp = sp <= 0 || skill.SpCostFor(&unit) > sp,
          .isUsedUp = !skill.HasUsesLeft(),
          .isCooling = !skill.IsCooledDown()};
}

bool CanChooseByHand(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  return &skill == unit.PlainAttack || (skill.SlotNo >= 0 && !GetSkillHindrances(unit, skill).Any());
}

FixedList<int, UnitNoCount> GetTargetChoices(BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  UnitList reached = unit.battle->units.PossibleTargetsOf(unit, skill);
  if (!reached.IsEmpty() && IsConfirmedForAll(skill.Target)) return {AllTargetsNo};
  FixedList<int, UnitNoCount> numbers;
  for (BaseBattleUnit* target : reached) numbers.Add(target->UnitNo);
  return numbers;
}

}  // namespace velden
