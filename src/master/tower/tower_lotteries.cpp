#include "master/tower/tower_lotteries.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTowerEventLottery)
VELDEN_TABLE(MasterTowerBlessSet)
VELDEN_TABLE(MasterTowerBlessLottery)
VELDEN_TABLE(MasterTowerTreasureLottery)
VELDEN_TABLE(MasterTowerTreasureReward)
VELDEN_VALUES(EnumTowerFloorEventType)
VELDEN_VALUES(EnumTowerTreasureType)

}  // namespace velden
