// The ways to recover stamina: orbs, and each item that the player holds.
// TODO: the list itself, and its template as the header's _staminaRecoverModalPrefab. Until then it closes at once.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class StaminaItemListModalController : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 300;
  void Open(const Action<>& destroyAction) {
    if (destroyAction) destroyAction();
    gameObject().Destroy();
  }
};

}  // namespace velden
