// Offers one special pass when the player comes home.
#pragma once
#include "economy/special_pass_common.h"
#include "frame/screens/modal.h"

namespace velden {

class SpecialPassPromotionModalController : public VeldenModalBaseController {
 public:
  Action<bool> OnDestroyAction;  // true: the pass was bought
  // TODO: the pass's card, its purchase, and the template UI/Shop/Prefab/SpecialPassPromotionModal.
  void Set(std::int32_t /*order*/, const Ref<CommonSpecialPassOnSales>&, SpecialPassCommon::PopType) {
    gameObject().Destroy();
  }
};

}  // namespace velden
