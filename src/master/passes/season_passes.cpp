#include "master/passes/season_passes.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterSeasonPassPass)
VELDEN_TABLE(MasterSeasonPassExp)
VELDEN_TABLE(MasterSeasonPassConsumeItem)
VELDEN_TABLE(MasterSeasonPassReward)
VELDEN_TABLE(MasterSeasonPassRewardItem)
VELDEN_TABLE(MasterSeasonPassBattleArenaExp)

}  // namespace velden
