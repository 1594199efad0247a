#include "roster/thumbnails/tavrin_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(TavrinThumbnailController)
VELDEN_COMPONENT(TagThumbnailController)

void TavrinThumbnailController::SetByResourceId(const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord, bool) {
  _category = tavrinCategoryRecord;
  RequestLook();
}

void TavrinThumbnailController::HideInfomation() const {
  HideRarityIcon();
  HideInfoBlock();
  HideBg();
}

TavrinThumbnailController::Look TavrinThumbnailController::FindLook() const {
  return {{{_iconImg, _category ? ResourceCommon::GetTavrinIconPath(_category) : String()}}};
}

void TagThumbnailController::SetByResourceId(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
                                             const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord) {
  _rider = riderCategoryRecord;
  _tavrin = tavrinCategoryRecord;
  HideInfoBlock();
  HideBg();
  RequestLook();
}

TagThumbnailController::Look TagThumbnailController::FindLook() const {
  return {{{_iconImg, _rider ? ResourceCommon::GetRiderIconPath(_rider) : String()},
           {_tavrinImg, _tavrin ? ResourceCommon::GetTavrinIconPath(_tavrin) : String()}}};
}

}  // namespace velden
