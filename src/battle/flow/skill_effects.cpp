// The effects of an active skill take hold as its plan has them: ailments first, then the others.
#include "battle/flow/action_steps.h"
#include "battle/flow/attack.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_queue.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using PlannedKind = EnumBattleEffectActiveSkillEffect;
using Package = BattleActiveSkillEffectPackage;

// What follows a package that has hit.
enum class Performance { Line, Gauges, Cure, Revive, Nothing, Unfit };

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
      return Performance::Revive;
    case FREE_DETAIL_TEXT:
    case ADD_SKILL_POWER:
      return Performance::Nothing;
    case NONE:
    case HP_RECOVER_BASED_ON_ATK_DAMAGE:
    case PROVOKE_GRANT:
      return Performance::Unfit;
    default:
      return Performance::Line;
  }
}

// A package of these kinds is played as two: a resurrection, then this.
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

Package GetFirstHalf(const Package& package) {
  Package half = Package::Copy(package);
  half.EffectType = EnumBattleEffectType::HP_HEAL;
  half.ActiveSkillEffect = PlannedKind::RESURRECTION;
  half.Value = package.EffectSelectType;
  return half;
}

Package GetSecondHalf(const Package& package, const SecondHalf& second) {
  Package half = Package::Copy(package);
  half.EffectType = second.effectType;
  half.ActiveSkillEffect = second.kind;
  if (second.kind == PlannedKind::RANK_UP) half.EffectSelectType = static_cast<std::uint32_t>(second.parameter);
  return half;
}

}  // namespace

bool BattleAttack::IsForEverybody(const PlannedPackage& entry) const {
  const BattleActiveSkillBase& skill = *_course.attacker->ChosenSkill;
  constexpr auto everybody = EnumBattleActiveSkillEffectTarget::ENEMY_AND_PLAYER_ALL;
  return skill.Target == EnumBattleSkillTarget::ENEMY_AND_PLAYER_ALL || skill.ActiveEffect->SkillTarget == everybody ||
         entry.ActiveEffectPackage->SkillTarget == everybody;
}

// A package for everybody is told side by side, the acting unit's first. Any other is told in the first pass.
UnitList BattleAttack::GetUnitsOfPass(const PlannedPackage& entry, bool isActingSide) const {
  if (IsForEverybody(entry)) return UnitsOfSide(AllUnits(), _course.actingUnit->IsPlayerOrFriend() == isActingSide);
  return isActingSide ? AllUnits() : UnitList{};
}

// False where none of `among` has fared so.
bool BattleAttack::ShowPackageLine(const PlannedPackage& entry, const Package& package, PACKAGE_HIT_TYPE hitType,
                                   const UnitList& among) const {
  UnitList units = entry.UnitsOf(hitType, among);
  if (!units.IsEmpty()) ShowCue(cue::PackageLine{hitType, &package, _course.attacker, units});
  return !units.IsEmpty();
}

BattleTask BattleAttack::PlayAilmentEffects() {
  while (const PlannedPackage* entry = NextPlanEntry(EVENT_TYPE::BEFORE_ANOMALY)) {
    co_await MessageRead(Lane::GAUGE);
    if (!_plan.IsCameraPlaced) ShowCue(cue::DamageShot{entry->DamageCamera});
    if (BattleCommon::View) co_await AnnounceCovers(GetCoversOfPackage(*entry));
    if (_plan.PerformType == PresentationPlan::PERFORM_TYPE::MISS) {
      const BattleActiveSkillBase* skill = _course.attacker->ChosenSkill;
      if (skill->IsSkillEffectOnly()) ShowCue(cue::UnitLine{ANNOUNCE::ATTACK_MISS, _course.attacker, skill});
      co_await ActionRead();
      RequestPhase(BATTLE_PHASE::DAMAGE_AFTER);
      co_return;
    }
    co_await PlayAilmentPackage(*entry);
    _plan.RemoveEntry(entry);
  }
  co_await MessageRead(Lane::GAUGE);
  RequestPhase(BATTLE_PHASE::SKILL_EFFECT);
}

BattleTask BattleAttack::PlayAilmentPackage(const PlannedPackage& entry) {
  const Package& package = *entry.ActiveEffectPackage;
  bool hasHit = entry.HitType == PACKAGE_HIT_TYPE::HIT;
  ShowCue(cue::Gauges{entry.DamageCamera});
  entry.CarryOut(*_course.attacker, package);
  if (hasHit && package.ActiveSkillEffect == PlannedKind::ADD_STUN_VALUE) {
    ShowMoment(cue::ActionMoment::STUN_GAUGES);
    co_await Idle(Lane::GAUGE);
    for (BaseBattleUnit* unit : entry.UnitsOf(PACKAGE_HIT_TYPE::HIT, AllUnits())) unit->TakePendingStun();
    ShowPackageLine(entry, package, PACKAGE_HIT_TYPE::HIT,
                    UnitsWhere(AllUnits(), [](const BaseBattleUnit& unit) { return !unit.IsStunned; }));
  }
  for (bool isActingSide : {true, false}) {
    UnitList units = GetUnitsOfPass(entry, isActingSide);
    bool isRefused = IsForEverybody(entry) ? !FirstUnitWhere(units, BattleChanges::HasPendingGrant) : !hasHit;
    if (isRefused && !ShowPackageLine(entry, package, PACKAGE_HIT_TYPE::INVALID, units))
      ShowPackageLine(entry, package, PACKAGE_HIT_TYPE::INEFFECTIVE, units);
    co_await _changes.GrantAilments(units);
  }
}

