// The units on the field: their figures come and go, take their places, and move.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

struct UnitFigure;

class BattleFigures : public ScreenPart<BattleFigures> {
 public:
  void On(const cue::LoadModels& load);
  void On(const cue::UnitDestroyed& destroyed);
  void On(const cue::UnitsPlaced& placed);
  void On(const cue::UnitRestored& restored) { _restored.push_back(restored.unit); }
  void On(const cue::UnitVisible& visible);
  void On(const cue::UnitMotion& motion);
  void On(const cue::UnitFormSet& form);
  void On(const cue::Moment& moment);
  bool IsBusy(Lane lane) const override;

 private:
  Task Load();
  void PlaceUnits();
  void PlayMotion(const BaseBattleUnit* unit, UNIT_MOTION type);  // the unit may be null

  // Units that wait until the models are loaded.
  std::vector<Ptr<UnitFigure>> _newcomers;
  std::vector<const BaseBattleUnit*> _unplaced, _restored;
  StartedTask _load;
  Ptr<UnitFigure> _attacker;  // of the last plain attack
};

}  // namespace velden
