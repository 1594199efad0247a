// What accessories and potentials give the player's side for the whole battle. Applied when it begins; a resumed battle
// has it already.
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
