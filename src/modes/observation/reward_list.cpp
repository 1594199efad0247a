#include "modes/observation/reward_list.h"

#include "master/items/emblems.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ObservationRewardList, "ObserveRewardVerticalViewController")
VELDEN_COMPONENT(ObservationRewardCell, "ObserveRewardVerticalViewCell")

void ObservationRewardList::AddBreakItem(EnumItemType itemType, const String& itemId) {
  auto item = itemType != EnumItemType::NONE ? MasterItemMisc::Instance().Find(itemId) : nullptr;
  if (!item || item->IsObservationReward != 1) return;
  _itemDataList.Add({itemType, itemId});
  RefreshItems();
}

void ObservationRewardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<ObservationRewardCell>(); }

void ObservationRewardCell::ShowItem(const ObservationReward& item) {
  auto* thumbnail = Get<AnyThumbnail>();
  if (!thumbnail) return;
  thumbnail->ResetLoading();
  thumbnail->Set(item.ItemType, item.ItemId, item.Amount, {.isUnowned = true, .isFullyGrown = !item.IsReceived});
}

}  // namespace velden
