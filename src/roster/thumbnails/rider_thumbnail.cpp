#include "roster/thumbnails/rider_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(RiderThumbnailController)

void RiderThumbnailController::Set(const String& masterRiderId,
                                   const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
                                   RiderThumbnailOptions options) {
  _id = masterRiderId;
  SetCategory(riderCategoryRecord, options);
}

void RiderThumbnailController::SetByResourceId(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
                                               RiderThumbnailOptions options) {
  _id = nullptr;
  SetCategory(riderCategoryRecord, options);
}

void RiderThumbnailController::SetCategory(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
                                           RiderThumbnailOptions options) {
  _category = riderCategoryRecord;
  _options = options;
  options.blank ? HideBg() : ShowBg();
  if (options.isNoInfo) HideInfoBlock();
  RequestLook();
}

void RiderThumbnailController::HideInfomation() {
  _forceHideInfo = true;
  HideRarityIcon();
  HideInfoBlock();
  HideBg();
}

RiderThumbnailController::Look RiderThumbnailController::FindLook() const {
  if (!_category) return {};
  Look look{{{_iconImg, ResourceCommon::GetRiderIconPath(_category)}}};
  if (_id.IsNull() || _forceHideInfo) return look;
  auto rider = MasterRider::Instance().Get(_id);
  auto rarity = rider ? MasterRiderRarity::Instance().Get(rider->MasterRiderRarityId) : nullptr;
  if (rarity) {
    look.rarity = rarity->Id;
    look.rarityText = rarity->DisplayName;
  }
  return look;
}

}  // namespace velden
