#include "roster/thumbnails/item_thumbnail_list.h"

#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ItemThumbnailList, "ThumbnailVerticalViewController")
VELDEN_COMPONENT(ItemThumbnailCell, "ThumbnailVerticalViewCell")

void ItemThumbnailList::SetEntries(const List<Ref<CommonAllItem>>& infoList, bool resetScrollPosition) {
  _itemDataList.Clear();
  _itemDataList.AddRange(infoList);
  RedrawItems();
  if (resetScrollPosition) scrollRect().SetVerticalNormalizedPosition(1);
}

void ItemThumbnailList::RedrawItems() {
  float position = scrollRect().NormalizedPosition().y;
  RefreshItems();
  scrollRect().SetVerticalNormalizedPosition(position);
}

void ItemThumbnailList::PrepareCell(GameObject& cell) { cell.GetOrAdd<ItemThumbnailCell>(); }

void ItemThumbnailCell::ShowItem(const Ref<CommonAllItem>& item) {
  if (auto* thumbnail = Get<AnyThumbnail>())
    thumbnail->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount, {.showsAmount = false});
}

}  // namespace velden
