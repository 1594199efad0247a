#include "roster/build_up/select/trust_riders_modal.h"

#include "master/riders/riders.h"
#include "roster/roster.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"

namespace velden {

class TrustRiderThumbViewCell : public TableViewCellBase<Ref<RiderInfo>> {
  void UpdateItemData(const Ref<RiderInfo>& rider) override {
    auto* thumbnail = Get<RiderThumbnailController>();
    thumbnail->ResetLoading();
    thumbnail->SetCategory(MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId),
                           {.isBtnBackEnable = true});
  }
};
VELDEN_COMPONENT(TrustRiderThumbViewCell)
VELDEN_COMPONENT(TrustRiderThumbVerticalViewController)
VELDEN_COMPONENT(CanvasTrustRiderThumbModalController)

void TrustRiderThumbVerticalViewController::SetInfoList(const List<Ref<RiderInfo>>& infoList) {
  _itemDataList = infoList;
  ShowFromIndex(0);
}

void TrustRiderThumbVerticalViewController::ComponentCheck(GameObject& cell) {
  cell.GetOrAdd<TrustRiderThumbViewCell>();
}

void CanvasTrustRiderThumbModalController::SetRiderList(const List<Ref<RiderInfo>>& riderInfoList) {
  _verticalViewController->SetInfoList(riderInfoList);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
