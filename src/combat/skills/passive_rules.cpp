#include "combat/skills/passive_rules.h"

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/skills/passive_kinds.h"
#include "combat/units/battle_unit_controller.h"
#include "combat/units/individual_status.h"

namespace velden {
namespace {

using PassiveKind = EnumBattleEffectPassiveSkillEffect;
using PassiveSide = PassiveKindLine::Side;

// Only in the trace: free texts and several sound kinds come here too.
template <class Kind>
void TraceUnsupportedPassive(Kind kind, const char* occasion) {
  BATTLE_WARN("BattleSkillEffect:未対応のバトル効果が{0}ました。至急PGに報告してください。\n", occasion);
  BATTLE_WARN("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(kind));
}
constexpr auto AtExecution = "発動し", AtRemoval = "解除され";

EffectCall PassiveCallOf(const BattlePassiveSkillEffectPackage& package, BaseBattleUnit& grantUnit,
                         BaseBattleUnit& targetUnit) {
  return {.target = targetUnit,
          .source = grantUnit,
          .value = package.Value,
          .selectType = package.EffectSelectType,
          .turn = package.OriginalReleaseTurn,
          .canNotRemove = package.CanNotRemove,
          .packageId = &package.Id,
          .displayName = &package.PassiveSkill->DisplayName};
}

// The status that stands while the package's skill is on. NONE: it gives no such one.
SKILL_STATUS StandingStatusOf(const BattlePassiveSkillEffectPackage& package) {
  bool stands =
      package.OriginalReleaseTurn == 0 && package.PassiveSkill->PassiveEffect->Timing == EnumBattleTiming::IMMEDIATELY;
  return stands ? PassiveLineOf(package.PassiveSkillEffect).status : SKILL_STATUS::NONE;
}

// What an active skill has given for some turns goes before a standing status, which then comes back (RenewStatuses).
bool HasTimedInsteadOf(SKILL_STATUS standing, const BaseBattleUnit& unit) {
  return standing != SKILL_STATUS::NONE &&
         unit.SkillStatus.TurnsLeftOf(standing) != BattleUnitSkillStatus::INVALID_TURN_NUM;
}

void ApplyPassivePackage(const BattlePassiveSkillEffectPackage& package, BaseBattleUnit& grantUnit,
                         BaseBattleUnit& targetUnit) {
  const PassiveKindLine& line = PassiveLineOf(package.PassiveSkillEffect);
  EffectCall call = PassiveCallOf(package, grantUnit, targetUnit);
  if (!line.mayAct)
    TraceUnsupportedPassive(package.PassiveSkillEffect, AtRemoval);
  else if (!line.mayAct(call))
    return;
  if (HasTimedInsteadOf(StandingStatusOf(package), targetUnit)) return;
  if (line.execute)
    line.execute(call);
  else
    TraceUnsupportedPassive(package.PassiveSkillEffect, AtExecution);
}

void TakeBackPassivePackage(const BattlePassiveSkillEffectPackage& package, BaseBattleUnit& targetUnit,
                            BaseBattleUnit& grantUnit) {
  if (HasTimedInsteadOf(StandingStatusOf(package), targetUnit)) return;
  if (EffectHandler remove = PassiveLineOf(package.PassiveSkillEffect).remove)
    remove(PassiveCallOf(package, grantUnit, targetUnit));
  else
    TraceUnsupportedPassive(package.PassiveSkillEffect, AtRemoval);
}

bool GivesStandingStatus(const BattlePassiveSkill& skill) {
  return skill.PassiveEffect && std::ranges::any_of(skill.PassiveEffect->PassiveEffectSet.Packages, [](auto& package) {
           return StandingStatusOf(package) != SKILL_STATUS::NONE;
         });
}

void RenewStatuses(const BattlePassiveSkill& skill, BaseBattleUnit& owner) {
  if (!skill.PassiveEffect) return;
  for (const auto& package : skill.PassiveEffect->PassiveEffectSet.Packages) {
    SKILL_STATUS status = StandingStatusOf(package);
    if (status == SKILL_STATUS::NONE) continue;
    for (BaseBattleUnit* target : package.TargetUnitList)
      if (!target->SkillStatus.IsActive(status) && !target->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE))
        ApplyPassivePackage(package, owner, *target);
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

bool CanFire(const BattlePassiveSkill& skill) { return skill.IsActive && !skill.IsUsedUp() && skill.PassiveEffect; }

bool IsDueAt(EnumBattleTiming timing, const BattlePassiveSkill& skill) {
  return skill.PassiveEffect && skill.PassiveEffect->Timing == timing && CanFire(skill);
}

constexpr std::uint32_t BitOf(EnumBattleTiming timing) { return 1u << SlotOf(timing); }

[[gnu::noinline]] void ListPassives(BaseBattleUnit& unit) {
  unit.SwitchablePassiveList.clear();
  unit.SwitchablePassiveList.reserve(unit.PassiveSkillList.size());
  unit.ActivePassiveTimings = 0;
  for (const auto& skill : unit.PassiveSkillList) {
    bool mayChange =
        skill->IsActive ? !skill->OffConditionSet.NeverHolds() || GivesStandingStatus(*skill) : !skill->IsUsedUp();
    if (mayChange) unit.SwitchablePassiveList.push_back(skill.get());
    if (skill->IsActive && skill->PassiveEffect) unit.ActivePassiveTimings |= BitOf(skill->PassiveEffect->Timing);
  }
  unit.IsSwitchablePassiveListStale = false;
}

bool HasPassiveAt(BaseBattleUnit& unit, EnumBattleTiming timing) {
  if (unit.IsSwitchablePassiveListStale) ListPassives(unit);
  return unit.ActivePassiveTimings & BitOf(timing);
}

void SwitchSkillOff(BattlePassiveSkill& skill, BaseBattleUnit& unit) {
  if (!skill.IsActive) return;
  skill.IsActive = false;
  unit.IsSwitchablePassiveListStale = true;
  if (!skill.PassiveEffect || skill.PassiveEffect->Timing != EnumBattleTiming::IMMEDIATELY) return;
  for (const auto& package : skill.PassiveEffect->PassiveEffectSet.Packages)
    for (BaseBattleUnit* target : package.TargetUnitList) TakeBackPassivePackage(package, *target, unit);
}

// Targets are stored by their numbers, which the next wave gives to other enemies.
void ForgetEnemyTargets(BaseBattleUnit& unit) {
  for (const auto& skill : unit.PassiveSkillList)
    if (skill->PassiveEffect)
      for (auto& package : skill->PassiveEffect->PassiveEffectSet.Packages)
        package.TargetUnitList.RemoveAll([](const BaseBattleUnit* target) { return target->IsEnemy(); });
}

void SpendPassiveUse(BattlePassiveSkill& skill, BaseBattleUnit& unit) {
  if (skill.HasUseLimit && --skill.Count == 0) SwitchSkillOff(skill, unit);
}

void FireSkill(BattlePassiveSkill& skill, BaseBattleUnit& unit, PassiveSide side = PassiveSide::Either) {
  std::uint32_t grantBits = BitsOfGranted(skill.PassiveEffect->PassiveEffectSet.Packages, [&](auto& package) {
    const PassiveKindLine& line = PassiveLineOf(package.PassiveSkillEffect);
    bool isOfSide = side == PassiveSide::Either || line.side == PassiveSide::Either || line.side == side;
    return isOfSide && line.mayFire(PassiveCallOf(package, unit, unit));
  });
  if (grantBits == 0) return;
  unit.FiredPassives.push_back({.PassiveSkill = &skill, .GrantBits = grantBits});
  if (skill.HasUseLimit && !IsSpentWhenServed(skill)) SpendPassiveUse(skill, unit);
}

void FireIfDue(BattlePassiveSkill& skill, BaseBattleUnit& unit, EnumBattleTiming timing) {
  if (IsDueAt(timing, skill) && BattleConditionCheck::DrawPassiveConditions(unit, skill.PassiveEffect->ConditionSet))
    FireSkill(skill, unit);
}

void FireSkillsBeforeDamage(BaseBattleUnit& owner, BaseBattleUnit& other, bool isAttack, bool isSlip) {
  for (const auto& skill : owner.PassiveSkillList) {
    if (!CanFire(*skill)) continue;
    BattlePassiveSkillEffect& effect = *skill->PassiveEffect;
    if (effect.BeforeDamageConditionSet.NeverHolds() ||
        !BattleConditionBeforeDamageCheck::DrawConditions(effect.BeforeDamageConditionSet, owner, other, isAttack))
      continue;
    std::uint32_t grantBits = BitsOfGranted(effect.BeforeDamagePassiveEffectSet.Packages, [&](auto& package) {
      if (auto mayFire = PassiveLineOf(package.PassiveSkillEffect).mayFire)
        return mayFire({package, owner, other, isAttack, isSlip});
      TraceUnsupportedPassive(package.PassiveSkillEffect, AtExecution);
      return false;
    });
    if (grantBits == 0) continue;
    owner.FiredPassives.push_back({.Type = FiredPassive::TYPE::BEFORE_DAMAGE,
                                   .PassiveSkill = skill.get(),
                                   .AttackUnit = isAttack ? &owner : &other,
                                   .TargetUnit = isAttack ? &other : nullptr,
                                   .GrantBits = grantBits});
    SpendPassiveUse(*skill, owner);
  }
}

}  // namespace

void PassiveSkillRules::SwitchPassivesOn(const UnitList& units) {
  for (BaseBattleUnit* unit : units) {
    if (unit->IsDead()) continue;
    if (unit->IsSwitchablePassiveListStale) ListPassives(*unit);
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
    if (unit->IsSwitchablePassiveListStale) ListPassives(*unit);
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
      for (auto& package : skill->PassiveEffect->PassiveEffectSet.Packages) {
        if (!package.TargetUnitList.Contains(&unit)) continue;
        TakeBackPassivePackage(package, unit, *owner);
        package.TargetUnitList.RemoveAll([&](const BaseBattleUnit* target) { return target == &unit; });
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
        BattleConditionCheck::DrawAttackerConditions(attacker, skill->PassiveEffect->ConditionSet))
      FireSkill(*skill, attacker, PassiveSide::Attacker);
  for (BaseBattleUnit* unit : attacker.TargetUnitList) {
    if (unit == &attacker || !HasPassiveAt(*unit, Timing)) continue;
    for (const auto& skill : unit->PassiveSkillList)
      if (IsDueAt(Timing, *skill) &&
          BattleConditionCheck::DrawTargetConditions(*unit, attacker, skill->PassiveEffect->ConditionSet, Timing))
        FireSkill(*skill, *unit, PassiveSide::Attacked);
  }
}

void PassiveSkillRules::FireBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, bool isTargetOnly,
                                         bool isSlip) {
  if (attacker.ChosenSkill && attacker.ChosenSkill->HasNoMotion()) return;
  if (!isTargetOnly) FireSkillsBeforeDamage(attacker, targetUnit, /*isAttack=*/true, isSlip);
  FireSkillsBeforeDamage(targetUnit, attacker, /*isAttack=*/false, isSlip);
}

void PassiveSkillRules::SpendGutsOrCover(BattlePassiveSkill& skill, BaseBattleUnit& unit, bool updateIcon) {
  if (skill.IsUsedUp() || !IsSpentWhenServed(skill)) return;
  SpendPassiveUse(skill, unit);
  if (updateIcon && skill.IsUsedUp()) ShowCue(cue::StatusIcons{});
}

void PassiveSkillRules::RunPassive(BaseBattleUnit& skillUnit, const FiredPassive& info) {
  auto& packages = info.PassiveSkill->PassiveEffect->PassiveEffectSet.Packages;
  for (std::size_t i = 0; i < packages.size(); ++i) {
    if (!IsGranted(info.GrantBits, i)) continue;
    BattlePassiveSkillEffectPackage& package = packages[i];
    package.TargetUnitList = skillUnit.battle->units.DrawPassiveTargets(skillUnit, package.Target);
    for (BaseBattleUnit* target : package.TargetUnitList) ApplyPassivePackage(package, skillUnit, *target);
  }
}

void PassiveSkillRules::RunPassiveBeforeDamage(BaseBattleUnit& skillUnit, const FiredPassive& info) {
  const auto& packages = info.PassiveSkill->PassiveEffect->BeforeDamagePassiveEffectSet.Packages;
  for (std::size_t i = 0; i < packages.size(); ++i) {
    if (!IsGranted(info.GrantBits, i)) continue;
    const auto& package = packages[i];
    const BeforeDamagePassiveKindLine& line = PassiveLineOf(package.PassiveSkillEffect);
    EffectCall call{skillUnit, skillUnit, package.Value, package.EffectSelectType, package.Param1AsNumber()};
    if (!line.execute)
      TraceUnsupportedPassive(package.PassiveSkillEffect, AtExecution);
    else if (line.mayAct(call))
      line.execute(call);
  }
}

}  // namespace velden
