#include "combat/skills/condition_process.h"

#include <functional>

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/hp_rate_judge.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

int BattleTurn(const BaseBattleUnit& unit) { return unit.battle->turns.Turn; }

template <class Compare>
HpRateJudgeInfo<float> GetPlayerHpRateInfo(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpRatio(), RateOf(amount), [](float rate, float bound) { return Compare()(rate, bound); }};
}

template <class Compare>
HpRateJudgeInfo<int> GetEnemyHpRateInfo(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpPercent() * BattleCommon::AmountPerPercent, amount,
          [](int rate, int bound) { return Compare()(rate, bound); }};
}

// Full HP is judged exactly for an enemy too.
template <class Compare>
bool CheckHpRate(const BaseBattleUnit& unit, Compare compare, int amount) {
  if (unit.IsPlayerOrFriend() || amount == BattleCommon::WholeAmount)
    return GetPlayerHpRateInfo(unit, compare, amount).Judge();
  return GetEnemyHpRateInfo(unit, compare, amount).Judge();
}

const BattleActiveSkillEffectSet* SelectedEffectSet(const BaseBattleUnit& unit) {
  const BattleActiveSkillBase* skill = unit.ChosenSkill;
  return skill && skill->ActiveEffect ? &skill->ActiveEffect->ActiveEffectSet : nullptr;
}

// What the unit's passive skills add to the one chance of a whole skill.
float RankRateOfSkill(const BaseBattleUnit& unit, const BattleActiveSkillEffectSet& set) {
  using enum EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  float bonus = 0;
  auto addEach = [&](Passive passive, EnumBattleEffectActiveSkillEffect kind) {
    if (!unit.HasBeforeDamagePassive(passive)) return;
    for (const auto& package : set.Packages)
      if (package.ActiveSkillEffect == kind)
        bonus += BattleConditionProcess::AddedRankRate(unit, package.EffectSelectType, kind, false);
  };
  auto addOnce = [&](Passive passive, std::initializer_list<EnumBattleEffectActiveSkillEffect> kinds) {
    if (!unit.HasBeforeDamagePassive(passive)) return;
    auto first =
        std::ranges::find_first_of(set.Packages, kinds, {}, &BattleActiveSkillEffectPackage::ActiveSkillEffect);
    if (first != set.Packages.end())
      bonus += BattleConditionProcess::AddedRankRate(unit, first->EffectSelectType, first->ActiveSkillEffect, true);
  };
  addEach(Passive::RANK_UP_RATE_UP, RANK_UP);
  addEach(Passive::RANK_DOWN_RATE_UP, RANK_DOWN);
  addOnce(Passive::ALL_RANK_UP_RATE_UP, {RANK_UP, ATTRIBUTE_RANK_UP, ATTRIBUTE_ATTACK_RANK_UP});
  addOnce(Passive::ALL_RANK_DOWN_RATE_UP, {RANK_DOWN, ATTRIBUTE_RANK_DOWN});
  return bonus;
}

}  // namespace

bool BattleConditionProcess::DrawChance(int amount, Unit& unit) {
  return unit.battle->random.DrawFloat() < RateOf(amount);
}

bool BattleConditionProcess::DrawRankChance(int amount, Unit& unit, std::uint32_t effectType, ActiveEffect type,
                                            bool isOfWholeSkill) {
  float bonus = 0;
  if (const BattleActiveSkillEffectSet* set = SelectedEffectSet(unit))
    bonus = isOfWholeSkill ? RankRateOfSkill(unit, *set)
                           : AddedRankRate(unit, effectType, type, false) + AddedRankRate(unit, effectType, type, true);
  return unit.battle->random.DrawFloat() < RateOf(amount) + bonus;
}

float BattleConditionProcess::AddedRankRate(Unit& unit, std::uint32_t effectType, ActiveEffect type, bool isAll) {
  if (!SelectedEffectSet(unit)) return 0;
  using enum EnumBattleEffectActiveSkillEffect;
  bool isUp = type == RANK_UP || type == ATTRIBUTE_RANK_UP || type == ATTRIBUTE_ATTACK_RANK_UP;
  if (!isUp && type != RANK_DOWN && type != ATTRIBUTE_RANK_DOWN) return 0;
  const BattleRankGrant& grant = isUp ? unit.UnitRankRate.ParamRankUpRate : unit.UnitRankRate.ParamRankDownRate;
  if (isAll) return grant.GetAllParamAddRate();
  return type == RANK_UP || type == RANK_DOWN ? grant.GetParamTypeAddRate(static_cast<EnumParameterType>(effectType))
                                              : 0;
}

