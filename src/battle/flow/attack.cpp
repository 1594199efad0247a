#include "battle/flow/attack.h"

#include "battle/flow/action_steps.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_pops.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

bool IsPlainAttack(const BattleActiveSkillBase& skill) { return skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK; }

bool IsMemoryStoneRequested(const BaseBattleUnit& unit) {
  return unit.IsPlayerOrFriend() && unit.battle->memoryStone.IsArmed;
}

cue::Shot ShotOfAnnouncement(const BaseBattleUnit& unit) {
  if (unit.IsPlayer()) return {SHOT_TYPE::ATTACK, unit.PosNo};
  const BaseBattleUnit* target = unit.battle->units.GetBattleUnit(unit.ChosenTargetNo);
  if (unit.IsEnemy() && IsPlainAttack(*unit.ChosenSkill) && target) return {SHOT_TYPE::ATTACK, target->PosNo};
  return {SHOT_TYPE::SKILL_ACTIVATE, unit.PosNo};
}

std::optional<BattleAnnouncement> KeyOfAnnouncement(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  if (skill.HasNoMotion()) return std::nullopt;
  switch (BattleActiveSkillBase::SkillCategoryOf(skill.ActiveSkillType)) {
    case ACTIVE_SKILL_CATEGORY::TAG:
      return BattleAnnouncement::TAG_ATTACK;
    case ACTIVE_SKILL_CATEGORY::RIDER:
      return BattleAnnouncement::RIDER_ATTACK;
    case ACTIVE_SKILL_CATEGORY::MONSTER:
      return unit.IsMonsterOnly() ? BattleAnnouncement::MONSTER_ATTACK : BattleAnnouncement::TAVRIN_ATTACK;
    case ACTIVE_SKILL_CATEGORY::ATTACK:
      return BattleAnnouncement::ATTACK;
    default:
      return std::nullopt;
  }
}

void AnnounceAttack(const BaseBattleUnit& unit) {
  const BattleActiveSkillBase& skill = *unit.ChosenSkill;
  ShowCue(ShotOfAnnouncement(unit));
  if (auto key = KeyOfAnnouncement(unit, skill)) ShowCue(cue::UnitLine{*key, &unit, &skill});
  if (IsPlainAttack(skill)) ShowMoment(cue::ActionMoment::ATTACK_SOUND, &unit);
}

void ShowPopsOfSkill(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  using Active = EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectPassiveSkillEffect;
  if (IsPlainAttack(skill)) ShowPassivePop(unit, Passive::ADD_FIGHT_SKILL_NUM);
  bool onlyResurrects = skill.SkillTypeMain != EnumBattleSkillType::HEAL && skill.HasEffect(Active::RESURRECTION) &&
                        !skill.HasEffect(Active::HP_RECOVER);
  if (skill.IsHeal() && !onlyResurrects) ShowPassivePop(unit, Passive::HP_RECOVER_UP);
  if (!skill.HasEffect(Active::ANOMALY_GRANT)) return;
  ShowPassivePop(unit, Passive::ALL_ANOMALY_GRANT_RATE_UP);
  for (EnumBattleAnomaly anomaly : skill.GrantedAnomalies())
    ShowPassivePop(unit, Passive::ANOMALY_GRANT_RATE_UP, static_cast<int>(anomaly));
}

}  // namespace

BattleTask BattleAttack::BeginAttack() {
  BaseBattleUnit& unit = *_course.actingUnit;
  BattleActiveSkillBase& skill = *unit.ChosenSkill;
  if (IsMemoryStoneRequested(unit)) co_await PresentMemoryStone();
  skill.CountUse();
  skill.StartCooldown();
  if (BattleCommon::View) AnnounceAttack(unit);
  co_await Idle(Lane::CAMERA);
  if (IsPlainAttack(skill)) ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::ATTACK});
  if (IsMemoryStoneRequested(unit)) ShowMoment(cue::ActionMoment::MEMORY_STONE_GLOW, &unit);
  co_await MessageRead(Lane::SHOT, Lane::TIMELINE);
  if (IsMemoryStoneRequested(unit)) ShowMoment(cue::ActionMoment::MEMORY_STONE_GLOW_END);
  _course.attacker = &unit;
  RequestPhase(BATTLE_PHASE::DAMAGE_CALC);
}

