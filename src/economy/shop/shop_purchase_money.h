// The way to a purchase with real money: the player's age once, then the servers' check of the monthly limit, then the
// platform's store.
#pragma once
#include "economy/shop/shop_item.h"
#include "engine/objects/component.h"

namespace velden {

class ShopPurchaseMoneyController : public Component {
 public:
  Action<> OnRefreshAction;  // after a refusal, with the shop's list fetched anew
  void Set(std::int32_t order, const Ref<ShopItem>& item);
  static bool IsAlreadyAgeChecked();

 private:
  void AgeCheckFlow(std::int32_t order);
  void OnAgeApprovalDestory(bool result, std::uint32_t year, std::uint32_t month);
  Task PurchaseFlow();
  TaskOf<bool> PurchaseCheckFlow();
  Task AskStore();

  Ref<ShopItem> _item;
};

}  // namespace velden