BattleTask BattleAttack::PlayOtherEffects() {
  while (const PlannedPackage* entry = NextPlanEntry(EVENT_TYPE::DEFAULT)) {
    const Package& package = *entry->ActiveEffectPackage;
    const auto* second = std::ranges::find(SecondHalves, package.ActiveSkillEffect, &SecondHalf::whole);
    if (second == std::end(SecondHalves)) {
      co_await PlayPackage(*entry, package);
    } else {
      Package halves[] = {GetFirstHalf(package), GetSecondHalf(package, *second)};
      for (const Package& half : halves) co_await PlayPackage(*entry, half);
    }
    _plan.RemoveEntry(entry);
  }
  co_await ActionRead();
  co_await _passives.PlayPassives();
  ShowMoment(cue::Moment::GAUGES_END);
  RequestEndOr(BATTLE_PHASE::DAMAGE_AFTER);
}

// `package` is the entry's, or one half of it.
BattleTask BattleAttack::PlayPackage(const PlannedPackage& entry, const Package& package) {
  co_await MessageRead(Lane::GAUGE);
  if (!_plan.IsCameraPlaced && entry.MovesCamera()) ShowCue(cue::DamageShot{entry.DamageCamera});
  if (BattleCommon::View) co_await AnnounceCovers(GetCoversOfPackage(entry));
  ShowCue(cue::Gauges{entry.DamageCamera});
  entry.CarryOut(*_course.attacker, package);
  PlannedKind kind = package.ActiveSkillEffect;
  switch (entry.HitType == PACKAGE_HIT_TYPE::HIT ? PerformanceOf(kind) : Performance::Line) {
    case Performance::Line:
      co_await AnnouncePackage(entry, package);
      break;
    case Performance::Gauges:
      co_await Idle(Lane::GAUGE);
      co_await _changes.AimAtGaugeChanges(/*isPassive=*/false);
      co_await _changes.PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/false);
      break;
    case Performance::Cure:
      co_await _changes.RemoveAllAilments(/*isAnnounced=*/true);
      break;
    case Performance::Revive:
      co_await _changes.Resurrect();
      break;
    case Performance::Nothing:
      ShowMoment(cue::Moment::GAUGES_END);
      BATTLE_TRACE("演出なしの効果がせっとされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
      break;
    case Performance::Unfit:
      BATTLE_WARN("不正な効果演出がセットされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
  }
}

// One line for each pass: of those who were hit, or else of those on whom it had no effect.
BattleTask BattleAttack::AnnouncePackage(const PlannedPackage& entry, const Package& package) {
  using enum PACKAGE_HIT_TYPE;
  co_await MessageRead();
  if (!BattleCommon::View) co_return;
  if (entry.HitType == HIT) ShowCue(cue::StatusIcons{});
  int passes = entry.HitType != INVALID && IsForEverybody(entry) ? 2 : 1;
  for (int pass = 1; pass <= passes; ++pass) {
    UnitList units = passes == 1 ? AllUnits() : GetUnitsOfPass(entry, /*isActingSide=*/pass == 1);
    if (!ShowPackageLine(entry, package, entry.HitType, units)) ShowPackageLine(entry, package, INEFFECTIVE, units);
    co_await MessageRead();
  }
}

// What the sleep of an ore rock has come to.
BattleTask BattleAttack::AnnounceOreRocksSleep() {
  co_await ActionShown();
  auto outcome = [](const BaseBattleUnit& unit) -> auto& { return unit.OreSleep; };
  if (!FirstUnitWhere(AllUnits(), [&](auto& unit) { return !outcome(unit).DidNotLand(); })) {
    const UnitList& targets = _course.attacker->TargetUnitList;
    UnitList asleep = UnitsWhere(targets, [&](auto& unit) { return outcome(unit).HasIneffectiveEffects(); });
    if (auto* guarded = FirstUnitWhere(targets, [&](auto& unit) { return outcome(unit).HasBlockedEffects(); }))
      outcome(*guarded).ShowBlockedMessage();
    else if (!asleep.IsEmpty())
      outcome(*asleep[0]).ShowIneffectiveMessage(*_course.attacker, asleep);
  }
  for (BaseBattleUnit* unit : AllUnits()) {
    if (outcome(*unit).HasBlockedEffects()) CountBlockedHit(*unit);
    unit->OreSleep.ShowBlockedHits(*unit);
  }
  co_await _changes.GrantAilments(AllUnits());
}

}  // namespace velden
