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
  using Perform = BattlePassiveSkillEffectProcess::PERFORM_TYPE;
  using Invalid = BlockedPassive::INVALID_TYPE;
  using RankChange = PassiveRankChange::TYPE;
  static constexpr std::nullptr_t Unsupported = nullptr;

  // "Quiet" ones don't pop when they are executed.
  static constexpr PassiveShowing Pop{Perform::POP_ONLY, true}, QuietPop{Perform::POP_ONLY, false};
  static constexpr PassiveShowing Special{Perform::SPECIAL, true}, QuietSpecial{Perform::SPECIAL, false};
  static constexpr PassiveShowing Untyped{Perform::NONE, true}, QuietUntyped{Perform::NONE, false};
  static constexpr PassiveShowing FormChange{Perform::METAMORPHOSE, true};

  static bool Refuse(const EffectCall& call, Invalid why) {
    call.target.GuardRecords.push_back({why});
    return false;
  }
  static bool NotOnZombies(const EffectCall& call) {
    return !call.target.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ZOMBIE) || Refuse(call, Invalid::NONE);
  }
  static bool CanRankUp(const EffectCall& call) {
    return NotOnZombies(call) && (CanRiseInRank(call.target) || Refuse(call, Invalid::NONE));
  }
  static bool CanRankDown(const EffectCall& call) {
    return NotOnZombies(call) && (!call.target.SkillStatus.CheckActive(SKILL_STATUS::RANK_DOWN_INVALID) ||
                                  Refuse(call, Invalid::RANK_DOWN_GUARD));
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
    Call<handler, Value, Select, Turn, Target, Source>(call);
    call.target.RankRecords.push_back({.Type = type, .ParamType = Select(call), .Value = call.value});
  }

  // clang-format off
  static constexpr PassiveKindLine Lines[] = {
      {NONE, Nothing, Unsupported, QuietUntyped, NoText, Unchecked},
      {USE_SP_DOWN, Call<Use_Sp_Cut, Value, Turn, Target, Source, PackageId>,
       Call<Remove_Use_Sp_Cut, Value, Turn, Target, Source, PackageId>, Pop, Percent},
      {HP_RECOVER_ON_DAMAGE, Call<Hp_Recover_On_Damage, Value, Target>, Nothing, Special, Percent, NotOnZombies,
       Call<HasHitTarget, Source>, Attacker},
      {TURN_START_SP_RECOVER_UP, Call<Turn_Start_Sp_Recover_Up, Value, Target>, Nothing, QuietPop, Percent},
      {ALL_ANOMALY_GUARD_UP, Call<All_Anomaly_Guard_Up, Value, Target>,
       Call<Remove_All_Anomaly_Guard_Up, Value, Target>, Pop, Points},
      {ANOMALY_GUARD_UP, Call<Anomaly_Guard_Up, Value, Select, Target>,
       Call<Remove_Anomaly_Guard_Up, Value, Select, Target>, Pop, AnomalyPoints},
      Status<SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT>(ANOMALY_INVALID, KeyAlone),
      {PARAM_UP, Call<Param_Up, Value, Select, Target>,
       Call<Remove_Param_Up, Value, Select, Target>, Pop, ParameterPercent},
      {RANK_UP, ChangeRank<Rank_Up, RankChange::RANK_UP>, Nothing, Special, ParameterNumber, CanRankUp},
      {RANK_DOWN, ChangeRank<Rank_Down, RankChange::RANK_DOWN>, Nothing, Special, ParameterNumber, CanRankDown},
      {ZOMBIE, Call<Zombie, Target>, Nothing, Special, KeyAlone, NotOnZombies, Call<MayBecomeZombie, Source>},
      {RESURRECTION_ONLY_ONCE, Call<Resurrection_Only_Once_Hp, Value, Target>, Nothing, Special, Percent, NotOnZombies,
       Call<ClaimsResurrection, Source>},
      Status<SKILL_STATUS::FIRST_ACTION>(FIRST_ACTION, KeyAlone),
      Status<SKILL_STATUS::LAST_ACTION>(LAST_ACTION, KeyAlone),
      {METAMORPHOSE, Call<Set_Unit_State_Change_Info, DisplayName, Select, Target>,
       Call<Remove_Unit_State_Change_Info, DisplayName, Select, Target>, FormChange, KeyAlone},
      {ATTRIBUTE_GUARD_UP, Call<Attribute_Guard_Up, Value, Select, Target>,
       Call<Remove_Attribute_Guard_Up, Value, Select, Target>, Pop, AttributePoints},
      Status<SKILL_STATUS::WINCE_INVALID>(WINCE_INVALID, OfWince),
      Status<SKILL_STATUS::CHARM_INVALID>(CHARM_INVALID, OfCharm),
      {COUNTER_ATTACK, Call<Counter_Attack, Source, CanNotRemove>, Nothing, QuietSpecial, KeyAlone, Passes,
       Call<HasAttackerToCounter, Source>, Attacked},
      Status<SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, Value>(BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Percent),
      {POWER_CHARGE_GRANT, Call<Power_Charge_Grant, Value, Target, CanNotRemove>, Nothing, Pop, Percent, NotOnZombies},
      Status<SKILL_STATUS::AVOID, Value>(AVOID_GRANT, KeyAlone),
      {RANGE_DAMAGE_CUT, Unsupported, Unsupported, Untyped, NoText, Unchecked},
      Status<SKILL_STATUS::RANK_DOWN_INVALID>(RANK_DOWN_INVALID_GRANT, KeyAlone),
      {MULTI_ACTION, Call<Multi_Action, Target>, Unsupported, QuietUntyped, Number, Unchecked,
       Call<MayActAgain, Value, Source>, Attacker},
      {COUNTER_ANOMALY_GRANT, Call<Counter_Anomaly_Grant, Select, Target>, Nothing, Pop, AnomalyPoints,
       Call<CanAfflictAttacker, Select, Target>,
       Call<HasAttackerToAfflict, Select, Source>, Attacked},
      {RECEIVE_ANOMALY_GUARD_UP, Call<Receive_Anomaly_Guard_Up, Value, Select, Target>,
       Call<Remove_Receive_Anomaly_Guard_Up, Value, Select, Target>, QuietSpecial, AnomalyPoints},
      {RANK_UP_EXTENSION, Call<Rankup_Extension, Value, Select, Target>,
       Call<Remove_Rankup_Extension, Value, Select, Target>, Pop, ParameterNumber},
      {ALL_RANK_UP_EXTENSION, Call<All_Rankup_Extension, Value, Target>,
       Call<Remove_All_Rankup_Extension, Value, Target>, Pop, Number},
      {SP_FIXED_RECOVERY, Call<Sp_Fixed_Recovery, Value, Target>, Nothing, Pop, Number, NotOnZombies},
      {ANOMALY_DAMAGE_CUT, Call<Anomaly_Slip_DamageMiti, Value, Select, Target>,
       Call<Remove_Anomaly_Slip_DamageMiti, Value, Select, Target>, QuietUntyped, AnomalyPercent},
      {SP_MAX_UP, Call<Sp_Max_Up, Value, Target>, Nothing, Untyped, Number},
      {ADD_FIGHT_SKILL_NUM, Call<Add_Fight_Skill_Num, Value, Target>,
       Call<Remove_Add_Fight_Skill_Num, Target>, QuietPop, Number},
      {DAMAGE_ONE_BUT_CRITICAL, Call<Damage_One_But_Critical, Target>,
       Call<Remove_Damage_One_But_Critical, Target>, Untyped, KeyAlone, Unchecked},
      {ALL_ANOMALY_GRANT_RATE_UP, Call<All_Anomaly_Grant_Rate_Up, Value, Target>,
       Call<Remove_All_Anomaly_Grant_Rate_Up, Value, Target>, QuietPop, Percent},
      {ANOMALY_GRANT_RATE_UP, Call<Anomaly_Grant_Rate_Up, Value, Select, Target>,
       Call<Remove_Anomaly_Grant_Rate_Up, Value, Select, Target>, QuietPop, AnomalyPercent},
      {HP_RECOVERED_UP, Call<Hp_Recovered_Up, Value, Target>,
       Call<Remove_Hp_Recovered_Up, Value, Target>, QuietPop, Percent, Unchecked},
      {HP_RECOVER_UP, Call<Hp_Recover_Up, Value, Target>,
       Call<Remove_Hp_Recover_Up, Value, Target>, QuietPop, Percent, Unchecked},
      {IGNORE_RANK, Nothing, Nothing, QuietSpecial, KeyAlone},  // the damage calculation looks for it
      {FREE_DETAIL_TEXT, Nothing, Nothing, Untyped, NoText},
      {IGNORE_COVER, Nothing, Nothing, QuietSpecial, KeyAlone},  // targeting looks for it
      {ALWAYS_HIT_GRANT, Grant<SKILL_STATUS::ALWAYS_HIT>, Nothing, Pop, KeyAlone, NotOnZombies},
      {IMMEDIATELY_BLAST_ANOMALY_BLAST, Call<InstantBlast, Source>,
       Call<RemoveInstantBlast, Target>, QuietSpecial, KeyAlone},
      {GUTS_GRANT, Call<Guts_Grant, Target>, Call<Remove_Guts_Grant, Target>, QuietSpecial, KeyAlone},
      {HP_FIXED_RECOVER, Call<Hp_Fixed_Recover, Value, Source, Target>, Nothing, Pop, Number, NotOnZombies},
      {COVER_GRANT, Call<Passive_Cover_Grant, Target, Value, PackageId>,
       Call<Remove_Passive_Cover_Grant, Target, PackageId>, QuietSpecial, Percent},
  };
  // clang-format on
};
static_assert(HasEveryKindInOrder(PassiveKinds::Lines));

