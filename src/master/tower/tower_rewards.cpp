#include "master/tower/tower_rewards.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTowerRewardSet)
VELDEN_TABLE(MasterTowerDefeatRanking)
VELDEN_TABLE(MasterTowerDefeatMission)
VELDEN_TABLE(MasterTowerDefeatPointMission)
VELDEN_TABLE(MasterTowerTopClimber)

}  // namespace velden
