// The tower's screens that are still to come, by their names. Those that are opened have templates that begin as
// UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

class DragonStage;

class UnbuiltScreen : public Component {
 public:
  void Set() {}
};
class RaidProtectionListModalController : public UnbuiltScreen {};

class UICanvasfloorBossTopController : public Component {
 public:
  void Set(const Ptr<DragonStage>& /*dragon*/) {}
};

}  // namespace velden
