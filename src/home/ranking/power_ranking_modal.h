// The ranking by combat power.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// TODO: the screen itself.
class PowerRankingModalController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Ranking/Prefab/PowerRankingModal";
};

}  // namespace velden
