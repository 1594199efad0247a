#include "home/present_box/present_list.h"

#include "home/present_box/present_row.h"

namespace velden {

class PresentBoxVerticalViewCell : public TableViewCellBase<ListedPresent> {
  void ShowItem(const ListedPresent& listed) override {
    auto* row = Get<PresentRow>();
    row->ResetLoading();
    row->Set(listed);
  }
};
VELDEN_COMPONENT(PresentBoxVerticalViewCell)
VELDEN_COMPONENT(PresentBoxVerticalViewController)

void PresentBoxVerticalViewController::Set(const List<BoxPresent>& items, PRESENT_TAB_TYPE tabType,
                                           const Action<const List<String>&>& onReceive) {
  _itemDataList.Clear();
  for (const BoxPresent& item : items)
    _itemDataList.Add({.Present = item, .PresentTabType = tabType, .OnReceive = onReceive});
  ScrollToStart();
  RefreshItems();
}

float PresentBoxVerticalViewController::CellHeightAtIndex(std::int32_t index) {
  bool isRow = index >= 0 && index < _itemDataList.Count();
  int converted = isRow ? _itemDataList[index].Present.ConvertedInto.Count() : 0;
  return converted == 0 ? EntryHeight : EntryAndArrowHeight + EntryHeight * converted;
}

void PresentBoxVerticalViewController::PrepareCell(GameObject& cell) { cell.GetOrAdd<PresentBoxVerticalViewCell>(); }

}  // namespace velden
