// The item box's two views: sections with titles, and one grid.
#pragma once
#include "economy/items/item_box_pages.h"
#include "economy/shop/parts/item_lines.h"
#include "frame/lists/vertical_list.h"

namespace velden {

class ItemBoxSectionList : public Component {
 public:
  void ShowSections(const std::vector<ItemBoxSection>& sections, bool isFromTop);

 private:
  Template<ItemLine> _sectionTemplate{this, "_packagePrefab", "UI/Parts/Prefab/ItemLine"};
  std::vector<Ptr<ItemLine>> _lines;
};

class ItemBoxGrid : public VerticalListOf<HeldItem> {
 public:
  void Set(const List<HeldItem>& items, bool isFromTop = true);

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
