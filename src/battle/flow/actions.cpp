// A unit's action, except for its choice and its attack.
#include "battle/flow/actions.h"

#include "battle/flow/action_steps.h"
#include "battle/flow/bare_attack.h"
#include "battle/flow/damage_shots.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/skill_status.h"
#include "state/quest/quest_manager.h"

namespace velden {

void BattleActions::SaveAndShowWhoActs() {
  BaseBattleUnit& unit = *_course.actingUnit;
  if (unit.IsPlayerOrFriend()) Units().LatestActingPlayer = &unit;
  Missions().SetupPlayStyle(_course.settings.AutoType, &*_course.quest);
  if (!std::exchange(_saving.isFreshlyResumed, false)) _saving.Save();
  if (unit.UnitStatus.HasStatusBit(UNIT_STATUS::WOKEN_BY_HIT)) {
    unit.AnomalyRequest =
        AnomalyChange{unit.AnomalyState.CurrentAnomaly(), CHANGE_TYPE::ENDS, AnomalyChange::CAUSE::DAMAGE};
    unit.UnitStatus.RemoveStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  }
  ShowCue(ShotOfAction(unit));
}

// The unit that granted the status counts as the attacker, with the strength that it had then.
void BattleActions::RecordSlipDamage() {
  BaseBattleUnit& victim = *_course.actingUnit;
  if (!victim.SkillStatus.IsActive(SKILL_STATUS::SLIP_DAMAGE)) return;
  const auto& status = victim.SkillStatus.Info(SKILL_STATUS::SLIP_DAMAGE);
  int power = status.param1, granterNo = status.param3, strength = status.param4;
  BaseBattleUnit* granter = Units().GetBattleUnit(granterNo);
  if (!granter) return;
  ExtraAttack slip{.power = static_cast<std::uint32_t>(std::max(power, 0)),
                   .attribute = static_cast<EnumAttribute>(status.param2),
                   .isSlipDamage = true,
                   .strength = strength};
  BareAttack attack(*granter, victim, slip.attribute);
  _passives.RunPassivesBeforeDamage(*granter, victim, /*isTargetOnly=*/true, /*isSlip=*/true);
  int damage = _battle.damageCalculator.CalcExtraDamage(*granter, victim, slip).totalValue;
  BattlePassives::EndDamageCalc(*granter, victim);

  victim.HpSpChanges.push_back({
      .Type = HpSpChange::TYPE::DAMAGE_HP,
      .Value = damage,
      .Cause = HpSpChange::CAUSE::SLIP_DAMAGE,
      .Attribute = slip.attribute,
      .EventRate = granter->EventBonus.DamageUpRate,
      .WeakType = victim.WeaknessTo(slip.attribute),
  });
  _battle.damageCalculator.CountDamage(*granter, victim, damage);
}

BattleTask BattleActions::PrepareAction() {
  if (Units().IsOrderDone()) {  // nobody can act: all who remain have fallen and wait to be revived
    RequestPhase(BATTLE_PHASE::BEFORE_TURN_END);
    _saving.isFreshlyResumed = false;
    co_return;
  }
  _course.actingUnit = Units().ActingUnit();
  BaseBattleUnit& unit = *_course.actingUnit;
  SaveAndShowWhoActs();
  co_await Ended(Lane::CAMERA);
  if (_changes.HasWorkOn(unit)) co_await _changes.EndRequestedAilments(unit);
  unit.DrawHindrance(/*isBeforeAction=*/true);
  Units().DropFallenFromOrder(unit);
  Units().ForgetTheDead();
  unit.BeginAction();
  ShowMoment(cue::Moment::ACTION_BEGINS, &unit);
  if (_changes.HasWorkOn(unit)) co_await _changes.EndRequestedAilments(unit);
  _passives.SwitchPassiveSkills();
  PassiveSkillRules::FirePassivesOf(unit, EnumBattleTiming::BEFORE_UNIT_ACTION);
  _passives.queue.ReplaceFromUnits();
  RecordSlipDamage();
  ShowMoment(cue::Moment::HELD_POPS);
  if (_changes.HasWork()) {
    _changes.DropVainRecoveries(/*isPassive=*/false);
    co_await _changes.AimAtGaugeChanges(/*isPassive=*/false);
    co_await _changes.PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/false);
    co_await _changes.AnnounceFallen();
  }
  _passives.SwitchPassiveSkills();
  _passives.queue.AppendFromUnits();
  co_await _passives.PlayQueuedPassives();
  ShowMoment(cue::Moment::MESSAGE_END);
  ShowMoment(cue::Moment::GAUGES_END);
  // Passives may have felled the last enemy since the last action.
  if (!unit.IsAbleToAct() || _battle.judge.IsWon()) {
    RequestPhase(BATTLE_PHASE::SKIP_ACTION);
    co_return;
  }
  ++unit.ActionsInWave;
  RequestPhase(BATTLE_PHASE::CHOICE_START);
}

