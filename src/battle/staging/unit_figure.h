// A unit as the screen shows it.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

// TODO: the unit's other models and its motions.
struct UnitFigure {
  Ptr<GameObject> RiderModelObj, MonsterModelObj;
  float Height = 0;

  bool IsShown() const { return MonsterModelObj && MonsterModelObj->activeInHierarchy(); }
  Vector3 Ground() const { return MonsterModelObj->transform.WorldPosition(); }
};

}  // namespace velden