// Only shows and counts the stone's use. It takes effect in the damage calculation.
BattleTask BattleAttack::PresentMemoryStone() {
  ++Missions().MemoryStoneUses;
  if (_course.SkipsPerformances()) co_return;
  ShowMoment(cue::ActionMoment::MEMORY_STONE_SCENE);
  ShowCue(cue::UnitLine{BattleAnnouncement::MEMORY_STONE_EXECUTION});
  co_await Idle(Lane::TIMELINE);
  ShowMoment(cue::Moment::MESSAGE_END);
  ShowCue(cue::UnitLine{BattleAnnouncement::MEMORY_STONE_INFO_DAMAGE_UP});
  co_await Idle(Lane::BANNER);
  ShowMoment(cue::ActionMoment::MEMORY_STONE_SCENE_END);
  ShowMoment(cue::Moment::MESSAGE_END);
}

BattleTask BattleAttack::CalcAttack() {
  BaseBattleUnit& unit = *_course.attacker;
  BattleActiveSkillBase& skill = *unit.ChosenSkill;
  BattleMemoryStone& stone = _battle.memoryStone;
  _passives.SwitchPassiveSkills();
  Units().DrawHits(unit, skill);
  stone.UseIfArmed();
  if (BattleCommon::View) ShowPopsOfSkill(unit, skill);
  const std::uint32_t usualPower = skill.Power;
  CalcHits();
  skill.Power = usualPower;  // spending all SP raises it only for this attack; automatic choices use the usual one
  SkillEffects::SetOffBlasts(unit, /*isReflection=*/false);
  _passives.ShowPopsOfBlow(unit);

  if (unit.UnitStatus.HasStatusBit(UNIT_STATUS::ACTING | UNIT_STATUS::ATTACKING)) {  // a counter attack costs no SP
    unit.SpendSp(static_cast<int>(skill.SpCostFor(&unit)));
    if (unit.IsPlayerOrFriend()) stone.Charge(skill, *_course.actingUnit);
  }

  if (_course.SkipsPerformances() || skill.HasNoMotion() || IsPlainAttack(skill))
    RequestPhase(BATTLE_PHASE::ATTACK_SCENE_END);
  else if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::TAG)
    RequestPhase(BATTLE_PHASE::TAG_CUTIN);
  else
    RequestPhase(BATTLE_PHASE::SKILL_SCENE);
  co_return;
}

// For each unit, first all hits on it, then the effects that aim at it separately.
void BattleAttack::CalcHits() {
  using Target = EnumBattleActiveSkillEffectTarget;
  BaseBattleUnit& attacker = *_course.attacker;
  const SkillSideEffects* effects = attacker.ChosenSkill->Effects.get();
  Target effectTarget = effects ? effects->Target : Target::NONE;
  _calculatedHits = attacker.Hits;  // before-damage effects may add to the attacker's own list
  const auto& effectTargets = Units().DrawEffectTargets(attacker, *attacker.ChosenSkill);
  BattlePassives::ForgetFirings(attacker);

  for (BaseBattleUnit* unit : AllUnits()) {
    auto isOnUnit = [&](const PlannedHit& target) { return target.UnitNo == unit->UnitNo; };
    if (std::ranges::none_of(_calculatedHits, isOnUnit) && std::ranges::none_of(effectTargets, isOnUnit)) continue;
    Units().GrantActiveEffectsBeforeDamage(attacker, *unit);
    _passives.RunPassivesBeforeDamage(attacker, *unit, /*isTargetOnly=*/false, /*isSlip=*/false);
    for (const PlannedHit& hit : _calculatedHits)
      if (isOnUnit(hit)) _battle.damageCalculator.CalcHit(attacker, hit, effectTarget);
    for (const PlannedHit& target : effectTargets) {
      if (!isOnUnit(target)) continue;
      if (effectTarget == Target::SET_TARGET)
        Units().DrawEffectResult(attacker, *unit, *target.Effect, *target.ConditionSet, target);
      else
        Units().DrawEffectResults(attacker, *unit, *effects, target);
    }
    attacker.AnomalyState.ResetTempInflictChances();
    attacker.RankChances.ResetTempAmountAll();
    BattlePassives::EndDamageCalc(attacker, *unit);
  }
}

