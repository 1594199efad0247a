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
  const BattleQuestRules& rule = unit.battle->questRules;
  const BattleTowerBlessings& bless = unit.battle->towerBlessings;
  const QuestManager* quest = unit.battle->quest;
  bool isPlayer = unit.IsPlayerOrFriend();
  float sum = unit.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::DAMAGE_DEALT);
  sum += bless.AttackBonus(isPlayer);
  if (isPlayer && quest) sum += quest->DamageBonusRate / 10000.0f;
  if (!attack.isSlipDamage) sum += rule.RangeBonus(attack.range, isPlayer);
  if (!attack.isSlipDamage) sum += bless.RangeBonus(attack.range, isPlayer);
  if (unit.RiderCategoryRecord) sum += bless.RoleBonus(unit.RiderRoleType, isPlayer);
  sum += bless.RoleBonus(unit.TavrinRoleType, isPlayer);
  if (attack.isSlipDamage) return sum;
  SKILL_STATUS againstAilment = BattleUnitSkillStatus::DamageUpStatusAgainst(target.AnomalyState.CurrentAnomaly());
  return sum + unit.SkillStatus.GetActiveRate(againstAilment);
}

float AttributeDamageUpOf(const BaseBattleUnit& unit, EnumAttribute attribute) {
  bool isPlayer = unit.IsPlayerOrFriend();
  float sum = unit.BattleDamageRate.GetAttributeDamageUpRate(attribute);
  sum += unit.battle->questRules.AttributeBonus(attribute, isPlayer);
  sum += unit.battle->towerBlessings.AttributeBonus(attribute, isPlayer);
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
                  .eventParamRate = attacker.EventBonus.ParameterUpRate,
                  .eventDamageRate = attacker.EventBonus.DamageUpRate};
  if (attack.isSlipDamage) return side;

  side.unitAttack = static_cast<float>(attacker.UnitAttack());
  side.atkRankRate = attacker.RankRateOf(EnumParameterType::ATTACK, attack.attribute);
  side.criticalDamageBonus = attacker.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::CRITICAL_DAMAGE_DEALT);
  side.anomalyDamageRate = AnomalyDamageRateOf(attacker.AnomalyState);
  side.isPlayerOrFriend = attacker.IsPlayerOrFriend();
  side.unitIntelligence = static_cast<float>(attacker.UnitIntelligence());
  side.intRankRate = attacker.RankRateOf(EnumParameterType::INTELLIGENCE);
  side.healGivenUp = HealGivenUpOf(attacker);
  const auto& charge = attacker.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE);
  if (charge.IsActive) side.chargeAtkRate = std::max(0.0f, RateOf(charge.Param1));
  return side;
}

float AttackSide::HealGivenUpOf(const BaseBattleUnit& healer) {
  bool isPlayer = healer.IsPlayerOrFriend();
  float sum = healer.BattleDamageRate.GetDamageRate(BATTLE_DAMAGE_RATE_TYPE::HEAL_GIVEN);
  sum += healer.battle->questRules.HealBonus(isPlayer);
  sum += healer.battle->towerBlessings.HealBonus(isPlayer);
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
          .healReceivedUp = rates.GetDamageRate(HEAL_RECEIVED),
          .eventParamRate = targetUnit.EventBonus.ParameterUpRate,
          .ignoresRaisedAttack =
              !isSlipDamage && targetUnit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_RANK)};
}

}  // namespace velden
