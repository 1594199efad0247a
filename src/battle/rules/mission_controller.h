// Counts what a quest's missions ask about.
#pragma once
#include "battle/units/battle_unit.h"

namespace velden {

// TODO: the other counters, and the judgment of the missions as a MissionJudge.
class BattleMissionController {
 public:
  using ByUnitNo = std::array<std::uint32_t, UnitNoCount>;

  ByUnitNo TotalUnitDamageNumArray{}, TotalUnitReceiveDamageNumArray{}, TotalUnitRecoverNumArray{};
  ByAnomaly<std::uint32_t> AnomalyGrantNum{};    // on enemies
  ByAnomaly<std::uint32_t> AnomalyRecieveNum{};  // on the player's side
  std::uint32_t MaxDamage = 0, MaxReceiveDamage = 0;

  void SetTotalUnitDamageNum(const BaseBattleUnit& unit, std::uint32_t damage) {
    TotalUnitDamageNumArray[unit.UnitNo] += damage;
  }
  void SetTotalUnitReceiveDamageNum(const BaseBattleUnit& unit, std::uint32_t damage) {
    TotalUnitReceiveDamageNumArray[unit.UnitNo] += damage;
  }
  void SetTotalUnitRecoverNum(const BaseBattleUnit& unit, std::uint32_t recover) {
    TotalUnitRecoverNumArray[unit.UnitNo] += recover;
  }
};

}  // namespace velden
