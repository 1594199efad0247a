#include "battle/flow/damage_reactions.h"

#include "battle/flow/action_steps.h"
#include "combat/battle.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"

namespace velden {
namespace {

using ChangeType = HpSpChange::TYPE;
using ChangeCause = HpSpChange::CAUSE;

cue::GaugeValues GaugeOf(const BaseBattleUnit& unit) { return {unit.Hp, unit.Sp, unit.SpAboveMax}; }

void TakeHpDamage(BaseBattleUnit& unit, int damage) {
  unit.TakeDamage(damage);
  unit.battle->missions.CountHpDamage(unit, damage);
}

ChangeCause CauseOf(EnumBattleAnomaly anomaly) {
  using enum EnumBattleAnomaly;
  if (anomaly == POISON) return ChangeCause::POISON;
  if (anomaly == BURN) return ChangeCause::BURN;
  if (anomaly == LACERATION) return ChangeCause::LACERATION;
  return anomaly == BLAST ? ChangeCause::BLAST : ChangeCause::OTHER;
}

SkillEffectKind EffectOfSlip(EnumAttribute attribute) {
  using enum SkillEffectKind;
  if (attribute == EnumAttribute::FIRE) return DAMAGE_FIRE;
  if (attribute == EnumAttribute::WATER) return DAMAGE_WATER;
  if (attribute == EnumAttribute::THUNDER) return DAMAGE_THUNDER;
  if (attribute == EnumAttribute::ICE) return DAMAGE_ICE;
  return attribute == EnumAttribute::DRAGON ? DAMAGE_DRAGON : DAMAGE;
}

SkillEffectKind EffectOfChange(const HpSpChange& change, bool isTurnStart) {
  using enum SkillEffectKind;
  if (change.Type == ChangeType::RECOVER_HP) return HEAL;
  if (change.Type == ChangeType::RECOVER_SP) return isTurnStart ? SP_HEAL_TURN_START : SP_HEAL;
  if (change.Type == ChangeType::DAMAGE_SP) return DEBUFF;
  if (change.Cause == ChangeCause::SLIP_DAMAGE) return EffectOfSlip(change.Attribute);
  bool isBlast = change.Cause == ChangeCause::BLAST || change.Cause == ChangeCause::INSTANT_BLAST;
  return isBlast ? BLAST : DAMAGE;
}

// Units struck together by one skill don't flinch all at the same moment.
bool IsMotionDelayed(const BaseBattleUnit& unit, const BattleActiveSkillBase* activeSkill) {
  if (!activeSkill) return false;
  if (activeSkill->Target == EnumBattleSkillTarget::PLAYER_ALL)
    return &unit != unit.battle->units.GetSideList(unit.IsPlayerOrFriend())[0];
  if (activeSkill->Target == EnumBattleSkillTarget::ENEMY_AND_PLAYER_ALL)
    return &unit != unit.battle->units.AllUnitList[0];
  return activeSkill->Target == EnumBattleSkillTarget::ENEMY_ALL;
}

}  // namespace

bool HasGauge(const BaseBattleUnit& unit) { return !unit.IsDeadOrVanished() || BattleUnits::WillReturn(unit); }

void ApplyRecord(BaseBattleUnit& unit, const ReceivedHit& hit, const BaseBattleUnit* actingUnit) {
  cue::GaugeValues before = GaugeOf(unit);
  if (hit.recover >= 1)
    unit.Heal(hit.recover);
  else
    TakeHpDamage(unit, hit.damage);
  unit.battle->missions.CountHit(unit, hit);
  ShowCue(cue::Hit{&unit, &hit, before, GaugeOf(unit), actingUnit});
}

void ApplyRecord(BaseBattleUnit& unit, const HpSpChange& change, bool isTurnStart) {
  cue::GaugeValues before = GaugeOf(unit);
  if (change.Type == ChangeType::RECOVER_HP) unit.Heal(change.Value);
  if (change.Type == ChangeType::DAMAGE_HP) TakeHpDamage(unit, change.Value);
  if (change.Type == ChangeType::RECOVER_SP) unit.AddSp(change.Value, change.MayExceedMax);
  if (change.Type == ChangeType::DAMAGE_SP) unit.SpendSp(change.Value);
  ShowCue(cue::GaugeChange{&unit, &change, before, GaugeOf(unit), isTurnStart});
  ShowCue(cue::SkillTypeEffect{&unit, EffectOfChange(change, isTurnStart)});
}

void CountBlockedHit(const BaseBattleUnit& unit) {
  if (HasGauge(unit)) unit.battle->missions.CountHit(unit, {.attackerNo = unit.UnitNo, .hitResult = HIT_RESULT::GUARD});
}

void ShowBlockedHit(const BaseBattleUnit& unit, int hitNo) {
  CountBlockedHit(unit);
  ShowCue(cue::BlockedHit{&unit, hitNo});
}

void PlayFall(BaseBattleUnit& unit, float delay) {
  ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::DIE, delay});  // in the form that it still has
  unit.FormIndex = -1;
}

