#include "roster/thumbnails/thumbnail_grid.h"

#include "frame/thumbnails/thumbnail_base.h"

namespace velden {

namespace {
// Holds its thumbnail, so that the thumbnail grows around its middle when it is pressed.
class ThumbnailCell : public ListCell {
 public:
  Ptr<ThumbnailBase> thumbnail;
};
}  // namespace

ThumbnailGrid::ThumbnailGrid() {
  constexpr float Gap = 20, Margin = 16, Reach = 240;  // rows that are about to come into view already load
  _spacingHeight = Gap;
  _spacingWidth = Gap;
  _padding = Padding{.top = Margin, .bottom = Margin};
  _visibleRectPadding = Padding{.top = Reach, .bottom = Reach};
}

void ThumbnailGrid::Refill(std::int32_t count) {
  _count = count;
  _isFocused.assign(static_cast<std::size_t>(count), false);
  FitContent();
  Transform& content = scrollRect().content->transform;
  float end = std::max(content.Size().y - transform().Size().y, 0.0f);
  content.anchoredPosition.y = std::min(content.anchoredPosition.y, end);
  RefreshItems();
}

void ThumbnailGrid::DestroyCells() {
  for (const Ptr<ListCell>& cell : _cellList)
    if (cell) cell->gameObject().Destroy();
  _cellList.Clear();
  Refill(0);
}

void ThumbnailGrid::SetFocus(std::int32_t index, bool focus) {
  if (index < 0 || index >= _count) return;
  _isFocused[index] = focus;
  if (auto thumbnail = ThumbnailAt(index)) thumbnail->SetFocus(focus, false);
}

void ThumbnailGrid::ScrollToTop() {
  scrollRect().StopMovement();
  scrollRect().content->transform.anchoredPosition.y = 0;
  OnScrollPosChanged({});
}

void ThumbnailGrid::ScrollTo(std::int32_t index) {
  if (index < 0 || index >= _count) return;
  FinishLayout();
  float above = static_cast<float>(index / std::max(_Column.value, 1)) * (_thumbHeight + _spacingHeight);
  float below = above + _padding->top + _thumbHeight + _padding->bottom;
  float& scrolled = scrollRect().content->transform.anchoredPosition.y;
  scrolled = std::min(std::max(scrolled, below - transform().Size().y), above);
  scrollRect().StopMovement();
  OnScrollPosChanged({});
}

// A screen that was created in this frame has no sizes yet.
void ThumbnailGrid::FinishLayout() {
  GameObject* root = &gameObject();
  while (root->parent()) root = root->parent();
  LayoutController::Rebuild(root->transform);
  FitContent();
}

bool ThumbnailGrid::IsLoaded() const {
  bool isLoaded = true;
  ForEachThumbnail<ThumbnailBase>([&](auto& thumbnail, int) { isLoaded &= !thumbnail.IsLoading(); });
  return isLoaded;
}

Ptr<ThumbnailBase> ThumbnailGrid::ThumbnailAt(std::int32_t index) const {
  Ptr<ThumbnailBase> found;
  ForEachThumbnail<ThumbnailBase>([&](auto& thumbnail, int shownIndex) {
    if (shownIndex == index) found = &thumbnail;
  });
  return found;
}

ThumbnailBase& ThumbnailGrid::ThumbnailOf(const ListCell& cell) {
  return *static_cast<const ThumbnailCell&>(cell).thumbnail;
}

void ThumbnailGrid::PrepareCell(GameObject& cell) {
  cell.name = "Cell";
  GameObject* thumbnail = _thumbnailTemplate.Create(&cell);
  thumbnail->transform.Stretch();
  cell.Add<ThumbnailCell>()->thumbnail = thumbnail->Get<ThumbnailBase>();
}

ListCell* ThumbnailGrid::CellOf(GameObject& object) const { return object.Get<ThumbnailCell>(); }

void ThumbnailGrid::ShowItem(ListCell& cell) {
  ThumbnailBase& thumbnail = ThumbnailOf(cell);
  thumbnail.SetFocus(_isFocused[cell._dataIndex], false);
  ShowThumbnail(thumbnail, cell._dataIndex);
}

}  // namespace velden
