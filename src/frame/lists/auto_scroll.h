#pragma once
#include "engine/objects/task.h"

namespace velden {

class GridLayoutGroup;
class LongPressScroll;
class ViewBaseController;

struct AutoScrollManager_ScrollInfo {
  AutoScrollManager_ScrollInfo(float elementHeight, float allElementCount, std::int32_t columns)
      : ElementHeight(elementHeight), AllElementCount(allElementCount), Columns(columns) {}
  float ElementHeight;
  float CellHeight = 0;
  float AllElementCount;
  std::int32_t Columns;
  float Padding_top = 0, Padding_bottom = 0, SpacingHeight = 0;
};

// Scrolls a list or grid until an element's row is at the top of what is seen.
class AutoScrollManager {
 public:
  using ScrollInfo = AutoScrollManager_ScrollInfo;
  explicit AutoScrollManager(Ptr<LongPressScroll> longPressScroll) : _longPressScroll(longPressScroll) {}

  // Without a `viewCtrl` the content's own grid says how it is spaced.
  Task AutoScroll(std::int32_t index, float elementHeight, std::int32_t allElementCount, float scrollTime,
                  std::int32_t columns, Ptr<ViewBaseController> viewCtrl) const;
  // Formerly SetMergins.
  static ScrollInfo SetMargins(ScrollInfo scrollInfo, const ViewBaseController& viewCtrl, float elementHeight);
  static ScrollInfo SetMargins(ScrollInfo scrollInfo, const GridLayoutGroup& gridLayoutGroup);

 private:
  Ptr<LongPressScroll> _longPressScroll;
};

}  // namespace velden
