// The scrolling list of presents, on the screen and in the window of what was received.
#pragma once
#include "frame/lists/vertical_list.h"
#include "home/present_box/present_box_common.h"

namespace velden {

class PresentList : public VerticalListOf<ListedPresent> {
 public:
  static constexpr float EntryHeight = 220, EntryAndArrowHeight = 310;

  void Set(const List<BoxPresent>& items, PRESENT_TAB_TYPE tabType,
           const Action<const List<String>&>& onReceive = {});  // shows the list from its top
  float HeightOfRows() { return LinesSize(); }

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
