#include "combat/skills/passive_rules.h"

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/skills/passive_kinds.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

using PassiveKind = EnumBattleEffectPassiveSkillEffect;
using PassiveSide = PassiveKindLine::Side;

// Only in the trace, because free texts and several valid kinds come here too.
template <class Kind>
void TraceUnsupportedPassive(Kind kind, const char* occasion) {
  BATTLE_WARN("BattleSkillEffect:未対応のバトル効果が{0}ました。至急PGに報告してください。\n", occasion);
  BATTLE_WARN("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(kind));
}
constexpr auto AtExecution = "発動し", AtRemoval = "解除され";

EffectCall PassiveCallOf(const BattlePassiveSkillEffect& effect, BaseBattleUnit& source, BaseBattleUnit& targetUnit) {
  return {.target = targetUnit,
          .source = source,
          .value = effect.Value,
          .subject = effect.Subject,
          .turns = effect.TurnsItLasts,
          .outlastsClearing = effect.OutlastsClearing,
          .effectId = &effect.Id,
          .displayName = &effect.PassiveSkill->DisplayName};
}

// The status that the effect gives for as long as its skill is on, or NONE.
SKILL_STATUS StandingStatusOf(const BattlePassiveSkillEffect& effect) {
  bool stands = effect.TurnsItLasts == 0 && effect.PassiveSkill->Effects->Timing == EnumBattleTiming::IMMEDIATELY;
  return stands ? PassiveLineOf(effect.Kind).status : SKILL_STATUS::NONE;
}

// A timed grant by an active skill replaces the standing status while it lasts; then RenewStatuses brings that back.
bool HasTimedInsteadOf(SKILL_STATUS standing, const BaseBattleUnit& unit) {
  return standing != SKILL_STATUS::NONE && unit.SkillStatus.TurnsLeftOf(standing) != BattleUnitSkillStatus::NoTurnLimit;
}

void ApplyPassiveEffect(const BattlePassiveSkillEffect& effect, BaseBattleUnit& source, BaseBattleUnit& targetUnit) {
  const PassiveKindLine& line = PassiveLineOf(effect.Kind);
  EffectCall call = PassiveCallOf(effect, source, targetUnit);
  if (!line.mayAct)
    TraceUnsupportedPassive(effect.Kind, AtRemoval);
  else if (!line.mayAct(call))
    return;
  if (HasTimedInsteadOf(StandingStatusOf(effect), targetUnit)) return;
  if (line.execute)
    line.execute(call);
  else
    TraceUnsupportedPassive(effect.Kind, AtExecution);
}

void TakeBackPassiveEffect(const BattlePassiveSkillEffect& effect, BaseBattleUnit& targetUnit, BaseBattleUnit& source) {
  if (HasTimedInsteadOf(StandingStatusOf(effect), targetUnit)) return;
  if (EffectHandler remove = PassiveLineOf(effect.Kind).remove)
    remove(PassiveCallOf(effect, source, targetUnit));
  else
    TraceUnsupportedPassive(effect.Kind, AtRemoval);
}

bool GivesStandingStatus(const BattlePassiveSkill& skill) {
  return skill.Effects && std::ranges::any_of(skill.Effects->AtTiming.Effects, [](auto& effect) {
           return StandingStatusOf(effect) != SKILL_STATUS::NONE;
         });
}

void RenewStatuses(const BattlePassiveSkill& skill, BaseBattleUnit& owner) {
  if (!skill.Effects) return;
  for (const auto& effect : skill.Effects->AtTiming.Effects) {
    SKILL_STATUS status = StandingStatusOf(effect);
    if (status == SKILL_STATUS::NONE) continue;
    for (BaseBattleUnit* target : effect.TargetUnitList)
      if (!target->SkillStatus.IsActive(status) && !target->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE))
        ApplyPassiveEffect(effect, owner, *target);
  }
}

bool HasPassiveKind(const BattlePassiveSkill& skill, PassiveKind kind) {
  return skill.HasEffect(kind, /*onlyIfOn=*/false);
}

