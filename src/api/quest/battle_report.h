// What an end or a retire tells the servers of the battle. The battle fills it; outside one it stays empty.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/containers.h"

namespace velden {

struct BattleInterruptionData;
struct CommonDefeatedWave;

struct BattleReport {
  struct Counters {  // of BattleMissions
    std::uint32_t playStyle{};
    std::uint32_t damageTaken{};                          // taken by the player's side
    std::vector<std::uint32_t> damageDealtByUnit;         // dealt, by unit number
    std::vector<std::uint32_t> anomalyDamageTakenByUnit;  // taken from effects and ailments, by unit number
    std::vector<std::int32_t> playersUnits;               // their numbers
  };

  std::optional<Counters> counters;
  Ref<BattleInterruptionData> resume;  // the battle as it was last stored, its numbers unmasked; null: none is
  List<Ref<CommonDefeatedWave>> defeatedEnemies = List<Ref<CommonDefeatedWave>>::Empty();  // by wave
};

}  // namespace velden
