#include "master/raid/guardian_dragons.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRaidGuardianDragonAppearance)
VELDEN_TABLE(MasterRaidGuardianDragonSet)
VELDEN_TABLE(MasterRaidGuardianDragon)
VELDEN_TABLE(MasterRaidGuardianDragonAttributeResistance)
VELDEN_TABLE(MasterRaidGuardianDragonAnomalyResistance)
VELDEN_TABLE(MasterRaidGuardianDragonLoseCondition)
VELDEN_TABLE(MasterRaidGuardianDragonCommon)

}  // namespace velden
