// An attack from its announcement, through its calculation and its staged scene, to the moment it lands.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calc.h"
#include "combat/skills/effects/effect_process.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_pops.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

bool IsPlainAttack(const BattleActiveSkillBase& skill) { return skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK; }

bool IsMemoryStoneRequested(const BaseBattleUnit& unit) {
  return unit.IsPlayerOrFriend() && BattleCommon::MemoryStoneEffectPlayer->IsExecutionRequest;
}

cue::Shot ShotOfAnnouncement(const BaseBattleUnit& unit) {
  if (unit.IsPlayer()) return {SCENE_TYPE::ATTACK, unit.PosNo};
  const BaseBattleUnit* target = BattleCommon::UnitController->GetBattleUnit(unit.SelectTargetNo);
  if (unit.IsEnemy() && IsPlainAttack(*unit.SelectActiveSkill) && target) return {SCENE_TYPE::ATTACK, target->PosNo};
  return {SCENE_TYPE::SKILL_ACTIVATE, unit.PosNo};
}

std::optional<ANNOUNCE> KeyOfAnnouncement(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  if (skill.IsNoMotion()) return std::nullopt;
  switch (BattleActiveSkillBase::ConvertActiveSkillTypeToActiveSkillCategory(skill.ActiveSkillType)) {
    case ACTIVE_SKILL_CATEGORY::TAG:
      return ANNOUNCE::TAG_ATTACK;
    case ACTIVE_SKILL_CATEGORY::RIDER:
      return ANNOUNCE::RIDER_ATTACK;
    case ACTIVE_SKILL_CATEGORY::MONSTER:
      return unit.IsMonsterOnly() ? ANNOUNCE::MONSTER_ATTACK : ANNOUNCE::TAVRIN_ATTACK;
    case ACTIVE_SKILL_CATEGORY::ATTACK:
      return ANNOUNCE::ATTACK;
    default:
      return std::nullopt;
  }
}

void AnnounceAttack(const BaseBattleUnit& unit) {
  const BattleActiveSkillBase& skill = *unit.SelectActiveSkill;
  ShowCue(ShotOfAnnouncement(unit));
  if (auto key = KeyOfAnnouncement(unit, skill)) ShowCue(cue::UnitLine{*key, &unit, &skill});
  if (IsPlainAttack(skill)) ShowMoment(cue::ActionMoment::ATTACK_SOUND, &unit);
}

void PopPassivesOfSkill(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  using Active = EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectPassiveSkillEffect;
  if (IsPlainAttack(skill)) DispPopEx(unit, Passive::ADD_FIGHT_SKILL_NUM);
  bool onlyResurrects = skill.SkillTypeMain != EnumBattleSkillType::HEAL &&
                        skill.CheckActiveEffect(Active::RESURRECTION) && !skill.CheckActiveEffect(Active::HP_RECOVER);
  if (skill.IsHeal() && !onlyResurrects) DispPopEx(unit, Passive::HP_RECOVER_UP);
  if (!skill.CheckActiveEffect(Active::ANOMALY_GRANT)) return;
  DispPopEx(unit, Passive::ALL_ANOMALY_GRANT_RATE_UP);
  for (EnumBattleAnomaly anomaly : skill.GetAnomalyGrantType())
    DispPopEx(unit, Passive::ANOMALY_GRANT_RATE_UP, static_cast<int>(anomaly));
}

}  // namespace

void BattleController::PhaseAttackActionPre() {
  enum { Stone, Begin, End };
  BaseBattleUnit& unit = *_actionUnit;
  BattleActiveSkillBase& skill = *unit.SelectActiveSkill;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Stone:
        if (IsMemoryStoneRequested(unit) && !SubPhaseMemoryStoneExecution()) return;
        skill.SubUseCount();
        skill.ResetCoolTimeTurn();
        if (BattleCommon::View) AnnounceAttack(unit);
        break;
      case Begin:
        if (IsBusy(Lane::CAMERA)) return;
        if (IsPlainAttack(skill)) ShowCue(cue::UnitMotion{&unit, UNIT_MOT_TYPE::ATTACK});
        if (IsMemoryStoneRequested(unit)) ShowMoment(cue::ActionMoment::STONE_FIELD, &unit);
        break;
      case End:
        if (!AwaitMessage(Lane::SHOT, Lane::TIMELINE)) return;
        if (IsMemoryStoneRequested(unit)) ShowMoment(cue::ActionMoment::STONE_FIELD_END);
        _attackUnit = &unit;
        RequestPhase(BATTLE_PHASE::DAMAGE_CALC);
        return;
    }
}

