// The passes on sale and those that the player has.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class ShopSpecialPassMainModalController : public VeldenModalBaseController {
 public:
  Action<> OnRefreshAction;      // after each purchase
  Action<bool> OnDestroyAction;  // true: a pass was bought
  void Set(std::int32_t order);
};

}  // namespace velden
