// Plays the hits of an attack and everything that they set off.
#include "battle/flow/action_steps.h"
#include "battle/flow/attack.h"
#include "battle/flow/battle_tutorial.h"
#include "battle/flow/damage_shots.h"
#include "battle/flow/damage_voices.h"
#include "combat/core/trace.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_queue.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

void FellExplodedRocks(const BattleUnits& units) {
  for (UnitEnemy* enemy : units.EnemyList) {
    auto& result = enemy->Explosion;
    if (!result || result->Type != RockExplosion::TYPE::SET_OFF_BY_BOSS) continue;
    enemy->Die();
    PlayFall(*enemy);
    result.reset();
  }
}

// An earlier retaliation may have felled the target of the others.
void DropRetaliationsAgainstFallen(const BattleUnits& units) {
  auto hasFallen = [&](int unitNo) {
    const BaseBattleUnit* unit = units.GetBattleUnit(unitNo);
    return unit && unit->IsDeadOrVanished();
  };
  for (BaseBattleUnit* unit : units.AllUnitList) {
    if (unit->CanReflect() && hasFallen(unit->GetReflectTargetNo())) unit->RemoveReflect();
    if (unit->CanCounter() && hasFallen(unit->GetCounterTargetNo())) unit->RemoveCounter();
  }
}

bool MeetsCover(const BaseBattleUnit& attacker) { return attacker.LandsOnCoverer || attacker.PassesCoverer; }

// Shows whom the attack was aimed at.
void ShowCoverShot(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK) return;
  const BaseBattleUnit* covered = attacker.battle->units.GetBattleUnit(attacker.AimedUnitNo);
  bool isOneCovered = attacker.LandsOnCoverer && skill.Target == EnumBattleSkillTarget::ENEMY_ONE && covered;
  ShowCue(cue::DamageShot{isOneCovered ? CameraOfUnit(*covered) : GetDamageCamera(attacker, skill.Target)});
}

// A player's plain attack shows all enemies.
DAMAGE_CAMERA CameraOfHits(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK && attacker.IsPlayer()) return DAMAGE_CAMERA::ENEMY_ALL;
  return GetDamageCamera(attacker, skill.Target);
}

void ShowShotOfHits(const BaseBattleUnit& attacker) {
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  SHOT_TYPE shot = SHOT_TYPE::DAMAGE;
  if (skill.ActiveSkillType == ACTIVE_SKILL_TYPE::ATTACK) {
    if (attacker.IsPlayer()) return;
    if (attacker.IsEnemy()) shot = SHOT_TYPE::ATTACK;
  } else if (attacker.LandsOnCoverer && skill.Target == EnumBattleSkillTarget::ENEMY_ONE) {
    shot = SHOT_TYPE::COVER;
  }
  ShowCue(cue::Shot{shot, static_cast<int>(CameraOfHits(attacker))});
}

template <class Match>
UnitList UnitsWithHit(const UnitList& units, Match match) {
  return UnitsWhere(units, [&](auto& unit) { return std::ranges::any_of(unit.ReceivedHits, match); });
}

// Hits that do damage need no message.
void AnnounceHits(const UnitList& units, const BaseBattleUnit& attacker) {
  using Hit = ReceivedHit;
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  ShowCue(cue::Gauges{CameraOfHits(attacker)});
  for (BaseBattleUnit* unit : UnitsWithHit(units, &Hit::showsPopOfHealed))
    ShowPassivePop(*unit, EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP);
  if (UnitList reached = UnitsWithHit(units, &Hit::isHit); !reached.IsEmpty()) {
    if (skill.SkillTypeMain == EnumBattleSkillType::HEAL)
      ShowLineBySide(cue::ChangeLine{EnumBattleEffectActiveSkillEffect::HP_RECOVER, &attacker, reached});
  } else if (UnitsWithHit(units, [](const Hit& hit) { return !hit.isGuard(); }).IsEmpty()) {
    ShowLineBySide(cue::GroupLine{BattleAnnouncement::SKILL_INEFFECT, &attacker, UnitsWithHit(units, &Hit::isGuard)});
  } else {
    ShowCue(cue::UnitLine{BattleAnnouncement::ATTACK_MISS, &attacker, &skill});
  }
}

}  // namespace

BattleTask BattleAttack::PlayHits() {
  using enum EFFECT_OUTCOME;
  BaseBattleUnit& attacker = *_course.attacker;
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  ShowMoment(cue::ActionMoment::DAMAGE_BEGINS);
  ShowHeldPops();
  FellExplodedRocks(Units());
  if (BattleCommon::View && MeetsCover(attacker)) {
    ShowCoverShot(attacker);
    co_await AnnounceCovers(GetCoversOfAttack());
  }
  if (!skill.HasEffectsOnly()) {
    if (BattleCommon::View) ShowShotOfHits(attacker);
    co_await Idle(Lane::CAMERA);
    EnqueueHits();
  }
  co_await _changes.LandHits();
  co_await ActionShown();
  while (_course.tutorial && _course.tutorial->IsExplainingDamage()) co_await NextStep();
  if (attacker.IsPlayerOrFriend()) Missions().NoteDefeatsInAction();
  if (RequestEndIfDecided()) co_return;  // the falls that decided it aren't announced
  Units().ForgetTheDead();
  co_await _changes.AnnounceFallen();
  co_await _passives.PlayPassives();
  for (BaseBattleUnit* unit : AllUnits()) unit->DrawWakeUp();
  if (skill.HasBeforeDamageEffect(EnumBattleEffectBeforeDamageActiveSkillEffect::ORE_ROCK_SLEEP_GRANT))
    co_await AnnounceOreRocksSleep();
  co_await ActionShownAndRead();

  _plan.DropFallenAndRisen(attacker);
  if (_plan.Outcome != NONE && _plan.Outcome != MISS) {
    if (_course.actingUnit->HasVanished()) _plan.RemoveEntry(NextPlanEntry(When::SCENE_END));
    RequestPhase(BATTLE_PHASE::AILMENT_EFFECTS);
    co_return;
  }
  ShowMoment(cue::Moment::GAUGES_END);
  if (_plan.Outcome == MISS && skill.HasEffectsOnly()) {
    co_await BeginShowing(cue::DamageShot{_plan.DamageCamera});
    ShowCue(cue::UnitLine{BattleAnnouncement::ATTACK_MISS, &attacker, &skill});
    co_await ActionShownAndRead();
  }
  RequestPhase(BATTLE_PHASE::AFTERMATH);
}

