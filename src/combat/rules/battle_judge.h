// Tells whether a side is defeated, and whether the turns have run out.
#pragma once

namespace velden {

class BaseBattleUnit;
class QuestManager;
struct Battle;

class BattleJudge {
 public:
  explicit BattleJudge(const Battle& battle) : _battle(battle) {}
  void Setup(const QuestManager* quest);  // reads the turn limit; `quest` may be null

  bool IsWon() const;   // the current block
  bool IsLost() const;  // nobody on the player's side is left: that is what the lose condition ALL_DOWN means
  static bool IsDownForGood(const BaseBattleUnit& unit);

  int TurnsLeft() const;
  bool AreTurnsOver() const { return TurnsLeft() < 0; }

 private:
  const Battle& _battle;
  int _turnLimit = 0;
};

}  // namespace velden
