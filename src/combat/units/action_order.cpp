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
  return a.unit->SumOfParams() > b.unit->SumOfParams();
}

bool TakesTurns(const BaseBattleUnit& unit) {
  const UnitEnemy* enemy = AsEnemy(unit);
  return !unit.IsDeadOrVanished() && !(enemy && enemy->NeverActs);
}

}  // namespace

void BattleUnitController::OrderActions() {
  FixedList<Contender, UnitNoCount> contenders;
  for (const BaseBattleUnit* unit : AllUnitList)
    if (TakesTurns(*unit)) contenders.Add({unit->SkillStatus.ActionPriority(), unit->Speed(), unit});
  contenders.StableSort(ActsBefore);
  ActionOrderList.Clear();
  for (const Contender& contender : contenders) ActionOrderList.Add(contender.unit->UnitNo);
  OrderOfTurn = ActionOrderList;
}

void BattleUnitController::RestoreActionOrder(const Array<std::int32_t>& actionOrderList,
                                              const Array<std::int32_t>& orderOfTurn) {
  auto isOrder = [this](const Array<std::int32_t>& numbers) {
    return !numbers.IsNull() && numbers.Count() > 0 && numbers.Count() <= UnitNoCount &&
           !numbers.Any([this](int unitNo) { return !GetBattleUnit(unitNo); });
  };
  if (!isOrder(actionOrderList) || !isOrder(orderOfTurn)) {
    Log::Error("中断データによる行動順の更新を行おうとしましたが中断データ内の行動順の配列がNULL又は長さ0です。");
    return;
  }
  ActionOrderList.Clear();
  ActionOrderList.AddRange(actionOrderList);
  OrderOfTurn.Clear();
  OrderOfTurn.AddRange(orderOfTurn);
}

void BattleUnitController::DropActingUnit() {
  if (!IsOrderDone()) ActionOrderList.RemoveAt(0);
}

void BattleUnitController::DropFallenFromOrder(const BaseBattleUnit& actingUnit) {
  for (const BaseBattleUnit* unit : AllUnitList)
    if (unit->IsDeadOrVanished()) DropFromOrder(actingUnit, unit->UnitNo);
}

bool BattleUnitController::DropFromOrder(const BaseBattleUnit& actingUnit, int unitNo) {
  auto place = std::ranges::find(ActionOrderList, unitNo);
  if (place == ActionOrderList.end() || unitNo == actingUnit.UnitNo) return false;
  if (const BaseBattleUnit* unit = GetBattleUnit(unitNo); unit && StaysInOrder(*unit)) return false;
  ActionOrderList.RemoveAt(static_cast<int>(place - ActionOrderList.begin()));
  return true;
}

bool BattleUnitController::StaysInOrder(const BaseBattleUnit& unit) { return RevivalOf(unit) == REVIVAL_TYPE::ZOMBIE; }

int BattleUnitController::GetFirstActionUnitNo() const { return OrderOfTurn.IsEmpty() ? -1 : OrderOfTurn[0]; }

int BattleUnitController::GetLastActionUnitNo() const {
  return OrderOfTurn.IsEmpty() ? -1 : OrderOfTurn[OrderOfTurn.Count() - 1];
}

}  // namespace velden
