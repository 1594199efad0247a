#include "combat/skills/effects/handler_helpers.h"

namespace velden {

bool WasHitBy(const BaseBattleUnit& target, const BaseBattleUnit& attacker) {
  return std::ranges::any_of(target.ReceivedHits, [&](const BattleUnitAttackResultInfo& hit) {
    return hit.isDamageSkillHit() && hit.attackUnitNo == attacker.UnitNo;
  });
}

bool IsRockPart(const BaseBattleUnit& unit) { return unit.IsEnemy() && AsEnemy(unit)->IsRock(); }

void CountPlayerAction(EnumQuestActionType type, const BaseBattleUnit& targetUnit, const BaseBattleUnit& attackUnit) {
  if (targetUnit.IsPlayerOrFriend() && attackUnit.IsPlayerOrFriend()) targetUnit.battle->missions.CountAction(type);
}

}  // namespace velden