void BattleDamageReactions::Enqueue(BaseBattleUnit& targetUnit, const ReceivedHit& record) {
  Enqueue({&targetUnit, record.hitNo, record});
}

void BattleDamageReactions::Enqueue(BaseBattleUnit& targetUnit, const HpSpChange& record, bool isTurnStart) {
  Enqueue({&targetUnit, std::max(record.HitNo, 0), record, isTurnStart});
}

void BattleDamageReactions::Enqueue(BaseBattleUnit& targetUnit, const AnomalyDamage& record, int hitNo) {
  Enqueue({&targetUnit, hitNo,
           HpSpChange{.Type = ChangeType::DAMAGE_HP, .Value = record.damage, .Cause = CauseOf(record.anomalyType)}});
}

// A unit that falls meanwhile keeps its gauge, and takes the hits that are queued.
void BattleDamageReactions::Enqueue(const Reaction& reaction) {
  if (!HasGauge(*reaction.unit)) return;
  _queue.insert(std::ranges::upper_bound(_queue, reaction.hitNo, {}, &Reaction::hitNo), reaction);
}

bool BattleDamageReactions::LandDue(const BaseBattleUnit* actingUnit) {
  if (_queue.empty()) return true;
  for (; _head < _queue.size(); ++_head) {
    const Reaction& reaction = _queue[_head];
    if (reaction.hitNo > _dueHitNo) {
      ShowCue(cue::HitPause{cue::DelayOfHit(reaction.hitNo - _dueHitNo)});
      _dueHitNo = reaction.hitNo;
    }
    if (BattleCommon::IsViewBusy(Lane::HIT)) return false;
    Land(reaction, actingUnit);
  }
  _queue.clear();
  _head = 0;
  _dueHitNo = 0;
  return true;
}

void BattleDamageReactions::Land(const Reaction& reaction, const BaseBattleUnit* actingUnit) {
  BaseBattleUnit& unit = *reaction.unit;
  if (const auto* hit = std::get_if<ReceivedHit>(&reaction.record)) {
    ApplyRecord(unit, *hit, actingUnit);
    if (hit->isDamage()) FallOrFlinch(unit, hit->isCritical() || hit->isWeak(), actingUnit->ChosenSkill);
    return;
  }
  const auto& change = std::get<HpSpChange>(reaction.record);
  ApplyRecord(unit, change, reaction.isTurnStart);
  if (change.Type == ChangeType::DAMAGE_HP) FallOrFlinch(unit, /*isCritical=*/false, nullptr);
}

// The last of a side only flinches: the ending stages its fall.
void BattleDamageReactions::FallOrFlinch(BaseBattleUnit& targetUnit, bool isCritical,
                                         const BattleActiveSkillBase* activeSkill) {
  BattleUnits& units = targetUnit.battle->units;
  bool isDown = targetUnit.IsDeadOrVanished(), dies = targetUnit.IsFalling();
  bool isLast = (isDown || dies) && units.IsLastOfSide(targetUnit) && !units.WillReturn(targetUnit);
  if (isDown && !isLast) return;
  if (dies) {
    targetUnit.Die();
    targetUnit.battle->missions.CountDefeat(targetUnit, activeSkill);
  }
  float delay = IsMotionDelayed(targetUnit, activeSkill) ? units.DrawMotionDelay() : 0;
  if (dies && !isLast) {
    PlayFall(targetUnit, delay);
    unannouncedFalls.push_back(&targetUnit);
  } else {
    ShowCue(cue::UnitMotion{&targetUnit, isCritical ? UNIT_MOTION::DAMAGE_L : UNIT_MOTION::DAMAGE_S, delay});
  }
}

}  // namespace velden
