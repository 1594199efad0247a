#include "combat/skills/accessory_process.h"

#include "combat/battle.h"
#include "combat/skills/accessory_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/skills/potential_skill.h"
#include "master/riders/rider_trust.h"

namespace velden {
namespace {

struct AccessoryKindLine {
  EnumAccessoryBattleEffectPassiveSkill kind;
  EffectHandler execute;
  EffectWords words;
};

struct AccessoryKinds : EffectArguments, EffectWording {
  using enum EnumAccessoryBattleEffectPassiveSkill;
  using Rate = BATTLE_DAMAGE_RATE_TYPE;
  using Given = const EffectCall&;

  template <BATTLE_DAMAGE_RATE_TYPE type>
  static void AddRate(Given call) {
    call.target.BattleDamageRate.AddDamageRateAccessoryAmount(type, Value(call));
  }
  template <SKILL_PARAM type>
  static void AddValue(Given call) {
    call.target.SkillParams.AddAccessoryValueParam(type, Value(call));
  }
  static void Param_Add_Accessory(Given call) {
    EnumParameterType type = Select(call);
    if (IsEnumMember(type)) call.target.AddBaseParamAccessory(type, Value(call));
  }
  static void Sp_Max_Up_Accessory(Given call) {
    call.target.AddBaseParamAccessory(BASE_PARAM_TYPE::MAXSP, Value(call));
  }
  static void Anomaly_Grant_Rate_Up_Accessory(Given call) {
    call.target.AnomalyState.AddAccessoryGrantRate(Select(call), Value(call));
  }
  static void Attribute_Damage_Up_Accessory(Given call) {
    call.target.BattleDamageRate.AddAttributeDamageUpRateAccessoryAmount(Select(call), Value(call));
  }
  static void Attribute_Damage_Down_Accessory(Given call) {
    call.target.BattleDamageRate.AddAttributeDamageDownRateAccessoryAmount(Select(call), Value(call));
  }
  static void Attribute_Guard_Up_Accessory(Given call) {
    call.target.AttributeResistance.AddAccessoryAmount(Select(call), Value(call));
  }

  static constexpr AccessoryKindLine Lines[] = {
      {NONE, Nothing, NoText},
      {DAMAGE_UP, AddRate<Rate::DAMAGE_DEALT>, Percent},
      {DAMAGE_DOWN, AddRate<Rate::DAMAGE_CUT>, Percent},
      {USE_SP_DOWN, AddValue<SKILL_PARAM::USE_SP_DOWN>, Percent},
      {HIT_UP, AddRate<Rate::HIT_CHANCE>, Percent},
      {CRITICAL_UP, AddRate<Rate::CRITICAL_CHANCE>, Percent},
      {HP_RECOVERED_UP, AddRate<Rate::HEAL_RECEIVED>, Percent},
      {HP_RECOVER_UP, AddRate<Rate::HEAL_GIVEN>, Percent},
      {ALL_ANOMALY_GUARD_UP, Nothing, Points},
      {ANOMALY_GUARD_UP, Nothing, AnomalyPoints},
      {PARAM_UP, Param_Add_Accessory, ParameterPercent},  // told as a rate, but added as it is: use PARAM_ADD
      {ANOMALY_GRANT_RATE_UP, Anomaly_Grant_Rate_Up_Accessory, AnomalyPercent},
      {ATTRIBUTE_DAMAGE_UP, Attribute_Damage_Up_Accessory, AttributePercent},
      {ATTRIBUTE_DAMAGE_DOWN, Attribute_Damage_Down_Accessory, AttributePercent},
      {ATTRIBUTE_GUARD_UP, Attribute_Guard_Up_Accessory, AttributePoints},
      {SP_MAX_UP, Sp_Max_Up_Accessory, Number},
      {SP_INIT_UP, AddValue<SKILL_PARAM::SP_INIT_UP>, Number},
      {PARAM_ADD, Param_Add_Accessory, ParameterNumber},
  };
};
static_assert(HasEveryKindInOrder(AccessoryKinds::Lines));

template <class Visit>
void ForEachPlayerAndFriend(const BattleUnitController& units, Visit visit) {
  for (UnitPlayer* unit : units.PlayerList) visit(*unit);
  for (UnitPlayer* unit : units.FriendList) visit(*unit);
}

void ApplyPotential(EnumRiderPotentialSkillType type, int skillValue, BaseBattleUnit& unit) {
  if (type == EnumRiderPotentialSkillType::MAX_SP_ADD) unit.AddBaseParamEver(BASE_PARAM_TYPE::MAXSP, skillValue);
  if (type == EnumRiderPotentialSkillType::INITIAL_SP_ADD)
    unit.SkillParams.AddSkillEverValueParam(SKILL_PARAM::SP_INIT_UP, skillValue);
}

}  // namespace

EffectWords BattleAccessoryEffectPackage::Words() const {
  return LineOfKind(AccessoryKinds::Lines, AccessorySkillEffect).words;
}

void BattleAccessoryEffectProcess::ApplyToAll(const BattleUnitController& units) {
  ForEachPlayerAndFriend(units, [](UnitPlayer& unit) {
    if (!unit.AccessorySkill) return;
    for (const auto& package : unit.AccessorySkill->Packages) ApplyPackage(package, unit);
  });
}

bool BattleAccessoryEffectProcess::ApplyPackage(const BattleAccessoryEffectPackage& package, BaseBattleUnit& unit) {
  const AccessoryKindLine& line = LineOfKind(AccessoryKinds::Lines, package.AccessorySkillEffect);
  if (line.kind != package.AccessorySkillEffect) {
    Log::Warning("BattleSkillEffect:未対応のバトル効果が発動しました。至急PGに報告してください。\n");
    Log::Warning(Format("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(package.AccessorySkillEffect)));
    return false;
  }
  line.execute({unit, unit, package.Value, package.EffectSelectType});
  return true;
}

void BattlePotentialSkillEffectProcess::ApplyToAll(const BattleUnitController& units) {
  ForEachPlayerAndFriend(units, [](UnitPlayer& unit) {
    if (!unit.PotentialSkill || unit.PotentialSkill->PotentialDic.IsNull()) return;
    for (const auto& [type, total] : unit.PotentialSkill->PotentialDic)
      ApplyPotential(static_cast<EnumRiderPotentialSkillType>(type), static_cast<int>(total), unit);
  });
}

}  // namespace velden
