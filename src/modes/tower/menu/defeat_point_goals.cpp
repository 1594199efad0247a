#include "modes/tower/menu/defeat_point_goals.h"

#include "basics/id.h"
#include "engine/objects/world.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/tower/parts/defeat_point_row.h"
#include "sound/se.h"

namespace velden {

class DefeatPointGoalCell : public ListCellOf<DefeatPointGoal> {
  void ShowItem(const DefeatPointGoal& goal) override { Get<DefeatPointRow>()->Set(*goal.row, goal.isReached); }
};
VELDEN_COMPONENT(DefeatPointGoalCell, "TowerDefeatPtMissionVerticalViewCell")
VELDEN_COMPONENT(DefeatPointGoalList, "TowerDefeatPtMissionVerticalViewController")
VELDEN_COMPONENT(DefeatPointGoalsModal, "TowerDefeatPtMissionModalController")

void DefeatPointGoalList::PrepareCell(GameObject& cell) { cell.GetOrAdd<DefeatPointGoalCell>(); }

void DefeatPointGoalList::Set(const List<DefeatPointGoal>& goals) {
  _itemDataList = goals;
  int reached = goals.FindIndex([](auto& goal) { return goal.isReached; });
  ShowFromIndex(std::max((reached < 0 ? goals.Count() : reached) - 1, 0));
}

void DefeatPointGoalsModal::Open(const String& towerId, std::uint32_t defeatPoints) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _currentDefeatPointText->text = Format("{0}", defeatPoints);
  auto tower = RowOf<MasterTower>(towerId);
  auto goals = List<DefeatPointGoal>::Empty();
  if (tower && IsId(tower->MasterDefeatPointMissionId))
    for (auto& row : MasterTowerDefeatPointMission::Instance().GetListOrNone(tower->MasterDefeatPointMissionId))
      goals.Add({&row, defeatPoints >= row.DefeatPoint});
  goals.Sort([](auto& a, auto& b) { return a.row->DefeatPoint > b.row->DefeatPoint; });
  _list->Set(goals);
  ModalOpen();
}

}  // namespace velden
