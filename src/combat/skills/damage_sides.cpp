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
  bool isPlayerSide = unit.IsPlayerOrFriend();
  float sum = unit.CombatRates.GetRate(COMBAT_RATE::DAMAGE_DEALT);
  sum += bless.AttackBonus(isPlayerSide);
  if (isPlayerSide && quest) sum += quest->DamageBonusRate / 10000.0f;
  if (!attack.isSlipDamage) sum += rule.RangeBonus(attack.range, isPlayerSide);
  if (!attack.isSlipDamage) sum += bless.RangeBonus(attack.range, isPlayerSide);
  if (unit.RiderPerson) sum += bless.RoleBonus(unit.RiderRoleType, isPlayerSide);
  sum += bless.RoleBonus(unit.TavrinRoleType, isPlayerSide);
  if (attack.isSlipDamage) return sum;
  SKILL_STATUS againstAilment = BattleUnitSkillStatus::DamageUpStatusAgainst(target.AnomalyState.CurrentAnomaly());
  return sum + unit.SkillStatus.GetActiveRate(againstAilment);
}

float AttributeDamageUpOf(const BaseBattleUnit& unit, EnumAttribute attribute) {
  bool isPlayerSide = unit.IsPlayerOrFriend();
  float sum = unit.CombatRates.GetAttributeDamageUpRate(attribute);
  sum += unit.battle->questRules.AttributeBonus(attribute, isPlayerSide);
  sum += unit.battle->towerBlessings.AttributeBonus(attribute, isPlayerSide);
  return sum;
}

float AnomalyDamageRateOf(const BattleUnitAnomalyState& state) {
  auto burnRate = state.GetAnomalyEffectParam(EnumBattleAnomaly::BURN, AnomalyParamIndex::PARAM2);
  if (burnRate) return RateOf(*burnRate);
  auto lacerationRate = state.GetAnomalyEffectParam(EnumBattleAnomaly::LACERATION, AnomalyParamIndex::PARAM1);
  return lacerationRate ? RateOf(*lacerationRate) : 1;
}

float DamageDownOf(const BaseBattleUnit& unit, EnumAttribute attribute, EnumBattleSkillRange range) {
  const BattleUnitSkillStatus& status = unit.SkillStatus;
  float sum = unit.CombatRates.GetRate(COMBAT_RATE::DAMAGE_CUT);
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
  AttackSide side{.attackBeforeRank = static_cast<float>(attack.strength),
                  .skillPower = attack.power,
                  .attackAttribute = attack.attribute,
                  .damageUp = DamageUpOf(attacker, targetUnit, attack),
                  .attributeDamageUp = AttributeDamageUpOf(attacker, attack.attribute),
                  .eventParamRate = attacker.EventBonus.ParameterUpRate,
                  .eventDamageRate = attacker.EventBonus.DamageUpRate};
  if (attack.isSlipDamage) return side;

  side.attackBeforeRank = static_cast<float>(attacker.AttackBeforeRank());
  side.attackRankRate = attacker.RankRateOf(EnumParameterType::ATTACK, attack.attribute);
  side.criticalDamageBonus = attacker.CombatRates.GetRate(COMBAT_RATE::CRITICAL_DAMAGE_DEALT);
  side.anomalyDamageRate = AnomalyDamageRateOf(attacker.AnomalyState);
  side.isPlayerOrFriend = attacker.IsPlayerOrFriend();
  side.intelligenceBeforeRank = static_cast<float>(attacker.IntelligenceBeforeRank());
  side.intelligenceRankRate = attacker.RankRateOf(EnumParameterType::INTELLIGENCE);
  side.healGivenUp = HealGivenUpOf(attacker);
  const auto& charge = attacker.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE);
  if (charge.IsActive) side.powerChargeRate = std::max(0.0f, RateOf(charge.Param1));
  return side;
}

float AttackSide::HealGivenUpOf(const BaseBattleUnit& healer) {
  bool isPlayerSide = healer.IsPlayerOrFriend();
  float sum = healer.CombatRates.GetRate(COMBAT_RATE::HEAL_GIVEN);
  sum += healer.battle->questRules.HealBonus(isPlayerSide);
  sum += healer.battle->towerBlessings.HealBonus(isPlayerSide);
  return sum;
}

DefenseSide DefenseSide::Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                            EnumBattleSkillRange skillRange, bool isSlipDamage) {
  using enum COMBAT_RATE;
  const BattleUnitCombatRates& rates = targetUnit.CombatRates;
  float intelligence = static_cast<float>(targetUnit.IntelligenceBeforeRank());
  float intelligenceRankRate = targetUnit.RankRateOf(EnumParameterType::INTELLIGENCE);
  int attributeRank = targetUnit.GetResistanceRank(attackAttribute);
  return {.defenseBeforeRank = isSlipDamage ? intelligence : static_cast<float>(targetUnit.DefenseBeforeRank()),
          .defenseRankRate = isSlipDamage ? intelligenceRankRate : targetUnit.RankRateOf(EnumParameterType::DEFENSE),
          .damageDown = DamageDownOf(targetUnit, attackAttribute, skillRange),
          .attributeDamageDown = rates.GetAttributeDamageDownRate(attackAttribute),
          .criticalDamageUp = rates.GetRate(CRITICAL_DAMAGE_TAKEN),
          .attributeShare = targetUnit.AttributeResistance.DamageFactor(attackAttribute),
          .resistanceRankRate = ResistanceRankRates::GetRankRate(attackAttribute, attributeRank) / -100.0f,
          .intelligenceBeforeRank = intelligence,
          .intelligenceRankRate = intelligenceRankRate,
          .healReceivedUp = rates.GetRate(HEAL_RECEIVED),
          .eventParamRate = targetUnit.EventBonus.ParameterUpRate,
          .ignoresRaisedAttack =
              !isSlipDamage && targetUnit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_RANK)};
}

}  // namespace velden
