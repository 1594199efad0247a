// The single tests that conditions are made of. Amounts are ten-thousandths, rates fractions of 1. Tests of a unit's
// chosen skill fail while it has chosen none.
#pragma once
#include "combat/core/kinds.h"
#include "combat/skills/condition_set.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;

struct ConditionRules {
  using Unit = const BaseBattleUnit;
  using EffectKind = EnumBattleEffectActiveSkillEffect;

  // What the unit's passive skills add to the chance of an effect on ranks: those for the parameter `subject`, and
  // those for all ranks.
  static float AddedChanceOfRank(Unit& unit, std::uint32_t subject, EffectKind kind);
  static float AddedChanceOfEveryRank(Unit& unit, EffectKind kind);

  // Each of these draws once from the battle's random numbers. `DrawRankChance` adds what passive skills give for the
  // whole skill or for one effect.
  static bool DrawChance(int amount, Unit& unit);
  static bool DrawRankChance(int amount, Unit& unit, std::uint32_t subject, EffectKind kind, bool isOfWholeSkill);
  static bool DrawAnomaly(const BattleConditionSet& conditionSet, const BattleCondition& condition, Unit& receiver,
                          Unit& inflicter, EnumBattleTiming timing);
  static bool DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& receiver, Unit& inflicter);
  // Returns the ailment that the guarded effects inflict. For a passive skill, it also shows the names of the
  // inflicter's passives that raise the chance.
  static EnumBattleAnomaly GrantedAnomalyShowingPops(const BattleConditionSet& conditionSet, Unit& inflicter,
                                                     EnumBattleTiming timing);

  // An enemy's HP counts in whole percent, rounded up. Only a single comparison with full HP is exact.
  static bool IsHpAbove(int amount, Unit& unit);
  static bool IsHpAtLeast(int amount, Unit& unit);
  static bool IsHpAtMost(int amount, Unit& unit);
  static bool IsHpBelow(int amount, Unit& unit);
  static bool IsHpBetween(int least, int most, Unit& unit);
  static bool IsSpAbove(int amount, Unit& unit);
  static bool IsSpAtLeast(int amount, Unit& unit);
  static bool IsSpAtMost(int amount, Unit& unit);
  static bool IsSpBelow(int amount, Unit& unit);

  static bool HasAnyAnomaly(Unit& unit);
  static bool HasAnomaly(EnumBattleAnomaly type, Unit& unit);
  static bool HasAnomalyButMarking(Unit& unit);
  static bool HasRankDown(EnumParameterType type, Unit& unit);
  static bool IsRiderOfRole(EnumRoleType type, Unit& unit);
  static bool IsTavrinOfRole(EnumRoleType type, Unit& unit);

  // The turn of the unit's battle.
  static bool IsTurnOdd(Unit& unit);
  static bool IsTurnEven(Unit& unit) { return !IsTurnOdd(unit); }
  static bool IsTurnAtMost(int amount, Unit& unit);
  static bool IsTurnAfter(int amount, Unit& unit) { return !IsTurnAtMost(amount, unit); }
  static bool IsTurnMultipleOf(int amount, Unit& unit);
  static bool IsTurnBetween(int first, int last, Unit& unit);
  static bool HaveTurnsPassed(int turnsPassed, int amount) { return turnsPassed >= amount; }
  static bool ActsFirst(Unit& unit);
  static bool ActsLast(Unit& unit);

  static bool IsTargetOf(Unit& unit, Unit& actingUnit);          // `unit` is among the other's targets
  static bool IsTargetOfOpponent(Unit& unit, Unit& actingUnit);  // and the other is an opponent

  static bool HasSkillAimedAt(EnumBattleSkillTarget type, Unit& unit);
  static bool HasSkillOfAttribute(EnumAttribute type, Unit& unit);
  static bool HasSkillOfType(EnumBattleSkillType type, Unit& unit);  // by their broad types
  static bool HasSkillOfCategory(ACTIVE_SKILL_CATEGORY type, Unit& unit);
  static bool HasSkillOfRange(EnumBattleSkillRange type, Unit& unit);
  static bool HitsWeakness(Unit& unit, Unit& targetUnit);
  static bool HasCoverSkill(Unit& unit);
};

}  // namespace velden
