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
  ActiveEffect::When when{};
};

struct ActiveKinds : EffectHandlers {
  using enum EnumBattleEffectActiveSkillEffect;
  using enum ActiveEffect::When;
  static constexpr EffectHandler Unsupported = nullptr;

  // Here the subject is the rate of HP to revive with, and the value belongs to the second effect.
  template <EffectHandler second>
  static void ReviveAnd(const EffectCall& call) {
    Call<Revive, Subject, Target>(call);
    second(call);
  }
  template <EnumParameterType type>
  static constexpr EffectHandler ReviveAndRaise = ReviveAnd<Call<RaiseRank, Value, Fixed<type>, Turns, Target, Source>>;
  static constexpr EffectCheck CanRankUp = Call<CanRiseInRank, Target>;

  static constexpr ActiveKindLine Lines[] = {
      {NONE, Unsupported},
      {DAMAGE_DOWN, Grant<SKILL_STATUS::DAMAGE_DOWN, Value>},
      {WINCE_GRANT, Call<InflictWince, Target>, Call<CanWince, Target>, Call<IsFreeToWince, Target>, WITH_AILMENTS},
      {CHARM_GRANT, Call<InflictCharm, Target>, Call<CanBeCharmed, Target>, Call<IsFreeToBeCharmed, Target>,
       WITH_AILMENTS},
      {HP_RECOVER, Call<HealHp, Value, Target, Source, HitNo>},
      {SP_RECOVER, Call<RecoverSp, Value, Target, HitNo>},
      {ANOMALY_GRANT, Call<InflictAnomaly, Subject, Target>, Call<CanGetAnomaly, Subject, Target>,
       Call<LacksAnomaly, Subject, Target>, WITH_AILMENTS},
      {ALL_ANOMALY_RECOVER, Call<CureAnomaly, Target>, Passes, Call<HasAnomalyToCure, Target>},
      {ANOMALY_RECOVER, Call<CureThisAnomaly, Subject, Target>, Passes, Call<HasThisAnomalyToCure, Subject, Target>},
      {RANK_UP, Call<RaiseRank, Value, Subject, Turns, Target, Source>, Passes, CanRankUp},
      {RANK_DOWN, Call<LowerRank, Value, Subject, Turns, Target, Source>, Call<CanFallInRank, Target>},
      {RESET_RANK_UP, Call<ResetRaisedRanks, Target>, Passes, Call<HasRankUpToReset, Target>},
      {RESET_RANK_DOWN, Call<ResetLoweredRanks, Target>, Passes, Call<HasRankDownToReset, Target>},
      {ALWAYS_HIT_GRANT, Grant<SKILL_STATUS::ALWAYS_HIT>},
      {COVER_GRANT, Call<GrantCover, Target, Source, OutlastsClearing>},
      {CAN_NOT_USE_SKILL_TYPE_GRANT, Call<SealSkillsOfType, Subject, Turns, Target, OutlastsClearing>},
      {RESURRECTION, Call<Revive, Value, Target>, Passes, Call<CanBeRevived, Target>},
      {WINCE_INVALID, Grant<SKILL_STATUS::WINCE_INVALID>},
      {CHARM_INVALID, Grant<SKILL_STATUS::CHARM_INVALID>},
      {HP_RECOVER_BASED_ON_ATK_DAMAGE, Unsupported},
      {BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Grant<SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, Value>},
      {FIXED_DAMAGE, Call<DealFixedDamage, Value, Target>},
      {AVOID_GRANT, Grant<SKILL_STATUS::AVOID, Value>},
      {PROVOKE_GRANT, Unsupported},
      {POWER_CHARGE_GRANT, Call<GrantPowerCharge, Value, Target, OutlastsClearing>},
      {RANGE_DAMAGE_CUT, Call<GrantRangeDamageCut, Subject, Value, Turns, Target, OutlastsClearing>},
      {RANK_DOWN_INVALID_GRANT, Grant<SKILL_STATUS::RANK_DOWN_INVALID>},
      {CAN_NOT_USE_SKILL_RANGE_GRANT, Call<SealSkillsOfRange, Subject, Turns, Target, OutlastsClearing>},
      {SP_FIXED_DECREASE, Call<TakeSp, Value, Target, HitNo>},
      {RATE_DAMAGE, Call<DealDamageByHpShare, Value, Target, HitNo>},
      {ANOMALY_INVALID_GRANT, Call<GrantAnomalyImmunity, Subject, Turns, Target, OutlastsClearing>},
      {BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT,
       Call<GrantSlipDamage, Value, Subject, Turns, Target, Source, OutlastsClearing>},
      {MSG_DISP_SELF, Nothing},
      {RANGE_ATTACK_REFLECT, Call<GrantReflection, Value, Subject, Turns, Target, OutlastsClearing>},
      {ANOMALY_TARGET_DAMAGE_UP_GRANT, Call<GrantDamageUpAgainst, Subject, Value, Turns, Target, OutlastsClearing>},
      {EXPLOSIVE_ROCK, Call<RestoreRock, Target>, Passes, Call<IsBrokenRock, Target>, SCENE_END},
      {REMOVE_ALL_BUF_DEBUF, Call<ClearBuffsAndDebuffs, Target>, Passes, Call<HasAnythingToClear, Target>},
      {FREE_DETAIL_TEXT, Nothing},
      {RUN_AWAY, Call<RunAway, Target>, Passes, Passes, SCENE_END},
      {ATTRIBUTE_DAMAGE_CUT, Call<GrantAttributeDamageCut, Subject, Value, Turns, Target, OutlastsClearing>},
      {ALL_ANOMALY_INVALID_GRANT, Grant<SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT>},
      {ADD_STUN_VALUE, Call<AddStun, Value, Target>, Passes, Call<IsFreeToBeStunned, Target>, WITH_AILMENTS},
      {EXHAUSTION_GRANT, Call<InflictExhaustion, Target>, Call<CanBeExhausted, Target>,
       Call<IsFreeToBeExhausted, Target>, WITH_AILMENTS},
      {ATTRIBUTE_RANK_UP, Call<RaiseResistanceRank, Value, Subject, Turns, Target, Source>, Passes,
       Call<CanRiseInResistanceRank, Target>},
      {ATTRIBUTE_RANK_DOWN, Call<LowerResistanceRank, Value, Subject, Turns, Target, Source>,
       Call<CanFallInResistanceRank, Target>},
      {ADD_SKILL_POWER, Call<RaiseSkillPower, Value, Subject, Target>},
      {ATTRIBUTE_ATTACK_RANK_UP, Call<RaiseAttributeAttackRank, Value, Subject, Turns, Target, Source>, Passes,
       Call<CanRiseInAttributeAttackRank, Target>},
      {HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, Call<HealRiderOfAttribute, Value, Subject, Target, Source, HitNo>,
       Passes, Call<HasRiderOfAttribute, Subject, Target>},
      {HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK, Call<HealTavrinOfAttribute, Value, Subject, Target, Source, HitNo>,
       Passes, Call<HasTavrinOfAttribute, Subject, Target>},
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
      {CONSUME_ALL_SP_ATTACK, Call<SpendAllSpForPower, Subject, Source>},
      {ORE_ROCK_SLEEP_GRANT, Call<DrawOreSleep, Target, Source, Value>},
  };
};
static_assert(HasEveryKindInOrder(BeforeDamageActiveKinds::Lines));

