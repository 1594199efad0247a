#include "combat/skills/battle_conditions.h"

#include <functional>

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/hp_comparison.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

int BattleTurn(const BaseBattleUnit& unit) { return unit.battle->turns.Turn; }

template <class Compare>
HpComparison<float> PlayersHpAgainst(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpRatio(), RateOf(amount), [](float rate, float bound) { return Compare()(rate, bound); }};
}

template <class Compare>
HpComparison<int> EnemysHpAgainst(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpPercent() * BattleCommon::AmountPerPercent, amount,
          [](int rate, int bound) { return Compare()(rate, bound); }};
}

// Full HP is judged exactly for an enemy too.
template <class Compare>
bool CheckHpRate(const BaseBattleUnit& unit, Compare compare, int amount) {
  if (unit.IsPlayerOrFriend() || amount == BattleCommon::WholeAmount)
    return PlayersHpAgainst(unit, compare, amount).Holds();
  return EnemysHpAgainst(unit, compare, amount).Holds();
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
        bonus += BattleConditions::AddedRankRate(unit, package.EffectSelectType, kind, false);
  };
  auto addOnce = [&](Passive passive, std::initializer_list<EnumBattleEffectActiveSkillEffect> kinds) {
    if (!unit.HasBeforeDamagePassive(passive)) return;
    auto first =
        std::ranges::find_first_of(set.Packages, kinds, {}, &BattleActiveSkillEffectPackage::ActiveSkillEffect);
    if (first != set.Packages.end())
      bonus += BattleConditions::AddedRankRate(unit, first->EffectSelectType, first->ActiveSkillEffect, true);
  };
  addEach(Passive::RANK_UP_RATE_UP, RANK_UP);
  addEach(Passive::RANK_DOWN_RATE_UP, RANK_DOWN);
  addOnce(Passive::ALL_RANK_UP_RATE_UP, {RANK_UP, ATTRIBUTE_RANK_UP, ATTRIBUTE_ATTACK_RANK_UP});
  addOnce(Passive::ALL_RANK_DOWN_RATE_UP, {RANK_DOWN, ATTRIBUTE_RANK_DOWN});
  return bonus;
}

}  // namespace

bool BattleConditions::DrawChance(int amount, Unit& unit) { return unit.battle->random.DrawFloat() < RateOf(amount); }

bool BattleConditions::DrawRankChance(int amount, Unit& unit, std::uint32_t effectType, ActiveEffect type,
                                      bool isOfWholeSkill) {
  float bonus = 0;
  if (const BattleActiveSkillEffectSet* set = SelectedEffectSet(unit))
    bonus = isOfWholeSkill ? RankRateOfSkill(unit, *set)
                           : AddedRankRate(unit, effectType, type, false) + AddedRankRate(unit, effectType, type, true);
  return unit.battle->random.DrawFloat() < RateOf(amount) + bonus;
}

float BattleConditions::AddedRankRate(Unit& unit, std::uint32_t effectType, ActiveEffect type, bool isAll) {
  if (!SelectedEffectSet(unit)) return 0;
  using enum EnumBattleEffectActiveSkillEffect;
  bool isUp = type == RANK_UP || type == ATTRIBUTE_RANK_UP || type == ATTRIBUTE_ATTACK_RANK_UP;
  if (!isUp && type != RANK_DOWN && type != ATTRIBUTE_RANK_DOWN) return 0;
  const BattleRankGrant& grant = isUp ? unit.UnitRankRate.ParamRankUpRate : unit.UnitRankRate.ParamRankDownRate;
  if (isAll) return grant.AddedRateOfAll();
  return type == RANK_UP || type == RANK_DOWN ? grant.AddedRateOf(static_cast<EnumParameterType>(effectType)) : 0;
}

bool BattleConditions::DrawAnomaly(const BattleConditionSet& conditionSet, const BattleConditionPackage& package,
                                   Unit& unit, Unit& actingUnit, EnumBattleTiming timing) {
  EnumBattleAnomaly anomaly = GrantedAnomalyWithPops(conditionSet, actingUnit, timing);
  return DrawAnomalyChance(RateOf(static_cast<int>(package.Amount)), anomaly, unit, actingUnit);
}

bool BattleConditions::DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& unit, Unit& actingUnit) {
  if (anomaly != EnumBattleAnomaly::NONE) {
    float byRule = unit.battle->questRule.AnomalyBonus(anomaly, unit.IsPlayerOrFriend());
    float added = actingUnit.AnomalyState.GrantRateOf(anomaly) + byRule;
    rate = (added + rate) * unit.AnomalyState.VulnerabilityTo(anomaly);
  }
  return unit.battle->random.DrawFloat() < rate;
}

