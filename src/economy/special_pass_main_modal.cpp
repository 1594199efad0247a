#include "economy/special_pass_main_modal.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(ShopSpecialPassMainModalController)

// TODO: the list of passes above `order`, their purchase, and the template's body. Until then it closes at once.
void ShopSpecialPassMainModalController::Set(std::int32_t /*order*/) {
  if (OnDestroyAction) OnDestroyAction(false);
  gameObject().Destroy();
}

}  // namespace velden
