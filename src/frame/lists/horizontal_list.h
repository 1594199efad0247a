#pragma once
#include "frame/lists/recycling_list.h"

namespace velden {

// One row, from left to right.
class HorizontalList : public RecyclingList {
 public:
  void UpdateFrame() override;

 protected:
  // +1: the row has moved toward its start, -1: toward its end. In a vertical list it is the other way round.
  void RecycleAfterScroll(std::int32_t scrollDirection);

 private:
  void MakeScrollable(ScrollRect& scroll) const override;
  float LengthOf(Vector2 size) const override { return size.x; }
  Span SpanOf(const ListCell& cell) const override { return {cell.topLeft().x, cell.topRight().x}; }
  Span VisibleSpan() const override { return {-_visibleRect.x, _visibleRect.width - _visibleRect.x}; }
  Vector2 ContentSize() override;
  Vector2 CellSize(const ListCell& cell) override;
  float LineSize(std::int32_t index) override { return CellWidthAtIndex(index); }
  float LineSpacing() const override { return _spacingWidth; }
  float FirstLineStart() const override { return _padding->left; }
  Vector2 LineCorner(float start) const override { return {start, -_padding->top}; }
  void PutAfter(ListCell& cell, const ListCell& last) const override;
  void PutBefore(ListCell& cell, const ListCell& first) const override;
};

template <class T>
using HorizontalListOf = ListOf<T, HorizontalList>;

}  // namespace velden
