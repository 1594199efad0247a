// What the shops offer the player now.
#pragma once
#include "master/shop/shop_offers.h"
#include "sandbox/player/player.h"

namespace velden {

struct CommonQuestShopReleaseCatalog;
struct MasterShopRecord;

namespace sandbox {

struct Sale {  // of one offer
  EnumShopCategory category{};
  String shopId;
  ShopOffer offer;
  TimeWindow window;                  // when it is sold
  Period stockPeriod = Period::EVER;  // its stock comes back after each
  std::uint32_t bought = 0;           // in the current stock period
  bool isLocked = false;
  bool isOwned = false;  // it sells only riders and emblems that the player has

  String Key() const;  // the key of its counter
  bool HasInStock(std::uint32_t amount) const { return !isOwned && (!offer.AmountOfStock || Stock() >= amount); }
  std::uint32_t Stock() const { return isOwned ? 0 : offer.AmountOfStock - std::min(bought, offer.AmountOfStock); }
};

TimeWindow WindowOf(const MasterShopRecord& shop);
std::vector<Sale> SalesOf(const Player& player, const MasterShopRecord& shop);

// The offers that the first clear of a quest unlocks.
Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleasesOf(const QuestRow& quest);

}  // namespace sandbox
}  // namespace velden
