#pragma once
#include "frame/lists/view_base.h"

namespace velden {

// A reusable cell of a recycling list.
class TableViewCell : public ViewBaseController {
 public:
  std::int32_t _dataIndex = 0;  // of the item that it shows; outside of the list it is hidden
  bool _isStale = false;        // the item is still to be shown

  float _height() const { return transform().Size().y; }
  float _width() const { return transform().Size().x; }
  void _height(float height) { transform().SetSize({_width(), height}); }
  void _width(float width) { transform().SetSize({width, _height()}); }

  // Its corners, from the upper left of the list's content, y up. Set, they move the cell.
  Vector2 _topLeft() const { return CornerAt({0, 1}); }
  Vector2 _topRight() const { return CornerAt({1, 1}); }
  Vector2 _bottomLeft() const { return CornerAt({0, 0}); }
  Vector2 _bottomRight() const { return CornerAt({1, 0}); }
  void _topLeft(Vector2 place) { MoveBy(place - _topLeft()); }
  void _topRight(Vector2 place) { MoveBy(place - _topRight()); }
  void _bottomLeft(Vector2 place) { MoveBy(place - _bottomLeft()); }
  void _bottomRight(Vector2 place) { MoveBy(place - _bottomRight()); }

 private:
  Vector2 CornerAt(Vector2 part) const {
    return transform().anchoredPosition + transform().Size() * (part - transform().pivot);
  }
  void MoveBy(Vector2 way) { transform().anchoredPosition += way; }
};

// The base of every cell: it overrides ShowItem.
template <class T>
class TableViewCellBase : public TableViewCell {
 public:
  virtual void ShowItem(const T&) {}
};

}  // namespace velden
