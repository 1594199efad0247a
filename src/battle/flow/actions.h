// A unit's action, from its start to the next unit's, except for its choice and its attack.
#pragma once
#include "battle/flow/passives.h"
#include "battle/flow/saving.h"

namespace velden {

class BattleActions : public BattlePart {
 public:
  BattleActions(BattleCourse& course, BattleSaving& saving, BattleChanges& changes, BattlePassives& passives)
      : BattlePart(course), _saving(saving), _changes(changes), _passives(passives) {}

  BattleTask PrepareAction();
  BattleTask SkipAction();
  BattleTask PlayAnomalyDamage();
  BattleTask PlayActionEnd();
  BattleTask GoToNextUnit();

 private:
  void SaveAndShowWhoActs();
  void RecordSlipDamage();

  BattleSaving& _saving;
  BattleChanges& _changes;
  BattlePassives& _passives;
};

}  // namespace velden
