// Whom a skill may be aimed at, whom its hits and effects reach, and who steps in front of them.
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "engine/objects/log.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using Aim = EnumBattleSkillTarget;
using EffectAim = EnumBattleActiveSkillEffectTarget;

enum class AimedSide { NOBODY, SELF, OPPONENTS, OWN, BOTH };
enum class AimedPart { ALL, SELECTED, RANDOM };

struct AimRule {
  Aim kind;
  AimedSide side;
  AimedPart part = AimedPart::ALL;
};
constexpr AimRule AimRules[] = {
    {Aim::NONE, AimedSide::NOBODY},
    {Aim::SELF, AimedSide::SELF},
    {Aim::ENEMY_ONE, AimedSide::OPPONENTS, AimedPart::SELECTED},
    {Aim::ENEMY_ALL, AimedSide::OPPONENTS},
    {Aim::ENEMY_RANDOM, AimedSide::OPPONENTS, AimedPart::RANDOM},
    {Aim::PLAYER_ONE, AimedSide::OWN, AimedPart::SELECTED},
    {Aim::PLAYER_ALL, AimedSide::OWN},
    {Aim::PLAYER_RANDOM, AimedSide::OWN, AimedPart::RANDOM},
    {Aim::ENEMY_AND_PLAYER_ALL, AimedSide::BOTH},
};
static_assert(IsIndexedByKind(AimRules));

const AimRule& RuleOf(Aim aim) { return AimRules[SlotOf(aim) < std::size(AimRules) ? SlotOf(aim) : 0]; }

// Up to PLAYER_RANDOM the members of both enumerations have the same numbers.
Aim AimOfEffect(EffectAim aim, const BaseBattleUnit& actingUnit) {
  if (aim == EffectAim::SKILL_TARGET) return actingUnit.ChosenSkill ? actingUnit.ChosenSkill->Target : Aim::NONE;
  if (aim == EffectAim::ENEMY_AND_PLAYER_ALL) return Aim::ENEMY_AND_PLAYER_ALL;
  return aim <= EffectAim::PLAYER_RANDOM ? static_cast<Aim>(aim) : Aim::NONE;
}

UnitList ListOfOne(BaseBattleUnit* unit) { return unit ? UnitList{unit} : UnitList{}; }

bool ReachesTheDead(const BattleActiveSkillBase& skill) {
  return skill.HasAnyEffect(BattleActiveSkillBase::RevivingEffects);
}

int HitCountOf(std::span<const PlannedHit> entries, int unitNo) {
  return static_cast<int>(std::ranges::count(entries, unitNo, &PlannedHit::UnitNo));
}

struct Cover {
  BaseBattleUnit* unit = nullptr;  // null: nobody covers
  bool isPassive = false;
};

Cover CoverAgainst(const BaseBattleUnit& actingUnit, const BaseBattleUnit& target, const BattleUnits& units) {
  if (target.IsPlayerOrFriend() == actingUnit.IsPlayerOrFriend()) return {};
  for (auto status : {INDIVIDUAL_STATUS::COVERED, INDIVIDUAL_STATUS::PASSIVE_COVERED})
    if (BaseBattleUnit* coverer = units.GetBattleUnit(target.SkillIndividualStatus.Info(status).Param1))
      return {coverer, status == INDIVIDUAL_STATUS::PASSIVE_COVERED};
  return {};
}

bool IgnoresCovers(const BaseBattleUnit& unit) {
  return unit.GetPassiveSkill(EnumBattleEffectPassiveSkillEffect::IGNORE_COVER);
}

// True ends the search: the target is covered now, or nobody can cover it.
bool DrawCoverBy(BaseBattleUnit& unit, BaseBattleUnit& targetUnit) {
  if (&unit == &targetUnit || unit.PassiveCoverList.empty() || !unit.IsAbleToAct()) return false;
  if (targetUnit.IsDead() || targetUnit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) return false;
  if (!SkillEffects::IsFreeOfCovers(unit)) return false;
  if (!SkillEffects::IsFreeOfCovers(targetUnit)) return true;
  if (!unit.DrawPassiveCover()) return false;
  targetUnit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::PASSIVE_COVERED, {.param1 = unit.UnitNo});
  return true;
}

