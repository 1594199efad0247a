#include "combat/skills/passive_kinds.h"

#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/effect_handlers.h"
#include "combat/units/battle_unit.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

struct PassiveColumns : EffectHandlers, EffectWording {
  using Perform = PassiveSkillRules::PERFORM_TYPE;
  using BlockReason = BlockedPassive::REASON;
  using RankChange = PassiveRankChange::TYPE;
  static constexpr std::nullptr_t Unsupported = nullptr;

  // "Quiet" ones don't pop when they are executed.
  static constexpr PassiveShowing Pop{Perform::POP_ONLY, true}, QuietPop{Perform::POP_ONLY, false};
  static constexpr PassiveShowing Special{Perform::SPECIAL, true}, QuietSpecial{Perform::SPECIAL, false};
  static constexpr PassiveShowing Untyped{Perform::NONE, true}, QuietUntyped{Perform::NONE, false};
  static constexpr PassiveShowing FormChange{Perform::METAMORPHOSE, true};

  static bool Refuse(const EffectCall& call, BlockReason reason) {
    call.target.BlockedPassives.push_back({reason});
    return false;
  }
  static bool NotOnZombies(const EffectCall& call) {
    return !call.target.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE) || Refuse(call, BlockReason::NONE);
  }
  static bool CanRankUp(const EffectCall& call) {
    return NotOnZombies(call) && (CanRiseInRank(call.target) || Refuse(call, BlockReason::NONE));
  }
  static bool CanRankDown(const EffectCall& call) {
    return NotOnZombies(call) && (!call.target.SkillStatus.IsActive(SKILL_STATUS::RANK_DOWN_INVALID) ||
                                  Refuse(call, BlockReason::RANK_DOWN_GUARD));
  }

  template <SKILL_STATUS status, auto amount = EffectArguments::Fixed<0>>
  static constexpr PassiveKindLine Status(EnumBattleEffectPassiveSkillEffect kind, const EffectWords& words) {
    return {.kind = kind,
            .execute = Grant<status, amount>,
            .remove = Lift<status>,
            .showing = Pop,
            .words = words,
            .mayAct = NotOnZombies,
            .status = status};
  }
};

struct PassiveKinds : PassiveColumns {
  using enum EnumBattleEffectPassiveSkillEffect;
  using enum PassiveKindLine::Side;
  static constexpr EffectCheck Unchecked = nullptr;

  template <auto handler, RankChange type>
  static void ChangeRank(const EffectCall& call) {
    Call<handler, Value, Subject, Turns, Target, Source>(call);
    call.target.PassiveRankChanges.push_back({.Type = type, .ParamType = Subject(call), .Value = call.value});
  }

