// How units step in and strike back: the lines of covers, reflections and counter attacks.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/damage_shots.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calc.h"
#include "combat/skills/effects/effect_process.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_pops.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

// By the order of the turn; those who have no place in it come last.
BaseBattleUnit* FirstToAnswer(bool (BaseBattleUnit::*isArmed)() const) {
  const BattleUnitController& units = *BattleCommon::UnitController;
  BaseBattleUnit* any = FirstUnitWhere(AllUnits(), std::mem_fn(isArmed));
  if (!any) return nullptr;
  for (int unitNo : units.ActionOrderListBackup)
    if (BaseBattleUnit* unit = units.GetBattleUnit(unitNo); unit && (unit->*isArmed)()) return unit;
  return any;
}

void AnnounceAnswer(const BaseBattleUnit& unit, ANNOUNCE key) {
  if (unit.IsEnemy()) ShowCue(cue::Shot{SCENE_TYPE::SKILL_ACTIVATE, unit.PosNo});
  ShowCue(cue::UnitLine{key, &unit});
}

// The camera stands with the player's side.
cue::Shot ShotOfAnswer(const BaseBattleUnit& unit, int targetNo) {
  const BaseBattleUnit* target = BattleCommon::UnitController->GetBattleUnit(targetNo);
  return {SCENE_TYPE::ATTACK, unit.IsEnemy() && target ? target->PosNo : unit.PosNo};
}

}  // namespace

auto BattleController::GetCoversOfAttack() const -> Covers {
  const BaseBattleUnit& attacker = *_attackUnit;
  bool isIgnored = attacker.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_COVER);
  if (attacker.SelectActiveSkill->Target == EnumBattleSkillTarget::ENEMY_ONE)
    return {{isIgnored ? attacker.IgnoreCoverNo : attacker.SelectTargetNo, isIgnored}};
  Covers covers;
  for (const BaseBattleUnit* unit : attacker.TargetUnitList)
    if (unit->SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::COVER_GRANT)) covers.Add({unit->UnitNo, isIgnored});
  for (const BaseBattleUnit* unit : AllUnits()) {
    Cover passive{unit->SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED).Param1, isIgnored};
    if (passive.unitNo != -1 && !covers.Contains(passive)) covers.Add(passive);
  }
  return covers;
}

auto BattleController::GetCoversOfPackage(const PlanEntry& entry) -> Covers {
  Covers covers;
  for (int unitNo : entry.CoverSkillUnitNoList)
    covers.Add({.unitNo = unitNo, .showsPassive = entry.PassiveCoverUnitNoList.Contains(unitNo)});
  for (int unitNo : entry.IgnoredCoverSkillUnitNoList)
    covers.Add({.unitNo = unitNo, .isIgnored = true, .showsPassive = entry.PassiveCoverUnitNoList.Contains(unitNo)});
  return covers;
}

// One line after another, once the shot has begun.
bool BattleController::SubPhaseCoverUnitMessage(const Covers& covers) {
  auto showNext = [&] {
    if (_at.coverLines == covers.Count()) return false;
    if (_at.coverLines == 0 && std::ranges::any_of(covers, &Cover::isIgnored))
      DispPopEx(*_attackUnit, EnumBattleEffectPassiveSkillEffect::IGNORE_COVER);
    const Cover& cover = covers[_at.coverLines++];
    if (const BaseBattleUnit* unit = Units().GetBattleUnit(cover.unitNo)) {
      if (cover.showsPassive) DispPopEx(*unit, EnumBattleEffectPassiveSkillEffect::COVER_GRANT);
      ShowCue(cue::UnitLine{cover.isIgnored ? ANNOUNCE::ATTACK_NOT_COVERED : ANNOUNCE::ATTACK_COVERED, unit});
    }
    return true;
  };
  if (!PlayEach(showNext, Lane::CAMERA)) return false;
  _at.coverLines = 0;
  return true;
}

BaseBattleUnit* BattleController::GetReflectAttackUnit() { return FirstToAnswer(&BaseBattleUnit::IsEnableReflect); }
BaseBattleUnit* BattleController::GetCounterAttackUnit() { return FirstToAnswer(&BaseBattleUnit::IsEnableCounter); }