// Only the performance, and the count: the stone takes effect in the calculation.
bool BattleController::SubPhaseMemoryStoneExecution() {
  enum { Start, SecondLine, End };
  for (;; ++_at.stone) switch (_at.stone) {
      case Start:
        ++Missions().MemoryStoneUseNum;
        if (IsDemoSkip()) return true;
        ShowMoment(cue::ActionMoment::STONE_START);
        ShowCue(cue::UnitLine{ANNOUNCE::MEMORY_STONE_EXECUTION});
        break;
      case SecondLine:
        if (IsBusy(Lane::TIMELINE)) return false;
        ShowMoment(cue::Moment::MESSAGE_END);
        ShowCue(cue::UnitLine{ANNOUNCE::MEMORY_STONE_INFO_DAMAGE_UP});
        break;
      case End:
        if (IsBusy(Lane::BANNER)) return false;
        ShowMoment(cue::ActionMoment::STONE_START_END);
        ShowMoment(cue::Moment::MESSAGE_END);
        _at.stone = Start;
        return true;
    }
}

void BattleController::PhaseDamageCalc() {
  BaseBattleUnit& unit = *_attackUnit;
  BattleActiveSkillBase& skill = *unit.SelectActiveSkill;
  BattleMemoryStoneEffect& stone = *BattleCommon::MemoryStoneEffectPlayer;
  SwitchPassiveSkills();
  Units().UpdateActionUnitTargetUnitNoList(unit, skill);
  BattleMemoryStoneEffectProcess::MemoryStoneExecution(stone);
  if (BattleCommon::View) PopPassivesOfSkill(unit, skill);
  const std::uint32_t usualPower = skill.Power;
  SubDamageCalc();
  skill.Power = usualPower;  // what all SP made of it is for one attack: automatic choices go by it, and no save has it
  BattleSkillEffectProcess::InstantBlastExe(unit, /*isReflect=*/false);
  PassiveSkillAfterDamageCalcPopEntry(unit);

  if (unit.UnitStatus.CheckStatusBit(UNIT_STATUS::ACTIVE_PHASE | UNIT_STATUS::NOW_SKILL_ATTACK)) {  // no counter
    unit.SkillPointSub(static_cast<int>(skill.GetBattleConsumeSp(&unit)));
    if (unit.IsPlayerOrFriend()) stone.AddAmount(skill, *_actionUnit);
  }

  if (IsDemoSkip() || skill.IsNoMotion() || IsPlainAttack(skill))
    RequestPhase(BATTLE_PHASE::ATTACK_ACTION_END);
  else if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::TAG)
    RequestPhase(BATTLE_PHASE::TAG_CUTIN);
  else
    RequestPhase(BATTLE_PHASE::TIME_LINE_UPDATE);
}

// Unit by unit: first all hits on it, then the effects that aim at it on their own.
void BattleController::SubDamageCalc() {
  using Target = EnumBattleActiveSkillEffectTarget;
  BaseBattleUnit& attacker = *_attackUnit;
  const BattleActiveSkillEffect* effect = attacker.SelectActiveSkill->ActiveEffect.get();
  bool isSkillTargetDivide = effect && effect->SkillTarget == Target::SET_TARGET;
  bool isActiveSkillGrant = effect && effect->SkillTarget == Target::SKILL_TARGET;
  _calculatedHits = attacker.TargetUnitNoList;  // before-damage effects may add to the attacker's own list
  const auto& effectTargets =
      Units().GetActionUnitActiveSkillEffectTargetUnitList(attacker, *attacker.SelectActiveSkill);
  InitPassiveBeforeDamageExeCounts(attacker);

  for (BaseBattleUnit* unit : AllUnits()) {
    auto isOnUnit = [&](const BattleTargetUnitInfo& target) { return target.UnitNo == unit->UnitNo; };
    if (std::ranges::none_of(_calculatedHits, isOnUnit) && std::ranges::none_of(effectTargets, isOnUnit)) continue;
    Units().ActiveSkillEffectGrantBeforeDamageCalc(attacker, *unit);
    PassiveSkillEffectExecutionBeforeDamage(attacker, *unit, /*isOnlyDef=*/false, /*isSlip=*/false);
    for (const BattleTargetUnitInfo& hit : _calculatedHits)
      if (isOnUnit(hit))
        BattleCommon::DamageCalc->UnitDamageCalc(attacker, hit, isActiveSkillGrant, isSkillTargetDivide);
    for (const BattleTargetUnitInfo& target : effectTargets) {
      if (!isOnUnit(target)) continue;
      if (isSkillTargetDivide)
        Units().CheckActiveSkillEffectPackageGrantUnit(attacker, *unit, *target.ActiveSkillPackage,
                                                       *target.ConditionSet, target);
      else
        Units().CheckActiveSkillEffectGrantUnit(attacker, *unit, *effect, target);
    }
    attacker.AnomalyState.ResetTempAnomalyCorrectGrant();
    attacker.UnitRankRate.ResetTempAmountAll();
    EndDamageCalc(attacker, *unit);
  }
}

