#include "frame/lists/recycling_list.h"

#include "engine/objects/world.h"

namespace velden {

void RecyclingList::Initialize() {
  scrollRect().onValueChanged.Clear();
  scrollRect().onValueChanged.Add(Guard(this, [this](Vector2 position) { OnScrollPosChanged(position); }));
  _lastPosition = _startPosition = scrollRect().content->transform.anchoredPosition;
}

ScrollRect& RecyclingList::scrollRect() {
  if (!_scrollRectBase) _scrollRectBase = gameObject().Get<ScrollRect>();
  if (!_scrollRectBase) {
    _scrollRectBase = gameObject().Add<ScrollRect>();
    MakeScrollable(*_scrollRectBase);
  }
  return *_scrollRectBase;
}

void RecyclingList::RefreshItems() {
  FitContent();
  if (!_canScroll) ScrollToStart();  // all of it fits, and nobody else would bring it back
  UpdateVisibleRect();
  LayOut();
  Fill();
}

void RecyclingList::FitContent() {
  Transform& content = scrollRect().content->transform;
  content.SetSize(ContentSize());
  _canScroll = Along(content.Size()) > Along(transform().Size());
}

void RecyclingList::UpdateVisibleRect() {
  const Padding& more = _visibleRectPadding;
  Vector2 view = transform().Size();
  Vector2 scrolled = MovesWithContent ? scrollRect().content->transform.anchoredPosition : Vector2();
  _visibleRect = {scrolled.x + more.left, more.top - scrolled.y, view.x + more.left + more.right,
                  view.y + more.top + more.bottom};
}

float RecyclingList::LinesSize() {
  double size = 0;  // thousands of lines add up
  std::int32_t count = ItemCount();
  for (std::int32_t index = 0; index < count; index += LineLength())
    size += LineSize(index) + (index ? LineSpacing() : 0);
  return static_cast<float>(size);
}

// The player's touch, code that moved the content, a view that has got its size: all end up here.
void RecyclingList::OnScrollPosChanged(Vector2) {
  Span before = Visible();
  UpdateVisibleRect();
  Span now = Visible();
  if (now == before) return;
  Recycle(now.from > before.from);
  _lastPosition = scrollRect().content->transform.anchoredPosition;
}

// Lays the cells out from the first line in view, whatever they showed before.
void RecyclingList::LayOut() {
  _cellList.RemoveAll([](const Ptr<TableViewCell>& cell) { return !cell; });
  std::int32_t index = 0, count = ItemCount();
  if (count == 0 && _cellList.Count() == 0) return;
  double start = FirstLine();
  for (float seen = Visible().from; index + LineLength() < count; index += LineLength()) {
    double end = start + LineSize(index);
    if (end >= seen) break;
    start = end + LineSpacing();
  }
  if (_cellList.Count() == 0) _cellList.Add(NewCell(index));
  for (int i = 0; i < _cellList.Count(); ++i) {
    TableViewCell& cell = *_cellList[i];
    GiveIndex(cell, index + i);
    if (i == 0)
      cell.topLeft(PlaceOfLine(static_cast<float>(start)));
    else
      PutAfter(cell, *_cellList[i - 1]);
  }
}

void RecyclingList::Recycle(bool towardEnd) {
  if (_cellList.Count() == 0) return;
  Span visible = Visible();
  auto first = [this] { return _cellList[0]; };
  auto last = [this] { return _cellList[_cellList.Count() - 1]; };
  bool isWhole = _cellList.All([](const Ptr<TableViewCell>& cell) { return bool(cell); });
  if (!isWhole || SpanOf(*last()).to < visible.from || SpanOf(*first()).from > visible.to) {
    LayOut();
  } else if (towardEnd) {
    while (SpanOf(*first()).to < visible.from) {
      Ptr<TableViewCell> moved = first();
      GiveIndex(*moved, last()->_dataIndex + 1);
      PutAfter(*moved, *last());
      _cellList.RemoveAt(0);
      _cellList.Add(moved);
    }
  } else {
    while (SpanOf(*last()).from > visible.to) {
      Ptr<TableViewCell> moved = last();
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
  Span visible = Visible();
  std::int32_t count = ItemCount(), length = LineLength();
  for (TableViewCell* first = _cellList[0].get(); first->_dataIndex > 0; first = _cellList[0].get()) {
    if (first->_dataIndex % length == 0 && SpanOf(*first).from - LineSpacing() <= visible.from) break;
    TableViewCell* cell = NewCell(first->_dataIndex - 1);
    PutBefore(*cell, *first);
    _cellList.Insert(0, cell);
  }
  for (;;) {
    TableViewCell* last = _cellList[_cellList.Count() - 1].get();
    std::int32_t next = last->_dataIndex + 1;
    if (next % length == 0 && (next >= count || SpanOf(*last).to + LineSpacing() > visible.to)) break;
    TableViewCell* cell = NewCell(next);
    PutAfter(*cell, *last);
    _cellList.Add(cell);
  }
  ShowItems();
  OnCellsShown();
}

// A cell that was given several items meanwhile shows only the last.
void RecyclingList::ShowItems() {
  for (const Ptr<TableViewCell>& cell : _cellList) {
    if (!cell || !std::exchange(cell->_isStale, false)) continue;
    try {
      ShowItem(*cell);
    } catch (...) {
      LogCaught("cell");
    }
  }
}

void RecyclingList::GiveIndex(TableViewCell& cell, std::int32_t index) {
  cell._dataIndex = index;
  cell._isStale = index >= 0 && index < ItemCount();
  if (cell.gameObject().activeSelf() != cell._isStale) cell.gameObject().SetActive(cell._isStale);
  cell.transform().SetSize(CellSize(cell));
}

TableViewCell* RecyclingList::NewCell(std::int32_t index) {
  GameObject* object = _cellTemplate.Create(scrollRect().content.get());
  PrepareCell(*object);
  TableViewCell* cell = CellOf(*object);
  if (!cell) {
    object->Destroy();
    throw std::logic_error(Format("{0}: its cells have no component for its items", gameObject().name).str());
  }
  Transform& place = object->transform;
  Vector2 size = place.Size();
  bool isAsWideAsList = place.anchorMin.x != place.anchorMax.x && IsOneColumn();
  place.anchorMin = place.anchorMax = place.pivot = {0, 1};
  place.SetSize(size);
  if (isAsWideAsList) {  // also when the list gets its own width later
    place.anchorMax.x = 1;
    place.sizeDelta.x = -_padding->left - _padding->right;
  }
  GiveIndex(*cell, index);
  return cell;
}

Vector2 RecyclingList::TemplateSize() {
  const TemplateFile& file = _cellTemplate.file;
  if (_measured.path == file.path && _measured.root == file.root) return _templateSize;
  GameObject* asleep = scrollRect().content->NewChild("Measured");
  asleep->SetActive(false);
  asleep->transform.Stretch();
  _templateSize = _cellTemplate.Create(asleep)->transform.Size();
  _measured = file;
  asleep->Destroy();
  return _templateSize;
}

void RecyclingList::ScrollToStart() { scrollRect().content->transform.anchoredPosition = _startPosition; }
void RecyclingList::ScrollBack() { scrollRect().content->transform.anchoredPosition = _lastPosition; }
std::int32_t RecyclingList::FirstShownIndex() const { return _cellList.Count() ? _cellList[0]->_dataIndex : 0; }

void RecyclingList::ForbidIdleScrolling(const Ptr<Scrollbar>& scrollbar) {
  if (!scrollbar) scrollRect().SetEnabled(_canScroll);
}

}  // namespace velden
