#include "roster/thumbnails/item_thumbnail.h"

#include "engine/objects/templates.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ItemThumbnailBaseController)

void ItemThumbnailBaseController::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount,
                                      bool dispMulti, bool, bool, bool) {
  bool isSame = IsDone && itemType == _itemType && itemId == _itemId && dispMulti == _dispMulti;
  _itemType = itemType;
  _itemId = itemId;
  _dispMulti = dispMulti;
  SetAmount(itemAmount);
  if (!isSame) RequestLook();
}

void ItemThumbnailBaseController::SetAmount(std::uint32_t amount) const { ShowAmount(amount, _dispMulti ? "×" : ""); }

ItemThumbnailBaseController::Look ItemThumbnailBaseController::FindLook() const {
  return {{{_iconImg, ResourceCommon::GetItemPath(_itemType, _itemId)}}};
}

}  // namespace velden
