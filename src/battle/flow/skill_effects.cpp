// Plays the effects of an active skill in the order of its plan: ailments first, then the others.
#include "battle/flow/action_steps.h"
#include "battle/flow/attack.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_queue.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using EffectKind = EnumBattleEffectActiveSkillEffect;
using Effect = ActiveEffect;

// What is shown when an effect has hit.
enum class Performance { LINE, GAUGES, CURE, REVIVAL, NOTHING, INVALID };

Performance PerformanceOf(EffectKind kind) {
  using enum EffectKind;
  switch (kind) {
    case HP_RECOVER:
    case SP_RECOVER:
    case FIXED_DAMAGE:
    case SP_FIXED_DECREASE:
    case RATE_DAMAGE:
    case HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK:
    case HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK:
      return Performance::GAUGES;
    case ALL_ANOMALY_RECOVER:
    case ANOMALY_RECOVER:
      return Performance::CURE;
    case RESURRECTION:
      return Performance::REVIVAL;
    case FREE_DETAIL_TEXT:
    case ADD_SKILL_POWER:
      return Performance::NOTHING;
    case NONE:
    case HP_RECOVER_BASED_ON_ATK_DAMAGE:
    case PROVOKE_GRANT:
      return Performance::INVALID;
    default:
      return Performance::LINE;
  }
}

// An effect of these kinds is played in two halves: a resurrection, then this.
struct SecondHalf {
  EffectKind whole, kind;
  EnumBattleEffectType staging;
  EnumParameterType parameter;
};
constexpr SecondHalf RankHalf(EffectKind whole, EnumParameterType parameter) {
  return {whole, EffectKind::RANK_UP, EnumBattleEffectType::BUFF, parameter};
}
constexpr SecondHalf SecondHalves[] = {
    {EffectKind::RESURRECTION_AND_SP_RECOVER, EffectKind::SP_RECOVER, EnumBattleEffectType::SP_HEAL, {}},
    RankHalf(EffectKind::RESURRECTION_AND_ATTACK_RANK_UP, EnumParameterType::ATTACK),
    RankHalf(EffectKind::RESURRECTION_AND_DEFENSE_RANK_UP, EnumParameterType::DEFENSE),
    RankHalf(EffectKind::RESURRECTION_AND_INTELLIGENCE_RANK_UP, EnumParameterType::INTELLIGENCE),
    RankHalf(EffectKind::RESURRECTION_AND_SPEED_RANK_UP, EnumParameterType::SPEED),
    RankHalf(EffectKind::RESURRECTION_AND_HIT_RANK_UP, EnumParameterType::HIT)};

Effect GetFirstHalf(const Effect& effect) {
  Effect half = Effect::CopyWithoutTarget(effect);
  half.Staging = EnumBattleEffectType::HP_HEAL;
  half.Kind = EffectKind::RESURRECTION;
  half.Value = effect.Subject;
  return half;
}

Effect GetSecondHalf(const Effect& effect, const SecondHalf& second) {
  Effect half = Effect::CopyWithoutTarget(effect);
  half.Staging = second.staging;
  half.Kind = second.kind;
  if (second.kind == EffectKind::RANK_UP) half.Subject = static_cast<std::uint32_t>(second.parameter);
  return half;
}

}  // namespace

bool BattleAttack::IsForEverybody(const PlannedEffect& entry) const {
  const BattleActiveSkillBase& skill = *_course.attacker->ChosenSkill;
  constexpr auto everybody = EnumBattleActiveSkillEffectTarget::ENEMY_AND_PLAYER_ALL;
  return skill.Target == EnumBattleSkillTarget::ENEMY_AND_PLAYER_ALL || skill.Effects->Target == everybody ||
         entry.Effect->Target == everybody;
}

// An effect for everybody is announced in two passes, first to the acting unit's side. Any other is announced to all
// units in the first pass.
UnitList BattleAttack::GetUnitsOfPass(const PlannedEffect& entry, bool isActingSide) const {
  if (IsForEverybody(entry)) return UnitsOfSide(AllUnits(), _course.actingUnit->IsPlayerOrFriend() == isActingSide);
  return isActingSide ? AllUnits() : UnitList{};
}

// False if none of `among` has this outcome.
bool BattleAttack::ShowEffectLine(const PlannedEffect& entry, const Effect& effect, EFFECT_OUTCOME outcome,
                                  const UnitList& among) const {
  UnitList units = entry.UnitsOf(outcome, among);
  if (!units.IsEmpty()) ShowCue(cue::EffectLine{outcome, &effect, _course.attacker, units});
  return !units.IsEmpty();
}

BattleTask BattleAttack::PlayAilmentEffects() {
  while (const PlannedEffect* entry = NextPlanEntry(When::WITH_AILMENTS)) {
    co_await MessageRead(Lane::GAUGE);
    if (!_plan.IsCameraPlaced) ShowCue(cue::DamageShot{entry->DamageCamera});
    if (BattleCommon::View) co_await AnnounceCovers(GetCoversOfEffect(*entry));
    if (_plan.Outcome == EFFECT_OUTCOME::MISS) {
      const BattleActiveSkillBase* skill = _course.attacker->ChosenSkill;
      if (skill->HasEffectsOnly()) ShowCue(cue::UnitLine{BattleAnnouncement::ATTACK_MISS, _course.attacker, skill});
      co_await ActionShownAndRead();
      RequestPhase(BATTLE_PHASE::AFTERMATH);
      co_return;
    }
    co_await PlayAilmentEffect(*entry);
    _plan.RemoveEntry(entry);
  }
  co_await MessageRead(Lane::GAUGE);
  RequestPhase(BATTLE_PHASE::OTHER_EFFECTS);
}

