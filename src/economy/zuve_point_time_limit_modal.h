// Warns of zuve points that are about to expire.
#pragma once
#include "economy/zuve_point_expiry.h"
#include "frame/screens/modal.h"

namespace velden {

class ZuvePointTimeLimitModalController : public VeldenModalBaseController {
 public:
  Action<> OnDestroyAction;
  // TODO: the pools, the way to the exchange, and the template UI/Common/Prefab/ZuvePointTimeLimitModal.
  void Set(const ZuvePointExpiry::Pools&) { gameObject().Destroy(); }
};

}  // namespace velden