constexpr auto WhenExecuted = "が発動しました", WhenChecked = "の条件が参照されました";

// Null if the kind is not supported, with a warning that names the occasion.
template <class Kinds, class Effect>
auto* SupportedActiveLine(const Effect& effect, const char* occasion) {
  auto* line = &LineOfKind(Kinds::Lines, effect.Kind);
  if (line->execute) return line;
  Log::Warning(Format("BattleSkillEffect:未対応のバトル効果{0}。至急PGに報告してください。\n", occasion));
  Log::Warning(Format("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(effect.Kind)));
  return decltype(line){};
}

// The checks look only at one unit and at the subject.
EffectCall CheckOfActive(const ActiveEffect& effect, BaseBattleUnit& unit) {
  return {.target = unit, .source = unit, .subject = effect.Subject};
}

bool HasReceivedAnomaly(const BaseBattleUnit& unit) {
  return std::ranges::any_of(unit.EffectResults, [](const auto& result) {
    return result.Outcome == EFFECT_OUTCOME::HIT &&
           result.Effect->Kind == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT;
  });
}

struct ActiveRefusal {
  EFFECT_OUTCOME result;
  const char* reason;
};
constexpr ActiveRefusal ByCondition{EFFECT_OUTCOME::MISS, "付与条件が失敗のため"};
constexpr ActiveRefusal BySecondAilment{EFFECT_OUTCOME::MISS, "既に状態異常を付与されたため"};
constexpr ActiveRefusal ByProtection{EFFECT_OUTCOME::IMMUNE, "無効効果発動中のため"};
constexpr ActiveRefusal ByOtherCondition{EFFECT_OUTCOME::INEFFECTIVE, "その他の付与条件が失敗したので"};

EFFECT_OUTCOME Refuse(const ActiveRefusal& refusal) {
  BATTLE_TRACE("{0}効果の付与を行わない。", refusal.reason);
  return refusal.result;
}

}  // namespace

ActiveEffect::When ActiveEffect::WhenShown() const {
  const ActiveKindLine& line = LineOfKind(ActiveKinds::Lines, Kind);
  if (line.kind == EnumBattleEffectActiveSkillEffect::NONE)
    Log::Warning(
        Format("演出タイプが未定義です。至急PGに報告してください。\nEnumBattleEffect : {0}", NameOrNumber(Kind)));
  return line.when;
}

EFFECT_OUTCOME ActiveEffectRules::DrawResult(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, const Effect& effect,
                                             const BattleConditionSet* conditionSet) {
  EnumBattleEffectActiveSkillEffect kind = effect.Kind;
  if (!ReachesUnit(effect, targetUnit)) return EFFECT_OUTCOME::MISS;
  if (!conditionSet || kind == EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT) return Refuse(ByCondition);
  if (!BattleConditionCheck::DrawConditions(attacker, targetUnit, *conditionSet, effect.Subject, kind))
    return Refuse(ByCondition);
  if (kind == EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT && HasReceivedAnomaly(targetUnit))
    return Refuse(BySecondAilment);
  if (!IsUnprotected(effect, targetUnit)) return Refuse(ByProtection);
  if (!IsOfUse(effect, targetUnit)) return Refuse(ByOtherCondition);
  return EFFECT_OUTCOME::HIT;
}

bool ActiveEffectRules::ApplyAfterDamage(const Effect& effect, BaseBattleUnit& targetUnit, BaseBattleUnit& attacker,
                                         int hitNo) {
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(effect, WhenExecuted);
  if (!line) return false;
  line->execute({.target = targetUnit,
                 .source = attacker,
                 .value = effect.Value,
                 .subject = effect.Subject,
                 .turns = effect.TurnsItLasts(),
                 .outlastsClearing = effect.OutlastsClearing,
                 .hitNo = hitNo});
  return true;
}

bool ActiveEffectRules::ReachesUnit(const Effect& effect, const BaseBattleUnit& unit) {
  return IsStandingUnit(unit) || effect.ReachesTheDead();
}

bool ActiveEffectRules::IsUnprotected(const Effect& effect, BaseBattleUnit& unit) {
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(effect, WhenChecked);
  return line && line->isUnprotected(CheckOfActive(effect, unit));
}

bool ActiveEffectRules::IsOfUse(const Effect& effect, BaseBattleUnit& unit) {
  bool isZombie = unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE);
  if (isZombie && effect.Kind != EnumBattleEffectActiveSkillEffect::RUN_AWAY) return false;
  const ActiveKindLine* line = SupportedActiveLine<ActiveKinds>(effect, WhenChecked);
  return line && line->isOfUse(CheckOfActive(effect, unit));
}

EFFECT_OUTCOME ActiveEffectRules::CheckBeforeDamage(const BaseBattleUnit& attacker, const EffectBeforeDamage& effect) {
  if (!SupportedActiveLine<BeforeDamageActiveKinds>(effect, WhenChecked)) return Refuse(ByProtection);
  if (attacker.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) return Refuse(ByOtherCondition);
  return EFFECT_OUTCOME::HIT;
}

bool ActiveEffectRules::ApplyBeforeDamage(const EffectBeforeDamage& effect, BaseBattleUnit& attacker,
                                          BaseBattleUnit& targetUnit) {
  auto* line = SupportedActiveLine<BeforeDamageActiveKinds>(effect, WhenExecuted);
  if (!line) return false;
  line->execute({.target = targetUnit, .source = attacker, .value = effect.Value, .subject = effect.Subject});
  return true;
}

}  // namespace velden
