// How a unit covers others and reflects attacks.
#include "combat/battle.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_rules.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

SKILL_STATUS ReflectStatusOf(EnumBattleSkillRange range) {
  if (range == EnumBattleSkillRange::SHORT) return SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT;
  return range == EnumBattleSkillRange::LONG ? SKILL_STATUS::LONG_RANGE_ATTACK_REFLECT : SKILL_STATUS::NONE;
}

}  // namespace

bool BaseBattleUnit::CoversOrIsCovered() const {
  return SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::COVER_GRANT) ||
         SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::COVERED);
}

void BaseBattleUnit::RemoveCover() {
  SkillIndividualStatus.ReleaseCovered(*this);
  SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::COVER_GRANT);
}

bool BaseBattleUnit::DrawPassiveCover() {
  for (BattleUnitPassiveCover& cover : PassiveCoverList) {
    if (battle->random.DrawFloat() >= RateOf(cover.Amount)) continue;
    cover.IsActing = true;
    return true;
  }
  return false;
}

void BaseBattleUnit::SpendPassiveCover() {
  auto cover = std::ranges::find_if(PassiveCoverList, &BattleUnitPassiveCover::IsActing);
  if (cover == PassiveCoverList.end()) return;
  cover->IsActing = false;
  // A cover is kept under the id of its effect, so the skill that pays for it is the one with that effect.
  for (const auto& skill : PassiveSkillList) {
    if (!skill->IsActive || !skill->HasEffectOfId(cover->PassiveEffectId)) continue;
    PassiveSkillRules::SpendGutsOrCover(*skill, *this, /*updatesIcon=*/false);
    return;
  }
}

bool BaseBattleUnit::CanCounter() const { return SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ENABLE_COUNTER); }
int BaseBattleUnit::GetCounterTargetNo() const {
  return SkillIndividualStatus.Info(INDIVIDUAL_STATUS::ENABLE_COUNTER).Param1;
}
void BaseBattleUnit::RemoveCounter() { SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ENABLE_COUNTER); }
int BaseBattleUnit::GetReflectTargetNo() const {
  return SkillIndividualStatus.Info(INDIVIDUAL_STATUS::ENABLE_REFLECT).Param3;
}
void BaseBattleUnit::RemoveReflect() { SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ENABLE_REFLECT); }
void BaseBattleUnit::RemoveNotCritical() { SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::NOT_CRITICAL); }

bool BaseBattleUnit::CanReflect() const {
  return SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ENABLE_REFLECT) && IsAbleToAct();
}

// The first hit of the running attack decides. An ally's help is no attack, and nobody reflects his own.
void BaseBattleUnit::ArmReflect() {
  if (!IsAbleToAct()) return;
  for (const ReceivedHit& hit : ReceivedHits) {
    BaseBattleUnit* attacker = battle->units.GetBattleUnit(hit.attackerNo);
    if (!hit.isHit() || !attacker || !attacker->UnitStatus.HasStatusBit(UNIT_STATUS::ATTACKING)) continue;
    bool isHelp = attacker->IsPlayerOrFriend() == IsPlayerOrFriend() && !hit.isDamageSkillHit();
    if (isHelp || attacker == this) continue;
    SKILL_STATUS reflect = ReflectStatusOf(hit.skillRange);
    if (reflect == SKILL_STATUS::NONE || !SkillStatus.IsActive(reflect)) return;
    SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_REFLECT, {.param1 = SkillStatus.Info(reflect).param1,
                                                                       .param2 = static_cast<int>(hit.skillRange),
                                                                       .param3 = AimReflectionAt(*attacker)});
    return;
  }
}

// Returns the number of the unit that the reflection will hit: the attacker, or whoever covers it.
int BaseBattleUnit::AimReflectionAt(BaseBattleUnit& attacker) {
  LandsOnCoverer = false;
  PassesCoverer = false;
  battle->units.DrawPassiveCoverFor(attacker, *this);
  const auto& covered = attacker.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::COVERED);
  const auto& passiveCovered = attacker.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::PASSIVE_COVERED);
  if (!covered.IsActive && !passiveCovered.IsActive) return attacker.UnitNo;

  int covererNo = covered.IsActive ? covered.Param1 : passiveCovered.Param1;
  if (!covered.IsActive)
    if (const BaseBattleUnit* coverer = battle->units.GetBattleUnit(covererNo))
      ShowSpecialPopWithDamage(*coverer, PassiveKind::COVER_GRANT);
  if (GetPassiveSkill(PassiveKind::IGNORE_COVER)) {
    PassesCoverer = true;
    IgnoredCovererNo = covererNo;
    return attacker.UnitNo;
  }
  LandsOnCoverer = true;
  AimedUnitNo = attacker.UnitNo;
  return covererNo;
}

}  // namespace velden
