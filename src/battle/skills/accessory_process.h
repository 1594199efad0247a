// What accessories and potentials give the player's side as a battle begins.
#pragma once

namespace velden {

struct BattleAccessoryEffectProcess {
  static void SkillEffectExecutionAllUnit() {}  // TODO: apply each unit's accessory packages.
};

struct BattlePotentialSkillEffectProcess {
  static void SkillEffectExecutionAllUnit() {}  // TODO: apply each unit's potential.
};

}  // namespace velden
