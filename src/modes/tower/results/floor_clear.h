// The screens of a cleared floor, and the lists of what the floors bring. Each is over when its object has gone.
// TODO: all are announced only. Their templates begin as UI/Common/Prefab/ComingSoon.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

struct TowerEndInfo;

class UICanvasTowerFloorClearResultController : public Component {
 public:
  void Set(const Ref<TowerEndInfo>& /*endInfo*/) {}
};

class UICanvasTowerFloorClearSituationController : public Component {  // how far the friends have come
 public:
  void Set(const Ref<TowerEndInfo>& /*endInfo*/) {}
};

class UICanvasTowerFloorRewardController : public Component {  // of all floors
 public:
  void Set() {}
};

class UICanvasTowerContributionRewardController : public Component {};

}  // namespace velden
