// From the moment a unit's turn has come to the moment its skill and its target are settled.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calc.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_process.h"
#include "combat/units/battle_unit_controller.h"
#include "combat/units/skill_choice.h"
#include "combat/units/skill_status.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

// Whom the shot of a target's choice looks at: 0 the player's side, 1 the enemies, 2 both.
int SideInView(const BaseBattleUnit& unit, EnumBattleSkillTarget target) {
  using enum EnumBattleSkillTarget;
  if (target == ENEMY_AND_PLAYER_ALL) return 2;
  bool isAtOpponents = target == ENEMY_ONE || target == ENEMY_ALL || target == ENEMY_RANDOM;
  return isAtOpponents == unit.IsPlayerOrFriend() ? 1 : 0;
}

}  // namespace

void BattleController::SetSceneActionUnit() {
  ShowCue(cue::Shot{_actionUnit->IsEnemy() ? SCENE_TYPE::SKILL_ACTIVATE : SCENE_TYPE::ATTACK, _actionUnit->PosNo});
}

void BattleController::BeginAction() {
  BaseBattleUnit& unit = *_actionUnit;
  if (unit.IsPlayerOrFriend()) Units().LastActionPlayerUnit = &unit;
  SetupPlayStyleOnce();
  if (!std::exchange(_isInterruptionOneTime, false)) InterruptionDataUpdate();
  if (unit.UnitStatus.CheckStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY)) {
    unit.AnomalyResultInfo = BattleUnitAnomalyResultInfo{unit.AnomalyState.CurrentAnomary(), CHANGE_TYPE::DISABLE,
                                                         BattleUnitAnomalyResultInfo::SET_TYPE::DAMAGE};
    unit.UnitStatus.RemoveStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY);
  }
  SetSceneActionUnit();
}

// The unit that granted it attacks for a moment, with the strength that it had then.
void BattleController::CalcSlipDamage() {
  BaseBattleUnit& victim = *_actionUnit;
  if (!victim.SkillStatus.CheckActive(SKILL_STATUS::SLIP_DAMAGE)) return;
  auto param = [&](int index) {
    return RoundTowardZero(victim.SkillStatus.GetSkillStatusParam(SKILL_STATUS::SLIP_DAMAGE, index));
  };
  BaseBattleUnit* granter = Units().GetBattleUnit(param(3));
  if (!granter) return;
  ExtraAttack slip{.power = static_cast<std::uint32_t>(std::max(param(1), 0)),
                   .attribute = static_cast<EnumAttribute>(param(2)),
                   .isSlipDamage = true,
                   .atk = param(4)};
  BattleActiveSkillBase skill;
  skill.Attribute = slip.attribute;
  skill.SkillTypeMain = EnumBattleSkillType::DAMAGE;
  skill.ActiveSkillType = ACTIVE_SKILL_TYPE::OTHER;

  granter->SelectActiveSkill = &skill;
  granter->TargetUnitNoList.assign(1, {.UnitNo = victim.UnitNo, .AttackCount = 1});
  granter->TargetUnitList = {&victim};
  PassiveSkillEffectExecutionBeforeDamage(*granter, victim, /*isOnlyDef=*/true, /*isSlip=*/true);
  int damage = _battle.damageCalc.CalcDamageEx(*granter, victim, slip).totalValue;
  EndDamageCalc(*granter, victim);
  granter->SelectActiveSkill = nullptr;
  granter->TargetUnitNoList.clear();
  granter->TargetUnitList.Clear();

  using Record = BattleUnitSkillEffectDamageResultInfo;
  victim.SkillEffectDamageResultInfoList.push_back({
      .Type = Record::TYPE::DAMAGE_HP,
      .Value = damage,
      .DamageType = Record::DAMAGE_TYPE::SLIP_DAMAGE,
      .Attribute = slip.attribute,
      .SpecialAtkRate = granter->SpecialEffect.DamageUpRate,
      .WeakType =
          victim.AttributeResistance.GetAttributeWeakType(slip.attribute, victim.GetAttributeRank(slip.attribute)),
  });
  _battle.damageCalc.UpdateDamageLog(*granter, victim, damage);
}

