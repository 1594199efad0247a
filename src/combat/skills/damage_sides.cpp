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
  float sum = unit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT);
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
  float sum = unit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_CUT);
  sum += status.GetActiveRate(SKILL_STATUS::DAMAGE_DOWN);
  if (range == EnumBattleSkillRange::LONG) sum += status.GetActiveRate(SKILL_STATUS::LONG_DAMAGE_DOWN);
  if (range == EnumBattleSkillRange::SHORT) sum += status.GetActiveRate(SKILL_STATUS::SHORT_DAMAGE_DOWN);
  return sum + status.AttributeDamageCut(attribute) / 10000.0f;
}

}  // namespace

AttackSide AttackSide::Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                          const BattleActiveSkillBase& skill) {
  auto power = static_cast<std::uint32_t>(std::clamp<std::int64_t>(skill.TotalPower(), 0, UINT32_MAX));
  return Of(attacker, targetUnit, {.power = power, .attribute = skill.Attribute, .range = skill.SkillRange});
}

AttackSide AttackSide::Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, const ExtraAttack& attack) {
  AttackSide side{.unitAttack = static_cast<float>(attack.atk),
                  .skillPower = attack.power,
                  .attackAttribute = attack.attribute,
                  .damageUp = DamageUpOf(attacker, targetUnit, attack),
                  .attributeDamageUp = AttributeDamageUpOf(attacker, attack.attribute),
                  .specialParamUp = attacker.EventBonus.ParameterUpRate,
                  .specialDamageUp = attacker.EventBonus.DamageUpRate};
  if (attack.isSlipDamage) return side;

  side.unitAttack = static_cast<float>(attacker.UnitAttack());
  side.atkRankRate = attacker.RankRateOf(EnumParameterType::ATTACK, attack.attribute);
  side.criticalPowAdjust = attacker.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_DEALT);
  side.anomalyDamageRate = AnomalyDamageRateOf(attacker.AnomalyState);
  side.isPlayerOrFriend = attacker.IsPlayerOrFriend();
  side.unitIntelligence = static_cast<float>(attacker.UnitIntelligence());
  side.intRankRate = attacker.RankRateOf(EnumParameterType::INTELLIGENCE);
  side.healRateUp = HealRateUpOf(attacker);
  const auto& charge = attacker.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE);
  if (charge.IsActive) side.chargeAtkRate = std::max(0.0f, RateOf(charge.Param1));
  return side;
}

float AttackSide::HealRateUpOf(const BaseBattleUnit& healer) {
  bool side = healer.IsPlayerOrFriend();
  float sum = healer.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN);
  sum += healer.battle->questRule.HealBonus(side);
  sum += healer.battle->towerBless.HealBonus(side);
  return sum;
}

DefenseSide DefenseSide::Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                            EnumBattleSkillRange skillRange, bool isSlipDamage) {
  using enum BATTLE_DAMAGE_RATE_TYPE;
  const BattleUnitDamageRate& rates = targetUnit.BattleDamageRate;
  float intelligence = static_cast<float>(targetUnit.UnitIntelligence());
  float intRankRate = targetUnit.RankRateOf(EnumParameterType::INTELLIGENCE);
  int attributeRank = targetUnit.GetAttributeRank(attackAttribute);
  return {.unitDefense = isSlipDamage ? intelligence : static_cast<float>(targetUnit.UnitDefense()),
          .defRankRate = isSlipDamage ? intRankRate : targetUnit.RankRateOf(EnumParameterType::DEFENSE),
          .damageDown = DamageDownOf(targetUnit, attackAttribute, skillRange),
          .attributeDamageDown = rates.GetAttributeDamageDownRate(attackAttribute),
          .criticalDamageUp = rates.GetDamageRate(CRITICAL_DAMAGE_TAKEN),
          .attributeShare = targetUnit.AttributeResistance.DamageShareOf(attackAttribute),
          .attrRankRate = BattleAttributeRank::GetRankRate(attackAttribute, attributeRank) / -100.0f,
          .unitIntelligence = intelligence,
          .intRankRate = intRankRate,
          .healedRateUp = rates.GetDamageRate(HEAL_RECEIVED),
          .specialParamUp = targetUnit.EventBonus.ParameterUpRate,
          .ignoresRaisedAttack =
              !isSlipDamage && targetUnit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_RANK)};
}

}  // namespace velden
