// The tower's screens that are still to come, by their names. Those that are opened have templates that begin as
// UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

class DragonStage;

// The menu that slides in from the side. The scenes of the tower keep one between them.
class TowerMenuController : public Component {
 public:
  void On() {}
  void SetEnable() {}   // it can be opened
  void SetDisable() {}  // during a walk
};

class UnbuiltScreen : public Component {
 public:
  void Set() {}
};
class RaidDamageRankModalController : public UnbuiltScreen {};
class RaidProtectionListModalController : public UnbuiltScreen {};
class TowerFastestRankingModalController : public UnbuiltScreen {};
class UICanvasTowerRankingController : public UnbuiltScreen {};

class TowerFastestRankingRankInModalController : public Component {
 public:
  void Set(std::uint32_t /*rank*/) {}
};
class TowerRankingBaseController : public Component {
 public:
  void Set(const String& /*towerId*/) {}
};
class UICanvasfloorBossTopController : public Component {
 public:
  void Set(const Ptr<DragonStage>& /*dragon*/) {}
};

}  // namespace velden
