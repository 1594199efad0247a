#include "modes/observation/reward_list.h"

#include "master/items/emblems.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ObserveRewardVerticalViewController)
VELDEN_COMPONENT(ObserveRewardVerticalViewCell)

void ObserveRewardVerticalViewController::Set(const List<ObservationReward>& rewards) {
  _itemDataList = rewards;
  ScrollToStart();
  RefreshItems();
}

void ObserveRewardVerticalViewController::AddBreakItem(EnumItemType itemType, const String& itemId) {
  auto item = itemType != EnumItemType::NONE ? MasterItemMisc::Instance().Find(itemId) : nullptr;
  if (!item || item->IsObservationReward != 1) return;
  _itemDataList.Add({itemType, itemId});
  RefreshItems();
}

void ObserveRewardVerticalViewController::PrepareCell(GameObject& cell) {
  cell.GetOrAdd<ObserveRewardVerticalViewCell>();
}

void ObserveRewardVerticalViewCell::ShowItem(const ObservationReward& item) {
  auto* thumbnail = Get<AnyThumbnailController>();
  if (!thumbnail) return;
  thumbnail->ResetLoading();
  thumbnail->Set(item.ItemType, item.ItemId, item.Amount, {.isUnowned = true, .isFullyGrown = !item.IsReceived});
}

}  // namespace velden
