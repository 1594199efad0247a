#include "master/tavrins/tavrin_proficiency.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTavrinProficiency)
VELDEN_TABLE(MasterTavrinProficiencyExp)
VELDEN_TABLE(MasterTavrinProficiencyLimitBreak)
VELDEN_TABLE(MasterTavrinProficiencyLimitReleaseCondition)

}  // namespace velden
