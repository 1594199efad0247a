#include "master/battle/passive_skills.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattlePassiveSkillRider)
VELDEN_TABLE(MasterBattlePassiveSkillTavrin)
VELDEN_TABLE(MasterBattlePassiveSkillTag)
VELDEN_TABLE(MasterBattlePassiveSkillCombatPower)
VELDEN_TABLE(MasterBattlePassiveSkillParty)
VELDEN_TABLE(MasterBattlePassiveSkillPartySet)

}  // namespace velden
