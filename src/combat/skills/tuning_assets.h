// Two small assets for tuning battles, in content/Battle/. A battle works without them.
#pragma once
#include <vector>

#include "engine/values/ref.h"

namespace velden {

struct AssetSource;
class BaseBattleUnit;

// For attacks that consume all SP: their power is the SP held times a factor, which depends on that SP, too.
struct BattlePowerCoefAsset {
  static constexpr auto Path = "Battle/BattlePowerCoefAsset";

  struct Band {
    int minSp = 0, maxSp = 0;  // both included
    float powerCoef = 1;
  };
  std::vector<std::vector<Band>> _bandsByKind;  // indexed by the effect's subject - 1

  float PowerCoefFor(int kind, int sp) const;  // of the first band that contains `sp`; 1 if none does
};
void ReadAsset(const AssetSource& from, Ref<BattlePowerCoefAsset>& to);

// Rates that the designers expect no unit to exceed. If one does, the trace reports it.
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
