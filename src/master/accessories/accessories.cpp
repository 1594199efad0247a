#include "master/accessories/accessories.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterAccessory)
VELDEN_TABLE(MasterAccessoryRarity)
VELDEN_TABLE(MasterAccessoryFrame)
VELDEN_TABLE(MasterAccessorySlotFrame)
VELDEN_VALUES(EnumAccessoryCategory)

}  // namespace velden
