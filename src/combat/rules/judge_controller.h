// Tells whether a side is defeated, and whether the turns have run out.
#pragma once

namespace velden {

class BaseBattleUnit;
class QuestManager;

class BattleJudgeController {
 public:
  void Setup(const QuestManager* quest);  // reads the turn limit; `quest` may be null

  static bool GetIsWin();                                // of the current block
  static bool GetIsLose() { return IsPlayerAllDead(); }  // the lose condition ALL_DOWN asks no more than this
  static bool IsPlayerAllDead();
  static bool CheckDeadUnit(const BaseBattleUnit& unit);  // it is down, and will stay so

  int GetRemainingTurn() const;
  bool GetIsTurnOver() const { return GetRemainingTurn() < 0; }

 private:
  int _turnLimit = 0;
};

}  // namespace velden
