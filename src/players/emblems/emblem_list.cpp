#include "players/emblems/emblem_list.h"

#include <algorithm>

#include "api/box/items.h"
#include "master/items/emblems.h"
#include "roster/views/parts/emblem_cell.h"

namespace velden {

VELDEN_COMPONENT(EmblemList, "EmblemVerticalViewController")

class EmblemListCell : public ListCellOf<EmblemEntry> {
 public:
  void ShowItem(const EmblemEntry& row) override {
    auto* cell = gameObject().Get<EmblemCell>();
    if (!cell) return;
    cell->Set(row.Emblem->MasterEmblemId, row.Index, {.onClicked = row.OnClicked, .isWorn = row.IsWorn});
    cell->SetSelected(row.IsSelected);
    cell->SetNewIcon(row.IsNew);
  }
};

EmblemEntry EmblemList::RowOf(const Ref<CommonBoxEmblem>& emblem) {
  EmblemEntry row;
  row.Emblem = emblem;
  if (auto record = MasterItemEmblem::Instance().Find(emblem->MasterEmblemId)) row.Rarity = record->EmblemRarity;
  return row;
}

void EmblemList::Set(std::vector<EmblemEntry> rows) {
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return std::pair(row.IsNew, row.Rarity); });
  _itemDataList.Clear();
  for (EmblemEntry& row : rows) {
    row.Index = _itemDataList.Count();
    _itemDataList.Add(row);
  }
  ScrollToStart();
  RefreshItems();
}

void EmblemList::SetSelected(std::int32_t index, bool isSelected) {
  if (index < 0 || index >= _itemDataList.Count()) return;
  EmblemEntry& row = _itemDataList[index];
  row.IsSelected = isSelected;
  if (isSelected) row.IsNew = false;
  for (auto& cell : _cellList)
    if (cell->_dataIndex == index) cell->Get<EmblemListCell>()->ShowItem(row);
}

void EmblemList::PrepareCell(GameObject& cell) { cell.GetOrAdd<EmblemListCell>(); }

}  // namespace velden
