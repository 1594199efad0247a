// The way to a purchase with real money: the player's age once, then the servers' check of the monthly limit, then the
// platform's store.
#pragma once
#include "engine/objects/component.h"
#include "state/economy/shop_item.h"

namespace velden {

struct OutputShopPurchaseCheck;

class ShopPurchaseMoneyController : public Component {
 public:
  void Set(const Ref<ShopItem>& item);
  static bool IsAlreadyAgeChecked();

 private:
  TaskOf<bool> CheckAge();  // false: it is not registered
  Task PurchaseFlow();
  TaskOf<Ref<OutputShopPurchaseCheck>> CheckPurchase();
  Task AskStore();

  Ref<ShopItem> _item;
};

}  // namespace velden
