// The hits of an attack land, and what they set off is played.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/damage_shots.h"
#include "battle/flow/damage_voices.h"
#include "battle/flow/tutorial_manager.h"
#include "combat/core/trace.h"
#include "combat/rules/mission_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_process.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

void FellExplodedRocks() {
  for (UnitEnemy* enemy : BattleCommon::UnitController->EnemyList) {
    auto& result = enemy->SkillSpecialResultInfo;
    if (!result || result->Type != BattleUnitSkillEffectSpecialResultInfo::TYPE::TESSMOR_EXPLODE) continue;
    enemy->SetDeadStatus();
    SetDieMotion(*enemy);
    result.reset();
  }
}

// The answer before may have felled whom the others would strike.
void ForgetAnswersToFallen() {
  auto hasFallen = [](int unitNo) {
    const BaseBattleUnit* unit = BattleCommon::UnitController->GetBattleUnit(unitNo);
    return unit && unit->IsDeadOrVanish();
  };
  for (BaseBattleUnit* unit : AllUnits()) {
    if (unit->IsEnableReflect() && hasFallen(unit->GetReflectTargetNo())) unit->RemoveReflect();
    if (unit->IsEnableCounter() && hasFallen(unit->GetCounterTargetNo())) unit->RemoveCounter();
  }
}

bool MeetsCover(const BaseBattleUnit& attacker) { return attacker.IsCoveredAttack || attacker.IsIgnoreCoveredAttack; }

// On whom the attack was aimed at.
void ShowCoverShot(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.SelectActiveSkill;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK) return;
  const BaseBattleUnit* covered = BattleCommon::UnitController->GetBattleUnit(attacker.CoveredAttackUnitNo);
  bool isOneCovered = attacker.IsCoveredAttack && skill.Target == EnumBattleSkillTarget::ENEMY_ONE && covered;
  ShowCue(cue::DamageShot{isOneCovered ? CameraOfUnit(*covered) : GetDamageCameraNumber(attacker, skill.Target)});
}

// A player's plain attack shows all enemies.
DAMAGE_CAM_NO CameraOfHits(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.SelectActiveSkill;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK && attacker.IsPlayer()) return DAMAGE_CAM_NO::ENEMY_ALL;
  return GetDamageCameraNumber(attacker, skill.Target);
}

void ShowShotOfHits(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.SelectActiveSkill;
  SCENE_TYPE scene = SCENE_TYPE::DAMAGE;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK) {
    if (attacker.IsPlayer()) return;
    if (attacker.IsEnemy()) scene = SCENE_TYPE::ATTACK;
  } else if (attacker.IsCoveredAttack && skill.Target == EnumBattleSkillTarget::ENEMY_ONE) {
    scene = SCENE_TYPE::COVER;
  }
  ShowCue(cue::Shot{scene, static_cast<int>(CameraOfHits(attacker))});
}

template <class Match>
UnitList UnitsWithHit(Match match) {
  return UnitsWhere(AllUnits(), [&](auto& unit) { return std::ranges::any_of(unit.ActiveSkillHitInfoList, match); });
}

// Hits that do damage speak for themselves.
void AnnounceHits(const BaseBattleUnit& attacker) {
  using Hit = BattleUnitAttackResultInfo;
  const BattleActiveSkillBase& skill = *attacker.SelectActiveSkill;
  ShowCue(cue::Gauges{CameraOfHits(attacker)});
  for (BaseBattleUnit* unit : UnitsWithHit(&Hit::isRecoveredHpUpPassivePop))
    DispPopEx(*unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
  if (UnitList reached = UnitsWithHit(&Hit::isHit); !reached.IsEmpty()) {
    if (skill.SkillTypeMain == EnumBattleSkillType::HEAL)
      ShowLineBySide(cue::EffectLine{EnumBattleEffectActiveSkillEffect::HP_RECOVER, &attacker, reached});
  } else if (UnitsWithHit([](const Hit& hit) { return !hit.isGuard(); }).IsEmpty()) {
    ShowLineBySide(cue::GroupLine{ANNOUNCE::SKILL_INEFFECT, &attacker, UnitsWithHit(&Hit::isGuard)});
  } else {
    ShowCue(cue::UnitLine{ANNOUNCE::ATTACK_MISS, &attacker, &skill});
  }
}

}  // namespace