bool BattleConditionProcess::DrawAnomaly(const BattleConditionSet& conditionSet, const BattleConditionPackage& package,
                                         Unit& unit, Unit& actingUnit, EnumBattleTiming timing) {
  EnumBattleAnomaly anomaly = TellGrantedAnomaly(conditionSet, actingUnit, timing);
  return DrawAnomalyChance(RateOf(static_cast<int>(package.Amount)), anomaly, unit, actingUnit);
}

bool BattleConditionProcess::DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& unit, Unit& actingUnit) {
  if (anomaly != EnumBattleAnomaly::NONE) {
    float byRule = unit.battle->questRule.AnomalyBonus(anomaly, unit.IsPlayerOrFriend());
    float added = actingUnit.AnomalyState.GrantRateOf(anomaly) + byRule;
    rate = (added + rate) * unit.AnomalyState.VulnerabilityTo(anomaly);
  }
  return unit.battle->random.DrawFloat() < rate;
}

EnumBattleAnomaly BattleConditionProcess::TellGrantedAnomaly(const BattleConditionSet& conditionSet, Unit& unit,
                                                             EnumBattleTiming timing) {
  std::uint32_t anomaly = 0;
  if (conditionSet.BattleActiveEffectSet) {
    for (const auto& package : conditionSet.BattleActiveEffectSet->Packages)
      if (package.ActiveSkillEffect == ActiveEffect::ANOMALY_GRANT) anomaly = package.EffectSelectType;
  } else if (conditionSet.BattlePassiveEffectSet && timing == EnumBattleTiming::AFTER_DAMAGE &&
             std::ranges::any_of(unit.ReceivedHits, &ReceivedHit::isDamageSkillHit)) {
    using enum EnumBattleEffectPassiveSkillEffect;
    bool isFound = false;
    for (const auto& package : conditionSet.BattlePassiveEffectSet->Packages) {
      if (package.PassiveSkillEffect != COUNTER_ANOMALY_GRANT) continue;
      isFound = true;
      anomaly = package.EffectSelectType;
      PopPassive(unit, ANOMALY_GRANT_RATE_UP, static_cast<int>(anomaly));
    }
    if (isFound) PopPassive(unit, ALL_ANOMALY_GRANT_RATE_UP);
  }
  return static_cast<EnumBattleAnomaly>(anomaly);
}

bool BattleConditionProcess::IsHpAbove(int amount, Unit& unit) { return CheckHpRate(unit, std::greater(), amount); }
bool BattleConditionProcess::IsHpAtLeast(int amount, Unit& unit) {
  return CheckHpRate(unit, std::greater_equal(), amount);
}
bool BattleConditionProcess::IsHpAtMost(int amount, Unit& unit) { return CheckHpRate(unit, std::less_equal(), amount); }
bool BattleConditionProcess::IsHpBelow(int amount, Unit& unit) { return CheckHpRate(unit, std::less(), amount); }

bool BattleConditionProcess::IsHpWithin(int most, int least, Unit& unit) {
  if (unit.IsPlayerOrFriend())
    return GetPlayerHpRateInfo(unit, std::less_equal(), most).Judge() &&
           GetPlayerHpRateInfo(unit, std::greater_equal(), least).Judge();
  return GetEnemyHpRateInfo(unit, std::less_equal(), most).Judge() &&
         GetEnemyHpRateInfo(unit, std::greater_equal(), least).Judge();
}

bool BattleConditionProcess::IsSpAbove(int amount, Unit& unit) { return unit.HeldSp() > amount; }
bool BattleConditionProcess::IsSpAtLeast(int amount, Unit& unit) { return unit.HeldSp() >= amount; }
bool BattleConditionProcess::IsSpAtMost(int amount, Unit& unit) { return unit.HeldSp() <= amount; }
bool BattleConditionProcess::IsSpBelow(int amount, Unit& unit) { return unit.HeldSp() < amount; }

