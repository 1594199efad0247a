// Who acts when: by priority, then by speed, then by the sum of the parameters, then as the units are listed.
#include "combat/units/battle_units.h"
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

void BattleUnits::OrderActions() {
  FixedList<Contender, UnitNoCount> contenders;
  for (const BaseBattleUnit* unit : AllUnitList)
    if (TakesTurns(*unit)) contenders.Add({unit->SkillStatus.ActionPriority(), unit->Speed(), unit});
  contenders.StableSort(ActsBefore);
  StillToAct.Clear();
  for (const Contender& contender : contenders) StillToAct.Add(contender.unit->UnitNo);
  OrderOfTurn = StillToAct;
}

void BattleUnits::RestoreActionOrder(const Array<std::int32_t>& actionOrderList,
                                     const Array<std::int32_t>& orderOfTurn) {
  auto isOrder = [this](const Array<std::int32_t>& numbers) {
    return !numbers.IsNull() && numbers.Count() > 0 && numbers.Count() <= UnitNoCount &&
           !numbers.Any([this](int unitNo) { return !GetBattleUnit(unitNo); });
  };
  if (!isOrder(actionOrderList) || !isOrder(orderOfTurn)) {
    Log::Error("中断データによる行動順の更新を行おうとしましたが中断データ内の行動順の配列がNULL又は長さ0です。");
    return;
  }
  StillToAct.Clear();
  StillToAct.AddRange(actionOrderList);
  OrderOfTurn.Clear();
  OrderOfTurn.AddRange(orderOfTurn);
}

void BattleUnits::DropActingUnit() {
  if (!IsOrderDone()) StillToAct.RemoveAt(0);
}

void BattleUnits::DropFallenFromOrder(const BaseBattleUnit& actingUnit) {
  for (const BaseBattleUnit* unit : AllUnitList)
    if (unit->IsDeadOrVanished()) DropFromOrder(actingUnit, unit->UnitNo);
}

bool BattleUnits::DropFromOrder(const BaseBattleUnit& actingUnit, int unitNo) {
  auto place = std::ranges::find(StillToAct, unitNo);
  if (place == StillToAct.end() || unitNo == actingUnit.UnitNo) return false;
  if (const BaseBattleUnit* unit = GetBattleUnit(unitNo); unit && StaysInOrder(*unit)) return false;
  StillToAct.RemoveAt(static_cast<int>(place - StillToAct.begin()));
  return true;
}

bool BattleUnits::StaysInOrder(const BaseBattleUnit& unit) { return RevivalOf(unit) == REVIVAL_TYPE::ZOMBIE; }

int BattleUnits::FirstUnitNoInOrder() const { return OrderOfTurn.IsEmpty() ? -1 : OrderOfTurn[0]; }

int BattleUnits::LastUnitNoInOrder() const { return OrderOfTurn.IsEmpty() ? -1 : OrderOfTurn[OrderOfTurn.Count() - 1]; }

}  // namespace velden