BattleTask BattleController::BeforeAction() {
  if (Units().IsEndActionOrder()) {  // all who are left wait to be brought back
    RequestPhase(BATTLE_PHASE::TURN_END_PRE);
    _isInterruptionOneTime = false;
    co_return;
  }
  _actionUnit = Units().GetActionBattleUnit();
  BeginAction();
  co_await Ended(Lane::CAMERA);
  co_await RemoveAnomaly(*_actionUnit);
  _actionUnit->CanActionJudg(/*isRemoveCheck=*/true);
  Units().CheckDeadActionOrderList(*_actionUnit);
  Units().InitDeadUnitList();
  _actionUnit->BeforeActionEvent();
  Show(cue::Moment::ACTION_BEGINS, _actionUnit);
  co_await RemoveAnomaly(*_actionUnit);
  SwitchPassiveSkills();
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantOneUnit(*_actionUnit, EnumBattleTiming::BEFORE_UNIT_ACTION);
  _passivePerformController->SetupPerformData();
  CalcSlipDamage();
  Show(cue::Moment::HELD_POPS);
  co_await AimAtGaugeChanges(/*isPassive=*/false);
  co_await PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/false);
  co_await TellFallen();
  SwitchPassiveSkills();
  _passivePerformController->UpdatePerformData();
  co_await PlayPassives();
  Show(cue::Moment::MESSAGE_END);
  Show(cue::Moment::GAUGES_END);
  // Passives may have felled the last enemy since the last action.
  if (!_actionUnit->CheckActionEnableStatus() || _battle.judge.GetIsWin()) {
    RequestPhase(BATTLE_PHASE::SKIP_ACTION);
    co_return;
  }
  ++_actionUnit->ActionCountLog;
  _riderMyTurnVoiceRequest = true;
  RequestPhase(BATTLE_PHASE::SKILL_SELECT_PRE);
}

// Slip damage carries out the queued passives early. No attack follows to play their records before the next save.
BattleTask BattleController::SkipAction() {
  co_await PlayPassiveChanges(AllUnits(), /*isTurnStart=*/false);
  if (!_actionUnit->CanAction()) ShowCue(cue::CannotAct{_actionUnit, _actionUnit->NotActionType});
  _actionUnit->AttackActionEndEvent();
  co_await ActionShown();
  Show(cue::Moment::MESSAGE_END);
  RequestPhase(BATTLE_PHASE::ANOMALY_DAMAGE);
}

BattleTask BattleController::SkillSelectPre() {
  BaseBattleUnit& unit = *_actionUnit;
  Missions().TmpSameTimeDefeatCnt = 0;
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::NOW_SKILL_ATTACK);
  ++unit.BiAttackCount;
  bool isChosen = CheckInterruptionDataSkillSelect() && InterruptionDataSkillSelectSettingLoad(unit);
  _isSelectSkillOneTime = false;
  if (isChosen) {
    RequestPhase(BATTLE_PHASE::ATTACK_ACTION_PRE);
    co_return;
  }
  bool isByHand = unit.IsPlayerOrFriend() && !IsAutoMode();
  // A second action may find the wave gone, and the player nothing to confirm.
  if (isByHand && GetTargetChoices(unit, *unit.BattleActiveSkillFight).IsEmpty()) {
    GiveUpChoice();
    co_return;
  }
  if (isByHand) Show(cue::Moment::COMMAND_CALL, &unit);
  RequestPhase(isByHand ? BATTLE_PHASE::SKILL_SELECT : BATTLE_PHASE::SKILL_SELECT_AUTO);
}

BattleTask BattleController::SkillSelectAuto() {
  SetSceneActionUnit();
  co_await Idle(Lane::CAMERA);
  if (ChooseByLottery(_settings.AutoType))
    SettleChoice();
  else
    GiveUpChoice();
}

void BattleController::GiveUpChoice() {
  _actionUnit->SelectActiveSkill = nullptr;
  _actionUnit->UnitStatus.RemoveStatusBit(UNIT_STATUS::NOW_SKILL_ATTACK);
  RequestPhase(BATTLE_PHASE::SKIP_ACTION);
}

