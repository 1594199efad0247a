// The raids' screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class RaidEnemyInfoModalController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidEnemyInfoModal";
  void Set(bool /*isSolo*/) {}
};

}  // namespace velden
