#include "master/battle/enemies.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleEnemyTag)
VELDEN_TABLE(MasterBattleEnemyTavrin)
VELDEN_TABLE(MasterBattleEnemyParty)
VELDEN_TABLE(MasterBattleEnemyDefeatReward)
VELDEN_TABLE(MasterBattleEnemyDefeatRewardItem)
VELDEN_VALUES(EnumBattleEnemyType)

}  // namespace velden
