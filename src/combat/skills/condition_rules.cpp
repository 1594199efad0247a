#include "combat/skills/condition_rules.h"

#include <functional>

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/hp_comparison.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

int BattleTurn(const BaseBattleUnit& unit) { return unit.battle->turns.Turn; }

template <class Compare>
HpComparison<float> ExactHpComparison(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpRatio(), RateOf(amount), [](float rate, float bound) { return Compare()(rate, bound); }};
}

template <class Compare>
HpComparison<int> PercentHpComparison(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpPercent() * BattleCommon::AmountPerPercent, amount,
          [](int rate, int bound) { return Compare()(rate, bound); }};
}

template <class Compare>
bool CheckHp(const BaseBattleUnit& unit, Compare compare, int amount, bool isExact) {
  return isExact ? ExactHpComparison(unit, compare, amount).Holds()
                 : PercentHpComparison(unit, compare, amount).Holds();
}

// Full HP is judged exactly for an enemy too.
template <class Compare>
bool CheckHpRate(const BaseBattleUnit& unit, Compare compare, int amount) {
  return CheckHp(unit, compare, amount, unit.IsPlayerOrFriend() || amount == BattleCommon::WholeAmount);
}

const ActiveEffectList* ChosenEffectSet(const BaseBattleUnit& unit) {
  const BattleActiveSkillBase* skill = unit.ChosenSkill;
  return skill && skill->Effects ? &skill->Effects->AfterDamage : nullptr;
}

// What the unit's passive skills add to the one chance of a whole skill.
float AddedChanceOfSkill(const BaseBattleUnit& unit, const ActiveEffectList& set) {
  using enum EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  float bonus = 0;
  auto addEach = [&](Passive passive, EnumBattleEffectActiveSkillEffect kind) {
    if (!unit.HasBeforeDamagePassive(passive)) return;
    for (const auto& effect : set.Effects)
      if (effect.Kind == kind) bonus += ConditionRules::AddedChanceOfRank(unit, effect.Subject, kind);
  };
  auto addOnce = [&](Passive passive, std::initializer_list<EnumBattleEffectActiveSkillEffect> kinds) {
    if (!unit.HasBeforeDamagePassive(passive)) return;
    auto first = std::ranges::find_first_of(set.Effects, kinds, {}, &ActiveEffect::Kind);
    if (first != set.Effects.end()) bonus += ConditionRules::AddedChanceOfEveryRank(unit, first->Kind);
  };
  addEach(Passive::RANK_UP_RATE_UP, RANK_UP);
  addEach(Passive::RANK_DOWN_RATE_UP, RANK_DOWN);
  addOnce(Passive::ALL_RANK_UP_RATE_UP, {RANK_UP, ATTRIBUTE_RANK_UP, ATTRIBUTE_ATTACK_RANK_UP});
  addOnce(Passive::ALL_RANK_DOWN_RATE_UP, {RANK_DOWN, ATTRIBUTE_RANK_DOWN});
  return bonus;
}

}  // namespace

bool ConditionRules::DrawChance(int amount, Unit& unit) { return unit.battle->random.DrawFloat() < RateOf(amount); }

bool ConditionRules::DrawRankChance(int amount, Unit& unit, std::uint32_t subject, EffectKind kind,
                                    bool isOfWholeSkill) {
  float bonus = 0;
  if (const ActiveEffectList* set = ChosenEffectSet(unit))
    bonus = isOfWholeSkill ? AddedChanceOfSkill(unit, *set)
                           : AddedChanceOfRank(unit, subject, kind) + AddedChanceOfEveryRank(unit, kind);
  return unit.battle->random.DrawFloat() < RateOf(amount) + bonus;
}

float ConditionRules::AddedChanceOfRank(Unit& unit, std::uint32_t subject, EffectKind kind) {
  if (!ChosenEffectSet(unit)) return 0;
  auto type = static_cast<EnumParameterType>(subject);
  if (kind == EffectKind::RANK_UP) return unit.RankChances.RankUps.AddedChanceOf(type);
  return kind == EffectKind::RANK_DOWN ? unit.RankChances.RankDowns.AddedChanceOf(type) : 0;
}

