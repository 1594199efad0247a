// What the battle shows of its units: figures that come and go, their places and their motions.
#pragma once
#include "combat/core/fixed_list.h"

namespace velden {

enum class UNIT_MOTION {
  WAIT,
  ATTACK,
  ANOMALY_START,
  ANOMALY_END,
  WINCE_START,
  WINCE_END,
  CHARM_START,
  CHARM_END,
  DAMAGE_S,
  DAMAGE_L,
  DIE,
  DEAD,
  RESURRECTION,
  FORM_CHANGE_START,
  FORM_CHANGE_END,
  WIN,
  BOSS_APPEAR,
  EXHAUSTION_START,
  EXHAUSTION_END
};

namespace cue {

// A new unit needs its models. Lane::LOADING is busy until they have come.
struct LoadModels {
  BaseBattleUnit* unit;  // the view sets its Figure
};
struct UnitDestroyed {
  BaseBattleUnit* unit;
};

// The units of one party take the places that their PosNo names.
struct UnitsPlaced {
  UnitList units;
};

// The figure appears or disappears, together with the effects of its ailment. A dead one appears lying.
struct UnitVisible {
  const BaseBattleUnit* unit;
  bool isVisible;
};

// A delayed motion is dropped if the unit is falling by then.
struct UnitMotion {
  const BaseBattleUnit* unit;
  UNIT_MOTION type;
  float delay = 0;  // seconds
};

// The monster's models for the command choice and for staged scenes take the form FormIndex at once. The model in the
// field changes with its motion.
struct UnitFormSet {
  const BaseBattleUnit* unit;
};

// After a resume, the figure takes on the unit's state: the effects of its ailment and stun, its form, and its pose. A
// dead unit lies, and one that has run away is hidden.
struct UnitRestored {
  const BaseBattleUnit* unit;
};

}  // namespace cue
}  // namespace velden
