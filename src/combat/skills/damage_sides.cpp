// Sums are floats: the order of their terms is part of the rules.
#include "combat/skills/damage_sides.h"

#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_unit.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/passive_effects.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

float DamageUpOf(const BaseBattleUnit& unit, const BaseBattleUnit& target, const ExtraAttack& attack) {
  const BattleQuestRuleController& rule = unit.battle->questRule;
  const BattleTowerBlessController& bless = unit.battle->towerBless;
  const QuestManager* quest = unit.battle->quest;
  bool side = unit.IsPlayerOrFriend();
  float sum = unit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::TYPE_ATTACK_DAMAGE_RATE);
  sum += bless.AttackBonus(side);
  if (side && quest) sum += quest->DamageBonusRate / 10000.0f;
  if (!attack.isSlipDamage) sum += rule.RangeBonus(attack.range, side);
  if (!attack.isSlipDamage) sum += bless.RangeBonus(attack.range, side);
  if (unit.RiderCategoryRecord) sum += bless.RoleBonus(unit.RiderRoleType, side);
  sum += bless.RoleBonus(unit.TavrinRoleType, side);
  if (attack.isSlipDamage) return sum;
  SKILL_STATUS againstAilment = BattleUnitSkillStatus::DamageUpStatusAgainst(target.AnomalyState.CurrentAnomaly());
  return sum + unit.SkillStatus.GetActiveRate(againstAilment);
}

float AttributeDamageUpOf(const BaseBattleUnit& unit, EnumAttribute attribute) {
  bool side = unit.IsPlayerOrFriend();
  float sum = unit.BattleDamageRate.GetAttributeDamageUpRate(attribute);
  sum += unit.battle->questRule.AttributeBonus(attribute, side);
  sum += unit.battle->towerBless.AttributeBonus(attribute, side);
  return sum;
}

float AnomalyDamageRateOf(const BattleUnitAnomalyState& state) {
  if (auto burn = state.GetAnomalyEffectParam(EnumBattleAnomaly::BURN, AnomalyParamIndex::PARAM2)) return RateOf(*burn);
  auto laceration = state.GetAnomalyEffectParam(EnumBattleAnomaly::LACERATION, AnomalyParamIndex::PARAM1);
  return laceration ? RateOf(*laceration) : 1;
}

float DamageDownOf(const BaseBattleUnit& unit, EnumAttribute attribute, EnumBattleSkillRange range) {
  const BattleUnitSkillStatus& status = unit.SkillStatus;
  float sum = unit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::TYPE_DEFENCE_DAMAGE_RATE);
  sum += status.GetActiveRate(SKILL_STATUS::DAMAGE_DOWN);
  if (range == EnumBattleSkillRange::LONG) sum += status.GetActiveRate(SKILL_STATUS::LONG_DAMAGE_DOWN);
  if (range == EnumBattleSkillRange::SHORT) sum += status.GetActiveRate(SKILL_STATUS::SHORT_DAMAGE_DOWN);
  return sum + status.GetAttrDamageCutValue(attribute) / 10000.0f;
}

}  // namespace

DamageCalcAttackUnit DamageCalcAttackUnit::Of(const BaseBattleUnit& attackUnit, const BaseBattleUnit& damageUnit,
                                              const BattleActiveSkillBase& skill) {
  auto power = static_cast<std::uint32_t>(std::clamp<std::int64_t>(skill.TotalPower(), 0, UINT32_MAX));
  return Of(attackUnit, damageUnit, {.power = power, .attribute = skill.Attribute, .range = skill.SkillRange});
}

DamageCalcAttackUnit DamageCalcAttackUnit::Of(const BaseBattleUnit& attackUnit, const BaseBattleUnit& damageUnit,
                                              const ExtraAttack& attack) {
  DamageCalcAttackUnit side{.unitAtkTag = static_cast<float>(attack.atk),
                            .skillPower = attack.power,
                            .attackAttribute = attack.attribute,
                            .damageup = DamageUpOf(attackUnit, damageUnit, attack),
                            .attributeDamageup = AttributeDamageUpOf(attackUnit, attack.attribute),
                            .specialParamUp = attackUnit.SpecialEffect.ParameterUpRate,
                            .specialDamageUp = attackUnit.SpecialEffect.DamageUpRate};
  if (attack.isSlipDamage) return side;

  side.unitAtkTag = static_cast<float>(attackUnit.ParamUnitAtk());
  side.atkRankRate = attackUnit.RankRateOf(EnumParameterType::ATTACK, attack.attribute);
  side.criticalPowAdjust =
      attackUnit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::TYPE_CRITICAL_DAMAGE_RATE);
  side.anomalyDamageRate = AnomalyDamageRateOf(attackUnit.AnomalyState);
  side.isPlayerOrFriend = attackUnit.IsPlayerOrFriend();
  side.unitIntTag = static_cast<float>(attackUnit.ParamUnitInt());
  side.intRankRate = attackUnit.RankRateOf(EnumParameterType::INTELLIGENCE);
  side.healRateUp = HealRateUpOf(attackUnit);
  const auto& charge = attackUnit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE);
  if (charge.IsActive) side.chargeAtkRate = std::max(0.0f, RateOf(charge.Param1));
  return side;
}

float DamageCalcAttackUnit::HealRateUpOf(const BaseBattleUnit& healer) {
  bool side = healer.IsPlayerOrFriend();
  float sum = healer.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::TYPE_RECOVER_ATTACK_RATE);
  sum += healer.battle->questRule.HealBonus(side);
  sum += healer.battle->towerBless.HealBonus(side);
  return sum;
}

DamageCalcDefenseUnit DamageCalcDefenseUnit::Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                                                EnumBattleSkillRange skillRange, bool isSlipDamage) {
  using enum BATTLE_DAMAGE_RATE_TYPE;
  const BattleUnitDamageRate& rates = targetUnit.BattleDamageRate;
  float intelligence = static_cast<float>(targetUnit.ParamUnitInt());
  float intRankRate = targetUnit.RankRateOf(EnumParameterType::INTELLIGENCE);
  int attributeRank = targetUnit.GetAttributeRank(attackAttribute);
  return {
      .unitDefTag = isSlipDamage ? intelligence : static_cast<float>(targetUnit.ParamUnitDef()),
      .defRankRate = isSlipDamage ? intRankRate : targetUnit.RankRateOf(EnumParameterType::DEFENSE),
      .damagedown = DamageDownOf(targetUnit, attackAttribute, skillRange),
      .attributeDamagedown = rates.GetAttributeDamageDownRate(attackAttribute),
      .criticalDamageUp = rates.GetDamageRate(TYPE_DEFENCE_CRITICAL_DAMAGE_RATE),
      .attrPow = targetUnit.AttributeResistance.GetResistanceRate(attackAttribute),
      .attrRankRate = BattleAttributeRank::GetRankRate(attackAttribute, attributeRank) / -100.0f,
      .unitIntTag = intelligence,
      .intRankRate = intRankRate,
      .healedRateUp = rates.GetDamageRate(TYPE_RECOVER_DAMAGE_RATE),
      .specialParamUp = targetUnit.SpecialEffect.ParameterUpRate,
      .isIgnoreAtkRank = !isSlipDamage && targetUnit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_RANK)};
}

}  // namespace velden
