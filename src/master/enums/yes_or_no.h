// Yes and no in the columns of tables.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(YesOrNo, NONE, NO, YES, MAX)

}  // namespace velden
