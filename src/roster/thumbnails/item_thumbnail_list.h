#pragma once
#include "api/shared/item.h"
#include "frame/lists/vertical_list.h"

namespace velden {

// Items as thumbnails, in rows. The cells' template carries an AnyThumbnail.
class ItemThumbnailList : public VerticalListOf<Ref<CommonAllItem>> {
 public:
  void SetEntries(const List<Ref<CommonAllItem>>& infoList, bool resetScrollPosition);
  void SetColumns(std::int32_t columns) { _Column = columns; }  // from the next fill on
  void RedrawItems();
  void ClearEntries() const { _itemDataList.Clear(); }  // they stay visible until the next fill

 protected:
  float CellHeightAtIndex(std::int32_t) override { return _thumbHeight; }
  float CellWidthAtIndex(std::int32_t) override { return _thumbWidth; }
  void PrepareCell(GameObject& cell) override;
  Setting<float> _thumbHeight{this, "_thumbHeight", 180}, _thumbWidth{this, "_thumbWidth", 180};
};

class ItemThumbnailCell : public ListCellOf<Ref<CommonAllItem>> {
 public:
  void ShowItem(const Ref<CommonAllItem>& item) override;
};

}  // namespace velden
