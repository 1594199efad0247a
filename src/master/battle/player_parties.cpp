#include "master/battle/player_parties.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattlePlayerParty)
VELDEN_TABLE(MasterBattlePlayerTag)

}  // namespace velden
