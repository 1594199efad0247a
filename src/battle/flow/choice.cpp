#include "battle/flow/choice.h"

#include "battle/flow/action_steps.h"
#include "battle/flow/battle_tutorial.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/units/skill_choice.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

// What the shot for choosing a target shows: 0 the player's side, 1 the enemies, 2 both.
int SideInView(const BaseBattleUnit& unit, EnumBattleSkillTarget target) {
  using enum EnumBattleSkillTarget;
  if (target == ENEMY_AND_PLAYER_ALL) return 2;
  bool isAtOpponents = target == ENEMY_ONE || target == ENEMY_ALL || target == ENEMY_RANDOM;
  return isAtOpponents == unit.IsPlayerOrFriend() ? 1 : 0;
}

}  // namespace

BattleTask BattleChoice::BeginChoice() {
  BaseBattleUnit& unit = *_course.actingUnit;
  Missions().DefeatsInAction = 0;
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ATTACKING);
  if (++unit.ChoicesInAction == 1) _isVoiceDue = true;
  if (UseStoredChoice(unit)) {
    RequestPhase(BATTLE_PHASE::ATTACK_START);
    co_return;
  }
  bool isByHand = unit.IsPlayerOrFriend() && !_course.IsAutoMode();
  // The whole wave may have fallen before a second action. Then there is nothing to choose.
  if (isByHand && GetTargetChoices(unit, *unit.PlainAttack).IsEmpty()) {
    GiveUpChoice();
    co_return;
  }
  if (isByHand) ShowMoment(cue::Moment::COMMAND_CALL, &unit);
  RequestPhase(isByHand ? BATTLE_PHASE::SKILL_SELECT : BATTLE_PHASE::AUTO_CHOICE);
}

// The stored log already has the choice. What followed the stored state is repeated: the draws of an automatic choice,
// and the missions' count of heals.
bool BattleChoice::UseStoredChoice(BaseBattleUnit& unit) {
  auto stored = _saving.TakeChoice(unit);
  if (!stored) return false;
  if (stored->targetNo) {
    unit.ChosenSkill = unit.ActiveSkills[stored->skillIndex].get();
    unit.ChosenTargetNo = *stored->targetNo;
  } else if (!DrawChoice(stored->autoType)) {
    return false;
  }
  _battle.memoryStone.IsArmed = stored->usesStone;
  Missions().CountHealActions(unit, *unit.ChosenSkill);
  return true;
}

BattleTask BattleChoice::ChooseAutomatically() {
  ShowCue(ShotOfAction(*_course.actingUnit));
  co_await Idle(Lane::CAMERA);
  if (DrawChoice(_course.settings.AutoType))
    SettleChoice();
  else
    GiveUpChoice();
}

void BattleChoice::GiveUpChoice() {
  _course.actingUnit->ChosenSkill = nullptr;
  _course.actingUnit->UnitStatus.RemoveStatusBit(UNIT_STATUS::ATTACKING);
  RequestPhase(BATTLE_PHASE::SKIP_ACTION);
}

bool BattleChoice::DrawChoice(AUTO_TYPE autoType) {
  BaseBattleUnit& unit = *_course.actingUnit;
  BaseBattleUnit* target = unit.DrawAction(autoType);
  if (!target) return false;
  EnumBattleSkillTarget kind = unit.ChosenSkill->Target;
  if (kind == EnumBattleSkillTarget::ENEMY_ONE || kind == EnumBattleSkillTarget::PLAYER_ONE)
    unit.ChosenTargetNo = target->UnitNo;
  if (_course.tutorial && _course.tutorial->IsTargetForced(unit)) _course.tutorial->ForceTarget(unit);
  return true;
}

void BattleChoice::SettleChoice() {
  BaseBattleUnit& unit = *_course.actingUnit;
  // The memory stone only strengthens damage, so a healing skill would waste it.
  if (unit.ChosenSkill->SkillTypeMain != EnumBattleSkillType::DAMAGE) _battle.memoryStone.IsArmed = false;
  Missions().CountHealActions(unit, *unit.ChosenSkill);
  _saving.LogAction(unit);
  if (unit.IsPlayerOrFriend()) _saving.SaveChoice(unit);
  RequestPhase(BATTLE_PHASE::ATTACK_START);
}

