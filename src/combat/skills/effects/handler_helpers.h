// What the families of effect handlers have in common.
#pragma once
#include "basics/utility.h"
#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/skills/effects/skill_effects.h"

namespace velden {

enum class EnumQuestActionType : std::int32_t;

// In the trace, an effect has the name of the handler that calls these.
inline void TraceGrant(const BaseBattleUnit& unit, const char* label = __builtin_FUNCTION()) {
  BATTLE_TRACE("【{0}】発動\n対象 : {1}", label, unit.UnitName);
}
inline void TraceRemoval(const BaseBattleUnit& unit, const char* label = __builtin_FUNCTION()) {
  BATTLE_TRACE("【{0}】解除\n対象 : {1}", label, unit.UnitName);
}

// Only values that are no member go to IsMemberOf, which warns. It is too slow to be called for all.
template <class E>
bool IsEnumMember(E type) {
  auto value = static_cast<std::int32_t>(type);
  for (const Member& member : MembersOf(type))
    if (member.value == value) return true;
  return Utility::IsMemberOf<E>(value);
}

inline bool IsStandingUnit(const BaseBattleUnit& unit) { return !unit.IsDeadOrVanished() && !unit.IsFalling(); }
inline bool IsAttackingNow(const BaseBattleUnit& unit) { return unit.UnitStatus.HasStatusBit(UNIT_STATUS::ATTACKING); }

// Null unless it was a hit of a damaging skill.
inline BaseBattleUnit* AttackerOfHit(const BaseBattleUnit& unit, const ReceivedHit& hit) {
  return hit.isDamageSkillHit() ? unit.battle->units.GetBattleUnit(hit.attackerNo) : nullptr;
}

bool WasHitBy(const BaseBattleUnit& target, const BaseBattleUnit& attacker);  // with a damaging skill
bool IsRockPart(const BaseBattleUnit& unit);

// For the missions; counts only if both units are on the player's side.
void CountPlayerAction(EnumQuestActionType type, const BaseBattleUnit& targetUnit, const BaseBattleUnit& attacker);

}  // namespace velden
