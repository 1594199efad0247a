// What accessories and potentials give the player's side as a battle begins, for the whole of it. A resumed battle has
// it already.
#pragma once

namespace velden {

class BaseBattleUnit;
class BattleUnitController;
struct BattleAccessoryEffectPackage;

struct AccessoryEffects {
  static void ApplyToAll(const BattleUnitController& units);
  static bool ApplyPackage(const BattleAccessoryEffectPackage& package, BaseBattleUnit& unit);
};

struct PotentialEffects {
  static void ApplyToAll(const BattleUnitController& units);
};

}  // namespace velden