BattleTask BattleAttack::PlayTagCutIns() {
  co_await Idle(Lane::LOADING, Lane::TIMELINE);
  ShowCue(cue::Timeline{_course.attacker, PLAY_TIMELINE_TYPE::RIDER_RIDE_CUTIN});
  co_await Ended(Lane::LOADING, Lane::TIMELINE);
  ShowCue(cue::Timeline{_course.attacker, PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN});
  co_await Ended(Lane::LOADING, Lane::TIMELINE);
  ShowMoment(cue::ActionMoment::TAG_FADE_IN);
  co_await Ended(Lane::LOADING, Lane::TIMELINE, Lane::BANNER);
  ShowMoment(cue::ActionMoment::TIMELINE_END);
  RequestPhase(BATTLE_PHASE::SKILL_SCENE);
}

BattleTask BattleAttack::BeginSkillScene() {
  co_await BeginShowing(cue::Timeline{_course.attacker, PLAY_TIMELINE_TYPE::SKILL}, Lane::LOADING);
  ShowMoment(cue::ActionMoment::SKILL_LABEL, _course.attacker);
  RequestPhase(BATTLE_PHASE::ATTACK_SCENE_END);
}

BattleTask BattleAttack::EndAttackScene() {
  const BattleActiveSkillBase& skill = *_course.attacker->ChosenSkill;
  if (_course.attacker == _course.actingUnit) _course.actingUnit->EndAttack();
  _plan.MakePlan(*_course.attacker);
  if (skill.HasNoMotion()) {
    RequestPhase(BATTLE_PHASE::AILMENT_EFFECTS);
    co_return;
  }
  co_await Idle(IsPlainAttack(skill) ? Lane::MOTION : Lane::TIMELINE);
  if (!IsPlainAttack(skill)) co_await PlaySceneEndEffects();
  RequestPhase(BATTLE_PHASE::HITS);
}

// Plays the effects that end a skill's scene: units run away, or rocks rise. Then the field returns.
BattleTask BattleAttack::PlaySceneEndEffects() {
  using Kind = EnumBattleEffectActiveSkillEffect;
  for (;;) {
    co_await MessageRead();
    const PlannedEffect* entry = NextPlanEntry(When::SCENE_END);
    if (!entry) break;
    const ActiveEffect& effect = *entry->Effect;
    bool hasHit = entry->Outcome == EFFECT_OUTCOME::HIT;
    entry->CarryOut(*_course.attacker, effect);
    if (hasHit) ShowCue(cue::StatusIcons{});
    ShowEffectLine(*entry, effect, entry->Outcome, AllUnits());
    _plan.RemoveEntry(entry);
    if (hasHit && effect.Kind == Kind::EXPLOSIVE_ROCK) {
      co_await ShowRisenRocks();
      co_return;
    }
    RestoreField();
  }
  RestoreField();
}

BattleTask BattleAttack::ShowRisenRocks() {
  co_await Idle(Lane::CAMERA);
  RestoreField();  // before the shot, which needs the field's camera
  ShowCue(cue::Shot{SHOT_TYPE::DAMAGE, static_cast<int>(DAMAGE_CAMERA::ENEMY_ALL), /*isForced=*/true});
  _plan.IsCameraPlaced = true;
  co_await Idle(Lane::SHOT, Lane::MESSAGE);
}

void BattleAttack::RestoreField() {
  if (BattleCommon::View) Units().ShowUnits(true);
  ShowMoment(cue::ActionMoment::FIELD_RESTORED);
}

}  // namespace velden
