// The handlers of all effects, shared by active skills, passive skills and the conductor, and the checks that guard
// them. They change a unit's state or leave records on it; they choose no targets and show nothing.
//
// Rates and chances are ten-thousandths. An invalid `type` changes nothing. A removal with nonzero `turns` leaves the
// status to run out by itself. Checks return true if the effect may act.
#pragma once
#include "combat/units/skill_params.h"
#include "combat/units/statuses.h"
#include "master/enums/skills.h"

namespace velden {

enum class EnumBattleActiveSkillEffectTarget : std::int32_t;

struct SkillEffects {
  using Unit = BaseBattleUnit;

  // Timed statuses (status_effects.cpp). A new grant replaces the one before.
  struct StatusParams {
    int param1 = 0, param2 = 0, param3 = 0, param4 = 0;
  };
  static void SetSkillStatus(Unit& unit, SKILL_STATUS status, bool outlastsClearing, StatusParams params, int turns);
  static bool RemoveSkillStatus(Unit& unit, SKILL_STATUS status, int turns);

  static void GrantStatus(SKILL_STATUS status, int amount, int turns, Unit& unit, bool outlastsClearing = false);
  static void LiftStatus(SKILL_STATUS status, int turns, Unit& unit);
  static void GrantRangeDamageCut(EnumBattleSkillRange type, int amount, int turns, Unit& unit, bool outlastsClearing);
  static void GrantAttributeDamageCut(EnumAttribute type, int amount, int turns, Unit& unit, bool outlastsClearing);
  static void SealSkillsOfType(EnumBattleSkillType type, int turns, Unit& unit, bool outlastsClearing);
  static void SealSkillsOfRange(EnumBattleSkillRange range, int turns, Unit& unit, bool outlastsClearing);
  static void GrantAnomalyImmunity(EnumBattleAnomaly type, int turns, Unit& unit, bool outlastsClearing);
  static void GrantSlipDamage(int amount, EnumAttribute attribute, int turns, Unit& targetUnit, const Unit& attacker,
                              bool outlastsClearing);
  static void RemoveSlipDamage(int turns, Unit& targetUnit);
  static void GrantReflection(int amount, EnumBattleSkillRange range, int turns, Unit& targetUnit,
                              bool outlastsClearing);
  static void RemoveReflection(int turns, Unit& targetUnit);
  static void GrantDamageUpAgainst(EnumBattleAnomaly type, int amount, int turns, Unit& unit, bool outlastsClearing);

  // Values that add up: each grant is kept separately.
  static void AddSkillValue(Unit& unit, SKILL_PARAM type, int value, int sourceNo, const String& effectId, int turns);
  static bool RemoveSkillValue(Unit& unit, SKILL_PARAM type, int value, int sourceNo, const String& effectId,
                               int turns);
  static void AddSkillValueAbout(Unit& unit, SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                 const String& effectId, int turns);
  static bool RemoveSkillValueAbout(Unit& unit, SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                    const String& effectId, int turns);
  static void LowerSpCosts(int amount, int turn, Unit& targetUnit, const Unit& source, const String& effectId);
  static void UndoLowerSpCosts(int amount, int turn, Unit& targetUnit, const Unit& source, const String& effectId);

  // Individual statuses. While one is active, a new grant changes nothing, except for a greater power charge.
  static void GrantPowerCharge(int amount, Unit& unit, bool outlastsClearing);
  static void GrantMetalBody(Unit& unit);
  static void RemoveMetalBody(Unit& unit);
  static void GrantCriticalImmunity(Unit& unit);
  static void GrantGuts(Unit& unit);
  static void RemoveGuts(Unit& unit);

  // Rates (rate_effects.cpp). Those ending in "Once" hold for one calculation.
  static void RaiseDamageOnce(int amount, Unit& unit);
  static void CutDamageOnce(int amount, Unit& unit);
  static void RaiseDamageTakenOnce(int amount, Unit& unit);
  static void RaiseHitChanceOnce(int amount, Unit& unit);
  static void RaiseCriticalChanceOnce(int amount, Unit& unit);
  static void RaiseHealReceivedOnce(int amount, Unit& unit);
  static void RaiseHealGivenOnce(int amount, Unit& unit);
  static void RaiseCriticalDamageOnce(int amount, Unit& unit);
  static void RaiseCriticalDamageTakenOnce(int amount, Unit& unit);
  static void RaiseDamageOnTargetOnce(int amount, Unit& unit);
  static void RaiseHealReceived(int amount, Unit& unit);
  static void UndoRaiseHealReceived(int amount, Unit& unit);
  static void RaiseHealGiven(int amount, Unit& unit);
  static void UndoRaiseHealGiven(int amount, Unit& unit);
  static void RaiseParam(int amount, EnumParameterType type, Unit& unit);
  static void UndoRaiseParam(int amount, EnumParameterType type, Unit& unit);
  static void RaiseAttributeGuard(int amount, EnumAttribute type, Unit& unit);
  static void UndoRaiseAttributeGuard(int amount, EnumAttribute type, Unit& unit);
  static void RaiseMaxSp(int amount, Unit& unit);
  static void RaiseSpPerTurn(int amount, Unit& unit);

