// The handlers of every effect, which active skills, passive skills and the conductor share, and the checks that guard
// them. They change a unit's state or leave records on it; they choose no targets and show nothing.
//
// Rates and chances are ten-thousandths. A `type` that is no member of its enumeration changes nothing. A removal with
// a `releaseTurn` other than 0 leaves the status to run out by itself. Checks are true where the effect may act.
#pragma once
#include "combat/units/skill_params.h"
#include "combat/units/statuses.h"
#include "master/enums/skills.h"

namespace velden {

enum class EnumBattleActiveSkillEffectTarget : std::int32_t;

struct BattleSkillEffectProcess {
  using Unit = BaseBattleUnit;

  // Timed statuses (status_effects.cpp). A new grant replaces the one before.
  struct StatusParams {
    int param1 = 0, param2 = 0, param3 = 0, param4 = 0;
  };
  static void SetSkillStatus(Unit& unit, SKILL_STATUS status, bool canNotRemove, StatusParams params, int releaseTurn);
  static bool RemoveSkillStatus(Unit& unit, SKILL_STATUS status, int releaseTurn);

  static void Grant_Status(SKILL_STATUS status, int amount, int releaseTurn, Unit& unit, bool canNotRemove = false);
  static void Lift_Status(SKILL_STATUS status, int releaseTurn, Unit& unit);
  static void Damage_Cut_Range_ActiveSkill(EnumBattleSkillRange type, int amount, int releaseTurn, Unit& unit,
                                           bool canNotRemove);
  static void Damage_Cut_Attr_ActiveSkill(EnumAttribute type, int amount, int releaseTurn, Unit& unit,
                                          bool canNotRemove);
  static void Can_Not_Use_Skill_Type_Grant(EnumBattleSkillType type, int releaseTurn, Unit& unit, bool canNotRemove);
  static void Can_Not_Use_Skill_Range_Grant(EnumBattleSkillRange range, int releaseTurn, Unit& unit, bool canNotRemove);
  static void Anomaly_Invalid_Grant(EnumBattleAnomaly type, int releaseTurn, Unit& unit, bool canNotRemove);
  static void Before_Action_Damage_Over_Time_Grant(int amount, EnumAttribute attribute, int releaseTurn,
                                                   Unit& targetUnit, const Unit& attacker, bool canNotRemove);
  static void Remove_Before_Action_Damage_Over_Time_Grant(int releaseTurn, Unit& targetUnit);
  static void Range_Attack_Reflect(int amount, EnumBattleSkillRange range, int releaseTurn, Unit& targetUnit,
                                   bool canNotRemove);
  static void Remove_Range_Attack_Reflect(int releaseTurn, Unit& targetUnit);
  static void Anomaly_Target_Damage_Up_Grant(EnumBattleAnomaly type, int amount, int releaseTurn, Unit& unit,
                                             bool canNotRemove);

  // Values, of which each grant adds one entry.
  static void AddSkillValueParam(Unit& unit, SKILL_PARAM type, int value, int grantUnitNo, const String& packageId,
                                 int releaseTurn);
  static bool RemoveSkillValueParam(Unit& unit, SKILL_PARAM type, int value, int grantUnitNo, const String& packageId,
                                    int releaseTurn);
  static void AddSkillTypeValueParam(Unit& unit, SKILL_PARAM type, std::uint32_t effectSelectType, int value,
                                     int grantUnitNo, const String& packageId, int releaseTurn);
  static bool RemoveSkillTypeValueParam(Unit& unit, SKILL_PARAM type, std::uint32_t effectSelectType, int value,
                                        int grantUnitNo, const String& packageId, int releaseTurn);
  static void Use_Sp_Cut(int amount, int turn, Unit& targetUnit, const Unit& grantUnit, const String& packageId);
  static void Remove_Use_Sp_Cut(int amount, int turn, Unit& targetUnit, const Unit& grantUnit, const String& packageId);

  // Flags, of which the first grant stays; of charges, the greatest.
  static void Power_Charge_Grant(int amount, Unit& unit, bool canNotRemove);
  static void Damage_One_But_Critical(Unit& unit);
  static void Remove_Damage_One_But_Critical(Unit& unit);
  // Formerly Not_Critical_Recive_Damage.
  static void Not_Critical_Receive_Damage(Unit& unit);
  static void Guts_Grant(Unit& unit);
  static void Remove_Guts_Grant(Unit& unit);

