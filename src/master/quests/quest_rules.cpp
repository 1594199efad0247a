#include "master/quests/quest_rules.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterQuestRuleSet)
VELDEN_TABLE(MasterQuestRule)
VELDEN_TABLE(MasterQuestRuleTarget)
VELDEN_TABLE(MasterQuestRuleEffect)
VELDEN_VALUES(EnumQuestRuleTarget)
VELDEN_VALUES(EnumQuestRuleEffectType)
VELDEN_VALUES(EnumQuestRuleEffectDirection)

}  // namespace velden
