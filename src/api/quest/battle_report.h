// What the servers are told about a battle when it ends or is given up. The battle fills it; outside a battle it is
// empty.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/containers.h"

namespace velden {

struct BattleInterruptionData;
struct CommonDefeatedWave;

struct BattleReport {
  struct Counters {  // what BattleMissions counts
    std::uint32_t playStyle{};
    std::uint32_t damageTaken{};                          // taken by the player's side
    std::vector<std::uint32_t> damageDealtByUnit;         // dealt, by unit number
    std::vector<std::uint32_t> anomalyDamageTakenByUnit;  // taken from effects and ailments, by unit number
    std::vector<std::int32_t> playersUnits;               // the unit numbers of his side
  };

  std::optional<Counters> counters;
  Ref<BattleInterruptionData> resume;  // the battle as last stored, its numbers unmasked; null: none is stored
  List<Ref<CommonDefeatedWave>> defeatedEnemies = List<Ref<CommonDefeatedWave>>::Empty();  // by wave
};

}  // namespace velden
