#include "master/tower/towers.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTower)
VELDEN_TABLE(MasterTowerFloor)
VELDEN_TABLE(MasterTowerFloorBand)
VELDEN_TABLE(MasterTowerFloorClearReward)
VELDEN_TABLE(MasterTowerFloorGuardianDragon)
VELDEN_TABLE(MasterTowerAbilityRate)
VELDEN_VALUES(EnumTowerBackgroundColor)

}  // namespace velden
