// The shop's offers that enlarge the pouch, below the player's orbs and the pouch's current size.
#pragma once
#include "economy/shop/parts/shop_headers.h"
#include "economy/shop/shop_modal.h"
#include "economy/shop/shop_offer_list.h"
#include "roster/accessories/parts/pouch_capacity.h"

namespace velden {

class PouchExpansionModal : public ShopModal {
 public:
  Ref<bool> result = New<bool>(false);  // the pouch was enlarged
  static TaskOf<bool> Open(Ptr<GameObject> opener);

 private:
  Task LoadAndOpen();
  void ListOffers() const;
  void Redraw();
  void OnConfirmButtonClicked(std::uint32_t index);
  Task Buy(Ref<ShopItem> item);

  Part<ShopCurrencyAmount> _paidOrbs{this, "_paidOrbs"}, _freeOrbs{this, "_freeOrbs"};
  Part<PouchCapacity> _pouchCapacity{this, "_accessoryPouchCapacityController"};
  Part<ShopOfferList> _shopList{this, "_shopList"};
  Part<Button> _legalNoticeButton{this, "_btnSpecifiedCommercial"};

  ShopItemList _itemList = ShopItemList::Empty();
  Listening _onBelongings;
};

}  // namespace velden