bool BattleController::ChooseByLottery(AUTO_TYPE autoType) {
  BaseBattleUnit& unit = *_actionUnit;
  BaseBattleUnit* target = unit.LotteryAttackSkill(autoType);
  if (!target) return false;
  EnumBattleSkillTarget kind = unit.SelectActiveSkill->Target;
  if (kind == EnumBattleSkillTarget::ENEMY_ONE || kind == EnumBattleSkillTarget::PLAYER_ONE)
    unit.SelectTargetNo = target->UnitNo;
  if (IsTutorial() && TutorialManager->SkillSelectPreCheckForceTargetSelect(unit))
    TutorialManager->SkillSelectPreForceTargetSelectEvent(unit);
  return true;
}

void BattleController::SettleChoice() {
  BaseBattleUnit& unit = *_actionUnit;
  Missions().UpdateUseActiveSkill(unit, *unit.SelectActiveSkill);
  AddBattleActionLog(unit);
  if (unit.IsPlayerOrFriend()) InterruptionDataSkillSelectUpdate(unit);
  RequestPhase(BATTLE_PHASE::ATTACK_ACTION_PRE);
}

// The buttons' handlers request the phase that follows, unless a lap takes the choice over.
BattleTask BattleController::AwaitChoice() {
  do co_await Ended();
  while (!_questManager->IsAutoRestartMode);
  if (HasRequestedPhase()) co_return;
  Show(cue::Moment::CHOICE_BY_LAP);
  RequestPhase(BATTLE_PHASE::SKILL_SELECT_AUTO);
}

BattleTask BattleController::SkillSelect() {
  ShowCue(cue::Shot{SCENE_TYPE::COMMAND_SELECT, _actionUnit->PosNo});
  ShowCue(cue::SkillSelect{_actionUnit});
  co_await Ended(Lane::CAMERA);
  Show(cue::Moment::COMMAND_SHOWN);
  if (std::exchange(_riderMyTurnVoiceRequest, false)) ShowCue(cue::RiderVoice{_actionUnit, cue::RiderVoice::MY_TURN});
  if (IsTutorial()) TutorialManager->SkillSelectEvent();
  co_await AwaitChoice();
}

BattleTask BattleController::TargetSelect() {
  if (HasRequestedPhase()) co_return;  // a cancel has already taken the skill away
  ShowCue(cue::Shot{SCENE_TYPE::TARGET_SELECT, SideInView(*_actionUnit, _actionUnit->SelectActiveSkill->Target)});
  Show(cue::Moment::GAUGES_END);
  ShowCue(cue::TargetSelect{_actionUnit, _actionUnit->SelectActiveSkill});
  co_await Ended(Lane::SHOT);
  if (HasRequestedPhase()) co_return;  // the player has been quicker
  if (IsTutorial()) TutorialManager->TargetSelectEvent();
  co_await AwaitChoice();
}

BattleTask BattleController::TargetSelectEnd() {
  Show(cue::Moment::CHOICE_END);
  SettleChoice();
  co_return;
}

// A tap on a panel that is already sliding out counts for nothing.
void BattleController::OnActiveSkillSelectButtonClicked() {
  if (_phaseStatus != BATTLE_PHASE::SKILL_SELECT) return;
  _isChoiceHeld = IsTutorial() && TutorialManager->SkillSelectCheckPlayEvent();
  if (!_isChoiceHeld) RequestPhase(BATTLE_PHASE::TARGET_SELECT);
}

void BattleController::OnTargetSelectButtonClicked() {
  if (_phaseStatus != BATTLE_PHASE::TARGET_SELECT) return;
  Show(cue::Moment::TARGET_CHOSEN);
  _isChoiceHeld = IsTutorial() && TutorialManager->TargetSelectCheckPlayEvent();
  if (!_isChoiceHeld) RequestPhase(BATTLE_PHASE::TARGET_SELECT_END);
}

void BattleController::OnTargetSelectButtonCanceled() {
  if (_phaseStatus != BATTLE_PHASE::TARGET_SELECT) return;
  _actionUnit->SelectActiveSkill = nullptr;
  Show(cue::Moment::TARGET_CANCELED);
  RequestPhase(BATTLE_PHASE::SKILL_SELECT);
}

}  // namespace velden
