#include "master/cities/cities.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterCity)
VELDEN_TABLE(MasterCityBless)
VELDEN_TABLE(MasterCityBlessItem)

}  // namespace velden
