#include "master/tavrins/tavrin_skill_trees.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTavrinActiveSkillTree)
VELDEN_TABLE(MasterTavrinPassiveSkillTree)
VELDEN_TABLE(MasterTavrinPassiveSkillEnemyTree)

}  // namespace velden
