#include "master/accessories/accessory_growth.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterAccessoryExpTable)
VELDEN_TABLE(MasterAccessoryMaterialExpTable)
VELDEN_TABLE(MasterAccessoryParameterTable)

}  // namespace velden
