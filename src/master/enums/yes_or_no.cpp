#include "master/enums/yes_or_no.h"

#include "master/table_define.h"

namespace velden {

VELDEN_VALUES(YesOrNo)

}  // namespace velden
