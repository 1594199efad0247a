// The effects of an active skill take hold as its plan has them: ailments first, then the others.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_perform.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using PlannedKind = EnumBattleEffectActiveSkillEffect;

// What follows a package that has hit.
enum class Performance { Line, Gauges, Cure, Resurrection, Nothing, Unfit };

Performance PerformanceOf(PlannedKind kind) {
  using enum PlannedKind;
  switch (kind) {
    case HP_RECOVER:
    case SP_RECOVER:
    case FIXED_DAMAGE:
    case SP_FIXED_DECREASE:
    case RATE_DAMAGE:
    case HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK:
    case HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK:
      return Performance::Gauges;
    case ALL_ANOMALY_RECOVER:
    case ANOMALY_RECOVER:
      return Performance::Cure;
    case RESURRECTION:
      return Performance::Resurrection;
    case FREE_DETAIL_TEXT:
    case ADD_SKILL_POWER:
      return Performance::Nothing;
    case HP_RECOVER_BASED_ON_ATK_DAMAGE:
    case PROVOKE_GRANT:
      return Performance::Unfit;
    default:
      return kind > NONE && kind < RESURRECTION_AND_SP_RECOVER ? Performance::Line : Performance::Unfit;
  }
}

// A package of these kinds is played twice: as a resurrection, then as this.
struct SecondHalf {
  PlannedKind whole, kind;
  EnumBattleEffectType effectType;
  EnumParameterType parameter;
};
constexpr SecondHalf RankHalf(PlannedKind whole, EnumParameterType parameter) {
  return {whole, PlannedKind::RANK_UP, EnumBattleEffectType::BUFF, parameter};
}
constexpr SecondHalf SecondHalves[] = {
    {PlannedKind::RESURRECTION_AND_SP_RECOVER, PlannedKind::SP_RECOVER, EnumBattleEffectType::SP_HEAL, {}},
    RankHalf(PlannedKind::RESURRECTION_AND_ATTACK_RANK_UP, EnumParameterType::ATTACK),
    RankHalf(PlannedKind::RESURRECTION_AND_DEFENSE_RANK_UP, EnumParameterType::DEFENSE),
    RankHalf(PlannedKind::RESURRECTION_AND_INTELLIGENCE_RANK_UP, EnumParameterType::INTELLIGENCE),
    RankHalf(PlannedKind::RESURRECTION_AND_SPEED_RANK_UP, EnumParameterType::SPEED),
    RankHalf(PlannedKind::RESURRECTION_AND_HIT_RANK_UP, EnumParameterType::HIT)};

}  // namespace

// The whole package, or the half whose turn it is.
void BattleController::SetupMultiSkillPerformInfo(const BattleActiveSkillEffectPackage& package) {
  _playedPackage = &package;
  const auto* second = std::ranges::find(SecondHalves, package.ActiveSkillEffect, &SecondHalf::whole);
  if (second == std::end(SecondHalves)) return;
  _halfPackage = BattleActiveSkillEffectPackage::Copy(package);
  _playedPackage = &_halfPackage;
  if (!_at.isSecondHalf) {
    _halfPackage.EffectType = EnumBattleEffectType::HP_HEAL;
    _halfPackage.ActiveSkillEffect = PlannedKind::RESURRECTION;
    _halfPackage.Value = package.EffectSelectType;
  } else {
    _halfPackage.EffectType = second->effectType;
    _halfPackage.ActiveSkillEffect = second->kind;
    if (second->kind == PlannedKind::RANK_UP)
      _halfPackage.EffectSelectType = static_cast<std::uint32_t>(second->parameter);
  }
  _at.isSecondHalf = !_at.isSecondHalf;
}

bool BattleController::IsTargetAll(const PlanEntry& entry) const {
  const BattleActiveSkillBase& skill = *_attackUnit->SelectActiveSkill;
  constexpr auto everybody = EnumBattleActiveSkillEffectTarget::ENEMY_AND_PLAYER_ALL;
  return skill.Target == EnumBattleSkillTarget::ENEMY_AND_PLAYER_ALL || skill.ActiveEffect->SkillTarget == everybody ||
         entry.ActiveEffectPackage->SkillTarget == everybody;
}

// A package for everybody is told side by side, the acting unit's first. Any other is told in the first pass.
UnitList BattleController::GetUnitsOfPass(const PlanEntry& entry, bool isFirstPass) const {
  if (IsTargetAll(entry)) return UnitsOfSide(AllUnits(), _actionUnit->IsPlayerOrFriend() == isFirstPass);
  return isFirstPass ? AllUnits() : UnitList{};
}