void BattleController::PhaseReflectAttack() {
  enum { Announce, Aim, Swing, Swung, CoverLine, Strike, Land, Fallen, Passives, End };
  BaseBattleUnit& unit = *_counterUnit;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Announce:
        _attackUnit = &unit;
        AnnounceAnswer(unit, ANNOUNCE::REFLECT_ATTACK);
        break;
      case Aim:
        if (IsBusy(Lane::CAMERA)) return;
        ShowCue(ShotOfAnswer(unit, unit.IsCoveredAttack ? unit.CoveredAttackUnitNo : unit.GetReflectTargetNo()));
        break;
      case Swing:
        if (IsBusy(Lane::CAMERA)) return;
        ShowCue(cue::UnitMotion{&unit, UNIT_MOT_TYPE::ATTACK});
        break;
      case Swung:
        if (!AwaitMessage(Lane::MOTION, Lane::SHOT)) return;
        break;
      case CoverLine: {
        Covers covers;
        if (unit.IsCoveredAttack) covers.Add({unit.GetReflectTargetNo()});
        if (unit.IsIgnoreCoveredAttack) covers.Add({.unitNo = unit.IgnoreCoverNo, .isIgnored = true});
        if (!SubPhaseCoverUnitMessage(covers)) return;
        if (unit.IsEnemy()) ShowCue(ShotOfAnswer(unit, unit.GetReflectTargetNo()));
        break;
      }
      case Strike:
        if (IsBusy(Lane::CAMERA)) return;
        if (BaseBattleUnit* target = Units().GetBattleUnit(unit.GetReflectTargetNo())) CalcReflection(unit, *target);
        break;
      case Land:
        if (!_reactions.Play(_actionUnit) || !AwaitMessage(Lane::GAUGE)) return;
        unit.RemoveReflect();
        if (unit.IsPlayerOrFriend()) Units().LastActionPlayerUnit = &unit;
        break;
      case Fallen:
        if (!SubPhaseInfoDeadUnit()) return;
        _passivePerformController->SetupPerformData();
        break;
      case Passives:
        if (!SubPassiveSkillPhase()) return;
        break;
      case End:
        if (!IsBusy(Lane::GAUGE)) RequestEndOr(BATTLE_PHASE::DAMAGE_AFTER);
        return;
    }
}

// To passives it looks like a bare skill of one hit.
void BattleController::CalcReflection(BaseBattleUnit& unit, BaseBattleUnit& target) {
  BattleActiveSkillBase skill;
  skill.Attribute = EnumAttribute::NORMAL;
  skill.HitRate = 100;
  skill.SkillTypeMain = EnumBattleSkillType::DAMAGE;
  skill.ActiveSkillType = ACTIVE_SKILL_TYPE::OTHER;
  unit.SelectActiveSkill = &skill;
  unit.TargetUnitList = {&target};
  unit.TargetUnitNoList.assign(1, {.UnitNo = target.UnitNo});

  ShowCue(cue::Gauges{unit.IsEnemy() ? CameraOfUnit(target) : DAMAGE_CAM_NO::ENEMY_ALL});
  InitPassiveBeforeDamageExeCounts(unit);
  PassiveSkillEffectExecutionBeforeDamage(unit, target, /*isOnlyDef=*/false, /*isSlip=*/false);
  ShowHeldPops();
  if (HIT_RESULT result = BattleCommon::DamageCalc->HitJudg(unit, target); result == HIT_RESULT::HIT) {
    const auto& reflect = unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::ENABLE_REFLECT);
    ExtraAttack attack{.power = static_cast<std::uint32_t>(reflect.Param1),
                       .range = static_cast<EnumBattleSkillRange>(reflect.Param2)};
    int damage = BattleCommon::DamageCalc->CalcDamageEx(unit, target, attack).totalValue;
    ShowMoment(cue::ActionMoment::SPECIAL_POPS);
    BattleSkillEffectProcess::InstantBlastExe(unit, /*isReflect=*/true);
    PassiveSkillAfterDamageCalcPopEntry(unit);
    _reactions.DelayDamageReaction(target, {.Type = BattleUnitSkillEffectDamageResultInfo::TYPE::DAMAGE_HP,
                                            .Value = damage,
                                            .Attribute = EnumAttribute::NORMAL,
                                            .SpecialAtkRate = unit.SpecialEffect.DamageUpRate});
    BattleDamageCalcController::UpdateDamageLog(unit, target, damage);
  } else {
    target.ActiveSkillHitInfoList.push_back({.attackUnitNo = target.UnitNo,
                                             .paramHp = target.ParamNowHp,
                                             .skillTypeMain = EnumBattleSkillType::DAMAGE,
                                             .hitResult = result});
    ShowCue(cue::UnitLine{ANNOUNCE::ATTACK_MISS, &unit});
    if (HasGauge(target)) SetDamageResultInfo(target, target.ActiveSkillHitInfoList.back(), nullptr);
  }
  EndDamageCalc(unit, target);
  unit.SelectActiveSkill = nullptr;
  unit.TargetUnitList.Clear();
  unit.TargetUnitNoList.clear();
}

// From its calculation on it is a plain attack like any other.
void BattleController::PhaseCounterAttack() {
  enum { Announce, Aim, Swing, End };
  BaseBattleUnit& unit = *_counterUnit;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Announce:
        unit.SelectActiveSkill = unit.BattleActiveSkillFight;
        unit.SelectTargetNo = unit.GetCounterTargetNo();
        unit.RemoveCounter();
        AnnounceAnswer(unit, ANNOUNCE::COUNTER_ATTACK);
        break;
      case Aim:
        if (IsBusy(Lane::CAMERA)) return;
        ShowCue(ShotOfAnswer(unit, unit.SelectTargetNo));
        break;
      case Swing:
        if (IsBusy(Lane::CAMERA)) return;
        ShowCue(cue::UnitMotion{&unit, UNIT_MOT_TYPE::ATTACK});
        DispPopEx(unit, EnumBattleEffectPassiveSkillEffect::COUNTER_ATTACK);
        break;
      case End:
        if (!AwaitMessage(Lane::SHOT)) return;
        _attackUnit = &unit;
        if (unit.IsPlayerOrFriend()) Units().LastActionPlayerUnit = &unit;
        RequestPhase(BATTLE_PHASE::DAMAGE_CALC);
        return;
    }
}

}  // namespace velden
