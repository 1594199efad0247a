// How much of each attribute's damage a unit takes. Only FIRE to DRAGON have a resistance; the others read as normal.
#pragma once
#include <array>

#include "combat/core/kinds.h"
#include "combat/units/amounts.h"
#include "master/enums/characters.h"

namespace velden {

class BattleUnitAttributeResistance {
 public:
  static constexpr int WholeShare = 10000, WholePercent = 100;
  static bool CanBeResisted(EnumAttribute attribute);
  BattleUnitAttributeResistance() { _damageShares.fill(WholeShare); }
  bool operator==(const BattleUnitAttributeResistance&) const = default;

  void SetupResistance(const std::array<String, 5>& resistanceIds);  // for FIRE, WATER, THUNDER, ICE and DRAGON

  // In percentage points, each of which lowers the damage taken.
  void AddAccessoryAmount(EnumAttribute attribute, int amount);
  void AddSkillAmount(EnumAttribute attribute, int amount);
  void SubtractSkillAmount(EnumAttribute attribute, int amount) { AddSkillAmount(attribute, -amount); }
  void ResetSkillAmount() { ResetSkillAmounts(_addedResistances); }

  // Above 1 is a weakness. `rank` is the unit's rank of resistance to the attribute.
  float DamageFactor(EnumAttribute attribute) const;
  float DamageFactor(EnumAttribute attribute, int rank) const;
  int ResistancePercent(EnumAttribute attribute, int rank) const;  // negative: a weakness
  ATTRIBUTE_WEAK_TYPE GetAttributeWeakType(EnumAttribute attribute, int rank) const;

 private:
  friend UnitSnapshot;
  int ShareInTenThousandths(EnumAttribute attribute) const;
  int ShareWithRank(EnumAttribute attribute, int rank) const;

  std::array<int, SlotOf(EnumAttribute::MAX)> _damageShares;
  std::array<BattleSkillEffectAmount, SlotOf(EnumAttribute::MAX)> _addedResistances;
};

}  // namespace velden