  // HP and SP, as changes that the conductor carries out later, and the power of skills (hp_sp_effects.cpp). `hitNo` is
  // the number of the hit that they follow.
  static void HealHp(int power, Unit& targetUnit, const Unit& healer, int hitNo);
  static void HealRiderOfAttribute(int power, EnumAttribute type, Unit& targetUnit, const Unit& healer, int hitNo);
  static void HealTavrinOfAttribute(int power, EnumAttribute type, Unit& targetUnit, const Unit& healer, int hitNo);
  static void HealByDamageDealt(int amount, Unit& unit);
  static void HealFixedHp(int amount, const Unit& source, Unit& targetUnit);
  static void DealFixedDamage(int amount, Unit& unit);
  static void DealDamageByHpShare(int amount, Unit& unit, int hitNo);
  static void RecoverSp(int amount, Unit& unit, int hitNo);
  static void TakeSp(int amount, Unit& unit, int hitNo);
  static void RecoverFixedSp(int amount, Unit& unit);
  static void RecoverSpAsAttacker(int amount, Unit& unit);
  static void RecoverSpAsTarget(int amount, Unit& unit);
  static void RaiseSkillPower(int value, int maxValue, Unit& unit);
  static void SetPlainAttackHits(int amount, Unit& unit);
  static void ResetPlainAttackHits(Unit& unit);
  static void SpendAllSpForPower(int type, Unit& unit);
  static bool HasHitTarget(const Unit& unit);
  static bool HasRiderOfAttribute(EnumAttribute type, const Unit& targetUnit);
  static bool HasTavrinOfAttribute(EnumAttribute type, const Unit& targetUnit);

  // Ranks (rank_effects.cpp)
  static void RaiseRank(int steps, EnumParameterType type, int turns, Unit& targetUnit, const Unit& attacker);
  static void LowerRank(int steps, EnumParameterType type, int turns, Unit& targetUnit, const Unit& attacker);
  static void RaiseResistanceRank(int steps, EnumAttribute type, int turns, Unit& targetUnit, const Unit& attacker);
  static void LowerResistanceRank(int steps, EnumAttribute type, int turns, Unit& targetUnit, const Unit& attacker);
  static void RaiseAttributeAttackRank(int steps, EnumAttribute type, int turns, Unit& targetUnit,
                                       const Unit& attacker);
  static void ResetRaisedRanks(Unit& unit);
  static void ResetLoweredRanks(Unit& unit);
  static void ClearBuffsAndDebuffs(Unit& unit);  // except those granted as `outlastsClearing`
  static void ExtendRankUps(int amount, EnumParameterType type, Unit& unit);
  static void UndoExtendRankUps(int amount, EnumParameterType type, Unit& unit);
  static void ExtendEveryRankUp(int amount, Unit& unit);
  static void UndoExtendEveryRankUp(int amount, Unit& unit);
  static void RaiseRankUpChanceOnce(int amount, EnumParameterType type, Unit& unit);
  static void RaiseRankDownChanceOnce(int amount, EnumParameterType type, Unit& unit);
  static void RaiseAllRankUpChancesOnce(int amount, Unit& unit);
  static void RaiseAllRankDownChancesOnce(int amount, Unit& unit);
  static bool CanRiseInRank(const Unit& unit);
  static constexpr auto CanRiseInResistanceRank = CanRiseInRank;
  static constexpr auto CanRiseInAttributeAttackRank = CanRiseInRank;
  static bool CanFallInRank(const Unit& unit);
  static constexpr auto CanFallInResistanceRank = CanFallInRank;
  static bool HasRankUpToReset(const Unit& unit);
  static bool HasRankDownToReset(const Unit& unit);
  static bool HasAnythingToClear(const Unit& unit);

