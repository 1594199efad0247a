#include "roster/thumbnails/tavrin_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(TavrinThumbnailController)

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

}  // namespace velden
