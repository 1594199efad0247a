#include "roster/build_up/select/trust_sharers_modal.h"

#include "master/riders/riders.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(TrustSharersGrid, "TrustRiderThumbVerticalViewController")
VELDEN_COMPONENT(TrustSharersModal, "CanvasTrustRiderThumbModalController")

void TrustSharersGrid::SetEntries(const List<Ref<RiderInfo>>& riders) {
  _riders = riders;
  Refill(riders.Count());
}

void TrustSharersGrid::ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) {
  auto person = MasterRiderCategory::Instance().Get(_riders[index]->MasterRiderCategoryId);
  static_cast<RiderThumbnail&>(thumbnail).SetCategory(person);
}

void TrustSharersModal::ShowRiders(const List<Ref<RiderInfo>>& riders) {
  _list->SetEntries(riders);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
