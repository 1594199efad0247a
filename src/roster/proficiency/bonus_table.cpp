#include "roster/proficiency/bonus_table.h"

#include "roster/build_up/parts/proficiency_panels.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyBonusTable, "TavrinProficiencyTableDetailVerticalViewController")

class ProficiencyBonusCell : public ListCellOf<LevelBonus> {
  void ShowItem(const LevelBonus& row) override { Get<ProficiencyLevelRow>()->Set(row); }
};

void ProficiencyBonusTable::Set(const LevelBonuses& rows) {
  _itemDataList.Clear();
  for (auto& row : rows) _itemDataList.Add(row);
  OpenAtRow(InitialIndexOf(rows));
}

void ProficiencyBonusTable::PrepareCell(GameObject& cell) { cell.GetOrAdd<ProficiencyBonusCell>(); }

}  // namespace velden
