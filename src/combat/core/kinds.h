// Small enumerations that units, skills and the conductor share.
#pragma once
#include <cstddef>
#include <type_traits>

namespace velden {

enum class ACTIVE_SKILL_TYPE { NONE, TAG, RIDER, MONSTER1, MONSTER2, MONSTER3, MONSTER4, ATTACK, OTHER };
enum class ACTIVE_SKILL_CATEGORY { NONE, TAG, RIDER, MONSTER, ATTACK, MAX };
enum class BATTLE_SKILL_BROAD_TYPE { NONE, DAMAGE, BUFF, DEBUFF, HEAL, FIXED_DAMAGE };
enum class PASSIVE_ICON_TYPE { RIDER, MONSTER, TAG, PARTY, MAX };
enum class EFFECT_OUTCOME { NONE, HIT, MISS, CONDITION_FAILED, INEFFECTIVE, IMMUNE };  // what came of an effect
enum class BATTLE_TYPE { QUEST, DEBUG };  // DEBUG: one wave, without a quest
enum class AUTO_TYPE { NONE, AUTO_ATTACK, AUTO_SKILL };
enum class SPEED_TYPE { SPEED_1, SPEED_2, SPEED_3, SPEED_MAX };
enum class TURN_TIMING_ID { TURN_START, TURN_END, WAVE_START, WAVE_END };  // when a row of the turn log was written
enum class ATTRIBUTE_WEAK_TYPE { DEFAULT, WEAK, RESIST, MAX };
enum class HINDRANCE { NONE, PARALYSIS, SLEEP, WINCE, CHARM, EXHAUSTION, STUN };  // why a unit cannot act

// A member's place in an array that is indexed by its enumeration.
template <class E>
  requires std::is_enum_v<E>
constexpr std::size_t SlotOf(E member) {
  return static_cast<std::size_t>(member);
}

// For the static_assert beside a table whose lines must be in the order of their `kind`.
template <class Line, std::size_t Size>
constexpr bool IsIndexedByKind(const Line (&lines)[Size]) {
  for (std::size_t i = 0; i < Size; ++i)
    if (SlotOf(lines[i].kind) != i) return false;
  return true;
}

}  // namespace velden
