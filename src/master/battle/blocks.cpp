#include "master/battle/blocks.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleBlockSet)
VELDEN_TABLE(MasterBattleBlock)
VELDEN_TABLE(MasterBattleRandomBlockSet)
VELDEN_TABLE(MasterBattleClearConditionMessage)
VELDEN_TABLE(MasterBattleBackground)
VELDEN_VALUES(EnumBattleClearCondition)
VELDEN_VALUES(EnumBattleRandomBlockDisplayType)
VELDEN_VALUES(EnumBattleBlockType)

std::uint32_t MasterBattleBlockSet::RecommendedPower(const String& id) {
  auto waves = Instance().GetListOrNone(id);
  return waves.Count() ? waves[waves.Count() - 1]->RecomCombatPower : 0;
}

}  // namespace velden
