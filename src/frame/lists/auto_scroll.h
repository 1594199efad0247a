#pragma once
#include "engine/objects/task.h"

namespace velden {

class LongPressScroll;
class ListBase;

struct ScrolledCells {
  std::int32_t count = 0, columns = 1;
  float height = 0;  // of one cell
};

// Scrolls a list or grid until an element's row is at the top of the view. In a single column, the row before it stays
// visible above it. Without a `list`, the content's own grid gives the height and spacing of the cells.
Task ScrollToRowOf(std::int32_t index, Ptr<LongPressScroll> scroll, ScrolledCells cells, float seconds,
                   Ptr<ListBase> list);

}  // namespace velden
