#include "modes/tower/menu/defeat_missions.h"

#include "basics/id.h"
#include "engine/objects/world.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/tower/parts/defeat_point_row.h"
#include "sound/se.h"

namespace velden {

class TowerDefeatPtMissionVerticalViewCell : public TableViewCellBase<DefeatPointGoal> {
  void ShowItem(const DefeatPointGoal& goal) override { Get<DefeatPointRow>()->Set(*goal.row, goal.isReached); }
};
VELDEN_COMPONENT(TowerDefeatPtMissionVerticalViewCell)
VELDEN_COMPONENT(TowerDefeatPtMissionVerticalViewController)
VELDEN_COMPONENT(TowerDefeatPtMissionModalController)

void TowerDefeatPtMissionVerticalViewController::PrepareCell(GameObject& cell) {
  cell.GetOrAdd<TowerDefeatPtMissionVerticalViewCell>();
}

void TowerDefeatPtMissionVerticalViewController::Set(const List<DefeatPointGoal>& missions) {
  _itemDataList = missions;
  int reached = missions.FindIndex([](auto& mission) { return mission.isReached; });
  ShowFromIndex(std::max((reached < 0 ? missions.Count() : reached) - 1, 0));
}

void TowerDefeatPtMissionModalController::Open(const String& towerId, std::uint32_t currentDefeatPt) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _currentDefeatPtText->text = Format("{0}", currentDefeatPt);
  auto tower = RowOf<MasterTower>(towerId);
  auto missions = List<DefeatPointGoal>::Empty();
  if (tower && IsId(tower->MasterDefeatPointMissionId))
    for (auto& row : MasterTowerDefeatPointMission::Instance().GetListOrNone(tower->MasterDefeatPointMissionId))
      missions.Add({&row, currentDefeatPt >= row.DefeatPoint});
  missions.Sort([](auto& a, auto& b) { return a.row->DefeatPoint > b.row->DefeatPoint; });
  _verticalController->Set(missions);
  ModalOpen();
}

}  // namespace velden
