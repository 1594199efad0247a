// The screens of a cleared floor. Each is over when its object has gone.
// TODO: both are announced only. Their templates begin as UI/Common/Prefab/ComingSoon.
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

}  // namespace velden