bool IsSpentWhenServed(const BattlePassiveSkill& skill) {
  return HasPassiveKind(skill, PassiveKind::GUTS_GRANT) || HasPassiveKind(skill, PassiveKind::COVER_GRANT);
}

// A form neither begins nor ends while its unit cannot act.
bool MayChangeForm(const BattlePassiveSkill& skill, const BaseBattleUnit& unit) {
  return !HasPassiveKind(skill, PassiveKind::METAMORPHOSE) || unit.IsAbleToAct();
}

bool CanFire(const BattlePassiveSkill& skill) { return skill.IsActive && !skill.IsUsedUp() && skill.Effects; }

bool IsDueAt(EnumBattleTiming timing, const BattlePassiveSkill& skill) {
  return skill.Effects && skill.Effects->Timing == timing && CanFire(skill);
}

constexpr std::uint32_t BitOf(EnumBattleTiming timing) { return 1u << SlotOf(timing); }

[[gnu::noinline]] void RelistPassives(BaseBattleUnit& unit) {
  unit.SwitchablePassiveList.clear();
  unit.SwitchablePassiveList.reserve(unit.PassiveSkillList.size());
  unit.ActivePassiveTimings = 0;
  for (const auto& skill : unit.PassiveSkillList) {
    bool mayChange =
        skill->IsActive ? !skill->OffConditionSet.NeverHolds() || GivesStandingStatus(*skill) : !skill->IsUsedUp();
    if (mayChange) unit.SwitchablePassiveList.push_back(skill.get());
    if (skill->IsActive && skill->Effects) unit.ActivePassiveTimings |= BitOf(skill->Effects->Timing);
  }
  unit.IsSwitchablePassiveListStale = false;
}

bool HasPassiveAt(BaseBattleUnit& unit, EnumBattleTiming timing) {
  if (unit.IsSwitchablePassiveListStale) RelistPassives(unit);
  return unit.ActivePassiveTimings & BitOf(timing);
}

void SwitchSkillOff(BattlePassiveSkill& skill, BaseBattleUnit& unit) {
  if (!skill.IsActive) return;
  skill.IsActive = false;
  unit.IsSwitchablePassiveListStale = true;
  if (!skill.Effects || skill.Effects->Timing != EnumBattleTiming::IMMEDIATELY) return;
  for (const auto& effect : skill.Effects->AtTiming.Effects)
    for (BaseBattleUnit* target : effect.TargetUnitList) TakeBackPassiveEffect(effect, *target, unit);
}

// Targets are stored by their numbers, which belong to other enemies in the next wave.
void ForgetEnemyTargets(BaseBattleUnit& unit) {
  for (const auto& skill : unit.PassiveSkillList)
    if (skill->Effects)
      for (auto& effect : skill->Effects->AtTiming.Effects)
        effect.TargetUnitList.RemoveAll([](const BaseBattleUnit* target) { return target->IsEnemy(); });
}

void SpendPassiveUse(BattlePassiveSkill& skill, BaseBattleUnit& unit) {
  if (skill.HasUseLimit && --skill.UsesLeft == 0) SwitchSkillOff(skill, unit);
}

void FireSkill(BattlePassiveSkill& skill, BaseBattleUnit& unit, PassiveSide side = PassiveSide::Either) {
  std::uint32_t effectBits = BitsWhere(skill.Effects->AtTiming.Effects, [&](auto& effect) {
    const PassiveKindLine& line = PassiveLineOf(effect.Kind);
    bool isOfSide = side == PassiveSide::Either || line.side == PassiveSide::Either || line.side == side;
    return isOfSide && line.mayFire(PassiveCallOf(effect, unit, unit));
  });
  if (effectBits == 0) return;
  unit.FiredPassives.push_back({.PassiveSkill = &skill, .EffectBits = effectBits});
  if (skill.HasUseLimit && !IsSpentWhenServed(skill)) SpendPassiveUse(skill, unit);
}

