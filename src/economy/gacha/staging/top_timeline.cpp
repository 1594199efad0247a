#include "economy/gacha/staging/top_timeline.h"

#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/gacha_top.h"

namespace velden {

VELDEN_COMPONENT(GachaTopTimeLineController)

Task GachaTopTimeLineController::ReloadPickupData() {
  if (auto top = GachaCommon::FindOrCreate()->GachaController)
    top->LoadingState = GachaController::TimelineLoadState::STATE_LOADING_END;
  co_return;
}

}  // namespace velden
