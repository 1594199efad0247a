#include "economy/items/item_box_lists.h"

#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

class ItemBoxCell : public ListCellOf<HeldItem> {
  void ShowItem(const HeldItem& item) override {
    auto* thumbnail = Get<ItemThumbnail>();
    thumbnail->SetBigAmount(false);
    thumbnail->SetMayOpenByTap(true);
    thumbnail->Set(item.ItemType, item.ItemId, item.Amount);
  }
};
VELDEN_COMPONENT(ItemBoxCell)
VELDEN_COMPONENT(ItemBoxSectionList, "ItemBoxItemListController")
VELDEN_COMPONENT(ItemBoxGrid, "ItemBoxAwakeListController")

void ItemBoxSectionList::ShowSections(const std::vector<ItemBoxSection>& sections, bool isFromTop) {
  GameObject* content = Get<ScrollRect>()->content.get();
  while (_lines.size() < sections.size()) _lines.emplace_back(_sectionTemplate.Create(content));
  for (std::size_t i = 0; i < _lines.size(); ++i) {
    _lines[i]->gameObject().SetActive(i < sections.size());
    if (i < sections.size()) _lines[i]->Set(sections[i]);
  }
  if (isFromTop) content->transform.anchoredPosition.y = 0;
}

void ItemBoxGrid::Set(const List<HeldItem>& items, bool isFromTop) {
  int first = isFromTop ? 0 : std::max(FirstShownIndex(), 0);
  _itemDataList = items;
  ShowFromIndex(first);
}

void ItemBoxGrid::PrepareCell(GameObject& cell) { cell.GetOrAdd<ItemBoxCell>(); }

}  // namespace velden
