#include "master/missions/missions.h"

#include "master/missions/mission_kinds.h"
#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGameMissionBeginner)
VELDEN_TABLE(MasterGameMissionDaily)
VELDEN_TABLE(MasterGameMissionWeekly)
VELDEN_TABLE(MasterGameMissionRegular)
VELDEN_VALUES(EnumGameMissionConditionType)
VELDEN_VALUES(EnumGameMissionJumpSceneType)
VELDEN_VALUES(EnumGameMissionTrophy)

}  // namespace velden
