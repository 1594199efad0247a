#include "home/missions/mission_list.h"

#include "home/missions/mission_row.h"

namespace velden {

class GameMissionVerticalViewCell : public TableViewCellBase<Ref<MissionEntry>> {
  void ShowItem(const Ref<MissionEntry>& entry) override { Get<MissionRow>()->Setup(*entry); }
};
VELDEN_COMPONENT(GameMissionVerticalViewCell)
VELDEN_COMPONENT(GameMissionVerticalViewController)

void GameMissionVerticalViewController::Set(const List<Ref<MissionEntry>>& rows, std::int32_t firstIndex) {
  _itemDataList = rows;
  ShowFromIndex(firstIndex);
}

void GameMissionVerticalViewController::PrepareCell(GameObject& cell) { cell.GetOrAdd<GameMissionVerticalViewCell>(); }

void GameMissionVerticalViewController::OnCellsShown() {
  for (auto& cell : _cellList)
    if (cell->topLeft().y >= _visibleRect.y - _visibleRect.height) cell->Get<MissionRow>()->NoteNewMarkSeen();
}

}  // namespace velden