  // Rates (rate_effects.cpp). Temporary ones last for one calculation.
  static void Temp_Damage_Up(int amount, Unit& unit);
  static void Temp_Damage_Cut(int amount, Unit& unit);
  static void Temp_Receive_Damage_Up(int amount, Unit& unit);
  static void Temp_Hit_Rate_Up(int amount, Unit& unit);
  static void Temp_Critical_Rate_Up(int amount, Unit& unit);
  // Formerly Temp_Hp_Recoverd_Up.
  static void Temp_Hp_Recovered_Up(int amount, Unit& unit);
  static void Temp_Hp_Recover_Up(int amount, Unit& unit);
  static void Temp_Critical_Damage_Rate_Up(int amount, Unit& unit);
  static void Temp_Receive_Critical_Damage_Up(int amount, Unit& unit);
  static void Specific_Target_Damage_Up(int amount, Unit& unit);
  static void Hp_Recovered_Up(int amount, Unit& unit);
  static void Remove_Hp_Recovered_Up(int amount, Unit& unit);
  static void Hp_Recover_Up(int amount, Unit& unit);
  static void Remove_Hp_Recover_Up(int amount, Unit& unit);
  static void Param_Up(int amount, EnumParameterType type, Unit& unit);
  static void Remove_Param_Up(int amount, EnumParameterType type, Unit& unit);
  static void Attribute_Guard_Up(int amount, EnumAttribute type, Unit& unit);
  static void Remove_Attribute_Guard_Up(int amount, EnumAttribute type, Unit& unit);
  static void Sp_Max_Up(int amount, Unit& unit);
  static void Turn_Start_Sp_Recover_Up(int amount, Unit& unit);

  // HP and SP, as records for the conductor, and the power of skills (hp_sp_effects.cpp). `count` is the hit's number.
  static void Hp_Recover(int power, Unit& targetUnit, const Unit& attacker, int count);
  static void Hp_Recover_Of_Rider_With_Attribute_Attack(int power, EnumAttribute type, Unit& targetUnit,
                                                        const Unit& attacker, int count);
  static void Hp_Recover_Of_Tavrin_With_Attribute_Attack(int power, EnumAttribute type, Unit& targetUnit,
                                                         const Unit& attacker, int count);
  static void Hp_Recover_On_Damage(int val, Unit& unit);
  static void Hp_Fixed_Recover(int amount, const Unit& grantUnit, Unit& targetUnit);
  static void Fixed_Damage(int amount, Unit& unit);
  static void Rate_Damage(int amount, Unit& unit, int count);
  static void Sp_Recover(int param, Unit& unit, int count);
  static void Sp_Fixed_Decrease(int param, Unit& unit, int count);
  static void Sp_Fixed_Recovery(int amount, Unit& unit);
  static void Temp_Atk_Sp_Fixed_Recovery(int amount, Unit& unit);
  static void Temp_Def_Sp_Fixed_Recovery(int amount, Unit& unit);
  static void Add_Skill_Power(int value, int maxValue, Unit& unit);
  static void Add_Fight_Skill_Num(int amount, Unit& unit);
  static void Remove_Add_Fight_Skill_Num(Unit& unit);
  static void Consume_All_Sp_Attack(int type, Unit& unit);
  static bool HasHitTarget(const Unit& unit);
  static bool HasRiderOfAttribute(EnumAttribute type, const Unit& targetUnit);
  static bool HasTavrinOfAttribute(EnumAttribute type, const Unit& targetUnit);

  // Ranks (rank_effects.cpp)
  static void Rank_Up(int num, EnumParameterType type, int releaseTurn, Unit& targetUnit, const Unit& attacker);
  static void Rank_Down(int num, EnumParameterType type, int releaseTurn, Unit& targetUnit, const Unit& attacker);
  static void Attribute_Rank_Up(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit, const Unit& attacker);
  static void Attribute_Rank_Down(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit, const Unit& attacker);
  static void Attribute_Attack_Rank_Up(int num, EnumAttribute type, int releaseTurn, Unit& targetUnit,
                                       const Unit& attacker);
  static void Reset_Rank_Up(Unit& unit);
  static void Reset_Rank_Down(Unit& unit);
  static void Remove_All_Buf_Debuf(Unit& unit);  // but those granted as `canNotRemove`
  // Formerly Rankup_Extention.
  static void Rankup_Extension(int amount, EnumParameterType type, Unit& unit);
  // Formerly Remove_Rankup_Extention.
  static void Remove_Rankup_Extension(int amount, EnumParameterType type, Unit& unit);
  // Formerly All_Rankup_Extention.
  static void All_Rankup_Extension(int amount, Unit& unit);
  // Formerly Remove_All_Rankup_Extention.
  static void Remove_All_Rankup_Extension(int amount, Unit& unit);
  static void Temp_Rank_Up_Rate_Up(int amount, EnumParameterType type, Unit& unit);
  static void Temp_Rank_Down_Rate_Up(int amount, EnumParameterType type, Unit& unit);
  static void Temp_All_Rank_Up_Rate_Up(int amount, Unit& unit);
  static void Temp_All_Rank_Down_Rate_Up(int amount, Unit& unit);
  static bool CanRiseInRank(const Unit& unit);
  static constexpr auto CanRiseInAttributeRank = CanRiseInRank;
  static constexpr auto CanRiseInAttributeAttackRank = CanRiseInRank;
  static bool CanFallInRank(const Unit& unit);
  static constexpr auto CanFallInAttributeRank = CanFallInRank;
  static bool HasRankUpToReset(const Unit& unit);
  static bool HasRankDownToReset(const Unit& unit);
  static bool HasAnythingToClear(const Unit& unit);  // true where there is something to clear

