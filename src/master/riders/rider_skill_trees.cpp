#include "master/riders/rider_skill_trees.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderActiveSkillTree)
VELDEN_TABLE(MasterRiderPassiveSkillTree)
VELDEN_TABLE(MasterRiderPassiveSkillEnemyTree)

}  // namespace velden
