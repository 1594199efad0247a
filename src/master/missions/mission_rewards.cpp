#include "master/missions/mission_rewards.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterGameMissionRewardBeginner)
VELDEN_TABLE(MasterGameMissionRewardDaily)
VELDEN_TABLE(MasterGameMissionRewardWeekly)
VELDEN_TABLE(MasterGameMissionRewardRegular)
VELDEN_TABLE(MasterGameMissionRewardLimited)

}  // namespace velden
