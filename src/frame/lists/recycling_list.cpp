#include "frame/lists/recycling_list.h"

#include "engine/objects/world.h"

namespace velden {

void RecyclingList::Initialize() {
  scrollRect().onValueChanged.Clear();
  scrollRect().onValueChanged.Add(Guard(this, [this](Vector2 position) { OnScrollPosChanged(position); }));
  _lastPosition = _startPosition = scrollRect().content->transform.anchoredPosition;
}

ScrollRect& RecyclingList::scrollRect() {
  if (!_scrollRectBeside) _scrollRectBeside = gameObject().Get<ScrollRect>();
  if (!_scrollRectBeside) {
    _scrollRectBeside = gameObject().Add<ScrollRect>();
    MakeScrollable(*_scrollRectBeside);
  }
  return *_scrollRectBeside;
}

void RecyclingList::RefreshItems() {
  FitContent();
  if (!_canScroll) ScrollToStart();  // everything fits, so the player couldn't scroll back
  UpdateVisibleRect();
  LayOut();
  Fill();
}

void RecyclingList::FitContent() {
  Transform& content = scrollRect().content->transform;
  content.SetSize(ContentSize());
  _canScroll = LengthOf(content.Size()) > LengthOf(transform().Size());
}

void RecyclingList::UpdateVisibleRect() {
  const Padding& more = _visibleRectPadding;
  Vector2 view = transform().Size();
  Vector2 scrolled = _movesWithContent ? scrollRect().content->transform.anchoredPosition : Vector2();
  _visibleRect = {scrolled.x + more.left, more.top - scrolled.y, view.x + more.left + more.right,
                  view.y + more.top + more.bottom};
}

float RecyclingList::LinesSize() {
  double size = 0;  // floats would lose precision over thousands of lines
  std::int32_t count = ItemCount();
  for (std::int32_t index = 0; index < count; index += CellsPerLine())
    size += LineSize(index) + (index ? LineSpacing() : 0);
  return static_cast<float>(size);
}

// Called for every move of the content, by touch or by code, and when the view gets its size.
void RecyclingList::OnScrollPosChanged(Vector2) {
  Span before = VisibleSpan();
  UpdateVisibleRect();
  Span now = VisibleSpan();
  if (now == before) return;
  Recycle(now.from > before.from);
  _lastPosition = scrollRect().content->transform.anchoredPosition;
}

// Lays the cells out from the first line in view, whatever they showed before.
void RecyclingList::LayOut() {
  _cellList.RemoveAll([](const Ptr<ListCell>& cell) { return !cell; });
  std::int32_t index = 0, count = ItemCount();
  if (count == 0 && _cellList.Count() == 0) return;
  double start = FirstLineStart();
  for (float seen = VisibleSpan().from; index + CellsPerLine() < count; index += CellsPerLine()) {
    double end = start + LineSize(index);
    if (end >= seen) break;
    start = end + LineSpacing();
  }
  if (_cellList.Count() == 0) _cellList.Add(NewCell(index));
  for (int i = 0; i < _cellList.Count(); ++i) {
    ListCell& cell = *_cellList[i];
    GiveIndex(cell, index + i);
    if (i == 0)
      cell.topLeft(LineCorner(static_cast<float>(start)));
    else
      PutAfter(cell, *_cellList[i - 1]);
  }
}

void RecyclingList::Recycle(bool towardEnd) {
  if (_cellList.Count() == 0) return;
  Span visible = VisibleSpan();
  auto first = [this] { return _cellList[0]; };
  auto last = [this] { return _cellList[_cellList.Count() - 1]; };
  bool isWhole = _cellList.All([](const Ptr<ListCell>& cell) { return bool(cell); });
  if (!isWhole || SpanOf(*last()).to < visible.from || SpanOf(*first()).from > visible.to) {
    LayOut();
  } else if (towardEnd) {
    while (SpanOf(*first()).to < visible.from) {
      Ptr<ListCell> moved = first();
      GiveIndex(*moved, last()->_dataIndex + 1);
      PutAfter(*moved, *last());
      _cellList.RemoveAt(0);
      _cellList.Add(moved);
    }
  } else {
    while (SpanOf(*last()).from > visible.to) {
      Ptr<ListCell> moved = last();
      GiveIndex(*moved, first()->_dataIndex - 1);
      PutBefore(*moved, *first());
      _cellList.RemoveAt(_cellList.Count() - 1);
      _cellList.Insert(0, moved);
    }
  }
  Fill();
}

// Adds the cells that are missing at either end. A row of a grid is always whole: past the last item it is hidden.
void RecyclingList::Fill() {
  if (_cellList.Count() == 0) return;
  Span visible = VisibleSpan();
  std::int32_t count = ItemCount(), length = CellsPerLine();
  for (ListCell* first = _cellList[0].get(); first->_dataIndex > 0; first = _cellList[0].get()) {
    if (first->_dataIndex % length == 0 && SpanOf(*first).from - LineSpacing() <= visible.from) break;
    ListCell* cell = NewCell(first->_dataIndex - 1);
    PutBefore(*cell, *first);
    _cellList.Insert(0, cell);
  }
  for (;;) {
    ListCell* last = _cellList[_cellList.Count() - 1].get();
    std::int32_t next = last->_dataIndex + 1;
    if (next % length == 0 && (next >= count || SpanOf(*last).to + LineSpacing() > visible.to)) break;
    ListCell* cell = NewCell(next);
    PutAfter(*cell, *last);
    _cellList.Add(cell);
  }
  ShowItems();
  OnCellsShown();
}

// A cell that was given several items meanwhile shows only the last.
void RecyclingList::ShowItems() {
  for (const Ptr<ListCell>& cell : _cellList) {
    if (!cell || !std::exchange(cell->_isStale, false)) continue;
    try {
      ShowItem(*cell);
    } catch (...) {
      LogCaught("cell");
    }
  }
}

void RecyclingList::GiveIndex(ListCell& cell, std::int32_t index) {
  cell._dataIndex = index;
  cell._isStale = index >= 0 && index < ItemCount();
  if (cell.gameObject().activeSelf() != cell._isStale) cell.gameObject().SetActive(cell._isStale);
  cell.transform().SetSize(CellSize(cell));
}

ListCell* RecyclingList::NewCell(std::int32_t index) {
  GameObject* object = _cellTemplate.Create(scrollRect().content.get());
  PrepareCell(*object);
  ListCell* cell = CellOf(*object);
  if (!cell) {
    object->Destroy();
    throw std::logic_error(Format("{0}: its cells have no component for its items", gameObject().name).str());
  }
  Transform& cellTransform = object->transform;
  Vector2 size = cellTransform.Size();
  bool isAsWideAsList = cellTransform.anchorMin.x != cellTransform.anchorMax.x && IsOneColumn();
  cellTransform.anchorMin = cellTransform.anchorMax = cellTransform.pivot = {0, 1};
  cellTransform.SetSize(size);
  if (isAsWideAsList) {  // also if the list gets its own width later
    cellTransform.anchorMax.x = 1;
    cellTransform.sizeDelta.x = -_padding->left - _padding->right;
  }
  GiveIndex(*cell, index);
  return cell;
}

Vector2 RecyclingList::TemplateSize() {
  const TemplateFile& file = _cellTemplate.file;
  if (_measuredTemplate.path == file.path && _measuredTemplate.root == file.root) return _templateSize;
  GameObject* inactiveParent = scrollRect().content->NewChild("Measured");
  inactiveParent->SetActive(false);
  inactiveParent->transform.Stretch();
  _templateSize = _cellTemplate.Create(inactiveParent)->transform.Size();
  _measuredTemplate = file;
  inactiveParent->Destroy();
  return _templateSize;
}

void RecyclingList::ScrollToStart() { scrollRect().content->transform.anchoredPosition = _startPosition; }
void RecyclingList::ScrollToLastPosition() { scrollRect().content->transform.anchoredPosition = _lastPosition; }
std::int32_t RecyclingList::FirstShownIndex() const { return _cellList.Count() ? _cellList[0]->_dataIndex : 0; }

void RecyclingList::ScrollOnlyIfNeeded(const Ptr<Scrollbar>& scrollbar) {
  if (!scrollbar) scrollRect().SetEnabled(_canScroll);
}

}  // namespace velden
