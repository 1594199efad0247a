#pragma once
#include "frame/screens/screen_controller.h"

namespace velden {

// A reusable cell of a recycling list.
class ListCell : public ScreenController {
 public:
  std::int32_t _dataIndex = 0;  // the item that it shows; past the ends of the list, the cell is hidden
  bool _isStale = false;        // the item hasn't been shown yet

  float height() const { return transform().Size().y; }
  float width() const { return transform().Size().x; }
  void height(float height) { transform().SetSize({width(), height}); }
  void width(float width) { transform().SetSize({width, height()}); }

  // Its corners, counted from the upper left of the list's content, with y pointing up. Setting one moves the cell.
  Vector2 topLeft() const { return CornerAt({0, 1}); }
  Vector2 topRight() const { return CornerAt({1, 1}); }
  Vector2 bottomLeft() const { return CornerAt({0, 0}); }
  Vector2 bottomRight() const { return CornerAt({1, 0}); }
  void topLeft(Vector2 corner) { MoveBy(corner - topLeft()); }
  void topRight(Vector2 corner) { MoveBy(corner - topRight()); }
  void bottomLeft(Vector2 corner) { MoveBy(corner - bottomLeft()); }
  void bottomRight(Vector2 corner) { MoveBy(corner - bottomRight()); }

 private:
  Vector2 CornerAt(Vector2 part) const {
    return transform().anchoredPosition + transform().Size() * (part - transform().pivot);
  }
  void MoveBy(Vector2 offset) { transform().anchoredPosition += offset; }
};

// The base of every cell. Cells override ShowItem.
template <class T>
class ListCellOf : public ListCell {
 public:
  virtual void ShowItem(const T&) {}
};

}  // namespace velden