// When a before-damage package may fire.
struct BeforeDamageOccasions {
  using Pair = const BeforeDamagePair&;
  using Active = EnumBattleEffectActiveSkillEffect;

  static bool UsesSkillOf(EnumBattleSkillType type, const BaseBattleUnit& unit) {
    return unit.ChosenSkill && unit.ChosenSkill->SkillTypeMain == type;
  }
  static bool DealsDamage(const BaseBattleUnit& unit) {
    return UsesSkillOf(EnumBattleSkillType::DAMAGE, unit) || unit.CanReflect();
  }
  // Whether the owner's skill has such an effect; with `isSelected`, of the package's own select type.
  static bool Uses(Pair pair, std::initializer_list<Active> kinds, bool isSelected) {
    const BattleActiveSkillBase* skill = pair.owner.ChosenSkill;
    if (!pair.isAttack || !skill || !skill->ActiveEffect) return false;
    return std::ranges::any_of(skill->ActiveEffect->ActiveEffectSet.Packages, [&](const auto& used) {
      return std::ranges::count(kinds, used.ActiveSkillEffect) > 0 &&
             (!isSelected || used.EffectSelectType == pair.package.EffectSelectType);
    });
  }

  static bool Always(Pair) { return true; }
  static bool Attacks(Pair pair) { return pair.isAttack && DealsDamage(pair.owner); }
  static bool IsAttacked(Pair pair) {
    return !pair.isAttack && DealsDamage(pair.other) &&
           std::ranges::count(pair.other.TargetUnitList, pair.owner.UnitNo, &BaseBattleUnit::UnitNo) > 0;
  }
  static bool Heals(Pair pair) { return pair.isAttack && UsesSkillOf(EnumBattleSkillType::HEAL, pair.owner); }
  static bool IsHealed(Pair pair) { return !pair.isAttack && UsesSkillOf(EnumBattleSkillType::HEAL, pair.other); }
  static bool IsAimedAt(Pair pair) { return !pair.isAttack && !pair.isSlip; }
  static bool ClaimsAction(Pair pair) {  // true once in each
    if (!pair.isAttack || pair.package.BeforeDamageExeCount != 0) return false;
    pair.package.BeforeDamageExeCount = 1;
    return true;
  }
  static bool AttacksCategory(Pair pair) {
    auto isNamed = [&](const auto& category) { return category && category->Id == pair.package.Param1; };
    return Attacks(pair) && (isNamed(pair.other.TavrinCategoryRecord) || isNamed(pair.other.RiderCategoryRecord));
  }
  template <Active... kinds>
  static bool Gives(Pair pair) {
    return Uses(pair, {kinds...}, /*isSelected=*/false);
  }
  template <Active kind>
  static bool GivesSelected(Pair pair) {
    return Uses(pair, {kind}, /*isSelected=*/true);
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
    call.target.RankRecords.push_back({.Type = RankChange::RANK_UP,
                                       .ParamType = Select(call),
                                       .Value = call.value,
                                       .Turn = static_cast<std::uint32_t>(call.turn),
                                       .IsLateEffect = true});
  }