bool BattleConditionProcess::HasAnyAnomaly(Unit& unit) { return unit.AnomalyState.HasAnomaly(); }

bool BattleConditionProcess::HasAnomaly(EnumBattleAnomaly type, Unit& unit) {
  return unit.AnomalyState.HasAnomaly() && unit.AnomalyState.CurrentAnomaly() == type;
}

bool BattleConditionProcess::HasAnomalyButMarking(Unit& unit) { return unit.AnomalyState.HasAnomalyButMarking(); }

bool BattleConditionProcess::HasRankDown(EnumParameterType type, Unit& unit) {
  return SlotOf(type) < SlotOf(EnumParameterType::MAX) && unit.GetParamRank(type) < 0;
}

bool BattleConditionProcess::IsRiderOfRole(EnumRoleType type, Unit& unit) {
  return !unit.IsMonsterOnly() && unit.RiderRoleType == type;
}

bool BattleConditionProcess::IsTavrinOfRole(EnumRoleType type, Unit& unit) { return unit.TavrinRoleType == type; }

bool BattleConditionProcess::IsTurnOdd(Unit& unit) { return BattleTurn(unit) % 2 != 0; }
bool BattleConditionProcess::IsTurnAtMost(int amount, Unit& unit) { return BattleTurn(unit) <= amount; }

bool BattleConditionProcess::IsTurnMultipleOf(int amount, Unit& unit) {
  return amount == 0 ? BattleTurn(unit) == 0 : BattleTurn(unit) % amount == 0;
}

bool BattleConditionProcess::IsTurnBetween(int first, int last, Unit& unit) {
  return first <= BattleTurn(unit) && BattleTurn(unit) <= last;
}

bool BattleConditionProcess::ActsFirst(Unit& unit) { return unit.UnitNo == unit.battle->units.GetFirstActionUnitNo(); }

bool BattleConditionProcess::ActsLast(Unit& unit) { return unit.UnitNo == unit.battle->units.GetLastActionUnitNo(); }

bool BattleConditionProcess::IsTargetOf(Unit& unit, Unit& actingUnit) {
  return std::ranges::count(actingUnit.Hits, unit.UnitNo, &HitTarget::UnitNo) > 0;
}

bool BattleConditionProcess::IsTargetOfOpponent(Unit& unit, Unit& actingUnit) {
  return unit.IsPlayerOrFriend() != actingUnit.IsPlayerOrFriend() && IsTargetOf(unit, actingUnit);
}

bool BattleConditionProcess::HasSkillAimedAt(EnumBattleSkillTarget type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Target == type;
}

bool BattleConditionProcess::HasSkillOfAttribute(EnumAttribute type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Attribute == type;
}

bool BattleConditionProcess::HasSkillOfType(EnumBattleSkillType type, Unit& unit) {
  constexpr auto BroadType = BattleActiveSkillBase::BroadTypeOf;
  return unit.ChosenSkill && BroadType(unit.ChosenSkill->SkillTypeMain) == BroadType(type);
}

bool BattleConditionProcess::HasSkillOfCategory(ACTIVE_SKILL_CATEGORY type, Unit& unit) {
  return unit.ChosenSkill && BattleActiveSkillBase::SkillCategoryOf(unit.ChosenSkill->ActiveSkillType) == type;
}

bool BattleConditionProcess::HasSkillOfRange(EnumBattleSkillRange type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->SkillRange == type;
}

bool BattleConditionProcess::HitsWeakness(Unit& unit, Unit& targetUnit) {
  if (!unit.ChosenSkill) return false;
  EnumAttribute attribute = unit.ChosenSkill->Attribute;
  return targetUnit.AttributeResistance.GetAttributeWeakType(attribute, targetUnit.GetAttributeRank(attribute)) ==
         ATTRIBUTE_WEAK_TYPE::WEAK;
}

bool BattleConditionProcess::HasCoverSkill(Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->HasEffect(ActiveEffect::COVER_GRANT);
}

}  // namespace velden