// Slip damage has already carried out queued passives. No attack follows that would show what they changed, so it is
// shown here, before the battle is saved again.
BattleTask BattleActions::SkipAction() {
  co_await _passives.PlayPassiveChanges(AllUnits(), /*isTurnStart=*/false);
  BaseBattleUnit& unit = *_course.actingUnit;
  if (!unit.IsDead() && !unit.IsUnhindered()) ShowCue(cue::CannotAct{&unit, unit.Hindrance});
  unit.EndAttack();
  co_await ActionShown();
  ShowMoment(cue::Moment::MESSAGE_END);
  RequestPhase(BATTLE_PHASE::ANOMALY_DAMAGE);
}

BattleTask BattleActions::PlayAnomalyDamage() {
  BaseBattleUnit& unit = *_course.actingUnit;
  if (unit.RecordAnomalyDamage()) {
    co_await BeginShowing(cue::DamageShot{CameraOfUnit(unit)});
    ShowCue(cue::Gauges{CameraOfUnit(unit)});
    for (int number = 0; const AnomalyDamage& record : unit.AnomalyDamages) {
      _changes.reactions.Enqueue(unit, record, number++);
      Missions().AddEffectDamageTaken(unit, record.damage);
      ShowCue(cue::AnomalyDamageLine{&unit, record.anomalyType, record.damage});
    }
    co_await _changes.LandHits();
    co_await _changes.AnnounceFallen();
    co_await _passives.PlayPassives();
    co_await MessageRead(Lane::GAUGE);
    unit.AnomalyDamages.clear();
    if (RequestEndIfDecided()) co_return;
    BattleChanges::EndRequestedAnomaly(unit);
  }
  co_await ActionShownAndRead();
  ShowMoment(cue::Moment::GAUGES_END);
  ShowMoment(cue::ActionMoment::FALLEN_LEAVE, &unit);
  RequestPhase(BATTLE_PHASE::ACTION_END);
}

BattleTask BattleActions::PlayActionEnd() {
  _passives.SwitchPassiveSkills();
  PassiveSkillRules::FirePassivesOf(*_course.actingUnit, EnumBattleTiming::AFTER_UNIT_ACTION);
  PassiveSkillRules::FirePassives(AllUnits(), EnumBattleTiming::AFTER_ALL_UNIT_ACTION);
  _battle.memoryStone.EndBonus();
  Units().EndPassiveCovers();
  co_await _passives.PlayPassives();
  RequestPhase(BATTLE_PHASE::NEXT_UNIT);
}

BattleTask BattleActions::GoToNextUnit() {
  _course.actingUnit->EndAction();
  Units().ForgetRisen();  // units that fell and rose after the attack, for example by poison
  ShowMoment(cue::Moment::ACTION_ENDS);
  if (RequestEndIfDecided()) co_return;
  Units().ForgetTheDead();
  if (IsWaveCleared()) {
    RequestPhase(BATTLE_PHASE::WAVE_END);
    co_return;
  }
  ShowMoment(cue::Moment::NEXT_UNIT);
  Units().DropActingUnit();
  Units().DropLeftoverRetaliations();
  RequestPhase(Units().IsOrderDone() ? BATTLE_PHASE::BEFORE_TURN_END : BATTLE_PHASE::BEFORE_ACTION);
}

}  // namespace velden
