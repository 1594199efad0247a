// The handlers of the effect kinds, and their checks.
#pragma once

namespace velden {

class BaseBattleUnit;

struct BattleSkillEffectProcess {
  // TODO: false for a unit that covers or is covered.
  static bool CheckPassiveCoverGrant(const BaseBattleUnit&) { return true; }
  static bool CheckPassiveCoveredGrant(const BaseBattleUnit&) { return true; }
};

}  // namespace velden