void BattleAttack::ShowHeldPops() {
  ShowMoment(cue::Moment::HELD_POPS);
  ShowMoment(cue::ActionMoment::SPECIAL_POPS);
}

void BattleAttack::EnqueueHits() {
  for (BaseBattleUnit* unit : AllUnits())
    for (ReceivedHit& hit : unit->ReceivedHits)
      if (!std::exchange(hit.isProcessed, true)) _changes.reactions.Enqueue(*unit, hit);
  DrawCries(*_course.attacker);
  if (BattleCommon::View) AnnounceHits(AllUnits(), *_course.attacker);
  if (_course.tutorial) _course.tutorial->ExplainDamage(*_course.attacker);
}

BattleTask BattleAttack::PlayAftermath() {
  co_await EndMemoryStone();
  if (_changes.HasWork()) {
    co_await _passives.AimAtRankChanges();
    co_await _passives.PlayRankChanges(/*isTurnStart=*/false);
    _changes.DropVainRecoveries(/*isPassive=*/true);
    co_await _changes.AimAtGaugeChanges(/*isPassive=*/true);
    co_await _changes.PlayGaugeChanges(/*isPassive=*/true, AllUnits(), /*isTurnStart=*/false);
    co_await _changes.EndAllRequestedAilments(/*isAnnounced=*/false);
    co_await _passives.AimAtGuards();
    co_await _passives.AnnounceGuards(/*isTurnStart=*/false);
  }
  ShowMoment(cue::Moment::GAUGES_END);
  _passives.SwitchPassiveSkills();
  PassiveSkillRules::FireAfterDamage(*_course.attacker);
  co_await _passives.PlayPassives();
  _passives.SwitchPassiveSkills();
  co_await ActionShown();
  EndAttack();
  if (!RequestEndIfDecided()) RequestRetaliationOrNextAction();
}

// In the stone's lesson, the tutorial explains it before and after the message.
BattleTask BattleAttack::EndMemoryStone() {
  if (!_course.attacker->IsPlayerOrFriend() || !_battle.memoryStone.IsBonusOn) co_return;
  bool hasLesson = _course.tutorial && _course.tutorial->IsStoneLesson();
  if (hasLesson) {
    co_await BeginShowing(cue::DamageShot{CameraOfHits(*_course.attacker)});  // the guide praises these hits
    _course.tutorial->ExplainStoneAttack();
  }
  while (hasLesson && _course.tutorial->IsExplainingStone()) co_await NextStep();
  ShowCue(cue::UnitLine{BattleAnnouncement::MEMORY_STONE_FINISH});
  co_await MessageRead();
  if (hasLesson) _course.tutorial->ExplainStoneUse();
  while (hasLesson && _course.tutorial->IsExplainingStone()) co_await NextStep();
}

void BattleAttack::EndAttack() {
  ShowMoment(cue::ActionMoment::TIMELINE_END);
  Units().ForgetRisen();
  for (BaseBattleUnit* target : _course.attacker->TargetUnitList)
    target->ArmReflect();  // while the attacker is still ATTACKING
  _course.attacker->UnitStatus.RemoveStatusBit(UNIT_STATUS::ATTACKING);
  if (_course.attacker != _course.actingUnit) {  // it struck back; the acting unit keeps its choice to the end
    _course.attacker->ChosenSkill = nullptr;
    _course.attacker->Hits.clear();
  }
  for (BaseBattleUnit* unit : AllUnits()) {
    unit->ReceivedHits.clear();
    unit->EffectResults.clear();
    unit->HasNewAnomaly = false;
  }
  ShowMoment(cue::Moment::GAUGES_END);
}

// Reflections come first, then counters, then the acting unit's second action.
void BattleAttack::RequestRetaliationOrNextAction() {
  DropRetaliationsAgainstFallen(Units());
  if (FirstToReflect()) {
    BATTLE_TRACE("【指定距離技反射】を持つユニットが攻撃対象になったので反撃のフェーズへ移行");
    RequestPhase(BATTLE_PHASE::REFLECTION);
    return;
  }
  if (FirstToCounter()) {
    BATTLE_TRACE("特性【たたかうで反撃】を持つユニットが攻撃対象になったので反撃のフェーズへ移行");
    RequestPhase(BATTLE_PHASE::COUNTER_ATTACK);
    return;
  }
  BaseBattleUnit& unit = *_course.actingUnit;
  if (!unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION)) {
    RequestPhase(BATTLE_PHASE::ANOMALY_DAMAGE);
    return;
  }
  ShowPassivePop(unit, EnumBattleEffectPassiveSkillEffect::MULTI_ACTION);
  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
  unit.DrawHindrance(/*isBeforeAction=*/false);
  RequestPhase(unit.IsUnhindered() ? BATTLE_PHASE::CHOICE_START : BATTLE_PHASE::SKIP_ACTION);
}

}  // namespace velden