  // Ailments and quasi-ailments, as requests for the conductor (ailment_effects.cpp)
  static void InflictWince(Unit& unit);
  static void InflictCharm(Unit& unit);
  static void InflictExhaustion(Unit& unit);
  static void AddStun(std::uint32_t value, Unit& unit);
  static void InflictAnomaly(EnumBattleAnomaly type, Unit& unit);
  static void CureAnomaly(Unit& unit);
  static void CureThisAnomaly(EnumBattleAnomaly type, Unit& unit);
  static void InflictAnomalyOnAttackers(EnumBattleAnomaly type, const Unit& unit);  // on those who hit the unit
  static bool CanWince(const Unit& unit);
  static bool CanBeCharmed(const Unit& unit);
  static bool CanBeExhausted(const Unit&) { return true; }
  static bool IsFreeToWince(const Unit& unit);
  static constexpr auto IsFreeToBeCharmed = IsFreeToWince;
  static constexpr auto IsFreeToBeExhausted = IsFreeToWince;
  static bool IsFreeToBeStunned(const Unit& unit);
  static bool CanGetAnomaly(EnumBattleAnomaly type, const Unit& unit);
  static bool LacksAnomaly(EnumBattleAnomaly type, const Unit& unit);
  static bool HasAnomalyToCure(const Unit& unit);
  static bool HasThisAnomalyToCure(EnumBattleAnomaly type, const Unit& unit);
  static bool HasAttackerToAfflict(EnumBattleAnomaly type, const Unit& unit);
  // If not, it records the reason on the attacker.
  static bool CanAfflictAttacker(EnumBattleAnomaly type, const Unit& unit);

  static void RaiseAllAnomalyGuards(int amount, Unit& unit);
  static void UndoRaiseAllAnomalyGuards(int amount, Unit& unit);
  static void RaiseAnomalyGuard(int amount, EnumBattleAnomaly type, Unit& unit);
  static void UndoRaiseAnomalyGuard(int amount, EnumBattleAnomaly type, Unit& unit);
  static void GrantGuardGrowth(int amount, EnumBattleAnomaly type, Unit& unit);
  static void RemoveGuardGrowth(int amount, EnumBattleAnomaly type, Unit& unit);
  static void RaiseAllAnomalyChancesOnce(int amount, Unit& unit);
  static void RaiseAnomalyChanceOnce(int amount, EnumBattleAnomaly type, Unit& unit);
  static void RaiseAllAnomalyChances(int amount, Unit& unit);
  static void UndoRaiseAllAnomalyChances(int amount, Unit& unit);
  static void RaiseAnomalyChance(int amount, EnumBattleAnomaly type, Unit& unit);
  static void UndoRaiseAnomalyChance(int amount, EnumBattleAnomaly type, Unit& unit);
  static void CutAnomalyDamage(int amount, EnumBattleAnomaly type, Unit& unit);
  static void UndoCutAnomalyDamage(int amount, EnumBattleAnomaly type, Unit& unit);

  // Who takes a hit, who acts and who comes back (special_effects.cpp)
  static void GrantCover(Unit& coveredUnit, Unit& coverer, bool outlastsClearing);
  static void GrantPassiveCover(Unit& targetUnit, int amount, const String& effectId);
  static void RemovePassiveCover(Unit& targetUnit, const String& effectId);
  static void ArmCounter(Unit& unit, bool outlastsClearing);
  static void GrantAnotherAction(Unit& unit);
  static void Revive(int power, Unit& targetUnit);
  static void BecomeZombie(Unit& unit);
  static void ReviveOnce(int amount, Unit& unit);
  static void RunAway(Unit& unit);
  static void BeginForm(const String& formName, int formIndex, Unit& unit);
  static void EndForm(const String& formName, int formIndex, Unit& unit);
  static bool IsFreeOfCovers(const Unit& unit);
  static bool HasAttackerToCounter(const Unit& unit);
  static bool MayActAgain(std::uint32_t limit, const Unit& unit);
  static bool CanBeRevived(const Unit& unit);
  static bool MayBecomeZombie(const Unit& unit);
  static bool ClaimResurrection(Unit& unit);  // true only once

  // A boss's rocks, and blasts that go off at once (explosion_effects.cpp)
  static void RestoreRock(Unit& unit);  // a broken rock stands again
  static void AddRockDamage(Unit& unit, const Unit& attacker, std::uint32_t power);
  static void DrawOreSleep(Unit& unit, const Unit& attacker, int chance);  // per 10,000
  static void GrantInstantBlast(Unit& unit);
  static void RemoveInstantBlast(Unit& unit);
  static void SetOffBlasts(const Unit& unit, bool isReflection);
  static bool IsBrokenRock(const Unit& unit);
  static bool CanBeBlasted(const Unit& unit, const Unit& target, bool isReflection);

  // Pieces of descriptions (texts/effect_texts.cpp)
  VELDEN_ENUM_IN(VALUE_TEXT_TYPE, NUMBER, PERCENT, POINTS, HEAL_SIZE, MAX)
  VELDEN_ENUM_IN(TARGET_TEXT_TYPE, TO, OF, WHOM, MAX)  // with に, の and を
  static String ValueText(VALUE_TEXT_TYPE type, std::uint32_t value);
  static String TargetText(TARGET_TEXT_TYPE type, EnumBattleSkillTarget target);
  static String TargetText(TARGET_TEXT_TYPE type, EnumBattleActiveSkillEffectTarget target);
};

}  // namespace velden
