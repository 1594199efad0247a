#include "combat/rules/block_controller.h"

#include "api/quest/battle_start.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/blocks.h"

namespace velden {

void BattleBlockController::Init(const Blocks& blockList) {
  _types.clear();
  for (auto& block : blockList) _types.push_back(static_cast<EnumBattleBlockType>(block->BlockType));
  MaxBlockNo = blockList.Count();
  MaxNormalBlockNo = static_cast<int>(std::ranges::count(_types, EnumBattleBlockType::NORMAL));
  SetBlockNo(1);
}

void BattleBlockController::SetBlockNo(int no) {
  if (no < 1 || no > std::ssize(_types)) ThrowIndex();
  BlockNo = no;
  NormalBlockNo = static_cast<int>(std::count(_types.begin(), _types.begin() + no, EnumBattleBlockType::NORMAL));
}

BaseBattleUnit* BattleBlockController::GetBossUnit() {
  for (UnitEnemy* enemy : BattleCommon::UnitController->EnemyList)
    if (enemy->IsBoss) return enemy;
  return nullptr;
}

}  // namespace velden
