#include "master/enums/boolean_list.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(EnumBooleanList)

}  // namespace velden