float ConditionRules::AddedChanceOfEveryRank(Unit& unit, EffectKind kind) {
  if (!ChosenEffectSet(unit)) return 0;
  using enum EnumBattleEffectActiveSkillEffect;
  if (kind == RANK_UP || kind == ATTRIBUTE_RANK_UP || kind == ATTRIBUTE_ATTACK_RANK_UP)
    return unit.RankChances.RankUps.AddedChanceOfAll();
  return kind == RANK_DOWN || kind == ATTRIBUTE_RANK_DOWN ? unit.RankChances.RankDowns.AddedChanceOfAll() : 0;
}

bool ConditionRules::DrawAnomaly(const BattleConditionSet& conditionSet, const BattleCondition& condition,
                                 Unit& receiver, Unit& inflicter, EnumBattleTiming timing) {
  EnumBattleAnomaly anomaly = GrantedAnomalyShowingPops(conditionSet, inflicter, timing);
  return DrawAnomalyChance(RateOf(static_cast<int>(condition.Amount)), anomaly, receiver, inflicter);
}

bool ConditionRules::DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& receiver, Unit& inflicter) {
  if (anomaly != EnumBattleAnomaly::NONE) {
    float byRule = receiver.battle->questRules.AnomalyBonus(anomaly, receiver.IsPlayerOrFriend());
    float added = inflicter.AnomalyState.AddedInflictChance(anomaly) + byRule;
    rate = (added + rate) * receiver.AnomalyState.VulnerabilityTo(anomaly);
  }
  return receiver.battle->random.DrawFloat() < rate;
}

EnumBattleAnomaly ConditionRules::GrantedAnomalyShowingPops(const BattleConditionSet& conditionSet, Unit& inflicter,
                                                            EnumBattleTiming timing) {
  std::uint32_t anomaly = 0;
  if (conditionSet.GuardedActiveEffects) {
    for (const auto& effect : conditionSet.GuardedActiveEffects->Effects)
      if (effect.Kind == EffectKind::ANOMALY_GRANT) anomaly = effect.Subject;
  } else if (conditionSet.GuardedPassiveEffects && timing == EnumBattleTiming::AFTER_DAMAGE &&
             std::ranges::any_of(inflicter.ReceivedHits, &ReceivedHit::isDamageSkillHit)) {
    using enum EnumBattleEffectPassiveSkillEffect;
    bool isFound = false;
    for (const auto& effect : conditionSet.GuardedPassiveEffects->Effects) {
      if (effect.Kind != COUNTER_ANOMALY_GRANT) continue;
      isFound = true;
      anomaly = effect.Subject;
      ShowPassivePop(inflicter, ANOMALY_GRANT_RATE_UP, static_cast<int>(anomaly));
    }
    if (isFound) ShowPassivePop(inflicter, ALL_ANOMALY_GRANT_RATE_UP);
  }
  return static_cast<EnumBattleAnomaly>(anomaly);
}

bool ConditionRules::IsHpAbove(int amount, Unit& unit) { return CheckHpRate(unit, std::greater(), amount); }
bool ConditionRules::IsHpAtLeast(int amount, Unit& unit) { return CheckHpRate(unit, std::greater_equal(), amount); }
bool ConditionRules::IsHpAtMost(int amount, Unit& unit) { return CheckHpRate(unit, std::less_equal(), amount); }
bool ConditionRules::IsHpBelow(int amount, Unit& unit) { return CheckHpRate(unit, std::less(), amount); }

bool ConditionRules::IsHpBetween(int least, int most, Unit& unit) {
  bool isExact = unit.IsPlayerOrFriend();
  return CheckHp(unit, std::greater_equal(), least, isExact) && CheckHp(unit, std::less_equal(), most, isExact);
}

