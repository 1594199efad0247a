// The start and the end of a turn.
#pragma once
#include "battle/flow/passives.h"
#include "battle/flow/saving.h"

namespace velden {

class BattleTurns : public BattlePart {
 public:
  BattleTurns(BattleCourse& course, BattleSaving& saving, BattleChanges& changes, BattlePassives& passives)
      : BattlePart(course), _saving(saving), _changes(changes), _passives(passives) {}

  BattleTask PlayTurnStart();
  BattleTask PlayRaidTurnStart();
  BattleTask AnnounceTurnsOver();  // when no turn is left
  BattleTask PrepareTurnEnd();
  BattleTask PlayTurnEnd();

  void ShowTurnStartShot();
  void GoToNextTurn(TURN_TIMING_ID timing);
  void RequestNextTurn();

 private:
  void BeginTurn();
  void PlayTurnStartPassives(bool isEnemyOnly);
  void BeginActionOrder();
  void RecordAndLogTurnStart();
  cue::TurnNumbers GetTurnNumbers() const;

  BattleSaving& _saving;
  BattleChanges& _changes;
  BattlePassives& _passives;
};

}  // namespace velden