// What passives gave for one calculation ends.
void BattleController::EndDamageCalc(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit) {
  attackUnit.BattleDamageRate.ResetTempAmountAll();
  targetUnit.BattleDamageRate.ResetTempAmountAll();
  targetUnit.RemoveNotCritical();
}

void BattleController::PhaseTagCutin() {
  enum { Rider, Tavrin, Fade, End };
  if (IsBusy(Lane::LOADING, Lane::TIMELINE)) return;
  switch (PhaseRno) {
    case Rider:
      ShowCue(cue::Timeline{_attackUnit, PLAY_TIMELINE_TYPE::RIDER_RIDE_CUTIN});
      break;
    case Tavrin:
      ShowCue(cue::Timeline{_attackUnit, PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN});
      break;
    case Fade:
      ShowMoment(cue::ActionMoment::TAG_FADE_IN);
      break;
    case End:
      if (IsBusy(Lane::BANNER)) return;
      ShowMoment(cue::ActionMoment::TIMELINE_END);
      RequestPhase(BATTLE_PHASE::TIME_LINE_UPDATE);
  }
  ++PhaseRno;
}

void BattleController::PhaseTimeLineUpdate() {
  if (!AwaitShot(_at.isShotAsked, cue::Timeline{_attackUnit, PLAY_TIMELINE_TYPE::SKILL}, Lane::LOADING)) return;
  ShowMoment(cue::ActionMoment::SKILL_LABEL, _attackUnit);
  RequestPhase(BATTLE_PHASE::ATTACK_ACTION_END);
}

void BattleController::PhaseAttackActionEnd() {
  enum { Plan, Land, LastEffects };
  const BattleActiveSkillBase& skill = *_attackUnit->SelectActiveSkill;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Plan:
        if (_attackUnit == _actionUnit) _actionUnit->AttackActionEndEvent();
        _activeEffectPeformData.SetupActiveEffectData(*_attackUnit);
        if (!skill.IsNoMotion()) break;
        RequestPhase(BATTLE_PHASE::ANOMALY_ACTIVE);
        return;
      case Land:
        if (IsBusy(IsPlainAttack(skill) ? Lane::MOTION : Lane::TIMELINE)) return;
        if (!IsPlainAttack(skill)) break;
        RequestPhase(BATTLE_PHASE::DAMAGE_ACTION);
        return;
      case LastEffects:
        if (SubPhaseActionEnd()) RequestPhase(BATTLE_PHASE::DAMAGE_ACTION);
        return;
    }
}

// The effects that end a skill's scene: units run away, or rocks rise. Then the field is back.
bool BattleController::SubPhaseActionEnd() {
  enum { NextEffect, RockShot, RockLine };
  using Kind = EnumBattleEffectActiveSkillEffect;
  auto restoreField = [] {
    if (BattleCommon::View) Units().UnitVisible(true);
    ShowMoment(cue::ActionMoment::FIELD_RESTORED);
  };
  while (_at.lastEffects == NextEffect) {
    if (!AwaitMessage()) return false;
    const PlanEntry* entry = NextPlanEntry(EVENT_TYPE::ACTION_END);
    if (!entry) {
      restoreField();
      return true;
    }
    const BattleActiveSkillEffectPackage& package = *entry->ActiveEffectPackage;
    entry->SetActiveEffectPackageEvent(*_attackUnit, package);
    if (entry->HitType == PACKAGE_HIT_TYPE::HIT) ShowCue(cue::StatusIcons{});
    ShowPackageLine(*entry, package, entry->HitType, AllUnits());
    if (entry->HitType == PACKAGE_HIT_TYPE::HIT && package.ActiveSkillEffect == Kind::EXPLOSIVE_ROCK)
      _at.lastEffects = RockShot;
    else
      restoreField();
    _activeEffectPeformData.RemoveActiveEffectPackagePerformInfo(entry);
  }
  if (_at.lastEffects == RockShot) {
    if (IsBusy(Lane::CAMERA)) return false;
    restoreField();  // before the shot, which needs the field's camera
    ShowCue(cue::Shot{SCENE_TYPE::DAMAGE, static_cast<int>(DAMAGE_CAM_NO::ENEMY_ALL), /*isForced=*/true});
    _activeEffectPeformData.IsNotChangeCameraSetting = true;
    _at.lastEffects = RockLine;
  }
  if (IsBusy(Lane::SHOT, Lane::MESSAGE)) return false;
  _at.lastEffects = NextEffect;
  return true;
}

}  // namespace velden
