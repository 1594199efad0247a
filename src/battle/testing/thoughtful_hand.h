// Plays a party by rules of thumb, like somebody who has read what its skills say: the fallen are revived and the hurt
// healed, what helps for some turns is used anew when it has passed, and damage is done where it counts.
#pragma once
#include <map>

#include "battle/testing/quest_play.h"

namespace velden {

class ThoughtfulHand {
 public:
  explicit ThoughtfulHand(QuestPlay& play) : _play(play) {}  // a play with AUTO_TYPE::NONE
  BATTLE_PHASE Finish();
  String unusedSkill;    // it does without this one
  String favoriteSkill;  // it uses this one, if it's no attack, wherever that helps at all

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
