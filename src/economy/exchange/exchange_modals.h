// An exchange for items, points or medals: what it gives and takes, and then what it gave.
#pragma once
#include "economy/shop/shop_base_modals.h"

namespace velden {

// TODO: the form for a conversion of gems, and the note of a pass's discount.
class ShopExchangeConfirmationModalController : public ShopBaseConfirmationModalController {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopExchangeConfirmationModal";
  void Initialize() override;

 private:
  void WaitDispDoneSub(const ShopItem& item) override;
  void UpdateDispItem(std::uint32_t amount) override;

  Layout<TextElement> _itemNameText{this, "_itemNameText"};
};

// TODO: ShopExchangeFinishModalController. Until then the template names a purchase's finish modal.

}  // namespace velden