// The buttons' handlers request the phase that follows, unless AUTO or a lap takes the choice over.
BattleTask BattleChoice::AwaitChoice() {
  constexpr float SecondTapSeconds = 0.6f;  // within which a second tap on AUTO chooses its other kind
  float autoSecondsBefore = _course.autoSeconds;
  do {
    co_await NextStep();
    if (!_course.IsAutoMode()) autoSecondsBefore = _course.autoSeconds;
  } while (!_course.quest->IsAutoLap && _course.autoSeconds < autoSecondsBefore + SecondTapSeconds);
  if (HasRequestedPhase()) co_return;
  _battle.memoryStone.IsArmed = false;  // it was armed for a skill of the player's choice
  ShowMoment(cue::Moment::CHOICE_BY_AUTO);
  RequestPhase(BATTLE_PHASE::AUTO_CHOICE);
}

BattleTask BattleChoice::ChooseSkillByHand() {
  ShowCue(cue::Shot{SHOT_TYPE::COMMAND_SELECT, _course.actingUnit->PosNo});
  ShowCue(cue::SkillSelect{_course.actingUnit});
  co_await Ended(Lane::CAMERA);
  ShowMoment(cue::Moment::COMMAND_SHOWN);
  if (std::exchange(_isVoiceDue, false)) ShowCue(cue::RiderVoice{_course.actingUnit, cue::RiderVoice::MY_TURN});
  if (_course.tutorial) _course.tutorial->ExplainCommand();
  co_await AwaitChoice();
}

BattleTask BattleChoice::ChooseTargetByHand() {
  if (HasRequestedPhase()) co_return;  // a cancel has already taken the skill away
  ShowCue(
      cue::Shot{SHOT_TYPE::TARGET_SELECT, SideInView(*_course.actingUnit, _course.actingUnit->ChosenSkill->Target)});
  ShowMoment(cue::Moment::GAUGES_END);
  ShowCue(cue::TargetSelect{_course.actingUnit, _course.actingUnit->ChosenSkill});
  co_await Ended(Lane::SHOT);
  if (HasRequestedPhase()) co_return;  // the player was quicker
  if (_course.tutorial) _course.tutorial->ExplainTarget();
  co_await AwaitChoice();
}

BattleTask BattleChoice::EndChoice() {
  ShowMoment(cue::Moment::CHOICE_END);
  SettleChoice();
  co_return;
}

void BattleChoice::RequestOrHold(BATTLE_PHASE next, bool isHeld) {
  _heldPhase = isHeld ? next : BATTLE_PHASE::NONE;
  if (!isHeld) RequestPhase(next);
}

bool BattleChoice::GoOnAfterExplanation() {
  BATTLE_PHASE next = std::exchange(_heldPhase, BATTLE_PHASE::NONE);
  if (next != BATTLE_PHASE::NONE) RequestPhase(next);
  return next != BATTLE_PHASE::NONE;
}

// A tap on a panel that is already sliding out is ignored.
void BattleChoice::OnActiveSkillSelectButtonClicked(BattleActiveSkillBase& skill) {
  if (_course.phase != BATTLE_PHASE::SKILL_SELECT) return;
  _course.actingUnit->ChosenSkill = &skill;
  RequestOrHold(BATTLE_PHASE::TARGET_SELECT, _course.tutorial && _course.tutorial->HoldsBackCommand());
}

void BattleChoice::OnTargetSelectButtonClicked(int targetNo) {
  if (_course.phase != BATTLE_PHASE::TARGET_SELECT) return;
  _course.actingUnit->ChosenTargetNo = targetNo;
  ShowMoment(cue::Moment::TARGET_CHOSEN);
  RequestOrHold(BATTLE_PHASE::CHOICE_END, _course.tutorial && _course.tutorial->HoldsBackTarget());
}

void BattleChoice::OnTargetSelectButtonCanceled() {
  if (_course.phase != BATTLE_PHASE::TARGET_SELECT) return;
  _course.actingUnit->ChosenSkill = nullptr;
  ShowMoment(cue::Moment::TARGET_CANCELED);
  RequestPhase(BATTLE_PHASE::SKILL_SELECT);
}

}  // namespace velden
