#include "combat/skills/passive_queue.h"

#include "combat/core/trace.h"
#include "combat/skills/passive_kinds.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {
namespace {

bool IsOfBeforeDamage(const FiredPassive& info) { return info.Type == FiredPassive::TYPE::BEFORE_DAMAGE; }

bool ChangesForm(const QueuedPassive& data) {
  return data.PerformType == PassiveSkillRules::PERFORM_TYPE::METAMORPHOSE;
}

[[gnu::noinline]] void TakePassiveRecords(BaseBattleUnit& unit, std::vector<QueuedPassive>& queue) {
  for (const auto& info : unit.FiredPassives) queue.emplace_back(unit, info);
  unit.FiredPassives.clear();
}

}  // namespace

auto PassiveSkillRules::PerformTypeOfEffect(const BattlePassiveSkillEffect& battlePassiveEffect) -> PERFORM_TYPE {
  PERFORM_TYPE highest = PERFORM_TYPE::NONE;
  for (const auto& package : battlePassiveEffect.PassiveEffectSet.Packages) {
    PERFORM_TYPE type = PassiveLineOf(package.PassiveSkillEffect).showing.performType;
    if (type == PERFORM_TYPE::METAMORPHOSE) return type;
    if (type == PERFORM_TYPE::NONE)
      BATTLE_WARN("パッシブ効果に演出タイプが指定されていません。至急PGに報告してください。\nPassiveSkillEffect : {0}",
                  NameOrNumber(package.PassiveSkillEffect));
    highest = std::max(highest, type);
  }
  return highest;
}

auto PassiveSkillRules::BeforeDamagePerformTypeOf(const BattlePassiveSkillEffect& battlePassiveEffect) -> PERFORM_TYPE {
  const auto& packages = battlePassiveEffect.BeforeDamagePassiveEffectSet.Packages;
  return packages.empty() ? PERFORM_TYPE::NONE : PassiveLineOf(packages.back().PassiveSkillEffect).showing.performType;
}

QueuedPassive::QueuedPassive(BaseBattleUnit& unit, const FiredPassive& info)
    : Owner(&unit),
      PerformType(IsOfBeforeDamage(info)
                      ? PassiveSkillRules::BeforeDamagePerformTypeOf(*info.PassiveSkill->PassiveEffect)
                      : PassiveSkillRules::PerformTypeOfEffect(*info.PassiveSkill->PassiveEffect)),
      Fired(info) {}

void QueuedPassive::Execute() const {
  if (IsOfBeforeDamage(Fired))
    PassiveSkillRules::RunPassiveBeforeDamage(*Owner, Fired);
  else
    PassiveSkillRules::RunPassive(*Owner, Fired);
  BATTLE_TRACE("{0}発動！", Owner->UnitName);
}

bool QueuedPassive::PopsWhenExecuted() const {
  const BattlePassiveSkillEffect& effect = *Fired.PassiveSkill->PassiveEffect;
  auto pops = [](const auto& package) { return PassiveLineOf(package.PassiveSkillEffect).showing.popsWhenExecuted; };
  return IsOfBeforeDamage(Fired) ? std::ranges::any_of(effect.BeforeDamagePassiveEffectSet.Packages, pops)
                                 : std::ranges::any_of(effect.PassiveEffectSet.Packages, pops);
}

void PassiveQueue::TakeFiredAnew() {
  Clear();
  TakeMoreFired();
}

void PassiveQueue::TakeMoreFired() {
  for (BaseBattleUnit* unit : _units.AllUnitList)
    if (!unit->FiredPassives.empty()) TakePassiveRecords(*unit, _queue);
}

template <class Match>
auto PassiveQueue::TakeFirst(const BaseBattleUnit* actingUnit, Match match) -> Taken {
  const auto end = _queue.end();
  auto first = std::ranges::find_if(_queue, match);
  if (first == end) return std::nullopt;
  auto firstOf = [&](const BaseBattleUnit* unit) {
    return std::find_if(first, end, [&](const auto& data) { return data.Owner == unit && match(data); });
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
  if (Taken next = TakeNext(actingUnit)) return next;
  return TakeNextChangeOfForm(actingUnit);
}

auto PassiveQueue::TakeNext(const BaseBattleUnit* actingUnit, bool isEnemyOnly) -> Taken {
  if (_queue.empty()) return std::nullopt;
  auto isWanted = [&](const auto& data) { return !ChangesForm(data) && (!isEnemyOnly || data.Owner->IsEnemy()); };
  auto isImmediate = [&](const auto& data) {
    return isWanted(data) && data.Fired.PassiveSkill->PassiveEffect->Timing == EnumBattleTiming::IMMEDIATELY;
  };
  if (Taken next = TakeFirst(actingUnit, isImmediate)) return next;
  return TakeFirst(actingUnit, isWanted);
}

auto PassiveQueue::TakeNextChangeOfForm(const BaseBattleUnit* actingUnit) -> Taken {
  return TakeFirst(actingUnit, ChangesForm);
}

}  // namespace velden
