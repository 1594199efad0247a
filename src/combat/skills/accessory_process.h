// What accessories and potentials give the player's side as a battle begins, for the whole of it. A resumed battle has
// it already.
#pragma once

namespace velden {

class BaseBattleUnit;
struct BattleAccessoryEffectPackage;

struct BattleAccessoryEffectProcess {
  static void SkillEffectExecutionAllUnit();
  static bool AccessoryEffectExecution(const BattleAccessoryEffectPackage& package, BaseBattleUnit& unit);
};

struct BattlePotentialSkillEffectProcess {
  static void SkillEffectExecutionAllUnit();
};

}  // namespace velden