  // clang-format off
  static constexpr BeforeDamagePassiveKindLine Lines[] = {
      {NONE, Nothing, Always, QuietPop, NoText},
      {DAMAGE_UP, Temporary<Temp_Damage_Up>, Attacks, Pop, Percent},
      {DAMAGE_DOWN, Temporary<Temp_Damage_Cut>, IsAttacked, Pop, Percent},
      {HIT_UP, Temporary<Temp_Hit_Rate_Up>, Attacks, Pop, Percent},
      {CRITICAL_UP, Temporary<Temp_Critical_Rate_Up>, Attacks, Pop, Percent},
      {HP_RECOVERED_UP, Temporary<Temp_Hp_Recovered_Up>, IsHealed, Pop, Percent},
      {HP_RECOVER_UP, Temporary<Temp_Hp_Recover_Up>, Heals, Pop, Percent},
      {CRITICAL_DAMAGE_UP, Temporary<Temp_Critical_Damage_Rate_Up>, Attacks, QuietPop, Percent},
      {ALL_ANOMALY_GRANT_RATE_UP, Call<Temp_All_Anomaly_Grant_Rate_Up, Value, Target>,
       Gives<Active::ANOMALY_GRANT>, Pop, KeyAlone},
      {ANOMALY_GRANT_RATE_UP, Call<Temp_Anomaly_Grant_Rate_Up, Value, Select, Target>,
       GivesSelected<Active::ANOMALY_GRANT>, Pop, AnomalyPercent},
      {RECEIVE_DAMAGE_UP, Temporary<Temp_Receive_Damage_Up>, IsAttacked, Pop, Percent},
      {RANK_UP, RankUpLater, ClaimsAction, Pop, ParameterNumber, CanRankUp},
      {ATK_SP_FIXED_RECOVERY, Call<Temp_Atk_Sp_Fixed_Recovery, Value, Target>, ClaimsAction, Pop, Number, NotOnZombies},
      {DEF_SP_FIXED_RECOVERY, Call<Temp_Def_Sp_Fixed_Recovery, Value, Target>, IsAimedAt, Pop, Number, NotOnZombies},
      {RECEIVE_DAMAGE_RANK_UP, RankUpLater, IsAimedAt, Pop, ParameterNumber, CanRankUp},
      {SPECIFIC_TARGET_DAMAGE_UP, Call<Specific_Target_Damage_Up, Value, Target>, AttacksCategory, Pop,
       CategoryPercent},
      {RANK_UP_RATE_UP, Call<Temp_Rank_Up_Rate_Up, Value, Select, Target>,
       ByChance<GivesSelected<Active::RANK_UP>>, Pop, ParameterPercent},
      {RANK_DOWN_RATE_UP, Call<Temp_Rank_Down_Rate_Up, Value, Select, Target>,
       ByChance<GivesSelected<Active::RANK_DOWN>>, Pop, ParameterPercent},
      {ALL_RANK_UP_RATE_UP, Call<Temp_All_Rank_Up_Rate_Up, Value, Target>,
       ByChance<Gives<Active::RANK_UP, Active::ATTRIBUTE_RANK_UP, Active::ATTRIBUTE_ATTACK_RANK_UP>>, Pop, Percent},
      {ALL_RANK_DOWN_RATE_UP, Call<Temp_All_Rank_Down_Rate_Up, Value, Target>,
       ByChance<Gives<Active::RANK_DOWN, Active::ATTRIBUTE_RANK_DOWN>>, Pop, Percent},
      {FREE_DETAIL_TEXT, Unsupported, Unsupported, Pop, NoText},
      {RECEIVE_CRITICAL_DAMAGE_UP, Temporary<Temp_Receive_Critical_Damage_Up>, IsAttacked, QuietSpecial, Percent},
      {NOT_CRITICAL_RECIVE_DAMAGE, Call<Not_Critical_Receive_Damage, Target>, IsAttacked, Pop, KeyAlone},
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
