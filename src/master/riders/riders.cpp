#include "master/riders/riders.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRider)
VELDEN_TABLE(MasterRiderCategory)
VELDEN_TABLE(MasterRiderRarity)
VELDEN_TABLE(MasterRiderProfile)
VELDEN_TABLE(MasterRiderResource)
VELDEN_VALUES(EnumRiderGender)
VELDEN_VALUES(EnumRiderPersonality)
VELDEN_VALUES(EnumRiderHeight)

}  // namespace velden
