// The player's zuve points, and the ways to earn and to exchange them.
// TODO: the modal itself, and its template as the header's _zuvePointMainModalPrefab. Until then it closes at once.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class ZuvePointMainModalController : public VeldenModalBaseController {
 public:
  void Set(std::int32_t /*order*/, bool /*isInfoButtonEnabled*/, const Action<>& closedAction) {
    if (closedAction) closedAction();
    gameObject().Destroy();
  }
};

}  // namespace velden
