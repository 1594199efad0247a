#include "combat/skills/effects/handler_helpers.h"

namespace velden {

bool WasHitBy(const BaseBattleUnit& target, const BaseBattleUnit& attacker) {
  return std::ranges::any_of(target.ReceivedHits, [&](const ReceivedHit& hit) {
    return hit.isDamageSkillHit() && hit.attackerNo == attacker.UnitNo;
  });
}

bool IsRockPart(const BaseBattleUnit& unit) { return unit.IsEnemy() && AsEnemy(unit)->IsRock(); }

void CountPlayerAction(EnumQuestActionType type, const BaseBattleUnit& targetUnit, const BaseBattleUnit& attacker) {
  if (targetUnit.IsPlayerOrFriend() && attacker.IsPlayerOrFriend()) targetUnit.battle->missions.CountAction(type);
}

}  // namespace velden
