#include "home/present_box/present_list.h"

#include "home/present_box/present_row.h"

namespace velden {

class PresentCell : public ListCellOf<ListedPresent> {
  void ShowItem(const ListedPresent& listed) override {
    auto* row = Get<PresentRow>();
    row->ResetLoading();
    row->Set(listed);
  }
};
VELDEN_COMPONENT(PresentCell, "PresentBoxVerticalViewCell")
VELDEN_COMPONENT(PresentList, "PresentBoxVerticalViewController")

void PresentList::Set(const List<BoxPresent>& items, PRESENT_TAB_TYPE tabType,
                      const Action<const List<String>&>& onReceive) {
  _itemDataList.Clear();
  for (const BoxPresent& item : items)
    _itemDataList.Add({.Present = item, .PresentTabType = tabType, .OnReceive = onReceive});
  ScrollToStart();
  RefreshItems();
}

float PresentList::CellHeightAtIndex(std::int32_t index) {
  bool isRow = index >= 0 && index < _itemDataList.Count();
  int converted = isRow ? _itemDataList[index].Present.ConvertedInto.Count() : 0;
  return converted == 0 ? EntryHeight : EntryAndArrowHeight + EntryHeight * converted;
}

void PresentList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PresentCell>(); }

}  // namespace velden
