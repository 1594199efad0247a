#include "master/system/tutorial.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterTutorialIntroductionForcedOperation)
VELDEN_TABLE(MasterTutorialForcedOperation)
VELDEN_TABLE(MasterTutorialForcedOperationProgress)
VELDEN_TABLE(MasterTutorialExplanation)
VELDEN_TABLE(MasterTutorialIntroductionParty)
VELDEN_TABLE(MasterTutorialIntroductionTag)
VELDEN_TABLE(MasterTutorialGacha)
VELDEN_VALUES(EnumTutorialForcedOperation)

}  // namespace velden
