#include "master/system/samples.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterSample)
VELDEN_TABLE(MasterRelSample)

}  // namespace velden
