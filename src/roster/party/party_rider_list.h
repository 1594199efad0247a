// The screen on which the player picks a rider.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// TODO: the screen itself, and its other modes.
class PartyRiderListController : public Component {
 public:
  enum class MODE { TAG_SELECT_HOME = 6 };
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderList";
  MODE Mode{};
  std::int32_t SortingOrder = -1;  // its canvas lies one above this; -1: as its template says
};

}  // namespace velden