// False where none of `among` has fared so.
bool BattleController::ShowPackageLine(const PlanEntry& entry, const BattleActiveSkillEffectPackage& package,
                                       PACKAGE_HIT_TYPE hitType, const UnitList& among) const {
  UnitList units = entry.UnitsOf(hitType, among);
  if (!units.IsEmpty()) ShowCue(cue::PackageLine{hitType, &package, _attackUnit, units});
  return !units.IsEmpty();
}

void BattleController::PhaseAnomalyActive() {
  enum { Next, Covered, Stun, FirstLine, FirstSide, SecondLine, SecondSide, Missed };
  BattleActiveSkillPerformController& plan = _activeEffectPeformData;
  const PlanEntry* entry = NextPlanEntry(EVENT_TYPE::BEFORE_ANOMALY);
  if (!entry) {
    if (AwaitMessage(Lane::GAUGE)) RequestPhase(BATTLE_PHASE::SKILL_EFFECT);
    return;
  }
  const BattleActiveSkillEffectPackage& package = *entry->ActiveEffectPackage;
  bool hasHit = entry->HitType == PACKAGE_HIT_TYPE::HIT;
  bool stuns = hasHit && package.ActiveSkillEffect == PlannedKind::ADD_STUN_VALUE;
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Next:
        if (!AwaitMessage(Lane::GAUGE)) return;
        if (!plan.IsNotChangeCameraSetting) ShowCue(cue::DamageShot{entry->CameraPatternNo});
        break;
      case Covered:
        if (!SubPhaseCoverUnitMessage(GetCoversOfPackage(*entry))) return;
        if (plan.PerformType == BattleActiveSkillPerformController::PERFORM_TYPE::MISS) {
          const BattleActiveSkillBase* skill = _attackUnit->SelectActiveSkill;
          if (skill->IsSkillEffectOnly()) ShowCue(cue::UnitLine{ANNOUNCE::ATTACK_MISS, _attackUnit, skill});
          PhaseRno = Missed;
          return;
        }
        ShowCue(cue::Gauges{entry->CameraPatternNo});
        entry->SetActiveEffectPackageEvent(*_attackUnit, package);
        if (stuns) ShowMoment(cue::ActionMoment::STUN_GAUGES);
        break;
      case Stun:
        if (!stuns) break;
        if (IsBusy(Lane::GAUGE)) return;
        for (BaseBattleUnit* unit : entry->UnitsOf(PACKAGE_HIT_TYPE::HIT, AllUnits())) unit->AddStun();
        ShowPackageLine(*entry, package, PACKAGE_HIT_TYPE::HIT,
                        UnitsWhere(AllUnits(), [](const BaseBattleUnit& unit) { return !unit.IsStun; }));
        break;
      case FirstLine:
      case SecondLine: {
        UnitList units = GetUnitsOfPass(*entry, PhaseRno == FirstLine);
        bool isRefused = IsTargetAll(*entry) ? !FirstUnitWhere(units, HasPendingGrant) : !hasHit;
        if (isRefused && !ShowPackageLine(*entry, package, PACKAGE_HIT_TYPE::INVALID, units))
          ShowPackageLine(*entry, package, PACKAGE_HIT_TYPE::INEFFECTIVE, units);
        break;
      }
      case FirstSide:
        if (!SubPhaseActiveAnomalyAll(GetUnitsOfPass(*entry, /*isFirstPass=*/true))) return;
        break;
      case SecondSide:
        if (!SubPhaseActiveAnomalyAll(GetUnitsOfPass(*entry, /*isFirstPass=*/false))) return;
        plan.RemoveActiveEffectPackagePerformInfo(entry);
        PhaseRno = Next;
        return;
      case Missed:
        if (AwaitPhaseEnd()) RequestPhase(BATTLE_PHASE::DAMAGE_AFTER);
        return;
    }
}

