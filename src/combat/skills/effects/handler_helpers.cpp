#include "combat/skills/effects/handler_helpers.h"

#include "combat/rules/mission_controller.h"

namespace velden {

bool WasHitBy(const BaseBattleUnit& target, const BaseBattleUnit& attacker) {
  return std::ranges::any_of(target.ActiveSkillHitInfoList, [&](const BattleUnitAttackResultInfo& hit) {
    return hit.isDamageSkillHit() && hit.attackUnitNo == attacker.UnitNo;
  });
}

bool IsRockPart(const BaseBattleUnit& unit) { return unit.IsEnemy() && AsEnemy(unit)->CheckTessmorRock(); }

void CountPlayerAction(EnumQuestActionType type, const BaseBattleUnit& targetUnit, const BaseBattleUnit& attackUnit) {
  BattleMissionController* missions = BattleCommon::MissionController;
  if (missions && targetUnit.IsPlayerOrFriend() && attackUnit.IsPlayerOrFriend()) missions->CountAction(type);
}

}  // namespace velden
