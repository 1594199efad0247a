// Yes and no in the columns of tables.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumBooleanList, NONE, ENUM_NG, ENUM_OK, MAX)

}  // namespace velden
