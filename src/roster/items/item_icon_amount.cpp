#include "roster/items/item_icon_amount.h"

#include "engine/objects/templates.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ItemIconAmount, "ItemAmountController")

void ItemIconAmount::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount) {
  IsDone = false;
  _itemAmount->text = ToText(itemAmount);
  _icon.Load(_iconImage, ResourceCommon::GetItemIconPath(itemType, itemId), Guard(this, [this] { IsDone = true; }));
}

}  // namespace velden
