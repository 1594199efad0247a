#include "roster/build_up/select/trust_sharers_modal.h"

#include "master/riders/riders.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(TrustSharersGrid)
VELDEN_COMPONENT(TrustSharersModalController)

void TrustSharersGrid::SetEntries(const List<Ref<RiderInfo>>& infoList) {
  _infoList = infoList;
  Refill(infoList.Count());
}

void TrustSharersGrid::ShowThumbnail(ThumbnailBaseController& thumbnail, std::int32_t index) {
  auto category = MasterRiderCategory::Instance().Get(_infoList[index]->MasterRiderCategoryId);
  static_cast<RiderThumbnailController&>(thumbnail).SetCategory(category);
}

void TrustSharersModalController::ShowRiders(const List<Ref<RiderInfo>>& riderInfoList) {
  _verticalViewController->SetEntries(riderInfoList);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
