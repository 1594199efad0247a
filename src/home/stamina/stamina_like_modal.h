// Turns the likes of the day into the tower's staminas.
// TODO: the modal itself, and its template UI/Stamina/Prefab/StaminaLikeModal.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class StaminaLikeModalController : public VeldenModalBaseController {
 public:
  std::int32_t SortingOrder = 301;
  void Open(Action<> /*destroyAction*/) {}
};

}  // namespace velden
