// The calculator's set-up, and the course of one hit. Its formulas are in damage_formulas.cpp.
#include "combat/skills/damage_calculator.h"

#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/tuning_assets.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "master/battle/passive_effects.h"
#include "master/system/constants.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

bool HasMetalBody(const BaseBattleUnit& unit) {
  return unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::METAL_BODY);
}

int DamageOnMetalBody(const BaseBattleUnit& unit) {
  ShowPopWithDamage(unit, EnumBattleEffectPassiveSkillEffect::DAMAGE_ONE_BUT_CRITICAL);
  return 1;
}

void ShowPopOfIgnoredRank(const AttackSide& attack, const DefenseSide& defense, const BaseBattleUnit& target) {
  if (defense.ignoresRaisedAttack && attack.attackRankRate > 1.0f)
    ShowSpecialPopWithDamage(target, EnumBattleEffectPassiveSkillEffect::IGNORE_RANK);
}

// Draws the results of the effects on those whom the skill hits: of all effects, or only of those with that target.
void RecordEffectsOfHit(BaseBattleUnit& attacker, BaseBattleUnit& target, const PlannedHit& hit, bool isHit,
                        bool allEffectsFollowHits) {
  const SkillSideEffects& effects = *attacker.ChosenSkill->Effects;
  BattleUnits& units = attacker.battle->units;
  if (isHit && allEffectsFollowHits) {
    units.DrawEffectResults(attacker, target, effects, hit);
    return;
  }
  const ActiveEffectList& set = effects.AfterDamage;
  for (std::size_t i = 0; i < set.Effects.size(); ++i) {
    const ActiveEffect& effect = set.Effects[i];
    if (!allEffectsFollowHits && effect.Target != EnumBattleActiveSkillEffectTarget::SKILL_TARGET) continue;
    if (isHit)
      units.DrawEffectResult(attacker, target, effect, set.ConditionSetList[i], hit);
    else
      target.EffectResults.push_back({&effect, EFFECT_OUTCOME::MISS});
  }
}

}  // namespace

void DamageCalculator::LoadCoefs() {
  using enum EnumConfig;
  const std::pair<EnumConfig, float&> coefs[] = {{COMBAT_POWER_DAMAGE_BONUS, _weakerPartyDamageFactor},
                                                 {COMBAT_POWER_DAMAGED_BONUS, _strongerEnemyDamageFactor},
                                                 {ATTACK_COEF, _attackCoef},
                                                 {POWER_COEF, _powerCoef},
                                                 {ALL_COEF, _allCoef},
                                                 {GUARD_COEF, _defenseCoef},
                                                 {POWER_MAX_COEF, _maxPowerCoef},
                                                 {RANDOM_MIN, _randomMin},
                                                 {RANDOM_MAX, _randomMax},
                                                 {SELF_INT_COEF, _healerIntelligenceCoef},
                                                 {HEAL_INT_COEF, _healedIntelligenceCoef},
                                                 {MIN_HEAL_COEF, _minHealCoef},
                                                 {CRITICAL_COEF, _criticalCoef},
                                                 {MAX_DAMAGE_VALUE_COEF, _maxDamageValueCoef},
                                                 {MIN_DAMAGE_VALUE_COEF, _minDamageValueCoef},
                                                 {MAX_HEAL_VALUE_COEF, _maxHealValueCoef}};
  for (const auto& [key, coef] : coefs)
    if (auto row = MasterConfig::Instance().Get(static_cast<std::uint32_t>(key)))
      coef = static_cast<float>(row->Value) / 100.0f;
  if (_battle.isTutorial) _criticalCoef = 0;
}

Task DamageCalculator::LoadLimitSettingAsset() {
  _battleLimitSettingAsset = co_await ResourceLoading::Load<BattleLimitSettingAsset>(BattleLimitSettingAsset::Path);
}