  // clang-format off
  static constexpr PassiveKindLine Lines[] = {
      {NONE, Nothing, Unsupported, QuietUntyped, NoText, Unchecked},
      {USE_SP_DOWN, Call<LowerSpCosts, Value, Turns, Target, Source, EffectId>,
       Call<UndoLowerSpCosts, Value, Turns, Target, Source, EffectId>, Pop, Percent},
      {HP_RECOVER_ON_DAMAGE, Call<HealByDamageDealt, Value, Target>, Nothing, Special, Percent, NotOnZombies,
       Call<HasHitTarget, Source>, Attacker},
      {TURN_START_SP_RECOVER_UP, Call<RaiseSpPerTurn, Value, Target>, Nothing, QuietPop, Percent},
      {ALL_ANOMALY_GUARD_UP, Call<RaiseAllAnomalyGuards, Value, Target>,
       Call<UndoRaiseAllAnomalyGuards, Value, Target>, Pop, Points},
      {ANOMALY_GUARD_UP, Call<RaiseAnomalyGuard, Value, Subject, Target>,
       Call<UndoRaiseAnomalyGuard, Value, Subject, Target>, Pop, AnomalyPoints},
      Status<SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT>(ANOMALY_INVALID, KeyAlone),
      {PARAM_UP, Call<RaiseParam, Value, Subject, Target>,
       Call<UndoRaiseParam, Value, Subject, Target>, Pop, ParameterPercent},
      {RANK_UP, ChangeRank<RaiseRank, RankChange::RANK_UP>, Nothing, Special, ParameterNumber, CanRankUp},
      {RANK_DOWN, ChangeRank<LowerRank, RankChange::RANK_DOWN>, Nothing, Special, ParameterNumber, CanRankDown},
      {ZOMBIE, Call<BecomeZombie, Target>, Nothing, Special, KeyAlone, NotOnZombies, Call<MayBecomeZombie, Source>},
      {RESURRECTION_ONLY_ONCE, Call<ReviveOnce, Value, Target>, Nothing, Special, Percent, NotOnZombies,
       Call<ClaimResurrection, Source>},
      Status<SKILL_STATUS::FIRST_ACTION>(FIRST_ACTION, KeyAlone),
      Status<SKILL_STATUS::LAST_ACTION>(LAST_ACTION, KeyAlone),
      {METAMORPHOSE, Call<BeginForm, DisplayName, Subject, Target>,
       Call<EndForm, DisplayName, Subject, Target>, FormChange, KeyAlone},
      {ATTRIBUTE_GUARD_UP, Call<RaiseAttributeGuard, Value, Subject, Target>,
       Call<UndoRaiseAttributeGuard, Value, Subject, Target>, Pop, AttributePoints},
      Status<SKILL_STATUS::WINCE_INVALID>(WINCE_INVALID, OfWince),
      Status<SKILL_STATUS::CHARM_INVALID>(CHARM_INVALID, OfCharm),
      {COUNTER_ATTACK, Call<ArmCounter, Source, OutlastsClearing>, Nothing, QuietSpecial, KeyAlone, Passes,
       Call<HasAttackerToCounter, Source>, Attacked},
      Status<SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, Value>(BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Percent),
      {POWER_CHARGE_GRANT, Call<GrantPowerCharge, Value, Target, OutlastsClearing>, Nothing, Pop, Percent, NotOnZombies},
      Status<SKILL_STATUS::AVOID, Value>(AVOID_GRANT, KeyAlone),
      {RANGE_DAMAGE_CUT, Unsupported, Unsupported, Untyped, NoText, Unchecked},
      Status<SKILL_STATUS::RANK_DOWN_INVALID>(RANK_DOWN_INVALID_GRANT, KeyAlone),
      {MULTI_ACTION, Call<GrantAnotherAction, Target>, Unsupported, QuietUntyped, Number, Unchecked,
       Call<MayActAgain, Value, Source>, Attacker},
      {COUNTER_ANOMALY_GRANT, Call<InflictAnomalyOnAttackers, Subject, Target>, Nothing, Pop, AnomalyPoints,
       Call<CanAfflictAttacker, Subject, Target>,
       Call<HasAttackerToAfflict, Subject, Source>, Attacked},
      {RECEIVE_ANOMALY_GUARD_UP, Call<GrantGuardGrowth, Value, Subject, Target>,
       Call<RemoveGuardGrowth, Value, Subject, Target>, QuietSpecial, AnomalyPoints},
      {RANK_UP_EXTENSION, Call<ExtendRankUps, Value, Subject, Target>,
       Call<UndoExtendRankUps, Value, Subject, Target>, Pop, ParameterNumber},
      {ALL_RANK_UP_EXTENSION, Call<ExtendEveryRankUp, Value, Target>,
       Call<UndoExtendEveryRankUp, Value, Target>, Pop, Number},
      {SP_FIXED_RECOVERY, Call<RecoverFixedSp, Value, Target>, Nothing, Pop, Number, NotOnZombies},
      {ANOMALY_DAMAGE_CUT, Call<CutAnomalyDamage, Value, Subject, Target>,
       Call<UndoCutAnomalyDamage, Value, Subject, Target>, QuietUntyped, AnomalyPercent},
      {SP_MAX_UP, Call<RaiseMaxSp, Value, Target>, Nothing, Untyped, Number},
      {ADD_FIGHT_SKILL_NUM, Call<SetPlainAttackHits, Value, Target>,
       Call<ResetPlainAttackHits, Target>, QuietPop, Number},
      {DAMAGE_ONE_BUT_CRITICAL, Call<GrantMetalBody, Target>,
       Call<RemoveMetalBody, Target>, Untyped, KeyAlone, Unchecked},
      {ALL_ANOMALY_GRANT_RATE_UP, Call<RaiseAllAnomalyChances, Value, Target>,
       Call<UndoRaiseAllAnomalyChances, Value, Target>, QuietPop, Percent},
      {ANOMALY_GRANT_RATE_UP, Call<RaiseAnomalyChance, Value, Subject, Target>,
       Call<UndoRaiseAnomalyChance, Value, Subject, Target>, QuietPop, AnomalyPercent},
      {HP_RECOVERED_UP, Call<RaiseHealReceived, Value, Target>,
       Call<UndoRaiseHealReceived, Value, Target>, QuietPop, Percent, Unchecked},
      {HP_RECOVER_UP, Call<RaiseHealGiven, Value, Target>,
       Call<UndoRaiseHealGiven, Value, Target>, QuietPop, Percent, Unchecked},
      {IGNORE_RANK, Nothing, Nothing, QuietSpecial, KeyAlone},  // the damage calculation looks for it
      {FREE_DETAIL_TEXT, Nothing, Nothing, Untyped, NoText},
      {IGNORE_COVER, Nothing, Nothing, QuietSpecial, KeyAlone},  // targeting looks for it
      {ALWAYS_HIT_GRANT, Grant<SKILL_STATUS::ALWAYS_HIT>, Nothing, Pop, KeyAlone, NotOnZombies},
      {IMMEDIATELY_BLAST_ANOMALY_BLAST, Call<GrantInstantBlast, Source>,
       Call<RemoveInstantBlast, Target>, QuietSpecial, KeyAlone},
      {GUTS_GRANT, Call<GrantGuts, Target>, Call<RemoveGuts, Target>, QuietSpecial, KeyAlone},
      {HP_FIXED_RECOVER, Call<HealFixedHp, Value, Source, Target>, Nothing, Pop, Number, NotOnZombies},
      {COVER_GRANT, Call<GrantPassiveCover, Target, Value, EffectId>,
       Call<RemovePassiveCover, Target, EffectId>, QuietSpecial, Percent},
  };
  // clang-format on
};
static_assert(HasEveryKindInOrder(PassiveKinds::Lines));

