#pragma once
#include "frame/lists/recycling_list.h"

namespace velden {

// Down the content, in one column or row by row in several.
class VerticalList : public RecyclingList {
 public:
  void Update() override;
  void SetScrollEnabled(bool isEnabled);  // false: the player can't move it

 protected:
  // +1: the list has moved toward its end, -1: toward its start. For code that sets the position itself, after
  // UpdateVisibleRect.
  void RecycleAfterScroll(std::int32_t scrollDirection);
  // After the items have changed: with that one's line at the top, as far as the list scrolls. An index past the end
  // shows the beginning.
  void ShowFromIndex(std::int32_t index);

  Setting<std::int32_t> _Column{this, "_Column", 1};

 private:
  float LengthOf(Vector2 size) const override { return size.y; }
  Span SpanOf(const ListCell& cell) const override { return {-cell.topLeft().y, -cell.bottomLeft().y}; }
  Span VisibleSpan() const override { return {-_visibleRect.y, _visibleRect.height - _visibleRect.y}; }
  Vector2 ContentSize() override;
  Vector2 CellSize(const ListCell& cell) override;
  std::int32_t CellsPerLine() const override { return std::max(1, _Column.value); }
  bool IsOneColumn() const override { return CellsPerLine() == 1; }
  float LineSize(std::int32_t firstIndex) override { return CellHeightAtIndex(firstIndex + CellsPerLine() - 1); }
  float LineSpacing() const override { return _spacingHeight; }
  float FirstLineStart() const override { return _padding->top; }
  Vector2 LineCorner(float start) const override { return {_padding->left, -start}; }
  void PutAfter(ListCell& cell, const ListCell& last) const override;
  void PutBefore(ListCell& cell, const ListCell& first) const override;
};

template <class T>
using VerticalListOf = ListOf<T, VerticalList>;

}  // namespace velden
