// What both sides contribute to one calculation of damage or healing, read just before it. Rates are fractions.
#pragma once
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

// An attack that is not its unit's chosen skill: a reflection, extra damage, or slip damage.
struct ExtraAttack {
  std::uint32_t power = 0;
  EnumAttribute attribute = EnumAttribute::NORMAL;
  EnumBattleSkillRange range = EnumBattleSkillRange::NONE;
  bool isSlipDamage = false;
  int strength = 0;  // of slip damage: replaces the unit's own attack
};

struct AttackSide {
  float attackBeforeRank = 0;
  float attackRankRate = 1;
  std::uint32_t skillPower = 0;
  EnumAttribute attackAttribute = EnumAttribute::NORMAL;
  float damageUp = 0;
  float attributeDamageUp = 0;
  float criticalDamageBonus = 0;
  float anomalyDamageRate = 1;    // below 1 while it suffers from a burn or a laceration
  bool isPlayerOrFriend = false;  // always false for slip damage
  float intelligenceBeforeRank = 0;
  float intelligenceRankRate = 1;
  float healGivenUp = 0;
  float eventParamRate = 1, eventDamageRate = 1;
  float powerChargeRate = 0;

  static AttackSide Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                       const BattleActiveSkillBase& skill);
  static AttackSide Of(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, const ExtraAttack& attack);
  static float HealGivenUpOf(const BaseBattleUnit& healer);
};

struct DefenseSide {
  float defenseBeforeRank = 0;  // against slip damage, this and the next are those of its intelligence
  float defenseRankRate = 0;
  float damageDown = 0;
  float attributeDamageDown = 0;
  float criticalDamageUp = 0;
  float attributeShare = 0;  // its resistance: 1 is neutral
  float resistanceRankRate = 0;
  float intelligenceBeforeRank = 0;
  float intelligenceRankRate = 0;
  float healReceivedUp = 1;
  float eventParamRate = 1;
  bool ignoresRaisedAttack = false;

  static DefenseSide Of(const BaseBattleUnit& targetUnit, EnumAttribute attackAttribute,
                        EnumBattleSkillRange skillRange, bool isSlipDamage);
};

}  // namespace velden
