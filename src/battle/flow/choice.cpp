// From the moment a unit's turn has come to the moment its skill and its target are settled.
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
  int damage = BattleCommon::DamageCalc->CalcDamageEx(*granter, victim, slip).totalValue;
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
  BattleDamageCalcController::UpdateDamageLog(*granter, victim, damage);
}

void BattleController::PhaseBeforeAction() {
  switch (PhaseRno) {
    case 0:
      if (Units().IsEndActionOrder()) {  // all who are left wait to be brought back
        RequestPhase(BATTLE_PHASE::TURN_END_PRE);
        _isInterruptionOneTime = false;
        return;
      }
      _actionUnit = Units().GetActionBattleUnit();
      BeginAction();
      break;
    case 1:
      if (IsBusy(Lane::CAMERA)) return;
      break;
    case 2:
      if (!SubPhaseRemoveAnomaly(*_actionUnit)) return;
      _actionUnit->CanActionJudg(/*isRemoveCheck=*/true);
      Units().CheckDeadActionOrderList(*_actionUnit);
      Units().InitDeadUnitList();
      _actionUnit->BeforeActionEvent();
      Show(cue::Moment::ACTION_BEGINS, _actionUnit);
      break;
    case 3:
      if (!SubPhaseRemoveAnomaly(*_actionUnit)) return;
      SwitchPassiveSkills();
      BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantOneUnit(*_actionUnit,
                                                                      EnumBattleTiming::BEFORE_UNIT_ACTION);
      _passivePerformController->SetupPerformData();
      CalcSlipDamage();
      Show(cue::Moment::HELD_POPS);
      break;
    case 4:
      if (!SubPhaseSkillDamagePreSetCamera(/*isPassive=*/false)) return;
      break;
    case 5:
      if (!SubPhaseSkillDamage(/*isPassive=*/false, Units().AllUnitList, /*isTurnStart=*/false)) return;
      break;
    case 6:
      if (!SubPhaseInfoDeadUnit()) return;
      SwitchPassiveSkills();
      _passivePerformController->UpdatePerformData();
      break;
    case 7:
      if (!SubPassiveSkillPhase()) return;
      Show(cue::Moment::MESSAGE_END);
      Show(cue::Moment::GAUGES_END);
      // Passives may have felled the last enemy since the last action.
      if (_actionUnit->CheckActionEnableStatus() && !BattleJudgeController::GetIsWin()) {
        ++_actionUnit->ActionCountLog;
        _riderMyTurnVoiceRequest = true;
        RequestPhase(BATTLE_PHASE::SKILL_SELECT_PRE);
      } else {
        RequestPhase(BATTLE_PHASE::SKIP_ACTION);
      }
  }
  ++PhaseRno;
}

void BattleController::PhaseSkipAction() {
  if (PhaseRno == 0) {
    // Slip damage carries out the queued passives early. No attack follows to play their records before the next save.
    if (!SubPassiveSkillPhase_Sub(Units().AllUnitList, /*isTurnStart=*/false)) return;
    if (!_actionUnit->CanAction()) ShowCue(cue::CannotAct{_actionUnit, _actionUnit->NotActionType});
    _actionUnit->AttackActionEndEvent();
    ++PhaseRno;
  }
  if (!CheckPhaseEndEnable()) return;
  Show(cue::Moment::MESSAGE_END);
  RequestPhase(BATTLE_PHASE::ANOMALY_DAMAGE);
}

void BattleController::PhaseSkillSelectPre() {
  BaseBattleUnit& unit = *_actionUnit;
  Missions().TmpSameTimeDefeatCnt = 0;
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::NOW_SKILL_ATTACK);
  ++unit.BiAttackCount;
  bool isChosen = CheckInterruptionDataSkillSelect() && InterruptionDataSkillSelectSettingLoad(unit);
  _isSelectSkillOneTime = false;
  if (isChosen) {
    RequestPhase(BATTLE_PHASE::ATTACK_ACTION_PRE);
    return;
  }
  bool isByHand = unit.IsPlayerOrFriend() && !IsAutoMode();
  // A second action may find the wave gone, and the player nothing to confirm.
  if (isByHand && GetTargetChoices(unit, *unit.BattleActiveSkillFight).IsEmpty()) {
    GiveUpChoice();
    return;
  }
  if (isByHand) Show(cue::Moment::COMMAND_CALL, &unit);
  RequestPhase(isByHand ? BATTLE_PHASE::SKILL_SELECT : BATTLE_PHASE::SKILL_SELECT_AUTO);
}

void BattleController::PhaseSkillSelectAuto() {
  if (PhaseRno == 0) {
    SetSceneActionUnit();
    ++PhaseRno;
  }
  if (IsBusy(Lane::CAMERA)) return;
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

void BattleController::YieldChoiceToAutoLap() {
  if (!_questManager->IsAutoRestartMode) return;
  Show(cue::Moment::CHOICE_BY_LAP);
  RequestPhase(BATTLE_PHASE::SKILL_SELECT_AUTO);
}

void BattleController::PhaseSkillSelect() {
  switch (PhaseRno) {
    case 0:
      ShowCue(cue::Shot{SCENE_TYPE::COMMAND_SELECT, _actionUnit->PosNo});
      ShowCue(cue::SkillSelect{_actionUnit});
      break;
    case 1:
      if (IsBusy(Lane::CAMERA)) return;
      Show(cue::Moment::COMMAND_SHOWN);
      if (std::exchange(_riderMyTurnVoiceRequest, false))
        ShowCue(cue::RiderVoice{_actionUnit, cue::RiderVoice::MY_TURN});
      if (IsTutorial()) TutorialManager->SkillSelectEvent();
      break;
    default:
      YieldChoiceToAutoLap();
      return;
  }
  ++PhaseRno;
}

void BattleController::PhaseTargetSelect() {
  if (_nextPhaseStatus != BATTLE_PHASE::NONE) return;  // the player has answered; a cancel has taken the skill away
  switch (PhaseRno) {
    case 0:
      ShowCue(cue::Shot{SCENE_TYPE::TARGET_SELECT, SideInView(*_actionUnit, _actionUnit->SelectActiveSkill->Target)});
      Show(cue::Moment::GAUGES_END);
      ShowCue(cue::TargetSelect{_actionUnit, _actionUnit->SelectActiveSkill});
      break;
    case 1:
      if (IsBusy(Lane::SHOT)) return;
      if (IsTutorial()) TutorialManager->TargetSelectEvent();
      break;
    default:
      YieldChoiceToAutoLap();
      return;
  }
  ++PhaseRno;
}

void BattleController::PhaseTargetSelectEnd() {
  Show(cue::Moment::CHOICE_END);
  SettleChoice();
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