// Records on the acting unit what a cover does to its attack. Returns the unit that is hit, or null.
BaseBattleUnit* MeetCover(BaseBattleUnit& actingUnit, Aim aim, BaseBattleUnit& target, const Cover& cover) {
  if (cover.isPassive) ShowSpecialPopWithDamage(*cover.unit, EnumBattleEffectPassiveSkillEffect::COVER_GRANT);
  if (IgnoresCovers(actingUnit)) {
    actingUnit.PassesCoverer = true;
    if (aim == Aim::ENEMY_ONE) actingUnit.IgnoredCovererNo = cover.unit->UnitNo;
    return &target;
  }
  actingUnit.LandsOnCoverer = true;
  if (aim == Aim::ENEMY_ONE) {
    actingUnit.AimedUnitNo = target.UnitNo;
    actingUnit.ChosenTargetNo = cover.unit->UnitNo;
  }
  return RuleOf(aim).side == AimedSide::OPPONENTS ? cover.unit : nullptr;
}

}  // namespace

struct BattleUnits::EffectReach {
  EffectAim aim;
  std::uint32_t hitCount;
  bool reachesTheDead;
  const ActiveEffect* effect = nullptr;
  const BattleConditionSet* conditionSet = nullptr;
};

UnitList BattleUnits::UnitsAimedAt(const BaseBattleUnit& unit, Aim target) const {
  switch (RuleOf(target).side) {
    case AimedSide::SELF:
      return ListOfOne(GetBattleUnit(unit.UnitNo));
    case AimedSide::OPPONENTS:
      return GetSideList(!unit.IsPlayerOrFriend());
    case AimedSide::OWN:
      return GetSideList(unit.IsPlayerOrFriend());
    case AimedSide::BOTH:
      return AllUnitList;
    default:
      return {};
  }
}

UnitList BattleUnits::DrawFrom(const UnitList& candidates, const BaseBattleUnit& actingUnit, Aim target) const {
  AimedPart part = RuleOf(target).part;
  if (part == AimedPart::ALL) return candidates;
  return ListOfOne(part == AimedPart::RANDOM ? DrawUnit(candidates) : GetBattleUnit(actingUnit.ChosenTargetNo));
}

UnitList BattleUnits::PossibleTargetsOf(const BaseBattleUnit& unit, const BattleActiveSkillBase& activeSkill) const {
  bool isCoverSkill = activeSkill.HasEffect(EnumBattleEffectActiveSkillEffect::COVER_GRANT);
  if (isCoverSkill && unit.CoversOrIsCovered()) return {};
  UnitList targets = UnitsAimedAt(unit, activeSkill.Target);
  targets.RemoveAll([&](const BaseBattleUnit* target) {
    if (target->HasVanished() || (target->IsDead() && !ReachesTheDead(activeSkill))) return true;
    return isCoverSkill && (target == &unit || target->CoversOrIsCovered());
  });
  return targets;
}

UnitList BattleUnits::PossibleTargetsOf(const BaseBattleUnit& unit) const {
  return unit.ChosenSkill ? PossibleTargetsOf(unit, *unit.ChosenSkill) : UnitList{};
}

UnitList BattleUnits::DrawSkillTargets(const BaseBattleUnit& actingUnit, Aim target) const {
  const AimRule& rule = RuleOf(target);
  bool needsSelectable = rule.side > AimedSide::SELF && rule.part != AimedPart::SELECTED;
  return needsSelectable ? DrawFrom(PossibleTargetsOf(actingUnit), actingUnit, target)
                         : DrawTargets(actingUnit, target);
}

UnitList BattleUnits::DrawTargets(const BaseBattleUnit& actingUnit, Aim target) const {
  return DrawFrom(UnitsAimedAt(actingUnit, target), actingUnit, target);
}

UnitList BattleUnits::DrawTargets(const BaseBattleUnit& actingUnit, EffectAim target) const {
  return DrawTargets(actingUnit, AimOfEffect(target, actingUnit));
}

UnitList BattleUnits::DrawPassiveTargets(const BaseBattleUnit& unit, Aim target) const {
  const AimRule& rule = RuleOf(target);
  if (rule.part == AimedPart::SELECTED) {
    Log::Error(Format("不正な値が設定されています : {0}", NameOf(target)));
    return {};
  }
  UnitList targets = UnitsAimedAt(unit, target);
  if (rule.side == AimedSide::OPPONENTS || rule.side == AimedSide::OWN)
    targets.RemoveAll([](auto* other) { return other->IsDeadOrVanished(); });
  return DrawFrom(targets, unit, target);
}

