// Effects on HP and SP, and on the power and the hits of a skill.
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/skills/tuning_assets.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

float PassiveHealRate(const BaseBattleUnit& healer, const BaseBattleUnit& healed) {
  float given = healer.CombatRates.GetRate(COMBAT_RATE::HEAL_GIVEN);
  float ofRule = healed.battle->questRules.HealBonus(healed.IsPlayerOrFriend());
  float received = healed.CombatRates.GetRate(COMBAT_RATE::HEAL_RECEIVED);
  return ((given + ofRule) + 1.0f) + received;
}

void RecordPassiveHeal(BaseBattleUnit& unit, int heal, int hitNo) {
  HpSpChange change{
      .Type = HpSpChange::TYPE::RECOVER_HP, .Value = heal, .Cause = HpSpChange::CAUSE::PASSIVE, .HitNo = hitNo};
  for (const auto& skill : unit.PassiveSkillList) {
    if (skill->HasEffect(EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP, /*onlyIfOn=*/true))
      change.ShowsPopOfHealed = true;
    else if (skill->HasEffect(EnumBattleEffectPassiveSkillEffect::HP_RECOVER_UP, /*onlyIfOn=*/true))
      change.ShowsPopOfHealer = true;
  }
  unit.HpSpChanges.push_back(change);
}

template <class PersonOrSpecies>
bool IsOfAttribute(const Ref<PersonOrSpecies>& row, EnumAttribute type) {
  return row && static_cast<EnumAttribute>(row->Attribute) == type;
}

}  // namespace

void SkillEffects::HealHp(int power, Unit& targetUnit, const Unit& healer, int hitNo) {
  TraceGrant(targetUnit);
  int heal = targetUnit.battle->damageCalculator.CalcHealHp(power, healer, targetUnit, /*isFixedValue=*/false);
  ShowPassivePop(targetUnit, EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
  targetUnit.HpSpChanges.push_back({.Type = HpSpChange::TYPE::RECOVER_HP, .Value = heal, .HitNo = hitNo});
}

void SkillEffects::HealRiderOfAttribute(int power, EnumAttribute type, Unit& targetUnit, const Unit& healer,
                                        int hitNo) {
  TraceGrant(targetUnit);
  if (HasRiderOfAttribute(type, targetUnit)) HealHp(power, targetUnit, healer, hitNo);
}

void SkillEffects::HealTavrinOfAttribute(int power, EnumAttribute type, Unit& targetUnit, const Unit& healer,
                                         int hitNo) {
  TraceGrant(targetUnit);
  if (IsEnumMember(type) && IsOfAttribute(targetUnit.TavrinSpecies, type)) HealHp(power, targetUnit, healer, hitNo);
}

void SkillEffects::HealByDamageDealt(int amount, Unit& unit) {
  TraceGrant(unit);
  std::int64_t total = 0;
  for (const Unit* target : unit.TargetUnitList)
    for (const ReceivedHit& hit : target->ReceivedHits) total += hit.damage;
  int heal = RoundUp((RateOf(amount) * static_cast<float>(total)) * PassiveHealRate(unit, unit));
  if (heal > 0) RecordPassiveHeal(unit, heal, 0);
}

void SkillEffects::HealFixedHp(int amount, const Unit& source, Unit& targetUnit) {
  TraceGrant(targetUnit);
  int heal = RoundUp(PassiveHealRate(source, targetUnit) * static_cast<float>(amount));
  RecordPassiveHeal(targetUnit, heal, static_cast<int>(targetUnit.HpSpChanges.size()));
}

void SkillEffects::DealFixedDamage(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.HpSpChanges.push_back({.Type = HpSpChange::TYPE::DAMAGE_HP, .Value = amount});
}

void SkillEffects::DealDamageByHpShare(int amount, Unit& unit, int hitNo) {
  TraceGrant(unit);
  int damage = RoundUp(RateOf(amount) * static_cast<float>(unit.Hp));
  unit.HpSpChanges.push_back({.Type = HpSpChange::TYPE::DAMAGE_HP, .Value = damage, .HitNo = hitNo});
}

void SkillEffects::RecoverSp(int amount, Unit& unit, int hitNo) {
  TraceGrant(unit);
  unit.HpSpChanges.push_back(
      {.Type = HpSpChange::TYPE::RECOVER_SP, .Value = Unit::ScaledSp(amount, 0), .HitNo = hitNo});
}

void SkillEffects::TakeSp(int amount, Unit& unit, int hitNo) {
  TraceGrant(unit);
  unit.HpSpChanges.push_back({.Type = HpSpChange::TYPE::DAMAGE_SP, .Value = amount, .HitNo = hitNo});
}

void SkillEffects::RecoverFixedSp(int amount, Unit& unit) {
  TraceGrant(unit);
  unit.HpSpChanges.push_back(
      {.Type = HpSpChange::TYPE::RECOVER_SP, .Value = amount, .Cause = HpSpChange::CAUSE::PASSIVE});
}

void SkillEffects::RecoverSpAsAttacker(int amount, Unit& unit) {
  TraceGrant(unit);
  RecoverFixedSp(amount, unit);
}

void SkillEffects::RecoverSpAsTarget(int amount, Unit& unit) {
  TraceGrant(unit);
  RecoverFixedSp(amount, unit);
}

void SkillEffects::RaiseSkillPower(int value, int maxValue, Unit& unit) {
  TraceGrant(unit);
  BattleActiveSkillBase* skill = unit.ChosenSkill;
  if (!skill) return;
  std::int64_t power = std::min<std::int64_t>(skill->TotalPower() + value, maxValue);
  skill->AddedPower = static_cast<int>(power - skill->Power);
}

void SkillEffects::SetPlainAttackHits(int amount, Unit& unit) {
  TraceGrant(unit);
  if (unit.PlainAttack) unit.PlainAttack->HitCount = amount;
}

void SkillEffects::ResetPlainAttackHits(Unit& unit) {
  TraceRemoval(unit);
  if (unit.PlainAttack) unit.PlainAttack->HitCount = 1;
}

void SkillEffects::SpendAllSpForPower(int type, Unit& unit) {
  TraceGrant(unit);
  int sp = unit.HeldSp();
  if (sp == 0) return;  // already spent for the first of several targets, which set the power for all
  if (const auto& coefs = unit.battle->units.PowerCoefs)
    unit.ChosenSkill->Power = RoundUp(coefs->PowerCoefFor(type - 1, sp) * static_cast<float>(sp));
  unit.SpendSp(sp);
}

bool SkillEffects::HasHitTarget(const Unit& unit) {
  return std::ranges::any_of(unit.TargetUnitList, [&](const Unit* target) { return WasHitBy(*target, unit); });
}

bool SkillEffects::HasRiderOfAttribute(EnumAttribute type, const Unit& targetUnit) {
  return IsEnumMember(type) && !targetUnit.IsMonsterOnly() && IsOfAttribute(targetUnit.RiderPerson, type);
}

bool SkillEffects::HasTavrinOfAttribute(EnumAttribute type, const Unit& targetUnit) {
  return !IsEnumMember(type) || IsOfAttribute(targetUnit.TavrinSpecies, type);
}

}  // namespace velden
