// The player's orbs: paid, free and in all.
#pragma once
#include "economy/exchange/paid_orb_expiry_modal.h"
#include "engine/objects/templates.h"

namespace velden {

class OrbTotalCountModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/OrbTotalCountModal";
  void Open();
  void Initialize() override;

 private:
  void OnTimeLimitButtonClicked();

  Layout<TextElement> _paidOrbCount{this, "_paidOrbCount"}, _freeOrbCount{this, "_freeOrbCount"};
  Layout<TextElement> _orbTotal{this, "_orbTotal"};
  Layout<Button> _expiryButton{this, "_expiryButton"};
  Template<PaidOrbExpiryModal> _chargeOrbTimeLimitModalController{this, "_chargeOrbTimeLimitModalController",
                                                                  PaidOrbExpiryModal::PREFAB};
};

}  // namespace velden
