// What the shops have on offer for the player now.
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
  TimeWindow window;                  // in which it is sold
  Period stockPeriod = Period::EVER;  // after which its stock comes back
  std::uint32_t bought = 0;           // in this period
  bool isLocked = false;
  bool isOwned = false;  // the player has what can be had only once

  String Key() const;  // of its counter
  bool HasInStock(std::uint32_t amount) const { return !isOwned && (!offer.AmountOfStock || Stock() >= amount); }
  std::uint32_t Stock() const { return isOwned ? 0 : offer.AmountOfStock - std::min(bought, offer.AmountOfStock); }
};

TimeWindow WindowOf(const MasterShopRecord& shop);
std::vector<Sale> SalesOf(const Player& player, const MasterShopRecord& shop);

// The offers that the first clear of a quest unlocks.
Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleasesOf(const QuestRow& quest);

}  // namespace sandbox
}  // namespace velden
