// The store that sells products for real money. On the desktop it shows the list prices, but sells nothing.
#pragma once
#include <vector>

#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

struct StoreProduct {
  String id;
  double price = 0;
  String currencyCode, priceText;  // "JPY", "¥1,200"
};

class Store {
 public:
  struct Listing {
    String productId;
    std::uint32_t yen = 0;
  };
  void RequestProducts(std::vector<Listing> listings);         // it is ready in a later frame
  const StoreProduct* Find(const String& productId) const;     // null: no price is known
  void Purchase(const String& productId, Action<> onNotSold);  // answers in a later frame

  bool isReady = false;
  std::vector<StoreProduct> products;
  std::vector<String> attemptedPurchases;  // the products that the player has tried to buy
};

}  // namespace velden
