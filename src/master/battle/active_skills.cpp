#include "master/battle/active_skills.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattleActiveSkillRider)
VELDEN_TABLE(MasterBattleActiveSkillTavrin)
VELDEN_TABLE(MasterBattleActiveSkillTag)
VELDEN_TABLE(MasterBattleActiveSkillHitAndCritical)
VELDEN_TABLE(MasterBattleActiveSkillTagTree)
VELDEN_TABLE(MasterBattleActiveSkillTatakau)
VELDEN_VALUES(EnumBattleMetamorphose)

}  // namespace velden
