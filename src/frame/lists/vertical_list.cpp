#include "frame/lists/vertical_list.h"

namespace velden {

void VerticalList::Update() { ScrollOnlyIfNeeded(scrollRect().verticalScrollbar); }

void VerticalList::SetScrollEnabled(bool isEnabled) {
  ScrollRect& scroll = scrollRect();
  scroll.SetEnabled(isEnabled);
  if (scroll.verticalScrollbar) scroll.verticalScrollbar->interactable = isEnabled;
}

void VerticalList::RecycleAfterScroll(std::int32_t scrollDirection) {
  if (scrollDirection != 0) Recycle(scrollDirection > 0);
}

void VerticalList::ShowFromIndex(std::int32_t index) {
  FitContent();
  ScrollToStart();
  float above = 0;
  for (std::int32_t first = 0; index < ItemCount() && first + CellsPerLine() <= index; first += CellsPerLine())
    above += LineSize(first) + _spacingHeight;
  Transform& content = scrollRect().content->transform;
  content.anchoredPosition.y += std::clamp(content.Size().y - transform().Size().y, 0.0f, above);
  RefreshItems();
}

Vector2 VerticalList::ContentSize() {
  float margins = _padding->top + _padding->bottom;
  std::int32_t columns = CellsPerLine();
  if (columns == 1) return {scrollRect().content->transform.Size().x, LinesSize() + margins};

  float width = 0, highest = 0;  // every row has room for the highest cell so far
  double height = 0;
  for (std::int32_t first = 0; first < ItemCount(); first += columns) {
    float row = _spacingWidth * static_cast<float>(columns - 1);
    for (std::int32_t i = 0; i < columns; ++i) {
      row += CellWidthAtIndex(first + i);
      highest = std::max(highest, CellHeightAtIndex(first + i) + (first ? _spacingHeight : 0));
    }
    width = std::max(width, row);
    height += highest;
  }
  return {width + _padding->left + _padding->right, static_cast<float>(height) + margins};
}

Vector2 VerticalList::CellSize(const ListCell& cell) {
  return {CellsPerLine() > 1 ? CellWidthAtIndex(cell._dataIndex) : cell.width(), CellHeightAtIndex(cell._dataIndex)};
}

void VerticalList::PutAfter(ListCell& cell, const ListCell& last) const {
  if (cell._dataIndex % CellsPerLine() != 0)
    cell.topLeft(last.topRight() + Vector2{_spacingWidth, 0});
  else
    cell.topLeft({_padding->left, last.bottomLeft().y - _spacingHeight});
}

void VerticalList::PutBefore(ListCell& cell, const ListCell& first) const {
  std::int32_t columns = CellsPerLine();
  if ((cell._dataIndex + 1) % columns != 0)
    cell.bottomRight(first.bottomLeft() - Vector2{_spacingWidth, 0});
  else
    cell.bottomLeft({_padding->left + static_cast<float>(columns - 1) * (cell.width() + _spacingWidth),
                     first.topLeft().y + _spacingHeight});
}

}  // namespace velden
