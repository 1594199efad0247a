// The player's orbs: paid, free and total.
#pragma once
#include "economy/exchange/paid_orb_expiry_modal.h"
#include "engine/objects/templates.h"

namespace velden {

class OrbTotalModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/OrbTotalCountModal";
  void Open();
  void Initialize() override;

 private:
  void OnExpiryButtonClicked();

  Part<TextElement> _paidOrbCount{this, "_blockChargeCount"}, _freeOrbCount{this, "_blockNoChargeCount"};
  Part<TextElement> _orbTotal{this, "_blockTotalCount"};
  Part<Button> _expiryButton{this, "_expiryButton"};
  Template<PaidOrbExpiryModal> _expiryModal{this, "_expiryModal", PaidOrbExpiryModal::PREFAB};
};

}  // namespace velden
