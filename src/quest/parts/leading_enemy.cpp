#include "quest/parts/leading_enemy.h"

#include "basics/id.h"
#include "battle/enemy_detail/quest_enemy.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/rows_or_none.h"

namespace velden {

LeadingEnemy LeadingEnemy::Of(const String& blockSetId) {
  auto waves = RowsOrNone<MasterBattleBlockSet>(blockSetId);
  auto block = waves.Count() ? MasterBattleBlock::Instance().Get(waves[waves.Count() - 1]->Block) : nullptr;
  auto party = block ? MasterBattleEnemyParty::Instance().Get(block->EnemyParty) : nullptr;
  if (!party) return {};
  LeadingEnemy leader{.backgroundId = block->Background};
  std::uint32_t highestHp = 0;
  for (auto& slot : SlotsOf(*party)) {
    if (!IsId(slot.id)) continue;
    QuestEnemy enemy(slot.type, slot.id, 0);
    if (!enemy.record || enemy.record->Hp <= highestHp) continue;
    highestHp = enemy.record->Hp;
    leader.species = enemy.species;
  }
  return leader;
}

}  // namespace velden
