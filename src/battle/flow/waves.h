// The start of a battle, and the start and the end of each wave.
#pragma once
#include "battle/flow/turns.h"

namespace velden {

class BattleWaves : public BattlePart {
 public:
  BattleWaves(BattleCourse& course, BattleSaving& saving, BattleChanges& changes, BattlePassives& passives,
              BattleTurns& turns)
      : BattlePart(course), _saving(saving), _changes(changes), _passives(passives), _turns(turns) {}

  BattleTask AwaitLoading();
  BattleTask PlayQuestStart();
  BattleTask PlayRaidStart();
  BattleTask PlayWaveStart();
  BattleTask PlayWaveEnd();
  BattleTask BringNextWave();

  void BuildEnemies();
  void ListDefeatedEnemies();  // for the servers

 private:
  void PrepareParty();
  void ShowOpening();
  BattleTask PresentBoss(BaseBattleUnit& boss);
  void ChangeWave();

  BattleSaving& _saving;
  BattleChanges& _changes;
  BattlePassives& _passives;
  BattleTurns& _turns;
};

}  // namespace velden
