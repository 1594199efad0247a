// Two small assets of battle tuning, in content/Battle/. A battle works without either.
#pragma once
#include <vector>

#include "engine/values/ref.h"

namespace velden {

struct AssetSource;
class BaseBattleUnit;

// For the attacks that consume all SP: by how much the SP held is multiplied into power.
struct BattlePowerCoefAsset {
  static constexpr auto Path = "Battle/BattlePowerCoefAsset";

  struct Band {
    int minSp = 0, maxSp = 0;  // both included
    float powerCoef = 1;
  };
  std::vector<std::vector<Band>> _bandsByKind;  // the effect's subject is the place here plus 1

  float PowerCoefFor(int kind, int sp) const;  // of the first band that holds `sp`; 1 where none does
};
void ReadAsset(const AssetSource& from, Ref<BattlePowerCoefAsset>& to);

// Rates that the designers expect no unit to exceed. One that does is only reported in the trace.
struct BattleLimitSettingAsset {
  static constexpr auto Path = "Battle/BattleLimitSettingAsset";

  float passiveAttackUp = 0, passiveDefenseUp = 0;
  float damageUp = 0, damageDown = 0;
  float criticalDamageAdjustMax = 0;

  void WarnAboutAttacker(const BaseBattleUnit& attacker) const;
  void WarnAboutDefender(const BaseBattleUnit& defender) const;
};
void ReadAsset(const AssetSource& from, Ref<BattleLimitSettingAsset>& to);

}  // namespace velden
