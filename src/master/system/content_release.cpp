#include "master/system/content_release.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterContentRelease)
VELDEN_TABLE(MasterTutorialContentExplanation)
VELDEN_TABLE(MasterTutorialContentFirstView)
VELDEN_VALUES(EnumTutorialFirstViewScene)

}  // namespace velden
