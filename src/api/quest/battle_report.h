// What the servers are told about a battle when it ends or is given up. The battle fills it; outside a battle it is
// empty.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct BattleInterruptionData;
struct CommonDefeatedWave;

struct BattleReport {
  Ref<BattleInterruptionData> resume;  // the battle as last stored, its numbers unmasked; null: none is stored
  List<Ref<CommonDefeatedWave>> defeatedEnemies = List<Ref<CommonDefeatedWave>>::Empty();  // by wave
};

}  // namespace velden
