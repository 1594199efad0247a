#include "home/missions/mission_list.h"

#include "home/missions/mission_row.h"

namespace velden {

class MissionCell : public ListCellOf<Ref<MissionEntry>> {
  void ShowItem(const Ref<MissionEntry>& entry) override { Get<MissionRow>()->Setup(*entry); }
};
VELDEN_COMPONENT(MissionCell, "GameMissionVerticalViewCell")
VELDEN_COMPONENT(MissionList, "GameMissionVerticalViewController")

void MissionList::Set(const List<Ref<MissionEntry>>& rows, std::int32_t firstIndex) {
  _itemDataList = rows;
  ShowFromIndex(firstIndex);
}

void MissionList::PrepareCell(GameObject& cell) { cell.GetOrAdd<MissionCell>(); }

void MissionList::OnCellsShown() {
  for (auto& cell : _cellList)
    if (cell->topLeft().y >= _visibleRect.y - _visibleRect.height) cell->Get<MissionRow>()->NoteNewMarkSeen();
}

}  // namespace velden
