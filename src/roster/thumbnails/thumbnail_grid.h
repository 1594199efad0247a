// The scrolling grid under every list of riders, tavrins, eggs and accessories.
#pragma once
#include <vector>

#include "frame/lists/vertical_list.h"

namespace velden {

class ThumbnailBase;

// It has only as many thumbnails as can be seen, and asks the derived list to fill one whenever an entry comes into
// view. Its template is based on UI/Thumbnail/Prefab/ThumbnailGrid: a kit's List (`empty`) with `columns` (4) of `cell`
// (216) units, 20 apart and centered.
class ThumbnailGrid : public VerticalList {
 public:
  ThumbnailGrid();
  std::int32_t Count() const { return _count; }
  void SetFocus(std::int32_t index, bool focus);  // ignores an index outside the list; a fill clears all
  void ScrollToTop();                             // a fill doesn't scroll by itself
  void ScrollTo(std::int32_t index);              // only as far as needed to see that entry
  bool IsLoaded() const;                          // every thumbnail in view has its picture

  Ptr<ThumbnailBase> ThumbnailAt(std::int32_t index) const;  // null if it is well out of view

 protected:
  // The thumbnail may have shown another entry before, so set everything that it has except the focus.
  virtual void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) = 0;
  void Refill(std::int32_t count);  // call this when the entries have changed
  void DestroyCells();

  template <class Thumbnail, class Function>
  void ForEachThumbnail(Function function) const {  // (thumbnail, index) of those in view
    for (const Ptr<ListCell>& cell : _cellList)
      if (cell && cell->_dataIndex >= 0 && cell->_dataIndex < _count)
        function(static_cast<Thumbnail&>(ThumbnailOf(*cell)), cell->_dataIndex);
  }

 private:
  static ThumbnailBase& ThumbnailOf(const ListCell& cell);
  void FinishLayout();
  float CellHeightAtIndex(std::int32_t) override { return _thumbHeight; }
  float CellWidthAtIndex(std::int32_t) override { return _thumbWidth; }
  void PrepareCell(GameObject& cell) override;
  std::int32_t ItemCount() const override { return _count; }
  ListCell* CellOf(GameObject& object) const override;
  void ShowItem(ListCell& cell) override;

  Template<GameObject> _thumbnailTemplate{this, "_thumbnailPrefab"};
  Setting<float> _thumbHeight{this, "_thumbHeight", 216}, _thumbWidth{this, "_thumbWidth", 216};
  std::int32_t _count = 0;
  std::vector<bool> _isFocused;
};

}  // namespace velden
