// The paid orbs by the time when they expire.
// TODO: the list itself, and its template as the orb totals' _chargeOrbTimeLimitModalController. It closes at once.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class ChargeOrbTimeLimitModalController : public VeldenModalBaseController {
 public:
  void Setup() override { gameObject().Destroy(); }
};

}  // namespace velden
