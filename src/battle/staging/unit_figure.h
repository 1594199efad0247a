// A unit as the screen shows it.
#pragma once
#include "engine/objects/ptr.h"

namespace velden {

class GameObject;

// TODO: the unit's other models and its motions.
struct UnitFigure {
  Ptr<GameObject> RiderModelObj, MonsterModelObj;
};

}  // namespace velden
