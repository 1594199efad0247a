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

  Layout<TextElement> _blockChargeCount{this, "_blockChargeCount"}, _blockNoChargeCount{this, "_blockNoChargeCount"};
  Layout<TextElement> _blockTotalCount{this, "_blockTotalCount"};
  Layout<Button> _expiryButton{this, "_expiryButton"};
  Template<ChargeOrbTimeLimitModalController> _chargeOrbTimeLimitModalController{
      this, "_chargeOrbTimeLimitModalController", ChargeOrbTimeLimitModalController::PREFAB};
};

}  // namespace velden
