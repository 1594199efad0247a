#include "engine/platform/store.h"

#include <algorithm>

#include "engine/objects/world.h"

namespace velden {

void Store::RequestProducts(std::vector<Listing> listings) {
  World::Current().Post([this, listings = std::move(listings)] {
    products.clear();
    for (auto& [id, yen] : listings) products.push_back({id, static_cast<double>(yen), "JPY", Format("¥{0}", yen)});
    isReady = true;
  });
}

const StoreProduct* Store::Find(const String& productId) const {
  auto found = std::ranges::find(products, productId, &StoreProduct::id);
  return found == products.end() ? nullptr : &*found;
}

void Store::Purchase(const String& productId, Action<> onNotSold) {
  attemptedPurchases.push_back(productId);
  World::Current().Post(std::move(onNotSold));
}

}  // namespace velden
