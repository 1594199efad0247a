// The base of the two modals that sell special passes: the player's orbs, the help, and the way to a purchase.
#pragma once
#include "economy/shop/parts/shop_headers.h"
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"

namespace velden {

struct CommonSpecialPassOnSale;

class SpecialPassSeller : public ShopModal {
 public:
  Ref<bool> result = New<bool>(false);  // true: a pass was bought
  void Initialize() override;
  void OnModalOpenAction() override;

 protected:
  virtual void ShowOffers() = 0;  // called again when the orb shop has closed or the offers have changed
  virtual void OnSold() {}

  static bool TakesFreeOrbs(const CommonSpecialPassOnSale& sale);
  void ShowOrbs(bool withFreeOrbs) const;
  Action<> PurchaseActionOf(const Ref<CommonSpecialPassOnSale>& sale);  // for its card's button
  Task OpenOrbShop();

 private:
  Task Sell(Ref<CommonSpecialPassOnSale> sale);

  Part<ShopCurrencyAmount> _firstCurrency{this, "_materialController1"};
  Part<ShopCurrencyAmount> _secondCurrency{this, "_materialController2"};
  Part<Button> _howToButton{this, "_howToButton"};
  Listening _onBelongings;
};

}  // namespace velden
