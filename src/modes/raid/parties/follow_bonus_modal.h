// Tells what following the members of a raid brings.
#pragma once
#include "modes/tower/results/floor_modals.h"

namespace velden {

class FollowBonusModal : public TowerPageModal {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/FollowBonusModal";
};

}  // namespace velden
