// What the two sides bring to one calculation of damage or of a heal, taken just before it. Rates are fractions.
#pragma once
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

// An attack that is not its unit's selected skill: a reflection, extra damage, or slip damage.
struct ExtraAttack {
  std::uint32_t power = 0;
  EnumAttribute attribute = EnumAttribute::NORMAL;
  EnumBattleSkillRange range = EnumBattleSkillRange::NONE;
  bool isSlipDamage = false;
  int atk = 0;  // of slip damage: in the place of the unit's attack
};

struct DamageCalcAttackUnit {
  float unitAtkTag = 0;
  float atkRankRate = 1;
  std::uint32_t skillPower = 0;
  EnumAttribute attackAttribute = EnumAttribute::NORMAL;
  float damageup = 0;
  float attributeDamageup = 0;
  float criticalPowAdjust = 0;
  float anomalyDamageRate = 1;    // of its burn or laceration
  bool isPlayerOrFriend = false;  // never of slip damage
  float unitIntTag = 0;
  float intRankRate = 1;
  float healRateUp = 0;
  float specialParamUp = 1, specialDamageUp = 1;  // the event's
  float chargeAtkRate = 0;

  static DamageCalcAttackUnit Of(const BaseBattleUnit& attackUnit, const BaseBattleUnit& damageUnit,
                                 const BattleActiveSkillBase& skill);
  static DamageCalcAttackUnit Of(const BaseBattleUnit& attackUnit, const BaseBattleUnit& damageUnit,
                                 const ExtraAttack& attack);
  static float HealRateUpOf(const BaseBattleUnit& healer);
};

// Formerly DamageCalcDeffencUnit.
struct DamageCalcDefenseUnit {
  float unitDefTag = 0;  // against slip damage these two are of its intelligence
  float defRankRate = 0;
  float damagedown = 0;
  float attributeDamagedown = 0;
  float criticalDamageUp = 0;
  float attrPow = 0;  // its resistance: 1 is neutral
  float attrRankRate = 0;
  float unitIntTag = 0;
  float intRankRate = 0;
  float healedRateUp = 1;
  float specialParamUp = 1;
  bool isIgnoreAtkRank = false;

  static DamageCalcDefenseUnit Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                                  EnumBattleSkillRange skillRange, bool isSlipDamage);
};

}  // namespace velden
