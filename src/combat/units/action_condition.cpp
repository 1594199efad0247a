#include "combat/units/action_condition.h"

#include <functional>

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/enemy_actions.h"

namespace velden {
namespace action_conditions {
namespace {

using Condition = BattleActionConditionSet::Condition;
using Unit = BaseBattleUnit;

bool Always(const Condition&, const Unit&) { return true; }
bool Never(const Condition&, const Unit&) { return false; }

bool DrawChance(const Condition& condition, const Unit& unit) {
  float drawn = unit.battle->random.DrawFloat();
  bool holds = drawn < RateOf(condition.Amount);
  BATTLE_TRACE("===確率抽選===\n{0}<{1} : {2}", drawn, RateOf(condition.Amount), holds ? "成功" : "失敗");
  return holds;
}

template <class Compare>
bool CompareHp(const Condition& condition, const Unit& unit) {
  return Compare()(unit.HpRatio(), RateOf(condition.Amount));
}

template <class Compare>
bool CompareTurn(const Condition& condition, const Unit& unit) {
  return Compare()(std::int64_t{unit.battle->turns.TurnOfWave}, std::int64_t{condition.Amount});
}

bool IsTurnOdd(const Condition&, const Unit& unit) { return unit.battle->turns.TurnOfWave % 2 != 0; }
bool IsTurnEven(const Condition&, const Unit& unit) { return unit.battle->turns.TurnOfWave % 2 == 0; }

bool HasAnyAnomaly(const Condition&, const Unit& unit) { return unit.AnomalyState.HasAnomaly(); }
bool HasThisAnomaly(const Condition& condition, const Unit& unit) {
  return unit.AnomalyState.HasAnomaly() && SlotOf(unit.AnomalyState.CurrentAnomaly()) == condition.Anomaly;
}
bool HasAnomalyButMarking(const Condition&, const Unit& unit) { return unit.AnomalyState.HasAnomalyButMarking(); }
bool LacksAnomalyButMarking(const Condition&, const Unit& unit) { return !unit.AnomalyState.HasAnomalyButMarking(); }

bool IsPassiveOn(const Condition& condition, const Unit&) {
  return condition.PassiveSkill && condition.PassiveSkill->IsActive;
}

bool IsThatManyOthersDown(const Condition& condition, const Unit& unit) {
  auto isOtherDown = [&](const Unit* other) { return other != &unit && other->IsDeadOrVanished(); };
  return unit.IsEnemy() &&
         std::ranges::count_if(unit.battle->units.EnemyList, isOtherDown) == std::int64_t{condition.Amount};
}

using enum EnumBattleConditionActionTableType;

struct Line {
  EnumBattleConditionActionTableType kind;
  bool (*holds)(const Condition&, const Unit&);
};
constexpr Line Lines[] = {
    {NONE, Never},
    {SUCCESS, Always},
    {FAIL, Never},
    {RATE, DrawChance},
    {SELF_MORE_THAN_HP, CompareHp<std::greater<>>},
    {SELF_OVER_HP, CompareHp<std::greater_equal<>>},
    {SELF_LESS_HP, CompareHp<std::less_equal<>>},
    {SELF_LESS_THAN_HP, CompareHp<std::less<>>},
    {SELF_MORE_THAN_SP, Never},  // enemies have no SP
    {SELF_OVER_SP, Never},
    {SELF_LESS_SP, Never},
    {SELF_LESS_THAN_SP, Never},
    {SELF_ALL_ANOMALY, HasAnyAnomaly},
    {SELF_ANOMALY, HasThisAnomaly},
    {BATTLE_TURN_ODD, IsTurnOdd},
    {BATTLE_TURN_EVEN, IsTurnEven},
    {BATTLE_TURN_WITHIN, CompareTurn<std::less_equal<>>},
    {BATTLE_TURN_AFTER, CompareTurn<std::greater<>>},
    {BATTLE_TURN, CompareTurn<std::equal_to<>>},
    {SELF_PASSIVE_EFFECT, IsPassiveOn},
    {SELF_ALL_ANOMALY_OTHER_MARKING, HasAnomalyButMarking},
    {SELF_NOT_ALL_ANOMALY_OTHER_MARKING, LacksAnomalyButMarking},
    {UNIT_DOWN, IsThatManyOthersDown},
};
static_assert(std::size(Lines) == SlotOf(MAX) && IsIndexedByKind(Lines));

bool Holds(const Condition& condition, const Unit& unit) {
  std::size_t slot = SlotOf(condition.ConditionType);
  return slot < std::size(Lines) && Lines[slot].holds(condition, unit);
}

}  // namespace
}  // namespace action_conditions

BattleActionConditionSet::BattleActionConditionSet(const String& id) : Id(id) {
  auto rows = MasterBattleActionCondition::Instance().GetListOrNone(id);
  if (!rows.Count()) Log::Error(Format("MasterBattleActionCondition.Instance.GetList()の失敗\nID : {0}", id));
  for (const auto& row : rows)
    Conditions.push_back({static_cast<EnumBattleConditionActionTableType>(row.IdConditionType), row.Type, row.Amount,
                          row.GeneralParameter});
}

void BattleActionConditionSet::FindPassiveSkills(const BaseBattleUnit& unit) {
  for (Condition& condition : Conditions) {
    auto found = std::ranges::find_if(unit.PassiveSkillList,
                                      [&](const auto& skill) { return skill->Id == condition.PassiveSkillId; });
    condition.PassiveSkill = found == unit.PassiveSkillList.end() ? nullptr : found->get();
  }
}

bool BattleActionConditionSet::DrawConditions(const BaseBattleUnit& unit) const {
  bool holds = false;
  for (const Condition& condition : Conditions) {
    if (condition.ConditionType == EnumBattleConditionActionTableType::NONE)
      Log::Error("条件に【なし】が設定されました");  // it changes nothing, but as the first condition it fails
    else
      holds = action_conditions::Holds(condition, unit);
    if (!holds) return false;
  }
  return holds;
}

}  // namespace velden
