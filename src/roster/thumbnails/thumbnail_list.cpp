#include "roster/thumbnails/thumbnail_list.h"

#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ThumbnailVerticalViewController)
VELDEN_COMPONENT(ThumbnailVerticalViewCell)

void ThumbnailVerticalViewController::SetEntries(const List<Ref<CommonAllItem>>& infoList, bool resetScrollPosition) {
  _itemDataList.Clear();
  _itemDataList.AddRange(infoList);
  RedrawItems();
  if (resetScrollPosition) scrollRect().SetVerticalNormalizedPosition(1);
}

void ThumbnailVerticalViewController::RedrawItems() {
  float position = scrollRect().NormalizedPosition().y;
  RefreshItems();
  scrollRect().SetVerticalNormalizedPosition(position);
}

void ThumbnailVerticalViewController::PrepareCell(GameObject& cell) { cell.GetOrAdd<ThumbnailVerticalViewCell>(); }

void ThumbnailVerticalViewCell::ShowItem(const Ref<CommonAllItem>& item) {
  if (auto* thumbnail = Get<AnyThumbnailController>())
    thumbnail->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount, {.showsAmount = false});
}

}  // namespace velden