void DamageCalculator::CalcHit(BaseBattleUnit& attacker, const PlannedHit& hit,
                               EnumBattleActiveSkillEffectTarget effectTarget) const {
  using enum EnumBattleActiveSkillEffectTarget;
  BaseBattleUnit& target = *_battle.units.GetBattleUnit(hit.UnitNo);
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  ReceivedHit result{.attackerNo = attacker.UnitNo,
                     .hpBefore = target.Hp,
                     .hitNo = hit.HitNo,
                     .skillTypeMain = skill.SkillTypeMain,
                     .skillTypeSub = skill.SkillTypeSub,
                     .skillRange = skill.SkillRange,
                     .skillAttribute = skill.Attribute,
                     .skillCategory = BattleActiveSkillBase::SkillCategoryOf(skill.ActiveSkillType),
                     .hitResult = HIT_RESULT::HIT,
                     .eventRate = attacker.EventBonus.DamageUpRate};
  switch (skill.SkillTypeMain) {
    case EnumBattleSkillType::DAMAGE:
      CalcSkillDamage(attacker, target, result);
      break;
    case EnumBattleSkillType::HEAL:
      CalcSkillHeal(attacker, target, result);
      break;
    case EnumBattleSkillType::BUFF:
    case EnumBattleSkillType::DEBUFF:
      break;
    default:
      BATTLE_WARN("===ダメージ計算でも回復量計算でもない===");
  }

  if (skill.Effects && (effectTarget == SKILL_TARGET || effectTarget == SET_TARGET))
    RecordEffectsOfHit(attacker, target, hit, result.isHit(), /*allEffectsFollowHits=*/effectTarget == SKILL_TARGET);
  CountDamage(attacker, target, result.damage);
  _battle.missions.AddHealReceived(target, result.recover);
  target.ReceivedHits.push_back(result);
}

void DamageCalculator::CalcSkillDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                                       ReceivedHit& result) const {
  result.hitResult = DrawHitResult(attacker, targetUnit);
  if (!result.isHit()) return;
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  result.weakType = targetUnit.WeaknessTo(skill.Attribute);
  bool isCritical = DrawCritical(attacker, targetUnit);
  if (!isCritical && HasMetalBody(targetUnit)) {
    result.damage = DamageOnMetalBody(targetUnit);
    return;
  }
  auto attack = AttackSide::Of(attacker, targetUnit, skill);
  auto defense = DefenseSide::Of(targetUnit, skill.Attribute, skill.SkillRange, /*isSlipDamage=*/false);
  TraceExceededLimits(attacker, targetUnit);
  ShowPopOfIgnoredRank(attack, defense, targetUnit);
  result.damage = CalcDamage(attack, defense, isCritical).totalValue;
  if (isCritical) result.hitResult = HIT_RESULT::HIT | HIT_RESULT::CRITICAL;
}

void DamageCalculator::CalcSkillHeal(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                                     ReceivedHit& result) const {
  BATTLE_TRACE("===回復量計算 開始===");
  if (targetUnit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) {
    result.hitResult = HIT_RESULT::GUARD;
    return;
  }
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  if (skill.TotalPower() < 1) {
    BATTLE_WARN("回復技の威力が0以下に設定されています");
    return;
  }
  auto healer = AttackSide::Of(attacker, targetUnit, skill);
  auto healed = DefenseSide::Of(targetUnit, skill.Attribute, skill.SkillRange, /*isSlipDamage=*/false);
  TraceExceededLimits(attacker, targetUnit);
  result.recover = CalcHealHp(healer.skillPower, healer, healed, /*isFixedValue=*/false).totalValue;
  result.showsPopOfHealed =
      healed.healReceivedUp > 0 && targetUnit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
}

void DamageCalculator::TraceExceededLimits(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const {
  if (!isBattleTraced || !_battleLimitSettingAsset) return;
  _battleLimitSettingAsset->WarnAboutAttacker(attacker);
  _battleLimitSettingAsset->WarnAboutDefender(targetUnit);
}

DamageCalculator::CalcResult DamageCalculator::CalcExtraDamage(const BaseBattleUnit& attacker,
                                                               const BaseBattleUnit& targetUnit,
                                                               const ExtraAttack& attack) const {
  if (HasMetalBody(targetUnit)) return {.totalValue = DamageOnMetalBody(targetUnit)};
  auto side = AttackSide::Of(attacker, targetUnit, attack);
  auto defense = DefenseSide::Of(targetUnit, attack.attribute, attack.range, attack.isSlipDamage);
  ShowPopOfIgnoredRank(side, defense, targetUnit);
  return CalcDamage(side, defense, /*isCritical=*/false);
}

void DamageCalculator::CountDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                                   std::uint32_t damage) const {
  BattleMissions& missions = _battle.missions;
  missions.AddDamageDealt(attacker, damage);
  missions.AddDamageTaken(targetUnit, damage);
  std::uint32_t& largest = targetUnit.IsPlayerOrFriend() ? missions.MostDamageTaken : missions.MostDamageDealt;
  largest = std::max(largest, damage);
}

}  // namespace velden
