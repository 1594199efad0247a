// The steps of a purchase with real money: the player's age, asked once; the servers' check of the monthly limit; the
// platform's store.
#pragma once
#include "engine/objects/component.h"
#include "state/economy/shop_item.h"

namespace velden {

struct OutputShopPurchaseCheck;

class ShopMoneyPurchase : public Component {
 public:
  Task Purchase(Ref<ShopItem> item);
  static bool IsAgeKnown();

 private:
  TaskOf<bool> AskAge();  // false: he hasn't registered it
  TaskOf<Ref<OutputShopPurchaseCheck>> FetchPermission(Ref<ShopItem> item);
  Task BuyInStore(String productId);
};

}  // namespace velden
