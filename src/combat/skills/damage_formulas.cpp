// The formulas of hits, damage and heals. Every operation is a float's, in the order written.
#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_unit.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

[[gnu::cold]] void WriteCalcStep(std::string& log, const char* name, float value) {
  log += Format("【{0}】 {1}\n", name, value).view();
}

// Adds a step of a calculation to its trace, and returns the step's value.
float CalcStep(std::string& log, const char* name, float value) {
  if (isBattleTraced) WriteCalcStep(log, name, value);
  return value;
}

float NotNegative(float value, const char* name) {
  if (value >= 0) return value;
  BATTLE_WARN("{0} がマイナス値になったため、0に変更しました", name);
  return 0;
}

float FromPercent(std::uint32_t percent) { return static_cast<float>(percent) / 100.0f; }

}  // namespace

HIT_RESULT DamageCalculator::DrawHitResult(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const {
  if (attacker.SkillStatus.IsActive(SKILL_STATUS::ALWAYS_HIT)) return HIT_RESULT::HIT;
  if (targetUnit.SkillStatus.IsActive(SKILL_STATUS::AVOID) && targetUnit.SkillStatus.DrawAvoidance())
    return HIT_RESULT::AVOID;

  float skillChance = attacker.ChosenSkill ? FromPercent(attacker.ChosenSkill->HitRate) : 1.0f;
  auto flashRate = attacker.AnomalyState.GetAnomalyEffectParam(EnumBattleAnomaly::FLASH, AnomalyParamIndex::PARAM1);
  float rate =
      NotNegative((skillChance * attacker.HitChanceRate()) * (flashRate ? RateOf(*flashRate) : 1.0f), "hitRate");
  float drawn = _battle.random.DrawFloat();  // for a sure hit too
  BATTLE_TRACE("【命中率】 {0} : {1}", rate, drawn);
  return drawn < rate || rate >= 1.0f ? HIT_RESULT::HIT : HIT_RESULT::MISS;
}

bool DamageCalculator::DrawCritical(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const {
  if (targetUnit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::NOT_CRITICAL)) return false;
  float skillChance = attacker.ChosenSkill ? FromPercent(attacker.ChosenSkill->CriticalRate) : 0.0f;
  float addedChance = attacker.CombatRates.GetRate(COMBAT_RATE::CRITICAL_CHANCE);
  auto soakingChance =
      targetUnit.AnomalyState.GetAnomalyEffectParam(EnumBattleAnomaly::SOAKING, AnomalyParamIndex::PARAM2);
  float rate =
      NotNegative(((skillChance + addedChance) + RateOf(soakingChance.value_or(0))) + _criticalCoef, "criticalRate");
  float drawn = _battle.random.DrawFloat();
  BATTLE_TRACE("【会心率】 {0} : {1}", rate, drawn);
  return drawn < rate;
}

DamageCalculator::CalcResult DamageCalculator::CalcDamage(const AttackSide& attacker, const DefenseSide& defender,
                                                          bool isCritical, bool isMemoryStone) const {
  CalcResult result;
  if (isBattleTraced) result.log = "【ダメージ計算】\n";
  auto step = [&](const char* name, float value) { return CalcStep(result.log, name, value); };
  const AttackSide& a = attacker;
  const DefenseSide& d = defender;
  float power = static_cast<float>(a.skillPower);

  float rank = d.ignoresRaisedAttack && a.attackRankRate > 1.0f ? 1.0f : a.attackRankRate;
  float attack = step("攻撃力", (a.attackBeforeRank * a.eventParamRate) * rank);
  float raw = step("素ダメージ", ((attack * _attackCoef) * (power / _powerCoef)) / _allCoef);
  float defense = step("防御力", (d.defenseBeforeRank * d.eventParamRate) * d.defenseRankRate);
  float coefficient = step("ダメージ係数", attack / ((defense + 1.0f) * _defenseCoef));
  float rated = step("割合ダメージ", raw * coefficient);
  rated = std::min(rated, step("割合ダメージの最大値", attack * (power / _maxPowerCoef)));

  float upDown = ((a.damageUp + (isCritical ? d.criticalDamageUp : 0.0f)) - d.damageDown) + 1.0f;
  upDown = (upDown + (a.attributeDamageUp - d.attributeDamageDown)) + a.powerChargeRate;
  upDown = step("ダメージアップダウン倍率", std::max(upDown, 0.0f));
  float attribute = step("属性ダメージ割合", d.attributeShare + d.resistanceRankRate);
  float critical = isCritical ? NotNegative((0.5f + a.criticalDamageBonus) + 1.0f, "criticalPow") : 1.0f;
  step("会心の倍率", critical);
  float drawn = _battle.random.DrawFloat(_randomMin, _randomMax);
  float damage = step("本ダメージ", ((((drawn * rated) * a.anomalyDamageRate) * upDown) * attribute) * critical);

  float upper = step("本ダメージ上限",
                     _maxDamageValueCoef * (((a.attackBeforeRank * _attackCoef) * (power / _powerCoef)) / _allCoef));
  if (damage > upper) {
    BATTLE_WARN("本ダメージが本ダメージ上限を超えました。\n{0} > {1}\n本ダメージを本ダメージ上限で上書きします。",
                damage, upper);
    damage = upper;
  }
  float lower = step("本ダメージ下限", rated * _minDamageValueCoef);  // beats the upper limit
  if (damage < lower) {
    BATTLE_WARN("本ダメージが本ダメージ下限を下回りました。\n{0} < {1}\n本ダメージを本ダメージ下限で上書きします。",
                damage, lower);
    damage = lower;
  }

  float combatPower = 1.0f;
  if (!_battle.hasRecommendedPower)
    combatPower = a.isPlayerOrFriend ? _weakerPartyDamageFactor : _strongerEnemyDamageFactor;
  float memoryStone = a.isPlayerOrFriend ? _battle.memoryStone.DamageFactor : 1.0f;
  if (isMemoryStone) memoryStone = 1.5f;
  float total = step("総合ダメージ", ((damage * combatPower) * memoryStone) * a.eventDamageRate);
  result.totalValue = std::max(RoundUp(total), 0);
  BATTLE_TRACE("{0}", result.log);
  return result;
}

// The maximum beats the minimum, and both hold for a fixed value too.
float DamageCalculator::LimitedHeal(float power, HealSide healer, HealSide healed, bool isFixedValue,
                                    std::string& log) const {
  if (isBattleTraced) log = "【HP回復計算】\n";
  auto step = [&](const char* name, float value) { return CalcStep(log, name, value); };
  float strength = power / _powerCoef;
  float ofHealer = step("自身回復威力", (healer.intelligence * _healerIntelligenceCoef) * strength);
  float ofHealed = step("対象回復威力", (healed.intelligence * _healedIntelligenceCoef) * strength);
  float heal = step("素の回復量", isFixedValue ? power : ofHealer + ofHealed);
  float least = step("最小保証回復値", power / _minHealCoef);
  float baseOfHealer =
      step("自身のベース回復威力", (healer.intelligenceBeforeRank * _healerIntelligenceCoef) * strength);
  float baseOfHealed =
      step("対象のベース回復威力", (healed.intelligenceBeforeRank * _healedIntelligenceCoef) * strength);
  float most = step("最大保証回復値", (baseOfHealer + baseOfHealed) * _maxHealValueCoef);
  return std::min(std::max(heal, least), most);
}

DamageCalculator::CalcResult DamageCalculator::CalcHealHp(std::uint32_t power, const AttackSide& healer,
                                                          const DefenseSide& healed, bool isFixedValue) const {
  auto sideOf = [](const auto& side) {
    return HealSide{(side.eventParamRate * side.intelligenceBeforeRank) * side.intelligenceRankRate,
                    side.intelligenceBeforeRank};
  };
  CalcResult result;
  float heal = LimitedHeal(static_cast<float>(power), sideOf(healer), sideOf(healed), isFixedValue, result.log);
  float total = CalcStep(result.log, "総合回復量", heal * ((1.0f + healer.healGivenUp) + healed.healReceivedUp));
  result.totalValue = RoundUp(NotNegative(total, "totalHeal"));
  BATTLE_TRACE("{0}", result.log);
  return result;
}

int DamageCalculator::CalcHealHp(std::uint32_t power, const BaseBattleUnit& healer, const BaseBattleUnit& healed,
                                 bool isFixedValue) const {
  auto sideOf = [](const BaseBattleUnit& unit) {
    return HealSide{static_cast<float>(unit.Intelligence()), static_cast<float>(unit.IntelligenceBeforeRank())};
  };
  std::string log;
  float heal = LimitedHeal(static_cast<float>(power), sideOf(healer), sideOf(healed), isFixedValue, log);
  float received = healed.CombatRates.GetRate(COMBAT_RATE::HEAL_RECEIVED);
  float given = AttackSide::HealGivenUpOf(healer);
  float total = CalcStep(log, "総合回復量", heal * (received + (given + 1.0f)));
  BATTLE_TRACE("{0}", log);
  return RoundUp(NotNegative(total, "totalHeal"));
}

}  // namespace velden
