#include "combat/skills/active_effect_rules.h"

#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/condition_check.h"
#include "combat/skills/effects/effect_handlers.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

struct ActiveKindLine {
  EnumBattleEffectActiveSkillEffect kind;
  EffectHandler execute;  // null: the kind is not supported
  EffectCheck isUnprotected = EffectArguments::Passes;
  EffectCheck isOfUse = EffectArguments::Passes;
  BattleActiveSkillEffectPackage::EVENT_TYPE event{};
};

struct ActiveKinds : EffectHandlers {
  using enum EnumBattleEffectActiveSkillEffect;
  using enum BattleActiveSkillEffectPackage::EVENT_TYPE;
  static constexpr EffectHandler Unsupported = nullptr;

  // Here the select type is the rate of HP, and the value is for the second effect.
  template <EffectHandler second>
  static void ReviveAnd(const EffectCall& call) {
    Call<Revive, Select, Target>(call);
    second(call);
  }
  template <EnumParameterType type>
  static constexpr EffectHandler ReviveAndRaise = ReviveAnd<Call<RaiseRank, Value, Fixed<type>, Turn, Target, Source>>;
  static constexpr EffectCheck CanRankUp = Call<CanRiseInRank, Target>;

  static constexpr ActiveKindLine Lines[] = {
      {NONE, Unsupported},
      {DAMAGE_DOWN, Grant<SKILL_STATUS::DAMAGE_DOWN, Value>},
      {WINCE_GRANT, Call<InflictWince, Target>, Call<CanWince, Target>, Call<IsFreeToWince, Target>, BEFORE_ANOMALY},
      {CHARM_GRANT, Call<InflictCharm, Target>, Call<CanBeCharmed, Target>, Call<IsFreeToBeCharmed, Target>,
       BEFORE_ANOMALY},
      {HP_RECOVER, Call<HealHp, Value, Target, Source, HitNo>},
      {SP_RECOVER, Call<RecoverSp, Value, Target, HitNo>},
      {ANOMALY_GRANT, Call<InflictAnomaly, Select, Target>, Call<CanGetAnomaly, Select, Target>,
       Call<LacksAnomaly, Select, Target>, BEFORE_ANOMALY},
      {ALL_ANOMALY_RECOVER, Call<CureAnomaly, Target>, Passes, Call<HasAnomalyToCure, Target>},
      {ANOMALY_RECOVER, Call<CureThisAnomaly, Select, Target>, Passes, Call<HasThisAnomalyToCure, Select, Target>},
      {RANK_UP, Call<RaiseRank, Value, Select, Turn, Target, Source>, Passes, CanRankUp},
      {RANK_DOWN, Call<LowerRank, Value, Select, Turn, Target, Source>, Call<CanFallInRank, Target>},
      {RESET_RANK_UP, Call<ResetRaisedRanks, Target>, Passes, Call<HasRankUpToReset, Target>},
      {RESET_RANK_DOWN, Call<ResetLoweredRanks, Target>, Passes, Call<HasRankDownToReset, Target>},
      {ALWAYS_HIT_GRANT, Grant<SKILL_STATUS::ALWAYS_HIT>},
      {COVER_GRANT, Call<GrantCover, Target, Source, CanNotRemove>},
      {CAN_NOT_USE_SKILL_TYPE_GRANT, Call<SealSkillsOfType, Select, Turn, Target, CanNotRemove>},
      {RESURRECTION, Call<Revive, Value, Target>, Passes, Call<CanBeRevived, Target>},
      {WINCE_INVALID, Grant<SKILL_STATUS::WINCE_INVALID>},
      {CHARM_INVALID, Grant<SKILL_STATUS::CHARM_INVALID>},
      {HP_RECOVER_BASED_ON_ATK_DAMAGE, Unsupported},
      {BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Grant<SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, Value>},
      {FIXED_DAMAGE, Call<DealFixedDamage, Value, Target>},
      {AVOID_GRANT, Grant<SKILL_STATUS::AVOID, Value>},
      {PROVOKE_GRANT, Unsupported},
      {POWER_CHARGE_GRANT, Call<GrantPowerCharge, Value, Target, CanNotRemove>},
      {RANGE_DAMAGE_CUT, Call<GrantRangeDamageCut, Select, Value, Turn, Target, CanNotRemove>},
      {RANK_DOWN_INVALID_GRANT, Grant<SKILL_STATUS::RANK_DOWN_INVALID>},
      {CAN_NOT_USE_SKILL_RANGE_GRANT, Call<SealSkillsOfRange, Select, Turn, Target, CanNotRemove>},
      {SP_FIXED_DECREASE, Call<TakeSp, Value, Target, HitNo>},
      {RATE_DAMAGE, Call<DealRateDamage, Value, Target, HitNo>},
      {ANOMALY_INVALID_GRANT, Call<GrantAnomalyImmunity, Select, Turn, Target, CanNotRemove>},
      {BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT, Call<GrantSlipDamage, Value, Select, Turn, Target, Source, CanNotRemove>},
      {MSG_DISP_SELF, Nothing},
      {RANGE_ATTACK_REFLECT, Call<GrantReflection, Value, Select, Turn, Target, CanNotRemove>},
      {ANOMALY_TARGET_DAMAGE_UP_GRANT, Call<GrantDamageUpAgainst, Select, Value, Turn, Target, CanNotRemove>},
      {EXPLOSIVE_ROCK, Call<RestoreRock, Target>, Passes, Call<IsBrokenRock, Target>, ACTION_END},
      {REMOVE_ALL_BUF_DEBUF, Call<ClearBuffsAndDebuffs, Target>, Passes, Call<HasAnythingToClear, Target>},
      {FREE_DETAIL_TEXT, Nothing},
      {RUN_AWAY, Call<RunAway, Target>, Passes, Passes, ACTION_END},
      {ATTRIBUTE_DAMAGE_CUT, Call<GrantAttributeDamageCut, Select, Value, Turn, Target, CanNotRemove>},
      {ALL_ANOMALY_INVALID_GRANT, Grant<SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT>},
      {ADD_STUN_VALUE, Call<AddStun, Value, Target>, Passes, Call<IsFreeToBeStunned, Target>, BEFORE_ANOMALY},
      {EXHAUSTION_GRANT, Call<InflictExhaustion, Target>, Call<CanBeExhausted, Target>,
       Call<IsFreeToBeExhausted, Target>, BEFORE_ANOMALY},
      {ATTRIBUTE_RANK_UP, Call<RaiseAttributeRank, Value, Select, Turn, Target, Source>, Passes,
       Call<CanRiseInAttributeRank, Target>},
      {ATTRIBUTE_RANK_DOWN, Call<LowerAttributeRank, Value, Select, Turn, Target, Source>,
       Call<CanFallInAttributeRank, Target>},
      {ADD_SKILL_POWER, Call<RaiseSkillPower, Value, Select, Target>},
      {ATTRIBUTE_ATTACK_RANK_UP, Call<RaiseAttributeAttackRank, Value, Select, Turn, Target, Source>, Passes,
       Call<CanRiseInAttributeAttackRank, Target>},
      {HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, Call<HealRiderOfAttribute, Value, Select, Target, Source, HitNo>,
       Passes, Call<HasRiderOfAttribute, Select, Target>},
      {HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK, Call<HealTavrinOfAttribute, Value, Select, Target, Source, HitNo>,
       Passes, Call<HasTavrinOfAttribute, Select, Target>},
      {RESURRECTION_AND_SP_RECOVER, ReviveAnd<Call<RecoverSp, Value, Target, HitNo>>},
      {RESURRECTION_AND_ATTACK_RANK_UP, ReviveAndRaise<EnumParameterType::ATTACK>, Passes, CanRankUp},
      {RESURRECTION_AND_DEFENSE_RANK_UP, ReviveAndRaise<EnumParameterType::DEFENSE>, Passes, CanRankUp},
      {RESURRECTION_AND_INTELLIGENCE_RANK_UP, ReviveAndRaise<EnumParameterType::INTELLIGENCE>, Passes, CanRankUp},
      {RESURRECTION_AND_SPEED_RANK_UP, ReviveAndRaise<EnumParameterType::SPEED>, Passes, CanRankUp},
      {RESURRECTION_AND_HIT_RANK_UP, ReviveAndRaise<EnumParameterType::HIT>, Passes, CanRankUp},
  };
};
static_assert(HasEveryKindInOrder(ActiveKinds::Lines));

