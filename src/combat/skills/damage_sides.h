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

struct AttackSide {
  float unitAttack = 0;
  float atkRankRate = 1;
  std::uint32_t skillPower = 0;
  EnumAttribute attackAttribute = EnumAttribute::NORMAL;
  float damageUp = 0;
  float attributeDamageUp = 0;
  float criticalDamageBonus = 0;
  float anomalyDamageRate = 1;    // of its burn or laceration
  bool isPlayerOrFriend = false;  // never of slip damage
  float unitIntelligence = 0;
  float intRankRate = 1;
  float healGivenUp = 0;
  float eventParamRate = 1, eventDamageRate = 1;  // the event's
  float chargeAtkRate = 0;

  static AttackSide Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                       const BattleActiveSkillBase& skill);
  static AttackSide Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, const ExtraAttack& attack);
  static float HealGivenUpOf(const BaseBattleUnit& healer);
};

// Formerly DamageCalcDeffencUnit.
struct DefenseSide {
  float unitDefense = 0;  // against slip damage these two are of its intelligence
  float defRankRate = 0;
  float damageDown = 0;
  float attributeDamageDown = 0;
  float criticalDamageUp = 0;
  float attributeShare = 0;  // its resistance: 1 is neutral
  float attrRankRate = 0;
  float unitIntelligence = 0;
  float intRankRate = 0;
  float healReceivedUp = 1;
  float eventParamRate = 1;
  bool ignoresRaisedAttack = false;

  static DefenseSide Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                        EnumBattleSkillRange skillRange, bool isSlipDamage);
};

}  // namespace velden