void BattleController::PhaseDamageAction() {
  enum { Begin, Cover, Release, Land, Fallen, Passives, OreRock, Judge, Missed, MissedEnd };
  BaseBattleUnit& attacker = *_attackUnit;
  const BattleActiveSkillBase& skill = *attacker.SelectActiveSkill;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Begin:
        ShowMoment(cue::ActionMoment::DAMAGE_BEGINS);
        ShowHeldPops();
        FellExplodedRocks();
        if (MeetsCover(attacker)) ShowCoverShot(attacker);
        break;
      case Cover:
        if (MeetsCover(attacker) && !SubPhaseCoverUnitMessage(GetCoversOfAttack())) return;
        if (BattleCommon::View && !skill.IsSkillEffectOnly()) ShowShotOfHits(attacker);
        break;
      case Release:
        if (skill.IsSkillEffectOnly()) break;
        if (IsBusy(Lane::CAMERA)) return;
        ReleaseHits();
        break;
      case Land:
        if (!_reactions.Play(_actionUnit) || !CheckPhaseEndEnable()) return;
        if (IsTutorial() && !TutorialManager->DamageActionCheckEndEvent()) return;
        if (attacker.IsPlayerOrFriend()) Missions().UpdateSameTimeDefeat();
        if (RequestEnd()) return;  // those who decided it are not announced
        Units().InitDeadUnitList();
        break;
      case Fallen:
        if (!SubPhaseInfoDeadUnit()) return;
        _passivePerformController->SetupPerformData();
        break;
      case Passives:
        if (!SubPassiveSkillPhase()) return;
        for (BaseBattleUnit* unit : AllUnits()) unit->CheckAttackRemove();
        break;
      case OreRock:
        if (skill.CheckBeforeDamageActiveEffect(EnumBattleEffectBeforeDamageActiveSkillEffect::ORE_ROCK_SLEEP_GRANT) &&
            !SubPhaseInvalidEffectBeforeDamage())
          return;
        break;
      case Judge: {
        if (!AwaitPhaseEnd()) return;
        using enum BattleActiveSkillPerformController::PERFORM_TYPE;
        BattleActiveSkillPerformController& plan = _activeEffectPeformData;
        plan.CheckAndUpdatePerformType(attacker);
        if (plan.PerformType != NONE && plan.PerformType != MISS) {
          if (_actionUnit->IsVanish()) plan.RemoveActiveEffectPackagePerformInfo(NextPlanEntry(EVENT_TYPE::ACTION_END));
          RequestPhase(BATTLE_PHASE::ANOMALY_ACTIVE);
          return;
        }
        ShowMoment(cue::Moment::GAUGES_END);
        if (plan.PerformType == MISS && skill.IsSkillEffectOnly()) break;
        RequestPhase(BATTLE_PHASE::DAMAGE_AFTER);
        return;
      }
      case Missed:
        if (!AwaitShot(_at.isShotAsked, cue::DamageShot{_activeEffectPeformData.CameraPatternNo})) return;
        ShowCue(cue::UnitLine{ANNOUNCE::ATTACK_MISS, &attacker, &skill});
        break;
      case MissedEnd:
        if (AwaitPhaseEnd()) RequestPhase(BATTLE_PHASE::DAMAGE_AFTER);
        return;
    }
}

void BattleController::ShowHeldPops() {
  ShowMoment(cue::Moment::HELD_POPS);
  ShowMoment(cue::ActionMoment::SPECIAL_POPS);
}

void BattleController::ReleaseHits() {
  for (BaseBattleUnit* unit : AllUnits())
    for (BattleUnitAttackResultInfo& hit : unit->ActiveSkillHitInfoList)
      if (!std::exchange(hit.isProcessed, true)) _reactions.DelayDamageReaction(*unit, hit);
  DamageRiderVoiceAudioRequest(*_attackUnit);
  if (BattleCommon::View) AnnounceHits(*_attackUnit);
  if (IsTutorial()) TutorialManager->DamageActionEvent(*_attackUnit);
}

