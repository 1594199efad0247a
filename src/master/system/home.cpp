#include "master/system/home.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterHomeBannerNotice)
VELDEN_TABLE(MasterHomeReward)
VELDEN_TABLE(MasterHomeTips)
VELDEN_TABLE(MasterHomeTipsGroup)
VELDEN_TABLE(MasterHomeBackgroundSchedule)
VELDEN_VALUES(EnumHomeLoadingType)
VELDEN_VALUES(EnumHomeTipsType)

}  // namespace velden
