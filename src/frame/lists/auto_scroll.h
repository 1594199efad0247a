#pragma once
#include "engine/objects/task.h"

namespace velden {

class LongPressScroll;
class ListBase;

struct ScrolledCells {
  std::int32_t count = 0, columns = 1;
  float height = 0;  // of one
};

// Scrolls a list or grid until an element's row is at the top of what is seen. Without a `list` the content's own grid
// says how high and how far apart its cells are.
Task ScrollToRowOf(std::int32_t index, Ptr<LongPressScroll> scroll, ScrolledCells cells, float seconds,
                   Ptr<ListBase> list);

}  // namespace velden
