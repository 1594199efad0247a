// A list of any length that has only as many cells as can be seen: those that leave the view at one end come back at
// the other with the next items.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/lists/list_base.h"
#include "frame/lists/list_cell.h"

namespace velden {

// What lists of both directions share. Items lie in lines across the list; a line is one cell, or a row of a grid.
class RecyclingList : public ListBase {
 public:
  Template<GameObject> _cellTemplate{this, "_baseCellPrefabBase"};
  ScrollRect& scrollRect();  // beside it

  void OnScrollPosChanged(Vector2 scrollPos);
  void ScrollToStart();                  // to where the list begins; refresh its items next
  void ScrollToLastPosition();           // to where it was last scrolled
  std::int32_t FirstShownIndex() const;  // the first cell's, for coming back to it
  Padding GetPadding() const override { return _padding; }
  float GetSpacingHeight() const override { return _spacingHeight; }
  void Initialize() override;

 protected:
  void RefreshItems();
  void FitContent();
  void UpdateVisibleRect();
  void GiveIndex(ListCell& cell, std::int32_t index);

  // These are called with any index, even below 0 or past the end.
  virtual float CellHeightAtIndex(std::int32_t) { return TemplateSize().y; }
  virtual float CellWidthAtIndex(std::int32_t) { return TemplateSize().x; }
  virtual void PrepareCell(GameObject&) {}  // a new cell, which may still lack its component
  virtual void OnCellsShown() {}

  Setting<float> _spacingHeight{this, "_spacingHeight"};
  Setting<float> _spacingWidth{this, "_spacingWidth"};
  Setting<Padding> _padding{this, "_padding"};
  Setting<Padding> _visibleRectPadding{this, "_visibleRectPadding"};  // how far the cells reach beyond the view
  List<Ptr<ListCell>> _cellList = List<Ptr<ListCell>>::Empty();       // in the order of their indices, without gaps
  Rect _visibleRect;                                                  // the area that the cells cover
  bool _movesWithContent = true;                                      // that area follows the scrolled content

  void Recycle(bool towardEnd);
  float LinesSize();                                         // of all lines, with the spacing between them
  void ScrollOnlyIfNeeded(const Ptr<Scrollbar>& scrollbar);  // without a bar, content that fits can't be dragged

  struct Span {  // along the list, from its start
    float from, to;
    bool operator==(const Span&) const = default;
  };

  virtual std::int32_t ItemCount() const = 0;

 private:
  virtual ListCell* CellOf(GameObject& object) const = 0;
  virtual void ShowItem(ListCell& cell) = 0;

  virtual void MakeScrollable(ScrollRect&) const {}  // sets up a scroll view that no template has laid out
  virtual float LengthOf(Vector2 size) const = 0;
  virtual Span SpanOf(const ListCell& cell) const = 0;
  virtual Span VisibleSpan() const = 0;
  virtual Vector2 ContentSize() = 0;
  virtual Vector2 CellSize(const ListCell& cell) = 0;
  virtual std::int32_t CellsPerLine() const { return 1; }
  virtual bool IsOneColumn() const { return false; }
  virtual float LineSize(std::int32_t firstIndex) = 0;
  virtual float LineSpacing() const = 0;
  virtual float FirstLineStart() const = 0;
  virtual Vector2 LineCorner(float start) const = 0;  // the upper left of its first cell
  virtual void PutAfter(ListCell& cell, const ListCell& last) const = 0;
  virtual void PutBefore(ListCell& cell, const ListCell& first) const = 0;

  void LayOut();
  void Fill();
  void ShowItems();
  ListCell* NewCell(std::int32_t index);
  Vector2 TemplateSize();

  Ptr<ScrollRect> _scrollRectBeside;
  bool _canScroll = false;
  Vector2 _lastPosition;   // where the content was last scrolled to
  Vector2 _startPosition;  // ... and where it was at first
  TemplateFile _measuredTemplate;
  Vector2 _templateSize;
};

// A list of T's, such as VerticalListOf<Ref<FriendInfo>>. It gets its items by Set; a derived list may also
// fill `_itemDataList` itself and call RefreshItems.
template <class T, class Direction>
class ListOf : public Direction {
 public:
  void Set(const List<T>& items) {  // shown from the start on
    _itemDataList = items;
    this->ScrollToStart();
    this->RefreshItems();
  }

 protected:
  List<T> _itemDataList = List<T>::Empty();

 private:
  std::int32_t ItemCount() const override { return _itemDataList.Count(); }
  ListCell* CellOf(GameObject& object) const override { return object.Get<ListCellOf<T>>(); }
  void ShowItem(ListCell& cell) override { static_cast<ListCellOf<T>&>(cell).ShowItem(_itemDataList[cell._dataIndex]); }
};

}  // namespace velden