void BattleController::PhaseSkillEffect() {
  enum { Next, Covered, Perform, Passives };
  BattleActiveSkillPerformController& plan = _activeEffectPeformData;
  const PlanEntry* entry = NextPlanEntry(EVENT_TYPE::DEFAULT);
  for (;; ++PhaseRno) switch (PhaseRno) {
      case Next:
        if (!entry) {
          if (!AwaitPhaseEnd()) return;
          _passivePerformController->SetupPerformData();
          PhaseRno = Passives;
          return;
        }
        if (!AwaitMessage(Lane::GAUGE)) return;
        if (!plan.IsNotChangeCameraSetting && entry->CheckNotChangeCameraSetting())
          ShowCue(cue::DamageShot{entry->CameraPatternNo});
        break;
      case Covered:
        if (!SubPhaseCoverUnitMessage(GetCoversOfPackage(*entry))) return;
        ShowCue(cue::Gauges{entry->CameraPatternNo});
        SetupMultiSkillPerformInfo(*entry->ActiveEffectPackage);
        entry->SetActiveEffectPackageEvent(*_attackUnit, *_playedPackage);
        break;
      case Perform:
        if (!SubPhaseSkillEffect(*entry)) return;
        if (!_at.isSecondHalf) plan.RemoveActiveEffectPackagePerformInfo(entry);
        PhaseRno = Next;
        return;
      case Passives:
        if (!SubPassiveSkillPhase()) return;
        ShowMoment(cue::Moment::GAUGES_END);
        RequestEndOr(BATTLE_PHASE::DAMAGE_AFTER);
        return;
    }
}

// What follows the package that has just been carried out.
bool BattleController::SubPhaseSkillEffect(const PlanEntry& entry) {
  PlannedKind kind = _playedPackage->ActiveSkillEffect;
  switch (entry.HitType == PACKAGE_HIT_TYPE::HIT ? PerformanceOf(kind) : Performance::Line) {
    case Performance::Line:
      if (!PlayEach([&] { return ShowNextSkillEffectLine(entry); })) return false;
      _at.effectLines = 0;
      return true;
    case Performance::Gauges:
      if (!_at.isGaugeShotSet) {
        if (IsBusy(Lane::GAUGE) || !SubPhaseSkillDamagePreSetCamera(/*isPassive=*/false)) return false;
        _at.isGaugeShotSet = true;
      }
      if (!SubPhaseSkillDamage(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/false)) return false;
      _at.isGaugeShotSet = false;
      return true;
    case Performance::Cure:
      return SubPhaseRemoveAnomalyAll(/*dispMessage=*/true);
    case Performance::Resurrection:
      return SubPhaseResurrection();
    case Performance::Nothing:
      ShowMoment(cue::Moment::GAUGES_END);
      BATTLE_TRACE("演出なしの効果がせっとされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
      break;
    case Performance::Unfit:
      BATTLE_WARN("不正な効果演出がセットされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
  }
  return true;
}

// One line for each pass: of those who were hit, or else of those on whom it had no effect. False after the last.
bool BattleController::ShowNextSkillEffectLine(const PlanEntry& entry) {
  using enum PACKAGE_HIT_TYPE;
  int passes = entry.HitType != INVALID && IsTargetAll(entry) ? 2 : 1;
  if (!BattleCommon::View || _at.effectLines == passes) return false;
  bool isFirstPass = ++_at.effectLines == 1;
  if (isFirstPass && entry.HitType == HIT) ShowCue(cue::StatusIcons{});
  UnitList units = passes == 1 ? AllUnits() : GetUnitsOfPass(entry, isFirstPass);
  if (!ShowPackageLine(entry, *_playedPackage, entry.HitType, units))
    ShowPackageLine(entry, *_playedPackage, INEFFECTIVE, units);
  return true;
}

// What the sleep of an ore rock has come to.
bool BattleController::SubPhaseInvalidEffectBeforeDamage() {
  if (!CheckPhaseEndEnable()) return false;
  if (!std::exchange(_at.isGuardTold, true)) {
    auto outcome = [](const BaseBattleUnit& unit) -> auto& { return unit.BeforeDamageHitResultInfo; };
    if (!FirstUnitWhere(AllUnits(), [&](auto& unit) { return !outcome(unit).CheckInvalidMessage(); })) {
      const UnitList& targets = _attackUnit->TargetUnitList;
      UnitList asleep = UnitsWhere(targets, [&](auto& unit) { return outcome(unit).CheckIneffecttList(); });
      if (auto* guarded = FirstUnitWhere(targets, [&](auto& unit) { return outcome(unit).CheckInvalidList(); }))
        outcome(*guarded).EntryInvalidMessage();
      else if (!asleep.IsEmpty())
        outcome(*asleep[0]).EntryIneffectMessage(*_attackUnit, asleep);
    }
    for (BaseBattleUnit* unit : AllUnits()) {
      if (outcome(*unit).CheckInvalidList()) CountBlockedHit(*unit);
      unit->BeforeDamageHitResultInfo.CreateInvalidEffect(*unit);
    }
  }
  if (!SubPhaseActiveAnomalyAll(AllUnits())) return false;
  _at.isGuardTold = false;
  return true;
}

}  // namespace velden
