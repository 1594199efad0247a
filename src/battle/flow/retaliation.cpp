// How units step in and strike back: the lines of covers, reflections and counter attacks.
#include <functional>

#include "battle/flow/action_steps.h"
#include "battle/flow/attack.h"
#include "battle/flow/bare_attack.h"
#include "battle/flow/damage_shots.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_queue.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

// In the order of the turn; units without a place in it come last.
BaseBattleUnit* FirstToRetaliate(const BattleUnits& units, bool (BaseBattleUnit::*isArmed)() const) {
  BaseBattleUnit* any = FirstUnitWhere(units.AllUnitList, std::mem_fn(isArmed));
  if (!any) return nullptr;
  for (int unitNo : units.OrderOfTurn)
    if (BaseBattleUnit* unit = units.GetBattleUnit(unitNo); unit && (unit->*isArmed)()) return unit;
  return any;
}

void AnnounceRetaliation(const BaseBattleUnit& unit, BattleAnnouncement key) {
  if (unit.IsEnemy()) ShowCue(cue::Shot{SHOT_TYPE::SKILL_ACTIVATE, unit.PosNo});
  ShowCue(cue::UnitLine{key, &unit});
}

// The shot of whichever of the two is on the player's side.
cue::Shot ShotOfRetaliation(const BaseBattleUnit& unit, int targetNo) {
  const BaseBattleUnit* target = unit.battle->units.GetBattleUnit(targetNo);
  return {SHOT_TYPE::ATTACK, unit.IsEnemy() && target ? target->PosNo : unit.PosNo};
}

}  // namespace

auto BattleAttack::GetCoversOfAttack() const -> Covers {
  const BaseBattleUnit& attacker = *_course.attacker;
  bool isIgnored = attacker.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_COVER);
  if (attacker.ChosenSkill->Target == EnumBattleSkillTarget::ENEMY_ONE)
    return {{isIgnored ? attacker.IgnoredCovererNo : attacker.ChosenTargetNo, isIgnored}};
  Covers covers;
  for (const BaseBattleUnit* unit : attacker.TargetUnitList)
    if (unit->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::COVER_GRANT)) covers.Add({unit->UnitNo, isIgnored});
  for (const BaseBattleUnit* unit : AllUnits()) {
    Cover passive{unit->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED).Param1, isIgnored};
    if (passive.unitNo != -1 && !covers.Contains(passive)) covers.Add(passive);
  }
  return covers;
}

auto BattleAttack::GetCoversOfEffect(const PlannedEffect& entry) -> Covers {
  Covers covers;
  for (int unitNo : entry.Coverers)
    covers.Add({.unitNo = unitNo, .showsPassive = entry.PassiveCoverers.Contains(unitNo)});
  for (int unitNo : entry.IgnoredCoverers)
    covers.Add({.unitNo = unitNo, .isIgnored = true, .showsPassive = entry.PassiveCoverers.Contains(unitNo)});
  return covers;
}

// One line after another, once the shot has begun.
BattleTask BattleAttack::AnnounceCovers(Covers covers) {
  co_await MessageRead(Lane::CAMERA);
  if (std::ranges::any_of(covers, &Cover::isIgnored))
    ShowPassivePop(*_course.attacker, EnumBattleEffectPassiveSkillEffect::IGNORE_COVER);
  for (const Cover& cover : covers) {
    if (const BaseBattleUnit* unit = Units().GetBattleUnit(cover.unitNo)) {
      if (cover.showsPassive) ShowPassivePop(*unit, EnumBattleEffectPassiveSkillEffect::COVER_GRANT);
      ShowCue(cue::UnitLine{
          cover.isIgnored ? BattleAnnouncement::ATTACK_NOT_COVERED : BattleAnnouncement::ATTACK_COVERED, unit});
    }
    co_await MessageRead(Lane::CAMERA);
  }
}

BaseBattleUnit* BattleAttack::FirstToReflect() const {
  return FirstToRetaliate(_battle.units, &BaseBattleUnit::CanReflect);
}
BaseBattleUnit* BattleAttack::FirstToCounter() const {
  return FirstToRetaliate(_battle.units, &BaseBattleUnit::CanCounter);
}