// When a before-damage effect may fire.
struct BeforeDamageOccasions {
  using Pair = const BeforeDamagePair&;
  using Active = EnumBattleEffectActiveSkillEffect;

  static bool UsesSkillOf(EnumBattleSkillType type, const BaseBattleUnit& unit) {
    return unit.ChosenSkill && unit.ChosenSkill->SkillTypeMain == type;
  }
  static bool DealsDamage(const BaseBattleUnit& unit) {
    return UsesSkillOf(EnumBattleSkillType::DAMAGE, unit) || unit.CanReflect();
  }
  // Whether the owner's skill has an effect of these kinds.
  static bool Uses(Pair pair, std::initializer_list<Active> kinds, bool needsSameSubject) {
    const BattleActiveSkillBase* skill = pair.owner.ChosenSkill;
    if (!pair.isOwnerAttacking || !skill || !skill->Effects) return false;
    return std::ranges::any_of(skill->Effects->AfterDamage.Effects, [&](const auto& used) {
      return std::ranges::count(kinds, used.Kind) > 0 && (!needsSameSubject || used.Subject == pair.effect.Subject);
    });
  }

  static bool Always(Pair) { return true; }
  static bool Attacks(Pair pair) { return pair.isOwnerAttacking && DealsDamage(pair.owner); }
  static bool IsAttacked(Pair pair) {
    return !pair.isOwnerAttacking && DealsDamage(pair.other) &&
           std::ranges::count(pair.other.TargetUnitList, pair.owner.UnitNo, &BaseBattleUnit::UnitNo) > 0;
  }
  static bool Heals(Pair pair) { return pair.isOwnerAttacking && UsesSkillOf(EnumBattleSkillType::HEAL, pair.owner); }
  static bool IsHealed(Pair pair) {
    return !pair.isOwnerAttacking && UsesSkillOf(EnumBattleSkillType::HEAL, pair.other);
  }
  static bool IsAimedAt(Pair pair) { return !pair.isOwnerAttacking && !pair.isSlip; }
  static bool ClaimOncePerAction(Pair pair) {
    return pair.isOwnerAttacking && !std::exchange(pair.effect.HasFiredInAction, true);
  }
  static bool AttacksNamedTarget(Pair pair) {
    auto isNamed = [&](const auto& row) { return row && row->Id == pair.effect.TurnsOrTargetId; };
    return Attacks(pair) && (isNamed(pair.other.TavrinSpecies) || isNamed(pair.other.RiderPerson));
  }
  template <Active... kinds>
  static bool Gives(Pair pair) {
    return Uses(pair, {kinds...}, /*needsSameSubject=*/false);
  }
  template <Active kind>
  static bool GivesToSameSubject(Pair pair) {
    return Uses(pair, {kind}, /*needsSameSubject=*/true);
  }
  template <bool (*gives)(Pair)>
  static bool ByChance(Pair pair) {
    return gives(pair) && pair.owner.ChosenSkill->HasCondition(EnumBattleConditionType::RATE);
  }
};

struct BeforeDamagePassiveKinds : PassiveColumns, BeforeDamageOccasions {
  using enum EnumBattleEffectBeforeDamagePassiveSkillEffect;

  template <auto handler>
  static constexpr EffectHandler Temporary = Call<handler, Value, Target>;
  static void RankUpLater(const EffectCall& call) {
    call.target.PassiveRankChanges.push_back({.Type = RankChange::RANK_UP,
                                              .ParamType = Subject(call),
                                              .Value = call.value,
                                              .Turn = static_cast<std::uint32_t>(call.turns),
                                              .IsLateEffect = true});
  }