struct BeforeDamageActiveKinds : EffectHandlers {
  using enum EnumBattleEffectBeforeDamageActiveSkillEffect;
  struct Line {
    EnumBattleEffectBeforeDamageActiveSkillEffect kind;
    EffectHandler execute;
  };
  static constexpr Line Lines[] = {
      {NONE, ActiveKinds::Unsupported},
      {DAMAGE_UP, Call<RaiseDamageOnce, Value, Source>},
      {EXPLOSIVE_ROCK_ADDITIONAL_DAMAGE, Call<AddRockDamage, Target, Source, Value>},
      {CONSUME_ALL_SP_ATTACK, Call<SpendAllSpForPower, Select, Source>},
      {ORE_ROCK_SLEEP_GRANT, Call<DrawOreSleep, Target, Source, Value>},
  };
};
static_assert(HasEveryKindInOrder(BeforeDamageActiveKinds::Lines));

constexpr auto WhenExecuted = "が発動しました", WhenChecked = "の条件が参照されました";

// Null, with a warning that tells of the occasion, for a kind that is not supported.
template <class Kinds, class Package>
auto* SupportedActiveLine(const Package& package, const char* occasion) {
  auto* line = &LineOfKind(Kinds::Lines, package.ActiveSkillEffect);
  if (line->execute) return line;
  Log::Warning(Format("BattleSkillEffect:未対応のバトル効果{0}。至急PGに報告してください。\n", occasion));
  Log::Warning(Format("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(package.ActiveSkillEffect)));
  return decltype(line){};
}

// The checks look at one unit and at the select type only.
EffectCall CheckOfActive(const BattleActiveSkillEffectPackage& package, BaseBattleUnit& unit) {
  return {.target = unit, .source = unit, .selectType = package.EffectSelectType};
}

bool HasReceivedAilment(const BaseBattleUnit& unit) {
  return std::ranges::any_of(unit.EffectResults, [](const auto& result) {
    return result.ResultType == EffectResult::RESULT_TYPE::HIT &&
           result.ActiveEffectPackage->ActiveSkillEffect == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT;
  });
}

struct ActiveRefusal {
  ACTIVE_SKILL_EFFECT_RESULT result;
  const char* reason;
};
constexpr ActiveRefusal ByCondition{ACTIVE_SKILL_EFFECT_RESULT::MISS, "付与条件が失敗のため"};
constexpr ActiveRefusal BySecondAilment{ACTIVE_SKILL_EFFECT_RESULT::MISS, "既に状態異常を付与されたため"};
constexpr ActiveRefusal ByProtection{ACTIVE_SKILL_EFFECT_RESULT::BLOCKED, "無効効果発動中のため"};
constexpr ActiveRefusal ByOtherCondition{ACTIVE_SKILL_EFFECT_RESULT::NO_USE, "その他の付与条件が失敗したので"};

ACTIVE_SKILL_EFFECT_RESULT Refuse(const ActiveRefusal& refusal) {
  BATTLE_TRACE("{0}効果の付与を行わない。", refusal.reason);
  return refusal.result;
}

}  // namespace

BattleActiveSkillEffectPackage::EVENT_TYPE BattleActiveSkillEffectPackage::GetEventType() const {
  const ActiveKindLine& line = LineOfKind(ActiveKinds::Lines, ActiveSkillEffect);
  if (line.kind == EnumBattleEffectActiveSkillEffect::NONE)
    Log::Warning(Format("演出タイプが未定義です。至急PGに報告してください。\nEnumBattleEffect : {0}",
                        NameOrNumber(ActiveSkillEffect)));
  return line.event;
}

ACTIVE_SKILL_EFFECT_RESULT ActiveEffectRules::DrawResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit,
                                                         const Package& package,
                                                         const BattleConditionSet* conditionSet) {
  EnumBattleEffectActiveSkillEffect kind = package.ActiveSkillEffect;
  if (!ReachesUnit(package, targetUnit)) return ACTIVE_SKILL_EFFECT_RESULT::MISS;
  if (!conditionSet || kind == EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT) return Refuse(ByCondition);
  if (!BattleConditionCheck::DrawConditions(attacker, targetUnit, *conditionSet, package.EffectSelectType, kind))
    return Refuse(ByCondition);
  if (kind == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT && HasReceivedAilment(targetUnit))
    return Refuse(BySecondAilment);
  if (!IsUnprotected(package, targetUnit)) return Refuse(ByProtection);
  if (!IsOfUse(package, targetUnit)) return Refuse(ByOtherCondition);
  return ACTIVE_SKILL_EFFECT_RESULT::SUCCESS;
}