bool ConditionRules::IsSpAbove(int amount, Unit& unit) { return unit.HeldSp() > amount; }
bool ConditionRules::IsSpAtLeast(int amount, Unit& unit) { return unit.HeldSp() >= amount; }
bool ConditionRules::IsSpAtMost(int amount, Unit& unit) { return unit.HeldSp() <= amount; }
bool ConditionRules::IsSpBelow(int amount, Unit& unit) { return unit.HeldSp() < amount; }

bool ConditionRules::HasAnyAnomaly(Unit& unit) { return unit.AnomalyState.HasAnomaly(); }

bool ConditionRules::HasAnomaly(EnumBattleAnomaly type, Unit& unit) {
  return unit.AnomalyState.HasAnomaly() && unit.AnomalyState.CurrentAnomaly() == type;
}

bool ConditionRules::HasAnomalyButMarking(Unit& unit) { return unit.AnomalyState.HasAnomalyButMarking(); }

bool ConditionRules::HasRankDown(EnumParameterType type, Unit& unit) {
  return SlotOf(type) < SlotOf(EnumParameterType::MAX) && unit.GetParamRank(type) < 0;
}

bool ConditionRules::IsRiderOfRole(EnumRoleType type, Unit& unit) {
  return !unit.IsMonsterOnly() && unit.RiderRoleType == type;
}

bool ConditionRules::IsTavrinOfRole(EnumRoleType type, Unit& unit) { return unit.TavrinRoleType == type; }

bool ConditionRules::IsTurnOdd(Unit& unit) { return BattleTurn(unit) % 2 != 0; }
bool ConditionRules::IsTurnAtMost(int amount, Unit& unit) { return BattleTurn(unit) <= amount; }

bool ConditionRules::IsTurnMultipleOf(int amount, Unit& unit) {
  return amount == 0 ? BattleTurn(unit) == 0 : BattleTurn(unit) % amount == 0;
}

bool ConditionRules::IsTurnBetween(int first, int last, Unit& unit) {
  return first <= BattleTurn(unit) && BattleTurn(unit) <= last;
}

bool ConditionRules::ActsFirst(Unit& unit) { return unit.UnitNo == unit.battle->units.FirstUnitNoInOrder(); }

bool ConditionRules::ActsLast(Unit& unit) { return unit.UnitNo == unit.battle->units.LastUnitNoInOrder(); }

bool ConditionRules::IsTargetOf(Unit& unit, Unit& actingUnit) {
  return std::ranges::count(actingUnit.Hits, unit.UnitNo, &PlannedHit::UnitNo) > 0;
}

bool ConditionRules::IsTargetOfOpponent(Unit& unit, Unit& actingUnit) {
  return unit.IsPlayerOrFriend() != actingUnit.IsPlayerOrFriend() && IsTargetOf(unit, actingUnit);
}

bool ConditionRules::HasSkillAimedAt(EnumBattleSkillTarget type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Target == type;
}

bool ConditionRules::HasSkillOfAttribute(EnumAttribute type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->Attribute == type;
}

bool ConditionRules::HasSkillOfType(EnumBattleSkillType type, Unit& unit) {
  constexpr auto BroadType = BattleActiveSkillBase::BroadTypeOf;
  return unit.ChosenSkill && BroadType(unit.ChosenSkill->SkillTypeMain) == BroadType(type);
}

bool ConditionRules::HasSkillOfCategory(ACTIVE_SKILL_CATEGORY type, Unit& unit) {
  return unit.ChosenSkill && BattleActiveSkillBase::SkillCategoryOf(unit.ChosenSkill->ActiveSkillType) == type;
}

bool ConditionRules::HasSkillOfRange(EnumBattleSkillRange type, Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->SkillRange == type;
}

bool ConditionRules::HitsWeakness(Unit& unit, Unit& targetUnit) {
  return unit.ChosenSkill && targetUnit.WeaknessTo(unit.ChosenSkill->Attribute) == ATTRIBUTE_WEAK_TYPE::WEAK;
}

bool ConditionRules::HasCoverSkill(Unit& unit) {
  return unit.ChosenSkill && unit.ChosenSkill->HasEffect(EffectKind::COVER_GRANT);
}

}  // namespace velden
