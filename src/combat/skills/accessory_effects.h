// What accessories and potentials give the player's side as a battle begins, for the whole of it. A resumed battle has
// it already.
#pragma once

namespace velden {

class BaseBattleUnit;
class BattleUnits;
struct BattleAccessoryEffect;

struct AccessoryEffects {
  static void ApplyToAll(const BattleUnits& units);
  static bool ApplyEffect(const BattleAccessoryEffect& effect, BaseBattleUnit& unit);
};

struct PotentialEffects {
  static void ApplyToAll(const BattleUnits& units);
};

}  // namespace velden