void FireIfDue(BattlePassiveSkill& skill, BaseBattleUnit& unit, EnumBattleTiming timing) {
  if (IsDueAt(timing, skill) && BattleConditionCheck::DrawPassiveConditions(unit, skill.Effects->AtTimingConditionSet))
    FireSkill(skill, unit);
}

void FireSkillsBeforeDamage(BaseBattleUnit& owner, BaseBattleUnit& other, bool isOwnerAttacking, bool isSlip) {
  for (const auto& skill : owner.PassiveSkillList) {
    if (!CanFire(*skill)) continue;
    BattlePassiveSkillEffects& effects = *skill->Effects;
    if (effects.BeforeDamageConditionSet.NeverHolds() ||
        !BattleConditionBeforeDamageCheck::DrawConditions(effects.BeforeDamageConditionSet, owner, other,
                                                          isOwnerAttacking))
      continue;
    std::uint32_t effectBits = BitsWhere(effects.BeforeDamage.Effects, [&](auto& effect) {
      if (auto mayFire = PassiveLineOf(effect.Kind).mayFire)
        return mayFire({effect, owner, other, isOwnerAttacking, isSlip});
      TraceUnsupportedPassive(effect.Kind, AtExecution);
      return false;
    });
    if (effectBits == 0) continue;
    owner.FiredPassives.push_back(
        {.Type = FiredPassive::TYPE::BEFORE_DAMAGE, .PassiveSkill = skill.get(), .EffectBits = effectBits});
    SpendPassiveUse(*skill, owner);
  }
}

}  // namespace

void PassiveSkillRules::SwitchPassivesOn(const UnitList& units) {
  for (BaseBattleUnit* unit : units) {
    if (unit->IsDead()) continue;
    if (unit->IsSwitchablePassiveListStale) RelistPassives(*unit);
    for (BattlePassiveSkill* skill : unit->SwitchablePassiveList) {
      if (skill->IsActive) RenewStatuses(*skill, *unit);
      if (skill->IsActive || skill->IsUsedUp() || !MayChangeForm(*skill, *unit)) continue;
      if (!BattleConditionCheck::DrawPassiveConditions(*unit, skill->OnConditionSet)) continue;
      skill->IsActive = true;
      unit->IsSwitchablePassiveListStale = true;
      FireIfDue(*skill, *unit, EnumBattleTiming::IMMEDIATELY);
    }
  }
}

void PassiveSkillRules::SwitchPassivesOff(const UnitList& units) {
  for (BaseBattleUnit* unit : units) {
    if (unit->IsSwitchablePassiveListStale) RelistPassives(*unit);
    for (BattlePassiveSkill* skill : unit->SwitchablePassiveList) {
      if (!skill->IsActive || !MayChangeForm(*skill, *unit)) continue;
      if (BattleConditionCheck::DrawPassiveConditions(*unit, skill->OffConditionSet)) SwitchSkillOff(*skill, *unit);
    }
  }
}

void PassiveSkillRules::SwitchOffForNextWave(const UnitList& units) {
  for (BaseBattleUnit* unit : units) {
    SwitchOffAll(*unit);
    ForgetEnemyTargets(*unit);
  }
}

void PassiveSkillRules::SwitchOffAll(BaseBattleUnit& unit) {
  for (const auto& skill : unit.PassiveSkillList) SwitchSkillOff(*skill, unit);
}

void PassiveSkillRules::SwitchOffAllButReviving(BaseBattleUnit& unit) {
  for (const auto& skill : unit.PassiveSkillList)
    if (!HasPassiveKind(*skill, PassiveKind::ZOMBIE) && !HasPassiveKind(*skill, PassiveKind::RESURRECTION_ONLY_ONCE))
      SwitchSkillOff(*skill, unit);
}

void PassiveSkillRules::TakeBackEffectsOn(BaseBattleUnit& unit) {
  for (BaseBattleUnit* owner : unit.battle->units.AllUnitList) {
    if (!HasPassiveAt(*owner, EnumBattleTiming::IMMEDIATELY)) continue;
    for (const auto& skill : owner->PassiveSkillList) {
      if (!IsDueAt(EnumBattleTiming::IMMEDIATELY, *skill)) continue;
      for (auto& effect : skill->Effects->AtTiming.Effects) {
        if (!effect.TargetUnitList.Contains(&unit)) continue;
        TakeBackPassiveEffect(effect, unit, *owner);
        effect.TargetUnitList.RemoveAll([&](const BaseBattleUnit* target) { return target == &unit; });
      }
    }
  }
}

