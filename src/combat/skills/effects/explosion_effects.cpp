// The rocks that a boss sets off with its attacks, and blasts that go off as soon as they are hit.
#include "combat/core/cue.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_rules.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

// Marks the standing rocks of a kind, except the target itself, as exploding. Returns how many there are.
int SetOffRocks(UnitEnemy::RockKind kind, const BaseBattleUnit& target) {
  int rocks = 0;
  for (UnitEnemy* enemy : target.battle->units.EnemyList) {
    if (enemy->UnitNo == target.UnitNo || !enemy->NeverActs || enemy->IsDead() || !enemy->IsRock(kind)) continue;
    ++rocks;
    if (!enemy->Explosion) enemy->Explosion = {RockExplosion::TYPE::SET_OFF_BY_BOSS};
  }
  return rocks;
}

OreSleepResult PutToSleepByOre(BaseBattleUnit& unit) {
  using Outcome = OreSleepResult::OUTCOME;
  using Reason = OreSleepResult::REASON;
  constexpr auto Sleep = EnumBattleAnomaly::SLEEP;
  if (unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) return {Outcome::IMMUNE, Reason::NONE};
  if (unit.AnomalyState.IsImmuneTo(Sleep)) return {Outcome::IMMUNE, Reason::ANOMALY_GUARD};
  unit.EndQuasiAnomalies();
  if (unit.AnomalyState.CurrentAnomaly() == Sleep) return {Outcome::ALREADY_ASLEEP, Reason::INEFFECTIVE};
  unit.AnomalyState.RequestAnomaly(Sleep, AnomalyChange::CAUSE::SKILL);
  return {Outcome::HIT, Reason::NONE};
}

}  // namespace

void SkillEffects::RestoreRock(Unit& unit) {
  TraceGrant(unit);
  if (!IsBrokenRock(unit)) return;
  unit.FillHp();
  unit.UnitStatus.RemoveStatusBit(UNIT_STATUS::DEAD);
  ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::WAIT});
}

void SkillEffects::AddRockDamage(Unit& unit, const Unit& attacker, std::uint32_t power) {
  TraceGrant(unit);
  int rocks = SetOffRocks(UnitEnemy::RockKind::POWDER_ROCK, unit);
  const BattleActiveSkillBase& skill = *attacker.ChosenSkill;
  int ownHits = static_cast<int>(std::ranges::count(attacker.TargetUnitList, &unit));
  for (int rock = 0; rock < rocks; ++rock) {
    int damage =
        unit.battle->damageCalculator.CalcExtraDamage(attacker, unit, {.power = power, .attribute = skill.Attribute})
            .totalValue;
    unit.ReceivedHits.push_back({.attackerNo = attacker.UnitNo,
                                 .damage = damage,
                                 .hpBefore = unit.Hp,
                                 .hitNo = ownHits + rock + 1,
                                 .skillTypeMain = skill.SkillTypeMain,
                                 .skillTypeSub = skill.SkillTypeSub,
                                 .skillRange = skill.SkillRange,
                                 .skillAttribute = skill.Attribute,
                                 .skillCategory = BattleActiveSkillBase::SkillCategoryOf(skill.ActiveSkillType),
                                 .hitResult = HIT_RESULT::HIT,
                                 .weakType = unit.WeaknessTo(skill.Attribute),
                                 .eventRate = 0});
  }
}

void SkillEffects::DrawOreSleep(Unit& unit, const Unit& attacker, int chance) {
  TraceGrant(unit);
  int rocks = SetOffRocks(UnitEnemy::RockKind::ORE_ROCK, unit);
  for (int rock = 0; rock < rocks; ++rock) {
    if (!ConditionRules::DrawAnomalyChance(RateOf(chance), EnumBattleAnomaly::SLEEP, unit, attacker)) continue;
    unit.OreSleepOutcome = PutToSleepByOre(unit);
    return;
  }
}

void SkillEffects::GrantInstantBlast(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST);
}

void SkillEffects::RemoveInstantBlast(Unit& unit) {
  TraceRemoval(unit);
  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST);
}

void SkillEffects::SetOffBlasts(const Unit& unit, bool isReflection) {
  using Change = HpSpChange;
  if (!unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST)) return;
  for (Unit* target : unit.TargetUnitList) {
    if (!CanBeBlasted(unit, *target, isReflection)) continue;
    TraceGrant(*target);
    target->HpSpChanges.push_back({.Type = Change::TYPE::DAMAGE_HP,
                                   .Value = target->AnomalyState.AnomalyDamageShowingPop("爆破やられ"),
                                   .Cause = Change::CAUSE::INSTANT_BLAST,
                                   .AttackerNo = unit.UnitNo});
  }
}

bool SkillEffects::IsBrokenRock(const Unit& unit) {
  return IsRockPart(unit) && unit.IsDead() && AsEnemy(unit)->NeverActs;
}

bool SkillEffects::CanBeBlasted(const Unit& unit, const Unit& target, bool isReflection) {
  using Change = HpSpChange;
  if (target.AnomalyState.CurrentAnomaly() != EnumBattleAnomaly::BLAST) return false;
  bool isBlasted = std::ranges::count(target.HpSpChanges, Change::CAUSE::INSTANT_BLAST, &Change::Cause) > 0;
  return !isBlasted && (isReflection || WasHitBy(target, unit));
}

}  // namespace velden
