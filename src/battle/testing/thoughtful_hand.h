// Plays a party by rules of thumb, like somebody who has read what its skills say: it revives the fallen, heals the
// hurt, renews what helps for some turns, and does damage where it counts.
#pragma once
#include <map>

#include "battle/testing/quest_play.h"

namespace velden {

class ThoughtfulHand {
 public:
  explicit ThoughtfulHand(QuestPlay& play) : _play(play) {}  // a play with AUTO_TYPE::NONE
  BATTLE_PHASE Finish();
  String unusedSkill;    // it never uses this one
  String favoriteSkill;  // unless this is an attack, it uses it whenever it helps at all

 private:
  void Choose();
  float WorthOf(const BattleActiveSkillBase& skill, const UnitList& targets) const;  // in percent of a plain attack
  float WorthOfHelp(const BattleActiveSkillBase& skill, const UnitList& targets) const;
  float WorthOfEffects(const BattleActiveSkillBase& skill, const UnitList& targets) const;
  bool IsInForce(const BattleActiveSkillBase& skill) const;

  QuestPlay& _play;
  std::map<const BattleActiveSkillBase*, int> _turnsOfUse;
};

}  // namespace velden