BattleTask BattleAttack::PlayAilmentEffect(const PlannedEffect& entry) {
  const Effect& effect = *entry.Effect;
  bool hasHit = entry.Outcome == EFFECT_OUTCOME::HIT;
  ShowCue(cue::Gauges{entry.DamageCamera});
  entry.CarryOut(*_course.attacker, effect);
  if (hasHit && effect.Kind == EffectKind::ADD_STUN_VALUE) {
    ShowMoment(cue::ActionMoment::STUN_GAUGES);
    co_await Idle(Lane::GAUGE);
    for (BaseBattleUnit* unit : entry.UnitsOf(EFFECT_OUTCOME::HIT, AllUnits())) unit->TakePendingStun();
    ShowEffectLine(entry, effect, EFFECT_OUTCOME::HIT,
                   UnitsWhere(AllUnits(), [](const BaseBattleUnit& unit) { return !unit.IsStunned; }));
  }
  for (bool isActingSide : {true, false}) {
    UnitList units = GetUnitsOfPass(entry, isActingSide);
    bool hadNoEffect = IsForEverybody(entry) ? !FirstUnitWhere(units, BattleChanges::HasRequestToBegin) : !hasHit;
    if (hadNoEffect && !ShowEffectLine(entry, effect, EFFECT_OUTCOME::IMMUNE, units))
      ShowEffectLine(entry, effect, EFFECT_OUTCOME::INEFFECTIVE, units);
    co_await _changes.BeginRequestedAilments(units);
  }
}

BattleTask BattleAttack::PlayOtherEffects() {
  while (const PlannedEffect* entry = NextPlanEntry(When::AFTER_AILMENTS)) {
    const Effect& effect = *entry->Effect;
    const auto* second = std::ranges::find(SecondHalves, effect.Kind, &SecondHalf::whole);
    if (second == std::end(SecondHalves)) {
      co_await PlayEffect(*entry, effect);
    } else {
      Effect halves[] = {GetFirstHalf(effect), GetSecondHalf(effect, *second)};
      for (const Effect& half : halves) co_await PlayEffect(*entry, half);
    }
    _plan.RemoveEntry(entry);
  }
  co_await ActionShownAndRead();
  co_await _passives.PlayPassives();
  ShowMoment(cue::Moment::GAUGES_END);
  RequestEndOr(BATTLE_PHASE::AFTERMATH);
}

// `effect` is the entry's, or one half of it.
BattleTask BattleAttack::PlayEffect(const PlannedEffect& entry, const Effect& effect) {
  co_await MessageRead(Lane::GAUGE);
  if (!_plan.IsCameraPlaced && entry.MovesCamera()) ShowCue(cue::DamageShot{entry.DamageCamera});
  if (BattleCommon::View) co_await AnnounceCovers(GetCoversOfEffect(entry));
  ShowCue(cue::Gauges{entry.DamageCamera});
  entry.CarryOut(*_course.attacker, effect);
  EffectKind kind = effect.Kind;
  switch (entry.Outcome == EFFECT_OUTCOME::HIT ? PerformanceOf(kind) : Performance::LINE) {
    case Performance::LINE:
      co_await AnnounceEffect(entry, effect);
      break;
    case Performance::GAUGES:
      co_await Idle(Lane::GAUGE);
      co_await _changes.AimAtGaugeChanges(/*isPassive=*/false);
      co_await _changes.PlayGaugeChanges(/*isPassive=*/false, AllUnits(), /*isTurnStart=*/false);
      break;
    case Performance::CURE:
      co_await _changes.EndAllRequestedAilments(/*isAnnounced=*/true);
      break;
    case Performance::REVIVAL:
      co_await _changes.Resurrect();
      break;
    case Performance::NOTHING:
      ShowMoment(cue::Moment::GAUGES_END);
      BATTLE_TRACE("演出なしの効果がせっとされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
      break;
    case Performance::INVALID:
      BATTLE_WARN("不正な効果演出がセットされました\nEnumBattleEffectActiveSkillEffect : {0}", NameOf(kind));
  }
}

// One message for each pass, about those who were hit or, if nobody was, those on whom it had no effect.
BattleTask BattleAttack::AnnounceEffect(const PlannedEffect& entry, const Effect& effect) {
  using enum EFFECT_OUTCOME;
  co_await MessageRead();
  if (!BattleCommon::View) co_return;
  if (entry.Outcome == HIT) ShowCue(cue::StatusIcons{});
  int passes = entry.Outcome != IMMUNE && IsForEverybody(entry) ? 2 : 1;
  for (int pass = 1; pass <= passes; ++pass) {
    UnitList units = passes == 1 ? AllUnits() : GetUnitsOfPass(entry, /*isActingSide=*/pass == 1);
    if (!ShowEffectLine(entry, effect, entry.Outcome, units)) ShowEffectLine(entry, effect, INEFFECTIVE, units);
    co_await MessageRead();
  }
}

// Announces whom an ore rock has put to sleep, or why nobody.
BattleTask BattleAttack::AnnounceOreRocksSleep() {
  co_await ActionShown();
  auto outcome = [](const BaseBattleUnit& unit) -> auto& { return unit.OreSleepOutcome; };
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
    unit->OreSleepOutcome.ShowBlockedHits(*unit);
  }
  co_await _changes.BeginRequestedAilments(AllUnits());
}

}  // namespace velden