EnumBattleAnomaly BattleConditions::GrantedAnomalyWithPops(const BattleConditionSet& conditionSet, Unit& unit,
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

bool BattleConditions::IsHpAbove(int amount, Unit& unit) { return CheckHpRate(unit, std::greater(), amount); }
bool BattleConditions::IsHpAtLeast(int amount, Unit& unit) { return CheckHpRate(unit, std::greater_equal(), amount); }
bool BattleConditions::IsHpAtMost(int amount, Unit& unit) { return CheckHpRate(unit, std::less_equal(), amount); }
bool BattleConditions::IsHpBelow(int amount, Unit& unit) { return CheckHpRate(unit, std::less(), amount); }

bool BattleConditions::IsHpWithin(int most, int least, Unit& unit) {
  if (unit.IsPlayerOrFriend())
    return PlayersHpAgainst(unit, std::less_equal(), most).Holds() &&
           PlayersHpAgainst(unit, std::greater_equal(), least).Holds();
  return EnemysHpAgainst(unit, std::less_equal(), most).Holds() &&
         EnemysHpAgainst(unit, std::greater_equal(), least).Holds();
}

bool BattleConditions::IsSpAbove(int amount, Unit& unit) { return unit.HeldSp() > amount; }
bool BattleConditions::IsSpAtLeast(int amount, Unit& unit) { return unit.HeldSp() >= amount; }
bool BattleConditions::IsSpAtMost(int amount, Unit& unit) { return unit.HeldSp() <= amount; }
bool BattleConditions::IsSpBelow(int amount, Unit& unit) { return unit.HeldSp() < amount; }

bool BattleConditions::HasAnyAnomaly(Unit& unit) { return unit.AnomalyState.HasAnomaly(); }

bool BattleConditions::HasAnomaly(EnumBattleAnomaly type, Unit& unit) {
  return unit.AnomalyState.HasAnomaly() && unit.AnomalyState.CurrentAnomaly() == type;
}

bool BattleConditions::HasAnomalyButMarking(Unit& unit) { return unit.AnomalyState.HasAnomalyButMarking(); }

bool BattleConditions::HasRankDown(EnumParameterType type, Unit& unit) {
  return SlotOf(type) < SlotOf(EnumParameterType::MAX) && unit.GetParamRank(type) < 0;
}

bool BattleConditions::IsRiderOfRole(EnumRoleType type, Unit& unit) {
  return !unit.IsMonsterOnly() && unit.RiderRoleType == type;
}

bool BattleConditions::IsTavrinOfRole(EnumRoleType type, Unit& unit) { return unit.TavrinRoleType == type; }

bool BattleConditions::IsTurnOdd(Unit& unit) { return BattleTurn(unit) % 2 != 0; }
bool BattleConditions::IsTurnAtMost(int amount, Unit& unit) { return BattleTurn(unit) <= amount; }

bool BattleConditions::IsTurnMultipleOf(int amount, Unit& unit) {
  return amount == 0 ? BattleTurn(unit) == 0 : BattleTurn(unit) % amount == 0;
}

bool BattleConditions::IsTurnBetween(int first, int last, Unit& unit) {
  return first <= BattleTurn(unit) && BattleTurn(unit) <= last;
}

bool BattleConditions::ActsFirst(Unit& unit) { return unit.UnitNo == unit.battle->units.GetFirstActionUnitNo(); }

bool BattleConditions::ActsLast(Unit& unit) { return unit.UnitNo == unit.battle->units.GetLastActionUnitNo(); }

bool BattleConditions::IsTargetOf(Unit& unit, Unit& actingUnit) {
  return std::ranges::count(actingUnit.Hits, unit.UnitNo, &HitTarget::UnitNo) > 0;
}

bool BattleConditions::IsTargetOfOpponent(Unit& unit, Unit& actingUnit) {
  return unit.IsPlayerOrFriend() != actingUnit.IsPlayerOrFriend() && IsTargetOf(unit, actingUnit);
}

bool BattleConditions::HasSkillAimedAt(EnumBattleSkillTarget type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Target == type;
}

bool BattleConditions::HasSkillOfAttribute(EnumAttribute type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Attribute == type;
}

bool BattleConditions::HasSkillOfType(EnumBattleSkillType type, Unit& unit) {
  constexpr auto BroadType = BattleActiveSkillBase::BroadTypeOf;
  return unit.ChosenSkill && BroadType(unit.ChosenSkill->SkillTypeMain) == BroadType(type);
}

bool BattleConditions::HasSkillOfCategory(ACTIVE_SKILL_CATEGORY type, Unit& unit) {
  return unit.ChosenSkill && BattleActiveSkillBase::SkillCategoryOf(unit.ChosenSkill->ActiveSkillType) == type;
}

bool BattleConditions::HasSkillOfRange(EnumBattleSkillRange type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->SkillRange == type;
}

bool BattleConditions::HitsWeakness(Unit& unit, Unit& targetUnit) {
  if (!unit.ChosenSkill) return false;
  EnumAttribute attribute = unit.ChosenSkill->Attribute;
  return targetUnit.AttributeResistance.GetAttributeWeakType(attribute, targetUnit.GetAttributeRank(attribute)) ==
         ATTRIBUTE_WEAK_TYPE::WEAK;
}

bool BattleConditions::HasCoverSkill(Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->HasEffect(ActiveEffect::COVER_GRANT);
}

}  // namespace velden