void BattleController::PhaseDamageAfter() {
  enum {
    Lesson,
    Stone,
    StoneLine,
    LessonEnd,
    RankShot,
    Ranks,
    GaugeShot,
    Gauges,
    Cures,
    GuardShot,
    Guards,
    Passives,
    End
  };
  bool hasLesson = IsTutorial() && TutorialManager->MemoryStoneCheckExistEvent();
  bool endsStone = _attackUnit->IsPlayerOrFriend() && BattleCommon::MemoryStoneEffectPlayer->IsExecution;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Lesson:
        if (hasLesson) TutorialManager->MemoryStoneEvent1();
        break;
      case Stone:
        if (hasLesson && !TutorialManager->MemoryStoneCheckIsNotUse()) return;
        if (endsStone) ShowCue(cue::UnitLine{ANNOUNCE::MEMORY_STONE_FINISH});
        break;
      case StoneLine:
        if (endsStone && !AwaitMessage()) return;
        if (endsStone && hasLesson) TutorialManager->MemoryStoneEvent2();
        break;
      case LessonEnd:
        if (hasLesson && !TutorialManager->MemoryStoneCheckIsNotUse()) return;
        break;
      case RankShot:
        if (!SubPhasePassiveRankChangePreSetCamera()) return;
        break;
      case Ranks:
        if (!SubPhasePassiveRankChange(/*isTurnStart=*/false)) return;
        break;
      case GaugeShot:
        if (!SubPhaseSkillDamagePreSetCamera(/*isPassive=*/true)) return;
        break;
      case Gauges:
        if (!SubPhaseSkillDamage(/*isPassive=*/true, AllUnits(), /*isTurnStart=*/false)) return;
        break;
      case Cures:
        if (!SubPhaseRemoveAnomalyAll(/*dispMessage=*/false)) return;
        break;
      case GuardShot:
        if (!SubPhaseInvalidEffectPreSetCamera()) return;
        break;
      case Guards:
        if (!SubPhaseInvalidEffect(/*isTurnStart=*/false)) return;
        ShowMoment(cue::Moment::GAUGES_END);
        SwitchPassiveSkills();
        BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantTargetUnitAfterDamage(*_attackUnit);
        _passivePerformController->SetupPerformData();
        break;
      case Passives:
        if (!SubPassiveSkillPhase()) return;
        SwitchPassiveSkills();
        break;
      case End:
        if (!CheckPhaseEndEnable()) return;
        EndAttack();
        if (!RequestEnd()) RequestAnswerOrNextAction();
        return;
    }
}

void BattleController::EndAttack() {
  ShowMoment(cue::ActionMoment::TIMELINE_END);
  Units().RemoveResurrectionActionTurnAllUnit();
  for (BaseBattleUnit* target : _attackUnit->TargetUnitList) target->CheckEnableReflect();  // asks for the bit below
  _attackUnit->UnitStatus.RemoveStatusBit(UNIT_STATUS::NOW_SKILL_ATTACK);
  for (BaseBattleUnit* unit : AllUnits()) {
    unit->ActiveSkillHitInfoList.clear();
    unit->ActiveEffectPackageResultInfoList.clear();
    unit->IsCanAnomalyGrantedPassiveSkill = false;
  }
  ShowMoment(cue::Moment::GAUGES_END);
}

// Reflections come first, then counters, then the acting unit's second action.
void BattleController::RequestAnswerOrNextAction() {
  ForgetAnswersToFallen();
  _counterUnit = GetReflectAttackUnit();
  if (_counterUnit) {
    BATTLE_TRACE("【指定距離技反射】を持つユニットが攻撃対象になったので反撃のフェーズへ移行");
    RequestPhase(BATTLE_PHASE::ADD_REFLECT_ATTACK);
    return;
  }
  _counterUnit = GetCounterAttackUnit();
  if (_counterUnit) {
    BATTLE_TRACE("特性【たたかうで反撃】を持つユニットが攻撃対象になったので反撃のフェーズへ移行");
    RequestPhase(BATTLE_PHASE::ADD_COUNTER_ATTACK);
    return;
  }
  BaseBattleUnit& unit = *_actionUnit;
  if (!unit.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION)) {
    RequestPhase(BATTLE_PHASE::ANOMALY_DAMAGE);
    return;
  }
  DispPopEx(unit, EnumBattleEffectPassiveSkillEffect::MULTI_ACTION);
  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
  unit.CanActionJudg(/*isRemoveCheck=*/false);
  RequestPhase(unit.CanAction() ? BATTLE_PHASE::SKILL_SELECT_PRE : BATTLE_PHASE::SKIP_ACTION);
}

}  // namespace velden
