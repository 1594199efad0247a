// Tells whether a side is defeated, and whether the turns have run out.
#pragma once

namespace velden {

class BaseBattleUnit;
class QuestManager;
struct Battle;

class BattleJudgeController {
 public:
  explicit BattleJudgeController(const Battle& battle) : _battle(battle) {}
  void Setup(const QuestManager* quest);  // reads the turn limit; `quest` may be null

  bool GetIsWin() const;                                // of the current block
  bool GetIsLose() const { return IsPlayerAllDead(); }  // the lose condition ALL_DOWN asks no more than this
  bool IsPlayerAllDead() const;
  static bool CheckDeadUnit(const BaseBattleUnit& unit);  // it is down, and will stay so

  int GetRemainingTurn() const;
  bool GetIsTurnOver() const { return GetRemainingTurn() < 0; }

 private:
  const Battle& _battle;
  int _turnLimit = 0;
};

}  // namespace velden
