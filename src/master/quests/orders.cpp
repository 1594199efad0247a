#include "master/quests/orders.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterOrderClearNumLimit)
VELDEN_TABLE(MasterOrderDenyQuestList)
VELDEN_TABLE(MasterOrderDifficultyToPowerRate)
VELDEN_TABLE(MasterOrderPowerRate)
VELDEN_TABLE(MasterOrderOrderTypeDefaultNum)
VELDEN_TABLE(MasterOrderOrderTypeLot)
VELDEN_TABLE(MasterOrderOrderTypeLotNum)
VELDEN_TABLE(MasterOrderReleaseGameMission)
VELDEN_TABLE(MasterOrderReward)
VELDEN_TABLE(MasterOrderRewardItem)
VELDEN_TABLE(MasterOrderRewardItemSet)
VELDEN_TABLE(MasterOrderRewardRate)
VELDEN_TABLE(MasterOrderRewardRateLotTable)
VELDEN_VALUES(EnumOrderType)
VELDEN_VALUES(EnumOrderDifficulty)

}  // namespace velden
