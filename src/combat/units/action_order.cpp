// Who acts when: by priority, then by speed, then by the sum of the parameters, then as the units are listed.
#include "combat/units/battle_unit_controller.h"
#include "engine/objects/log.h"

namespace velden {
namespace {

struct Contender {
  int priority, speed;
  const BaseBattleUnit* unit;
};

bool ActsBefore(const Contender& a, const Contender& b) {
  if (a.priority != b.priority) return a.priority < b.priority;
  if (a.speed != b.speed) return a.speed > b.speed;
  return a.unit->GetTotalParam() > b.unit->GetTotalParam();
}

bool TakesTurns(const BaseBattleUnit& unit) {
  const UnitEnemy* enemy = AsEnemy(unit);
  return !unit.IsDeadOrVanish() && !(enemy && enemy->NeverActs);
}

}  // namespace

void BattleUnitController::OrderActions() {
  FixedList<Contender, UnitNoCount> contenders;
  for (const BaseBattleUnit* unit : AllUnitList)
    if (TakesTurns(*unit)) contenders.Add({unit->SkillStatus.ActionPriority(), unit->ParamSpd(), unit});
  contenders.StableSort(ActsBefore);
  ActionOrderList.Clear();
  for (const Contender& contender : contenders) ActionOrderList.Add(contender.unit->UnitNo);
  ActionOrderListBackup = ActionOrderList;
}

void BattleUnitController::RestoreActionOrder(const Array<std::int32_t>& actionOrderList,
                                              const Array<std::int32_t>& actionOrderListBackup) {
  auto isOrder = [this](const Array<std::int32_t>& numbers) {
    return !numbers.IsNull() && numbers.Count() > 0 && numbers.Count() <= UnitNoCount &&
           !numbers.Any([this](int unitNo) { return !GetBattleUnit(unitNo); });
  };
  if (!isOrder(actionOrderList) || !isOrder(actionOrderListBackup)) {
    Log::Error("中断データによる行動順の更新を行おうとしましたが中断データ内の行動順の配列がNULL又は長さ0です。");
    return;
  }
  ActionOrderList.Clear();
  ActionOrderList.AddRange(actionOrderList);
  ActionOrderListBackup.Clear();
  ActionOrderListBackup.AddRange(actionOrderListBackup);
}

void BattleUnitController::DropActingUnit() {
  if (!IsOrderDone()) ActionOrderList.RemoveAt(0);
}

void BattleUnitController::DropFallenFromOrder(const BaseBattleUnit& actingUnit) {
  for (const BaseBattleUnit* unit : AllUnitList)
    if (unit->IsDeadOrVanish()) DropFromOrder(actingUnit, unit->UnitNo);
}

bool BattleUnitController::DropFromOrder(const BaseBattleUnit& actingUnit, int unitNo) {
  auto place = std::ranges::find(ActionOrderList, unitNo);
  if (place == ActionOrderList.end() || unitNo == actingUnit.UnitNo) return false;
  if (const BaseBattleUnit* unit = GetBattleUnit(unitNo); unit && StaysInOrder(*unit)) return false;
  ActionOrderList.RemoveAt(static_cast<int>(place - ActionOrderList.begin()));
  return true;
}

bool BattleUnitController::StaysInOrder(const BaseBattleUnit& unit) {
  return ComebackOf(unit) == RESURRECTION_TYPE::ZOMBIE;
}

int BattleUnitController::GetFirstActionUnitNo() const {
  return ActionOrderListBackup.IsEmpty() ? -1 : ActionOrderListBackup[0];
}

int BattleUnitController::GetLastActionUnitNo() const {
  return ActionOrderListBackup.IsEmpty() ? -1 : ActionOrderListBackup[ActionOrderListBackup.Count() - 1];
}

}  // namespace velden
