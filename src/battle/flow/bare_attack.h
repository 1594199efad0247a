// Slip damage and reflections are attacks that nobody chose. This sets one up, so that passive skills can react to it:
//
//   BareAttack attack(attacker, target, EnumAttribute::NORMAL);  // ends with this object
#pragma once
#include "combat/skills/active_skill.h"
#include "combat/units/battle_unit.h"

namespace velden {

class BareAttack {
 public:
  BareAttack(BaseBattleUnit& attacker, BaseBattleUnit& target, EnumAttribute attribute) : _attacker(attacker) {
    _skill.Attribute = attribute;
    _skill.HitRate = 100;
    _skill.SkillTypeMain = EnumBattleSkillType::DAMAGE;
    _skill.ActiveSkillType = ACTIVE_SKILL_TYPE::OTHER;
    attacker.ChosenSkill = &_skill;
    attacker.Hits.assign(1, {.UnitNo = target.UnitNo});
    attacker.TargetUnitList = {&target};
  }
  BareAttack(const BareAttack&) = delete;
  ~BareAttack() {
    _attacker.ChosenSkill = nullptr;
    _attacker.Hits.clear();
    _attacker.TargetUnitList.Clear();
  }

 private:
  BaseBattleUnit& _attacker;
  BattleActiveSkillBase _skill;
};

}  // namespace velden
