// Single actions under the conductor, in an order that the test dictates.
//
//   Duel duel;
//   auto& skill = Arena::AddSkill(duel.Player(0), {.hitCount = 3});
//   duel.AddEffect(skill, {.Kind = WINCE_GRANT});
//   duel.Act(duel.Player(0), skill, duel.Enemy(0));
//
// Three bare tags face three bare enemies in the last wave, all with ArenaUnit's numbers and full SP. Every chance is
// drawn as one half, and every other draw gives its upper end: hits hit, and none is critical.
#pragma once
#include "battle/testing/quest_play.h"
#include "combat/skills/active_effect.h"
#include "combat/testing/arena.h"

namespace velden {

class Duel : public ContentGame, DrawScript {
 public:
  Duel();
  ~Duel() override;

  static BaseBattleUnit& Player(int index) { return *QuestPlay::Units().PlayerList[index]; }
  static BaseBattleUnit& Enemy(int index) { return *QuestPlay::Units().EnemyList[index]; }

  // The effect goes to the skill's targets, unless it names its own. It never fails, and lasts three turns.
  static void AddEffect(BattleActiveSkillBase& skill, ActiveEffect effect);

  // Plays to the beginning of the next action, or to the ending. `cues` and `draws` then hold everything since the
  // choice.
  void Act(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const BaseBattleUnit& target);
  void Attack(BaseBattleUnit& unit, const BaseBattleUnit& target) { Act(unit, *unit.PlainAttack, target); }
  void EndTurn();  // plays to the first action of the next turn

  // The keys of the lines that name a unit, or units.
  std::vector<std::string> Lines() const;

  SlowView view{1};
  std::optional<QuestPlay> play;
  std::vector<std::pair<float, float>> draws;  // the bounds of each

 private:
  float Next(float min, float max) override;
};

}  // namespace velden