  // Ailments and quasi-ailments, as requests for the conductor (ailment_effects.cpp)
  static void Wince_Grant(Unit& unit);
  static void Charm_Grant(Unit& unit);
  static void Exhaustion_Grant(Unit& unit);
  static void Add_Stun_Value(std::uint32_t value, Unit& unit);
  static void Anomaly_Grant(EnumBattleAnomaly type, Unit& unit);
  static void All_Anomaly_Recover(Unit& unit);
  static void Anomaly_Recover(EnumBattleAnomaly type, Unit& unit);
  static void Counter_Anomaly_Grant(EnumBattleAnomaly type, const Unit& unit);  // to those who hit it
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
  // Records on the attacker why it is safe.
  static bool CanAfflictAttacker(EnumBattleAnomaly type, const Unit& unit);

  static void All_Anomaly_Guard_Up(int amount, Unit& unit);
  static void Remove_All_Anomaly_Guard_Up(int amount, Unit& unit);
  static void Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Remove_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Receive_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Remove_Receive_Anomaly_Guard_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Temp_All_Anomaly_Grant_Rate_Up(int amount, Unit& unit);
  static void Temp_Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void All_Anomaly_Grant_Rate_Up(int amount, Unit& unit);
  static void Remove_All_Anomaly_Grant_Rate_Up(int amount, Unit& unit);
  static void Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Remove_Anomaly_Grant_Rate_Up(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Anomaly_Slip_DamageMiti(int amount, EnumBattleAnomaly type, Unit& unit);
  static void Remove_Anomaly_Slip_DamageMiti(int amount, EnumBattleAnomaly type, Unit& unit);

  // Who takes a hit, who acts and who comes back (special_effects.cpp)
  static void Cover_Grant(Unit& targetUnit, Unit& attacker, bool canNotRemove);
  static void Passive_Cover_Grant(Unit& targetUnit, int amount, const String& passiveId);  // the package's id
  static void Remove_Passive_Cover_Grant(Unit& targetUnit, const String& passiveId);
  static void Counter_Attack(Unit& unit, bool canNotRemove);
  static void Multi_Action(Unit& unit);
  static void Resurrection(int power, Unit& targetUnit);
  static void Zombie(Unit& unit);
  static void Resurrection_Only_Once_Hp(int amount, Unit& unit);
  static void Run_Away(Unit& unit);
  static void Set_Unit_State_Change_Info(const String& dispName, int type, Unit& unit);
  static void Remove_Unit_State_Change_Info(const String& dispName, int type, Unit& unit);
  static bool IsFreeOfCovers(const Unit& unit);
  static constexpr auto CheckPassiveCoveredGrant = IsFreeOfCovers;
  static bool HasAttackerToCounter(const Unit& unit);
  static bool MayActAgain(std::uint32_t actionNum, const Unit& unit);
  static bool CanBeRevived(const Unit& unit);
  static bool MayBecomeZombie(const Unit& unit);
  static bool ClaimsResurrection(Unit& unit);  // claims the resurrection: true only once

  // A boss's rocks, and blasts that go off at once (explosion_effects.cpp)
  static void Explosive_Rock(Unit& unit);  // a broken rock stands again
  static void Explosive_Rock_Additional_damage(Unit& unit, const Unit& attacker, std::uint32_t power);
  static void Ore_Rock_Sleep_Grant(Unit& unit, const Unit& attacker, int amount);
  static void InstantBlast(Unit& unit);
  static void RemoveInstantBlast(Unit& unit);
  static void InstantBlastExe(const Unit& unit, bool isReflect);
  static bool IsBrokenRock(const Unit& unit);
  static bool CanBeBlasted(const Unit& unit, const Unit& target, bool isReflect);

  // Pieces of descriptions (texts/effect_texts.cpp)
  VELDEN_ENUM_IN(VALUE_TEXT_TYPE, TYPE_NUMBER, TYPE_PERCENT, TYPE_PERCENT_NUMBER, TYPE_SKILL_HP_RECOVER, MAX)
  VELDEN_ENUM_IN(TARGET_TEXT_TYPE, TO, OF, WHOM, MAX)  // with に, の and を
  static String GetValueRateText(VALUE_TEXT_TYPE type, std::uint32_t value);
  static String GetTargetText(TARGET_TEXT_TYPE type, EnumBattleSkillTarget target);
  static String GetTargetText(TARGET_TEXT_TYPE type, EnumBattleActiveSkillEffectTarget target);
};

}  // namespace velden
