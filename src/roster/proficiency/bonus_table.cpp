#include "roster/proficiency/bonus_table.h"

#include "roster/build_up/parts/proficiency_panels.h"

namespace velden {

VELDEN_COMPONENT(TavrinProficiencyTableDetailVerticalViewController)

class TavrinProficiencyTableDetailView : public TableViewCellBase<LevelBonus> {
  void ShowItem(const LevelBonus& row) override { Get<ProficiencyLevelRow>()->Set(row); }
};

void TavrinProficiencyTableDetailVerticalViewController::Set(const LevelBonuses& rows) {
  _itemDataList.Clear();
  for (auto& row : rows) _itemDataList.Add(row);
  SetScrollPosition(OpeningIndexOf(rows));
}

void TavrinProficiencyTableDetailVerticalViewController::PrepareCell(GameObject& cell) {
  cell.GetOrAdd<TavrinProficiencyTableDetailView>();
}

}  // namespace velden
