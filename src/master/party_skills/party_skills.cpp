#include "master/party_skills/party_skills.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterPartySkillTree)
VELDEN_TABLE(MasterPartySkillTreeTable)
VELDEN_TABLE(MasterPartySkillRiderCondition)
VELDEN_TABLE(MasterPartySkillMemoryStoneCondition)

}  // namespace velden