  // clang-format off
  static constexpr BeforeDamagePassiveKindLine Lines[] = {
      {NONE, Nothing, Always, QuietPop, NoText},
      {DAMAGE_UP, Temporary<RaiseDamageOnce>, Attacks, Pop, Percent},
      {DAMAGE_DOWN, Temporary<CutDamageOnce>, IsAttacked, Pop, Percent},
      {HIT_UP, Temporary<RaiseHitChanceOnce>, Attacks, Pop, Percent},
      {CRITICAL_UP, Temporary<RaiseCriticalChanceOnce>, Attacks, Pop, Percent},
      {HP_RECOVERED_UP, Temporary<RaiseHealReceivedOnce>, IsHealed, Pop, Percent},
      {HP_RECOVER_UP, Temporary<RaiseHealGivenOnce>, Heals, Pop, Percent},
      {CRITICAL_DAMAGE_UP, Temporary<RaiseCriticalDamageOnce>, Attacks, QuietPop, Percent},
      {ALL_ANOMALY_GRANT_RATE_UP, Call<RaiseAllAnomalyChancesOnce, Value, Target>,
       Gives<Active::ANOMALY_GRANT>, Pop, KeyAlone},
      {ANOMALY_GRANT_RATE_UP, Call<RaiseAnomalyChanceOnce, Value, Subject, Target>,
       GivesToSameSubject<Active::ANOMALY_GRANT>, Pop, AnomalyPercent},
      {RECEIVE_DAMAGE_UP, Temporary<RaiseDamageTakenOnce>, IsAttacked, Pop, Percent},
      {RANK_UP, RankUpLater, ClaimOncePerAction, Pop, ParameterNumber, CanRankUp},
      {ATK_SP_FIXED_RECOVERY, Call<RecoverSpAsAttacker, Value, Target>, ClaimOncePerAction, Pop, Number, NotOnZombies},
      {DEF_SP_FIXED_RECOVERY, Call<RecoverSpAsTarget, Value, Target>, IsAimedAt, Pop, Number, NotOnZombies},
      {RECEIVE_DAMAGE_RANK_UP, RankUpLater, IsAimedAt, Pop, ParameterNumber, CanRankUp},
      {SPECIFIC_TARGET_DAMAGE_UP, Call<RaiseDamageOnTargetOnce, Value, Target>, AttacksNamedTarget, Pop,
       NamedTargetPercent},
      {RANK_UP_RATE_UP, Call<RaiseRankUpChanceOnce, Value, Subject, Target>,
       ByChance<GivesToSameSubject<Active::RANK_UP>>, Pop, ParameterPercent},
      {RANK_DOWN_RATE_UP, Call<RaiseRankDownChanceOnce, Value, Subject, Target>,
       ByChance<GivesToSameSubject<Active::RANK_DOWN>>, Pop, ParameterPercent},
      {ALL_RANK_UP_RATE_UP, Call<RaiseAllRankUpChancesOnce, Value, Target>,
       ByChance<Gives<Active::RANK_UP, Active::ATTRIBUTE_RANK_UP, Active::ATTRIBUTE_ATTACK_RANK_UP>>, Pop, Percent},
      {ALL_RANK_DOWN_RATE_UP, Call<RaiseAllRankDownChancesOnce, Value, Target>,
       ByChance<Gives<Active::RANK_DOWN, Active::ATTRIBUTE_RANK_DOWN>>, Pop, Percent},
      {FREE_DETAIL_TEXT, Unsupported, Unsupported, Pop, NoText},
      {RECEIVE_CRITICAL_DAMAGE_UP, Temporary<RaiseCriticalDamageTakenOnce>, IsAttacked, QuietSpecial, Percent},
      {NOT_CRITICAL_RECIVE_DAMAGE, Call<GrantCriticalImmunity, Target>, IsAttacked, Pop, KeyAlone},
  };
  // clang-format on
};
static_assert(HasEveryKindInOrder(BeforeDamagePassiveKinds::Lines));

}  // namespace

const PassiveKindLine& PassiveLineOf(EnumBattleEffectPassiveSkillEffect kind) {
  return LineOfKind(PassiveKinds::Lines, kind, PassiveKinds::RANGE_DAMAGE_CUT);
}

const BeforeDamagePassiveKindLine& PassiveLineOf(EnumBattleEffectBeforeDamagePassiveSkillEffect kind) {
  return LineOfKind(BeforeDamagePassiveKinds::Lines, kind, BeforeDamagePassiveKinds::FREE_DETAIL_TEXT);
}

}  // namespace velden