void BattleUnits::DrawHits(BaseBattleUnit& actingUnit, const BattleActiveSkillBase& activeSkill) {
  Targets& hits = actingUnit.Hits;
  hits.clear();
  actingUnit.TargetUnitList.Clear();
  actingUnit.LandsOnCoverer = actingUnit.PassesCoverer = false;
  for (std::uint32_t attack = 0; attack < activeSkill.HitCount; ++attack) {
    for (BaseBattleUnit* target : DrawSkillTargets(actingUnit, activeSkill.Target)) {
      if (HitCountOf(hits, target->UnitNo) == 0) DrawPassiveCoverFor(*target, actingUnit);
      Cover cover = CoverAgainst(actingUnit, *target, *this);
      BaseBattleUnit* struck = cover.unit ? MeetCover(actingUnit, activeSkill.Target, *target, cover) : target;
      if (!struck) continue;
      bool isCoverIgnored = cover.unit && struck == target;
      bool countsPerUnit = activeSkill.Target == Aim::ENEMY_ALL && !isCoverIgnored;
      hits.push_back({struck->UnitNo, countsPerUnit ? HitCountOf(hits, struck->UnitNo) : static_cast<int>(attack)});
      if (!actingUnit.TargetUnitList.Contains(struck)) actingUnit.TargetUnitList.Add(struck);
    }
  }
}

const BattleUnits::Targets& BattleUnits::DrawEffectTargets(BaseBattleUnit& actingUnit,
                                                           const BattleActiveSkillBase& activeSkill) {
  _effectTargets.clear();
  const SkillSideEffects* effects = activeSkill.Effects.get();
  if (!effects) return _effectTargets;
  if (effects->Target != EffectAim::SET_TARGET) {
    AddEffectTargets(actingUnit, {effects->Target, activeSkill.HitCount, ReachesTheDead(activeSkill)});
    return _effectTargets;
  }
  const auto& set = effects->AfterDamage;
  for (std::size_t i = 0; i < set.Effects.size(); ++i) {
    const auto& effect = set.Effects[i];
    AddEffectTargets(actingUnit, {effect.Target, activeSkill.HitCount, effect.ReachesTheDead(), &effect,
                                  &set.ConditionSetList.at(i)});
  }
  return _effectTargets;
}

void BattleUnits::AddEffectTargets(BaseBattleUnit& actingUnit, const EffectReach& reach) {
  if (reach.aim == EffectAim::SKILL_TARGET) return;  // it follows the hits
  const std::size_t first = _effectTargets.size();
  for (std::uint32_t attack = 0; attack < reach.hitCount; ++attack) {
    for (BaseBattleUnit* target : DrawTargets(actingUnit, reach.aim)) {
      if (target->HasVanished() || (target->IsDead() && !reach.reachesTheDead)) continue;
      if (HitCountOf(std::span(_effectTargets).subspan(first), target->UnitNo) == 0)
        DrawPassiveCoverFor(*target, actingUnit);
      PlannedHit entry{target->UnitNo, static_cast<int>(attack), reach.effect, reach.conditionSet};
      Cover cover = CoverAgainst(actingUnit, *target, *this);
      entry.IsPassiveCover = cover.isPassive;
      if (cover.unit && IgnoresCovers(actingUnit)) {
        entry.IgnoredCovererNo = cover.unit->UnitNo;
      } else if (cover.unit) {
        entry.AimedUnitNo = target->UnitNo;
        entry.UnitNo = cover.unit->UnitNo;
      }
      _effectTargets.push_back(entry);
    }
  }
}

void BattleUnits::DrawPassiveCoverFor(BaseBattleUnit& targetUnit, const BaseBattleUnit& actingUnit) {
  if (targetUnit.IsPlayerOrFriend() == actingUnit.IsPlayerOrFriend()) return;
  for (BaseBattleUnit* candidate : GetSideList(targetUnit.IsPlayerOrFriend()))
    if (DrawCoverBy(*candidate, targetUnit)) return;
}

// A covering unit pays even if an attack that ignores it has felled the unit behind it.
void BattleUnits::EndPassiveCovers() {
  for (BaseBattleUnit* unit : AllUnitList) {
    unit->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::PASSIVE_COVERED);
    unit->SpendPassiveCover();
  }
}

}  // namespace velden
