#include "frame/lists/horizontal_list.h"

namespace velden {

void HorizontalList::UpdateFrame() { ScrollOnlyIfNeeded(scrollRect().horizontalScrollbar); }

void HorizontalList::RecycleAfterScroll(std::int32_t scrollDirection) {
  if (scrollDirection != 0) Recycle(scrollDirection < 0);
}

void HorizontalList::MakeScrollable(ScrollRect& scroll) const {
  scroll.horizontal = true;
  scroll.vertical = false;
  Transform& content = scroll.content->transform;
  content.anchorMin = {0, 0};
  content.anchorMax = {0, 1};
  content.pivot = {0, 0.5f};
}

Vector2 HorizontalList::ContentSize() {
  return {LinesSize() + _padding->left + _padding->right, scrollRect().content->transform.Size().y};
}

Vector2 HorizontalList::CellSize(const ListCell& cell) {
  return {CellWidthAtIndex(cell._dataIndex), CellHeightAtIndex(cell._dataIndex)};
}

void HorizontalList::PutAfter(ListCell& cell, const ListCell& last) const {
  cell.topLeft(last.topRight() + Vector2{_spacingWidth, 0});
}

void HorizontalList::PutBefore(ListCell& cell, const ListCell& first) const {
  cell.topRight(first.topLeft() - Vector2{_spacingWidth, 0});
}

}  // namespace velden
