#pragma once
#include "frame/lists/recycling_list.h"

namespace velden {

// From top to bottom, in one column or in rows of several.
class VerticalList : public RecyclingList {
 public:
  void Update() override;
  void SetScrollEnabled(bool isEnabled);  // false: the player can't move it

 protected:
  // For code that scrolls the list itself: call it after UpdateVisibleRect, with +1 if the list has moved toward its
  // end, -1 if toward its start.
  void RecycleAfterScroll(std::int32_t scrollDirection);
  // Call it when the items have changed. It shows them with the line of this index at the top, or as near to it as the
  // list scrolls. An index past the end shows the beginning.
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