BattleTask BattleAttack::ReflectAttack() {
  BaseBattleUnit& unit = *FirstToReflect();
  _course.attacker = &unit;
  AnnounceRetaliation(unit, BattleAnnouncement::REFLECT_ATTACK);
  co_await Idle(Lane::CAMERA);
  co_await BeginShowing(ShotOfRetaliation(unit, unit.LandsOnCoverer ? unit.AimedUnitNo : unit.GetReflectTargetNo()));
  ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::ATTACK});
  co_await MessageRead(Lane::MOTION, Lane::SHOT);
  Covers covers;
  if (unit.LandsOnCoverer) covers.Add({unit.GetReflectTargetNo()});
  if (unit.PassesCoverer) covers.Add({.unitNo = unit.IgnoredCovererNo, .isIgnored = true});
  co_await AnnounceCovers(covers);
  if (unit.IsEnemy()) ShowCue(ShotOfRetaliation(unit, unit.GetReflectTargetNo()));
  co_await Idle(Lane::CAMERA);
  if (BaseBattleUnit* target = Units().GetBattleUnit(unit.GetReflectTargetNo())) ReflectHit(unit, *target);
  co_await _changes.LandHits();
  co_await MessageRead(Lane::GAUGE);
  unit.RemoveReflect();
  if (unit.IsPlayerOrFriend()) Units().LatestActingPlayer = &unit;
  co_await _changes.AnnounceFallen();
  co_await _passives.PlayPassives();
  co_await Idle(Lane::GAUGE);
  RequestEndOr(BATTLE_PHASE::AFTERMATH);
}

void BattleAttack::ReflectHit(BaseBattleUnit& unit, BaseBattleUnit& target) {
  BareAttack attack(unit, target, EnumAttribute::NORMAL);
  ShowCue(cue::Gauges{unit.IsEnemy() ? CameraOfUnit(target) : DAMAGE_CAMERA::ENEMY_ALL});
  BattlePassives::ForgetFirings(unit);
  _passives.RunPassivesBeforeDamage(unit, target, /*isTargetOnly=*/false, /*isSlip=*/false);
  ShowHeldPops();
  if (HIT_RESULT result = _battle.damageCalculator.DrawHitResult(unit, target); result == HIT_RESULT::HIT) {
    const auto& reflect = unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::ENABLE_REFLECT);
    ExtraAttack blow{.power = static_cast<std::uint32_t>(reflect.Param1),
                     .range = static_cast<EnumBattleSkillRange>(reflect.Param2)};
    int damage = _battle.damageCalculator.CalcExtraDamage(unit, target, blow).totalValue;
    ShowMoment(cue::ActionMoment::SPECIAL_POPS);
    SkillEffects::SetOffBlasts(unit, /*isReflection=*/true);
    _passives.ShowPopsOfBlow(unit);
    _changes.reactions.Enqueue(target, {.Type = HpSpChange::TYPE::DAMAGE_HP,
                                        .Value = damage,
                                        .Attribute = EnumAttribute::NORMAL,
                                        .EventRate = unit.EventBonus.DamageUpRate});
    _battle.damageCalculator.CountDamage(unit, target, damage);
  } else {
    target.ReceivedHits.push_back({.attackerNo = unit.UnitNo,
                                   .hpBefore = target.Hp,
                                   .skillTypeMain = EnumBattleSkillType::DAMAGE,
                                   .hitResult = result});
    ShowCue(cue::UnitLine{BattleAnnouncement::ATTACK_MISS, &unit});
    if (HasGauge(target)) ApplyRecord(target, target.ReceivedHits.back(), nullptr);
  }
  BattlePassives::EndDamageCalc(unit, target);
}

// From its calculation on it is a plain attack like any other.
BattleTask BattleAttack::CounterAttack() {
  BaseBattleUnit& unit = *FirstToCounter();
  unit.ChosenSkill = unit.PlainAttack;
  unit.ChosenTargetNo = unit.GetCounterTargetNo();
  unit.RemoveCounter();
  AnnounceRetaliation(unit, BattleAnnouncement::COUNTER_ATTACK);
  co_await Idle(Lane::CAMERA);
  co_await BeginShowing(ShotOfRetaliation(unit, unit.ChosenTargetNo));
  ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::ATTACK});
  ShowPassivePop(unit, EnumBattleEffectPassiveSkillEffect::COUNTER_ATTACK);
  co_await MessageRead(Lane::SHOT);
  _course.attacker = &unit;
  if (unit.IsPlayerOrFriend()) Units().LatestActingPlayer = &unit;
  RequestPhase(BATTLE_PHASE::DAMAGE_CALC);
}

}  // namespace velden
