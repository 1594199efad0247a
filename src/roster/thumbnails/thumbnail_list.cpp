#include "roster/thumbnails/thumbnail_list.h"

#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ThumbnailList, "ThumbnailVerticalViewController")
VELDEN_COMPONENT(ThumbnailRowCell, "ThumbnailVerticalViewCell")

void ThumbnailList::SetEntries(const List<Ref<CommonAllItem>>& infoList, bool resetScrollPosition) {
  _itemDataList.Clear();
  _itemDataList.AddRange(infoList);
  RedrawItems();
  if (resetScrollPosition) scrollRect().SetVerticalNormalizedPosition(1);
}

void ThumbnailList::RedrawItems() {
  float position = scrollRect().NormalizedPosition().y;
  RefreshItems();
  scrollRect().SetVerticalNormalizedPosition(position);
}

void ThumbnailList::PrepareCell(GameObject& cell) { cell.GetOrAdd<ThumbnailRowCell>(); }

void ThumbnailRowCell::ShowItem(const Ref<CommonAllItem>& item) {
  if (auto* thumbnail = Get<AnyThumbnail>())
    thumbnail->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount, {.showsAmount = false});
}

}  // namespace velden
