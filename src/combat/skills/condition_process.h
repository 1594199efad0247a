// The single tests of which conditions are made. Rates are ten-thousandths. A test of a unit's selected skill fails
// while it has none.
#pragma once
#include "combat/core/kinds.h"
#include "combat/skills/condition_set.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;

struct BattleConditionProcess {
  using Unit = const BaseBattleUnit;
  using ActiveEffect = EnumBattleEffectActiveSkillEffect;

  // Lotteries: each draws once, in the unit's battle. The second adds its chances for rank effects: those for the whole
  // of its skill (`isActiveSkill`), or those for one effect.
  static bool DrawChance(int amount, Unit& unit);
  static bool DrawRankChance(int amount, Unit& unit, std::uint32_t effectType, ActiveEffect type, bool isActiveSkill);
  static float CheckAddRankRate(Unit& unit, std::uint32_t effectType, ActiveEffect type, bool isAll);
  // `actionUnit` gives the ailment to `unit`.
  static bool DrawAnomaly(const BattleConditionSet& conditionSet, const BattleConditionPackage& package, Unit& unit,
                          Unit& actionUnit, EnumBattleTiming timing);
  static bool DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& unit, Unit& actionUnit);
  // For a passive skill it shows those of `unit` that raise the chance.
  static EnumBattleAnomaly TellGrantedAnomaly(const BattleConditionSet& conditionSet, Unit& unit,
                                              EnumBattleTiming timing);

  // An enemy's HP counts in whole percent, rounded up, but for a comparison with full HP.
  static bool Check_Self_More_Than_HP(int amount, Unit& unit);
  static bool Check_Self_Over_HP(int amount, Unit& unit);  // "over" and "less" include the amount
  static bool Check_Self_Less_HP(int amount, Unit& unit);
  static bool Check_Self_Less_Than_HP(int amount, Unit& unit);
  static bool Check_Self_Less_Hp_And_Over_Hp(int most, int least, Unit& unit);
  static bool Check_Self_More_Than_SP(int amount, Unit& unit);
  static bool Check_Self_Over_SP(int amount, Unit& unit);
  static bool Check_Self_Less_SP(int amount, Unit& unit);
  static bool Check_Self_Less_Than_SP(int amount, Unit& unit);

  static bool Check_All_Anomaly(Unit& unit);
  static bool Check_Anomaly(EnumBattleAnomaly type, Unit& unit);
  static bool Check_Self_Anomaly_Other_Marking(Unit& unit);
  static bool Check_Target_Rank_Down(EnumParameterType type, Unit& unit);
  static bool Check_Self_Role_Type_Rider(EnumRoleType type, Unit& unit);
  static bool Check_Self_Role_Type_Tavrin(EnumRoleType type, Unit& unit);

  // Of the unit's battle.
  static bool Check_Battle_Turn_Odd(Unit& unit);
  static bool Check_Battle_Turn_Even(Unit& unit) { return !Check_Battle_Turn_Odd(unit); }
  static bool Check_Battle_Turn_Within(int amount, Unit& unit);
  static bool Check_Battle_Turn_After(int amount, Unit& unit) { return !Check_Battle_Turn_Within(amount, unit); }
  static bool Check_Battle_Turn_Multiple(int amount, Unit& unit);
  static bool Check_Battle_Turn_Between(int first, int last, Unit& unit);
  static bool Check_Release_Turn(int activeTurnNum, int amount) { return activeTurnNum >= amount; }
  static bool Check_Self_First_Action_Unit(Unit& unit);
  static bool Check_Self_Last_Action_Unit(Unit& unit);

  static bool CheckSkillTargetSelf(Unit& unit, Unit& actionUnit);  // `unit` is among the other's targets
  static bool EnemySkillTargetSelf(Unit& unit, Unit& actionUnit);  // and its opponent

  static bool Check_Skill_Target(EnumBattleSkillTarget type, Unit& unit);
  static bool Check_Self_Skill_Attribute(EnumAttribute type, Unit& unit);
  static bool Check_Self_Skill_Type(EnumBattleSkillType type, Unit& unit);  // by their broad types
  static bool Check_Self_Skill_Category(ACTIVE_SKILL_CATEGORY type, Unit& unit);
  static bool Check_Self_Skill_Range(EnumBattleSkillRange type, Unit& unit);
  static bool Check_Self_Skill_Weak(Unit& unit, Unit& targetUnit);
  static bool Check_Skill_Cover_Atk(Unit& unit);
};

}  // namespace velden
