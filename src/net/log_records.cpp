#include "net/log_records.h"

#include "net/api_registry.h"

namespace velden {

VELDEN_API(KpiBackgroundDownload)
VELDEN_API(KpiBirthday)
VELDEN_API(KpiClientFreeLog)
VELDEN_API(KpiEffectGacha)
VELDEN_API(KpiFirstRulesStep)
VELDEN_API(KpiHint)
VELDEN_API(KpiHomeBanner)
VELDEN_API(KpiIdfa)
VELDEN_API(KpiOption)
VELDEN_API(KpiPushCall)
VELDEN_API(KpiQuestWebHowTo)
VELDEN_API(KpiResolutionAutoSet)
VELDEN_API(KpiSerialCode)
VELDEN_API(KpiShopTransition)
VELDEN_API(KpiStoreTransition)
VELDEN_API(KpiTitleBanner)
VELDEN_API(KpiTransition)
VELDEN_API(KpiTutorialStory)
VELDEN_API(KpiUpdateRulesStep)

}  // namespace velden
