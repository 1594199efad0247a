#include "combat/skills/passive_queue.h"

#include <functional>

#include "combat/core/trace.h"
#include "combat/skills/passive_kinds.h"
#include "combat/units/battle_units.h"

namespace velden {
namespace {

bool IsBeforeDamage(const FiredPassive& fired) { return fired.Type == FiredPassive::TYPE::BEFORE_DAMAGE; }

[[gnu::noinline]] void TakePassiveRecords(BaseBattleUnit& unit, std::vector<QueuedPassive>& queue) {
  for (const auto& fired : unit.FiredPassives) queue.emplace_back(unit, fired);
  unit.FiredPassives.clear();
}

}  // namespace

auto PassiveSkillRules::PerformTypeOfEffect(const BattlePassiveSkillEffects& effects) -> PERFORM_TYPE {
  PERFORM_TYPE highest = PERFORM_TYPE::NONE;
  for (const auto& effect : effects.AtTiming.Effects) {
    PERFORM_TYPE type = PassiveLineOf(effect.Kind).showing.performType;
    if (type == PERFORM_TYPE::METAMORPHOSE) return type;
    if (type == PERFORM_TYPE::NONE)
      BATTLE_WARN("パッシブ効果に演出タイプが指定されていません。至急PGに報告してください。\nPassiveSkillEffect : {0}",
                  NameOrNumber(effect.Kind));
    highest = std::max(highest, type);
  }
  return highest;
}

auto PassiveSkillRules::BeforeDamagePerformTypeOf(const BattlePassiveSkillEffects& effects) -> PERFORM_TYPE {
  const auto& beforeDamage = effects.BeforeDamage.Effects;
  return beforeDamage.empty() ? PERFORM_TYPE::NONE : PassiveLineOf(beforeDamage.back().Kind).showing.performType;
}

QueuedPassive::QueuedPassive(BaseBattleUnit& unit, const FiredPassive& fired)
    : Owner(&unit),
      PerformType(IsBeforeDamage(fired) ? PassiveSkillRules::BeforeDamagePerformTypeOf(*fired.PassiveSkill->Effects)
                                        : PassiveSkillRules::PerformTypeOfEffect(*fired.PassiveSkill->Effects)),
      Fired(fired) {}

void QueuedPassive::Run() const {
  if (IsBeforeDamage(Fired))
    PassiveSkillRules::RunPassiveBeforeDamage(*Owner, Fired);
  else
    PassiveSkillRules::RunPassive(*Owner, Fired);
  BATTLE_TRACE("{0}発動！", Owner->UnitName);
}

bool QueuedPassive::HasPopWhenRun() const {
  const BattlePassiveSkillEffects& effects = *Fired.PassiveSkill->Effects;
  auto pops = [](const auto& effect) { return PassiveLineOf(effect.Kind).showing.hasPopWhenRun; };
  return IsBeforeDamage(Fired) ? std::ranges::any_of(effects.BeforeDamage.Effects, pops)
                               : std::ranges::any_of(effects.AtTiming.Effects, pops);
}

void PassiveQueue::ReplaceFromUnits() {
  Clear();
  AppendFromUnits();
}

void PassiveQueue::AppendFromUnits() {
  for (BaseBattleUnit* unit : _units.AllUnitList)
    if (!unit->FiredPassives.empty()) TakePassiveRecords(*unit, _queue);
}

template <class Match>
auto PassiveQueue::TakeFirst(const BaseBattleUnit* actingUnit, Match match) -> Taken {
  const auto end = _queue.end();
  auto first = std::ranges::find_if(_queue, match);
  if (first == end) return std::nullopt;
  auto firstOf = [&](const BaseBattleUnit* unit) {
    return std::find_if(first, end, [&](const auto& queued) { return queued.Owner == unit && match(queued); });
  };
  auto next = firstOf(actingUnit);
  for (int unitNo : _units.OrderOfTurn) {
    if (next != end) break;
    next = firstOf(_units.GetBattleUnit(unitNo));
  }
  if (next == end) next = first;
  Taken taken = *next;
  _queue.erase(next);
  return taken;
}

auto PassiveQueue::TakeNextOfAll(const BaseBattleUnit* actingUnit) -> Taken {
  if (Taken next = TakeNextButForms(actingUnit)) return next;
  return TakeNextForm(actingUnit);
}

auto PassiveQueue::TakeNextButForms(const BaseBattleUnit* actingUnit, bool onlyOfEnemies) -> Taken {
  if (_queue.empty()) return std::nullopt;
  auto isWanted = [&](const auto& queued) {
    return !queued.ChangesForm() && (!onlyOfEnemies || queued.Owner->IsEnemy());
  };
  auto isImmediate = [&](const auto& queued) {
    return isWanted(queued) && queued.Fired.PassiveSkill->Effects->Timing == EnumBattleTiming::IMMEDIATELY;
  };
  if (Taken next = TakeFirst(actingUnit, isImmediate)) return next;
  return TakeFirst(actingUnit, isWanted);
}

auto PassiveQueue::TakeNextForm(const BaseBattleUnit* actingUnit) -> Taken {
  return TakeFirst(actingUnit, std::mem_fn(&QueuedPassive::ChangesForm));
}

}  // namespace velden
