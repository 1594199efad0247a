// How enemies, and the party in automatic play, pick a target: the weakest if that matters, otherwise anybody.
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

float ShareOf(int now, int max) { return static_cast<float>(now) / static_cast<float>(max); }

// Both keep the earlier of equal units, and return null for an empty list.
BaseBattleUnit* LowestInHp(const UnitList& unitList) {
  BaseBattleUnit* lowest = unitList.IsEmpty() ? nullptr : unitList[0];
  for (BaseBattleUnit* unit : unitList) {
    if (unit->HasVanished() || unit->Hp >= unit->MaxHp()) continue;
    if (lowest->HasVanished() || unit->HpRatio() < lowest->HpRatio()) lowest = unit;
  }
  return lowest;
}

BaseBattleUnit* LowestInSp(const UnitList& unitList) {
  auto ratio = [](const BaseBattleUnit* unit) { return ShareOf(unit->HeldSp(), unit->MaxSp()); };
  BaseBattleUnit* lowest = unitList.IsEmpty() ? nullptr : unitList[0];
  for (BaseBattleUnit* unit : unitList)
    if (unit->HeldSp() < unit->MaxSp() && ratio(unit) < ratio(lowest)) lowest = unit;
  return lowest;
}

BaseBattleUnit* FirstDeadUnit(const UnitList& unitList) {
  auto found = std::ranges::find_if(unitList, &BaseBattleUnit::IsDead);
  return found == unitList.end() ? nullptr : *found;
}

bool IsEverybodyUnhurt(const UnitList& unitList) {
  return std::ranges::all_of(unitList, [](auto* unit) { return unit->Hp == unit->MaxHp() && !unit->HasVanished(); });
}

BaseBattleUnit* DrawWeakestOrAnybody(const BattleUnits& units, const UnitList& unitList) {
  return IsEverybodyUnhurt(unitList) ? units.DrawUnit(unitList) : LowestInHp(unitList);
}

bool CuresAilments(const BattleActiveSkillBase& skill) {
  return skill.HasEffect(EnumBattleEffectActiveSkillEffect::ALL_ANOMALY_RECOVER) ||
         skill.HasEffect(EnumBattleEffectActiveSkillEffect::ANOMALY_RECOVER);
}

BaseBattleUnit* DrawPatient(const BattleUnits& units, const UnitList& unitList, const BattleActiveSkillBase& skill) {
  if (skill.HasEffect(EnumBattleEffectActiveSkillEffect::ALL_ANOMALY_RECOVER))
    return units.DrawAilingUnit(unitList, {});
  const auto cured = skill.CuredAnomalies();
  return units.DrawAilingUnit(unitList, {cured.begin(), cured.end()});
}

// The trace shows the name of the function that calls this.
bool IsSkillOfType(const BattleActiveSkillBase& skill, EnumBattleSkillType type, const char* typeName,
                   const char* caller = __builtin_FUNCTION()) {
  if (skill.SkillTypeMain != type)
    BATTLE_TRACE("{0}技以外が【{1}()】に入りました。\n処理を中断します。", typeName, caller);
  return skill.SkillTypeMain == type;
}

bool HasCandidates(const UnitList& unitList) {
  if (unitList.IsEmpty()) BATTLE_TRACE("技の対象となるユニットのリストが空です。\n処理を中断します。");
  return !unitList.IsEmpty();
}

}  // namespace

BaseBattleUnit* BattleUnits::DrawUnit(const UnitList& unitList) const {
  return unitList.IsEmpty() ? nullptr : unitList[_battle.random.DrawInt(0, unitList.Count())];
}

BaseBattleUnit* BattleUnits::DrawFallenUnit(const UnitList& unitList) const {
  UnitList fallen = unitList;
  fallen.RemoveAll([](auto* unit) { return !unit->IsDeadOrVanished(); });
  return DrawUnit(fallen);
}

// A unit has one lot for each time its ailment is listed.
BaseBattleUnit* BattleUnits::DrawAilingUnit(const UnitList& unitList,
                                            std::span<const EnumBattleAnomaly> anomalies) const {
  auto lotsOf = [&](const BaseBattleUnit* unit) {
    if (anomalies.empty()) return unit->AnomalyState.HasAnomaly() ? 1 : 0;
    return static_cast<int>(std::ranges::count(anomalies, unit->AnomalyState.CurrentAnomaly()));
  };
  int lots = 0;
  for (const BaseBattleUnit* unit : unitList) lots += lotsOf(unit);
  if (lots == 0) return nullptr;
  int drawn = _battle.random.DrawInt(0, lots);
  for (BaseBattleUnit* unit : unitList) {
    drawn -= lotsOf(unit);
    if (drawn < 0) return unit;
  }
  return nullptr;
}

BaseBattleUnit* BattleUnits::DrawTarget(const UnitList& unitList, const BattleActiveSkillBase& skill) const {
  switch (skill.SkillTypeMain) {
    case EnumBattleSkillType::DAMAGE:
    case EnumBattleSkillType::BUFF:
    case EnumBattleSkillType::DEBUFF:
    case EnumBattleSkillType::NO_MOTION:
      return DrawUnit(unitList);
    case EnumBattleSkillType::HEAL:
      return LowestInHp(unitList);
    case EnumBattleSkillType::SP_HEAL:
    case EnumBattleSkillType::BUFF_HEAL:
      if (CuresAilments(skill)) return DrawPatient(*this, unitList, skill);
      if (skill.HasAnyEffect(BattleActiveSkillBase::RevivingEffects)) return FirstDeadUnit(unitList);
      if (skill.HasEffect(EnumBattleEffectActiveSkillEffect::SP_RECOVER)) return LowestInSp(unitList);
      return DrawUnit(unitList);
    default:
      return nullptr;
  }
}

BaseBattleUnit* BattleUnits::DrawTargetToDamage(const UnitList& unitList, const BattleActiveSkillBase& skill) const {
  if (!IsSkillOfType(skill, EnumBattleSkillType::DAMAGE, "ダメージ") || !HasCandidates(unitList)) return nullptr;
  return DrawWeakestOrAnybody(*this, unitList);
}

BaseBattleUnit* BattleUnits::DrawTargetToHeal(const UnitList& unitList, const BattleActiveSkillBase& skill) const {
  if (!IsSkillOfType(skill, EnumBattleSkillType::HEAL, "HP回復") || !HasCandidates(unitList)) return nullptr;
  BaseBattleUnit* candidate = DrawWeakestOrAnybody(*this, unitList);  // draws even if the heal is declined afterwards
  return candidate->HpRatio() > AutoHealMaxHpRatio ? nullptr : candidate;
}

BaseBattleUnit* BattleUnits::DrawTargetToRevive(const UnitList& unitList, const BattleActiveSkillBase& skill) const {
  if (!IsSkillOfType(skill, EnumBattleSkillType::BUFF_HEAL, "特殊回復")) return nullptr;
  if (!skill.HasAnyEffect(BattleActiveSkillBase::RevivingEffects)) return nullptr;
  return HasCandidates(unitList) ? DrawFallenUnit(unitList) : nullptr;
}

BaseBattleUnit* BattleUnits::DrawTargetToCure(const UnitList& unitList, const BattleActiveSkillBase& skill) const {
  bool isCure = skill.SkillTypeMain == EnumBattleSkillType::HEAL && CuresAilments(skill);
  return isCure ? DrawPatient(*this, unitList, skill) : nullptr;
}

}  // namespace velden