void PassiveSkillRules::FirePassives(const UnitList& units, EnumBattleTiming timing) {
  for (BaseBattleUnit* unit : units) FirePassivesOf(*unit, timing);
}

void PassiveSkillRules::FirePassivesOf(BaseBattleUnit& unit, EnumBattleTiming timing) {
  if (!HasPassiveAt(unit, timing)) return;
  for (const auto& skill : unit.PassiveSkillList) FireIfDue(*skill, unit, timing);
}

void PassiveSkillRules::FireAfterDamage(BaseBattleUnit& attacker) {
  constexpr auto Timing = EnumBattleTiming::AFTER_DAMAGE;
  for (const auto& skill : attacker.PassiveSkillList)
    if (IsDueAt(Timing, *skill) &&
        BattleConditionCheck::DrawAttackerConditions(attacker, skill->Effects->AtTimingConditionSet))
      FireSkill(*skill, attacker, PassiveSide::Attacker);
  for (BaseBattleUnit* unit : attacker.TargetUnitList) {
    if (unit == &attacker || !HasPassiveAt(*unit, Timing)) continue;
    for (const auto& skill : unit->PassiveSkillList)
      if (IsDueAt(Timing, *skill) &&
          BattleConditionCheck::DrawTargetConditions(*unit, attacker, skill->Effects->AtTimingConditionSet, Timing))
        FireSkill(*skill, *unit, PassiveSide::Attacked);
  }
}

void PassiveSkillRules::FireBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, bool isTargetOnly,
                                         bool isSlip) {
  if (attacker.ChosenSkill && attacker.ChosenSkill->HasNoMotion()) return;
  if (!isTargetOnly) FireSkillsBeforeDamage(attacker, targetUnit, /*isOwnerAttacking=*/true, isSlip);
  FireSkillsBeforeDamage(targetUnit, attacker, /*isOwnerAttacking=*/false, isSlip);
}

void PassiveSkillRules::SpendGutsOrCover(BattlePassiveSkill& skill, BaseBattleUnit& unit, bool updatesIcon) {
  if (skill.IsUsedUp() || !IsSpentWhenServed(skill)) return;
  SpendPassiveUse(skill, unit);
  if (updatesIcon && skill.IsUsedUp()) ShowCue(cue::StatusIcons{});
}

void PassiveSkillRules::RunPassive(BaseBattleUnit& owner, const FiredPassive& fired) {
  auto& effects = fired.PassiveSkill->Effects->AtTiming.Effects;
  for (std::size_t i = 0; i < effects.size(); ++i) {
    if (!HasBit(fired.EffectBits, i)) continue;
    BattlePassiveSkillEffect& effect = effects[i];
    effect.TargetUnitList = owner.battle->units.DrawPassiveTargets(owner, effect.Target);
    for (BaseBattleUnit* target : effect.TargetUnitList) ApplyPassiveEffect(effect, owner, *target);
  }
}

void PassiveSkillRules::RunPassiveBeforeDamage(BaseBattleUnit& owner, const FiredPassive& fired) {
  const auto& effects = fired.PassiveSkill->Effects->BeforeDamage.Effects;
  for (std::size_t i = 0; i < effects.size(); ++i) {
    if (!HasBit(fired.EffectBits, i)) continue;
    const auto& effect = effects[i];
    const BeforeDamagePassiveKindLine& line = PassiveLineOf(effect.Kind);
    EffectCall call{owner, owner, effect.Value, effect.Subject, effect.Turns()};
    if (!line.execute)
      TraceUnsupportedPassive(effect.Kind, AtExecution);
    else if (line.mayAct(call))
      line.execute(call);
  }
}

}  // namespace velden
