// What the units' own rules show.
#pragma once
#include "combat/core/fixed_list.h"

namespace velden {

class BattlePassiveSkill;
enum class BattleAnnouncement : std::int32_t;
enum class GuardText : std::int32_t;

namespace cue {

// Shows the name of a passive skill over its owner. Unless it is for NOW, the view holds it back until its moment.
struct PassivePop {
  enum class When { NOW, TURN_START, WITH_DAMAGE, WITH_DAMAGE_SPECIAL };
  const BaseBattleUnit* unit;
  const BattlePassiveSkill* skill;
  When when = When::NOW;
};

// Redraws the status icons of all units.
struct StatusIcons {};

// The looping effect of an ailment, or of wince, charm, exhaustion or stun, ends.
struct AnomalyEffectEnded {
  const BaseBattleUnit* unit;
};
struct QuasiAnomalyEffectEnded {
  const BaseBattleUnit* unit;
};

inline constexpr float SecondsBetweenHits = 0.5f;  // between two hits of an attack
constexpr float DelayOfHit(int number) { return static_cast<float>(number) * SecondsBetweenHits; }

// The effect of a hit that the unit blocked.
struct BlockedHit {
  const BaseBattleUnit* unit;
  int number;  // from 0: it shows after DelayOfHit(number)
};

// These two open the message window.
struct GuardMessage {
  GuardText message;
};
struct IneffectiveMessage {
  BattleAnnouncement message;
  const BaseBattleUnit* actingUnit;
  UnitList units;
};

}  // namespace cue
}  // namespace velden