bool ActiveEffectRules::ApplyAfterDamage(const Package& package, BaseBattleUnit& targetUnit, BaseBattleUnit& attacker,
                                         int hitNo) {
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(package, WhenExecuted);
  if (!line) return false;
  line->execute({.target = targetUnit,
                 .source = attacker,
                 .value = package.Value,
                 .selectType = package.EffectSelectType,
                 .turn = package.TurnsItLasts(),
                 .canNotRemove = package.CanNotRemove,
                 .hitNo = hitNo});
  return true;
}

bool ActiveEffectRules::ReachesUnit(const Package& package, const BaseBattleUnit& unit) {
  return IsStandingUnit(unit) || package.ReachesTheDead();
}

bool ActiveEffectRules::IsUnprotected(const Package& package, BaseBattleUnit& unit) {
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(package, WhenChecked);
  return line && line->isUnprotected(CheckOfActive(package, unit));
}

bool ActiveEffectRules::IsOfUse(const Package& package, BaseBattleUnit& unit) {
  bool isZombie = unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE);
  if (isZombie && package.ActiveSkillEffect != EnumBattleEffectActiveSkillEffect::RUN_AWAY) return false;
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(package, WhenChecked);
  return line && line->isOfUse(CheckOfActive(package, unit));
}

ACTIVE_SKILL_EFFECT_RESULT ActiveEffectRules::CheckBeforeDamage(const BaseBattleUnit& attacker,
                                                                const BeforeDamagePackage& package) {
  if (!SupportedActiveLine<BeforeDamageActiveKinds>(package, WhenChecked)) return Refuse(ByProtection);
  if (attacker.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) return Refuse(ByOtherCondition);
  return ACTIVE_SKILL_EFFECT_RESULT::SUCCESS;
}

bool ActiveEffectRules::ApplyBeforeDamage(const BeforeDamagePackage& package, BaseBattleUnit& attacker,
                                          BaseBattleUnit& targetUnit) {
  auto* line = SupportedActiveLine<BeforeDamageActiveKinds>(package, WhenExecuted);
  if (!line) return false;
  line->execute(
      {.target = targetUnit, .source = attacker, .value = package.Value, .selectType = package.EffectSelectType});
  return true;
}

}  // namespace velden
