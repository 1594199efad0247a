#include "players/emblems/emblem_view.h"

#include <algorithm>

#include "api/box/items.h"
#include "master/items/emblems.h"
#include "roster/views/parts/emblem_cell.h"

namespace velden {

VELDEN_COMPONENT(EmblemVerticalViewController)

class EmblemVerticalViewCell : public TableViewCellBase<EmblemEntry> {
 public:
  void ShowItem(const EmblemEntry& row) override {
    auto* cell = gameObject().Get<EmblemCell>();
    if (!cell) return;
    cell->Set(row.Emblem->MasterEmblemId, row.Index, {.onClicked = row.OnClicked, .isWorn = row.IsWorn});
    cell->SetSelected(row.IsSelected);
    cell->SetNewIcon(row.IsNew);
  }
};

EmblemEntry EmblemVerticalViewController::RowOf(const Ref<CommonBoxEmblem>& emblem) {
  EmblemEntry row;
  row.Emblem = emblem;
  if (auto record = MasterItemEmblem::Instance().Find(emblem->MasterEmblemId)) row.Rarity = record->EmblemRarity;
  return row;
}

void EmblemVerticalViewController::Set(std::vector<EmblemEntry> rows) {
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return std::pair(row.IsNew, row.Rarity); });
  _itemDataList.Clear();
  for (EmblemEntry& row : rows) {
    row.Index = _itemDataList.Count();
    _itemDataList.Add(row);
  }
  ScrollToStart();
  RefreshItems();
}

void EmblemVerticalViewController::SetSelected(std::int32_t index, bool isSelected) {
  if (index < 0 || index >= _itemDataList.Count()) return;
  EmblemEntry& row = _itemDataList[index];
  row.IsSelected = isSelected;
  if (isSelected) row.IsNew = false;
  for (auto& cell : _cellList)
    if (cell->_dataIndex == index) cell->Get<EmblemVerticalViewCell>()->ShowItem(row);
}

void EmblemVerticalViewController::PrepareCell(GameObject& cell) { cell.GetOrAdd<EmblemVerticalViewCell>(); }

}  // namespace velden
