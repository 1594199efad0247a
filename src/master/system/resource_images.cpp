#include "master/system/resource_images.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterResourceImageBackground)
VELDEN_TABLE(MasterResourceImageItem)
VELDEN_TABLE(MasterResourceImage2d)
VELDEN_TABLE(MasterResourceHomeBackground)

}  // namespace velden
