// The definition of an ailment, and for each ailment a unit's chance to inflict it and its guard against it.
#pragma once
#include <array>

#include "combat/core/kinds.h"
#include "combat/units/amounts.h"
#include "master/enums/characters.h"

namespace velden {

// The ailments, numbered without gaps, so that they can index arrays.
VELDEN_ENUM(AnomalyType, NONE, POISON, BURN, LACERATION, BLAST, PARALYSIS, SLEEP, FLASH, FROSTBITE, SOAKING, MARKING,
            MAX)
bool IsAilment(AnomalyType type);  // NONE and MAX are refused with a warning
template <class T>
using ByAnomaly = std::array<T, SlotOf(AnomalyType::MAX)>;

inline constexpr std::array<EnumBattleAnomaly, 10> AllAnomalies{
    EnumBattleAnomaly::POISON, EnumBattleAnomaly::BURN,      EnumBattleAnomaly::LACERATION,
    EnumBattleAnomaly::BLAST,  EnumBattleAnomaly::PARALYSIS, EnumBattleAnomaly::SLEEP,
    EnumBattleAnomaly::FLASH,  EnumBattleAnomaly::FROSTBITE, EnumBattleAnomaly::SOAKING,
    EnumBattleAnomaly::MARKING};

struct BattleAnomalyEffect {
  std::uint32_t AnomalyId = 0;
  EnumBattleAnomaly Anomaly = EnumBattleAnomaly::NONE;
  String Icon;
  bool EndsByTurns = false;
  std::uint32_t TurnsItLasts = 0;
  // Ten-thousandths, except for the turns of BLAST:
  //             Param1                                 Param2                     Param3   Param4
  // POISON      damage, as a share of the maximum HP
  // BURN        likewise                               rate on what it deals
  // BLAST       likewise                               turns to the blast
  // LACERATION  rate on what it deals
  // PARALYSIS   chances to recover before its first, second and third action
  // SLEEP       likewise                                                                   chance to wake at a hit
  // FLASH       rate on its hit chance
  // FROSTBITE   taken off its speed and defense
  // SOAKING     taken off its speed                    critical chance against it
  std::uint32_t Param1 = 0, Param2 = 0, Param3 = 0, Param4 = 0;
  String Description;

  bool operator==(const BattleAnomalyEffect&) const = default;
  void SetAnomaly(EnumBattleAnomaly anomaly);  // clears it if the table has no row
  void Clear() { *this = {}; }
};

// Added to the chance to inflict each ailment, in ten-thousandths.
class BattleInflictChances {
 public:
  bool operator==(const BattleInflictChances&) const = default;
  void AddSkillAmount(AnomalyType type, int amount);
  void AddAccessoryAmount(AnomalyType type, int amount);
  void AddTempAmount(AnomalyType type, int amount);
  void ResetSkillAmount() { ResetSkillAmounts(_rates); }
  void ResetTempAmount() { ResetTempAmounts(_rates); }
  float RateFor(AnomalyType type) const;  // not below 0

 private:
  friend UnitSnapshot;
  ByAnomaly<BattleSkillEffectAmount> _rates;
};

// Rank 100 changes nothing, rank 200 gives immunity. Skills never bring a rank below its base.
class BattleAnomalyGuard {
 public:
  static constexpr int RankBase = 100, MaxRank = 200;
  BattleAnomalyGuard() { _baseRanks.fill(RankBase); }
  bool operator==(const BattleAnomalyGuard&) const = default;

  void SetGuardRank(AnomalyType type, int rank);
  void AddGuardRank(AnomalyType type, int rank);
  void ResetAddedGuard() { ResetSkillAmounts(_addedRanks); }
  int GuardRankOf(AnomalyType type) const;
  float VulnerabilityTo(AnomalyType type) const;  // multiplies the chance to receive it
  int GuardPercent(AnomalyType type) const;

  // The rank that the unit gains each time it receives the ailment.
  void AddGrowth(AnomalyType type, int ranks);
  void ResetGrowth() { ResetSkillAmounts(_growth); }
  int GrowthOf(AnomalyType type) const;

 private:
  friend UnitSnapshot;
  ByAnomaly<int> _baseRanks;
  ByAnomaly<NonNegativeAmount> _addedRanks, _growth;
};

}  // namespace velden
