// The single tests of which conditions are made. Amounts are ten-thousandths, rates fractions
// of 1. A test of a unit's selected skill fails while it has none.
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

  // What the unit's passive skills add to the chance of an effect on ranks: those for every rank, or else those for
  // the parameter `subject`.
  static float AddedRankChance(Unit& unit, std::uint32_t subject, EffectKind kind, bool isForEveryRank);

  // Lotteries: each draws once, in the unit's battle. `DrawRankChance` adds what passive skills give, for the whole of
  // the skill or for one effect.
  static bool DrawChance(int amount, Unit& unit);
  static bool DrawRankChance(int amount, Unit& unit, std::uint32_t subject, EffectKind kind, bool isOfWholeSkill);
  // `actingUnit` gives the ailment to `unit`.
  static bool DrawAnomaly(const BattleConditionSet& conditionSet, const BattleCondition& condition, Unit& unit,
                          Unit& actingUnit, EnumBattleTiming timing);
  static bool DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& unit, Unit& actingUnit);
  // For a passive skill it shows those of `unit` that raise the chance.
  static EnumBattleAnomaly GrantedAnomalyWithPops(const BattleConditionSet& conditionSet, Unit& unit,
                                                  EnumBattleTiming timing);

  // An enemy's HP counts in whole percent, rounded up, but for a comparison with full HP.
  static bool IsHpAbove(int amount, Unit& unit);
  static bool IsHpAtLeast(int amount, Unit& unit);
  static bool IsHpAtMost(int amount, Unit& unit);
  static bool IsHpBelow(int amount, Unit& unit);
  static bool IsHpWithin(int most, int least, Unit& unit);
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

  // Of the unit's battle.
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
  static bool IsTargetOfOpponent(Unit& unit, Unit& actingUnit);  // and an opponent's

  static bool HasSkillAimedAt(EnumBattleSkillTarget type, Unit& unit);
  static bool HasSkillOfAttribute(EnumAttribute type, Unit& unit);
  static bool HasSkillOfType(EnumBattleSkillType type, Unit& unit);  // by their broad types
  static bool HasSkillOfCategory(ACTIVE_SKILL_CATEGORY type, Unit& unit);
  static bool HasSkillOfRange(EnumBattleSkillRange type, Unit& unit);
  static bool HitsWeakness(Unit& unit, Unit& targetUnit);
  static bool HasCoverSkill(Unit& unit);
};

}  // namespace velden
