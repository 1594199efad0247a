#include "roster/build_up/parts/cost_rows.h"

#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CostRow)
VELDEN_COMPONENT(CostOnlyRow, "WholeCostRow")

void CostRow::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, std::uint32_t beforeAmount,
                  std::uint32_t afterAmount, CostRowOptions options) {
  _rewardAmount->Set(itemType, itemId, itemAmount, {.opensDetails = options.opensDetails});
  _nameText->text = ResourceCommon::GetItemName(itemType, itemId);
  _beforeText->text = ToText(beforeAmount);
  auto remaining = static_cast<std::int32_t>(afterAmount);
  _afterText->text = options.mayBeNegative && remaining < 0 ? Format("不足 {0}", -remaining) : ToText(afterAmount);
}

void CostOnlyRow::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount) {
  _itemThumbnail->SetFitted(itemType, itemId, 0);
  _nameText->text = ResourceCommon::GetItemName(itemType, itemId);
  _beforeText->text = ToText(itemAmount);
}

}  // namespace velden
