#include "master/riders/rider_trust.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderPotentialTable)
VELDEN_TABLE(MasterRiderPotentialEffect)
VELDEN_TABLE(MasterRiderTrust)
VELDEN_TABLE(MasterRiderTrustFix)
VELDEN_TABLE(MasterRiderTrustCommonGift)
VELDEN_VALUES(EnumRiderPotentialSkillType)

}  // namespace velden
