// Nobody pays more than elsewhere: an offer is held against all that can be had at least as often as itself, also by
// detours, such as medals that are first changed into kurel.
#include <map>
#include <set>

#include "engine/objects/world.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/materials.h"
#include "master/items/tickets.h"
#include "master/shop/shop_offers.h"
#include "master/shop/shops.h"
#include "master/testing/links.h"

namespace velden {
namespace {

using enum EnumItemType;
using Good = std::pair<EnumItemType, std::string>;
using Goods = std::vector<std::pair<Good, double>>;

enum Plenty { ONCE, MONTHLY, WEEKLY, DAILY, ALWAYS };

struct Offer {
  std::string name;
  Plenty plenty;
  Goods costs, goods;
};

Plenty PlentyOf(EnumShopCategory shop, const ShopOffer& offer) {
  if (offer.AmountOfStock == 0) return ALWAYS;
  if (shop == EnumShopCategory::DAILY || offer.ResetTiming == 2) return DAILY;
  if (shop == EnumShopCategory::WEEKLY || offer.ResetTiming == 3) return WEEKLY;
  return shop == EnumShopCategory::MONTHLY || offer.ResetTiming == 4 ? MONTHLY : ONCE;
}

// What recovers stamina or polishes accessories counts by what it does.
Goods ListOf(const Rows<ShopItemGroupRecord>& rows) {
  Goods goods;
  for (auto& row : rows) {
    auto type = static_cast<EnumItemType>(row.ItemType);
    double effect = type == STAMINA                   ? MasterItemStamina::Instance().Get(row.ItemId)->Effect
                    : type == ACCESSORY_LEVEL_UP_ITEM ? MasterItemAccessoryLevelUp::Instance().Get(row.ItemId)->Exp
                                                      : 0;
    goods.push_back({{type, effect > 0 ? "" : row.ItemId.str()}, row.ItemAmount * std::max(effect, 1.0)});
  }
  return goods;
}

std::vector<Offer> AllOffers() {
  std::vector<Offer> offers;
  for (auto& shop : MasterShop::Instance().Records()) {
    auto category = static_cast<EnumShopCategory>(shop.ShopCategoryId);
    auto* tables = ShopCategoryTables::Of(category);
    if (!tables || tables->price == ShopCategoryTables::Price::MONEY) continue;
    for (const ShopOffer& row : tables->OffersOf(shop.ShopId)) {
      Offer offer{row.CatalogId.str(), PlentyOf(category, row), ListOf(row.costs), ListOf(row.contents)};
      if (row.OrbAmount > 0) offer.costs.push_back({{ORB, "1"}, double(row.OrbAmount)});
      offers.push_back(std::move(offer));
    }
  }
  for (auto& draw : MasterGachaParamNormal::Instance().Records())  // as good as a ticket
    if (draw.LotNum == 1 && draw.LimitNum == 0 && static_cast<EnumItemType>(draw.PaymentType) == ORB)
      offers.push_back(
          {draw.Id.str(), ALWAYS, {{{ORB, "1"}, double(draw.Price)}}, {{{GACHA_TICKET, "gacha_ticket"}, 1}}});
  return offers;
}

double Sum(const Goods& goods, const std::map<Good, double>& prices, double unknown) {
  double sum = 0;
  for (auto& [good, amount] : goods) {
    auto price = prices.find(good);
    sum += amount * (price == prices.end() ? unknown : price->second);
  }
  return sum;
}

// What one of each good costs in this currency, where it can be had as often as by the offer, and without that.
std::map<Good, double> PricesBeside(const Offer& judged, const Good& currency, const std::vector<Offer>& offers) {
  std::map<Good, double> prices{{currency, 1}};
  for (bool isChanged = true; std::exchange(isChanged, false);)
    for (const Offer& offer : offers) {
      if (&offer == &judged || offer.plenty < judged.plenty || offer.goods.size() != 1) continue;
      auto& [good, amount] = offer.goods[0];
      double price = Sum(offer.costs, prices, INFINITY) / amount;
      if (!(price > 0 && price < INFINITY)) continue;  // a gift is no measure
      auto known = prices.try_emplace(good, INFINITY).first;
      if (price >= known->second * 0.999) continue;
      known->second = price;
      isChanged = true;
    }
  return prices;
}

TEST(PricesTest, NoOfferCostsMoreThanTheSameGoodsElsewhere) {
  World world;
  FillAllFromContent();
  std::vector<Offer> offers = AllOffers();
  EXPECT_GT(offers.size(), 80u);
  std::set<Good> currencies;
  for (const Offer& offer : offers)
    for (auto& [good, amount] : offer.costs) currencies.insert(good);
  for (const Offer& offer : offers)
    for (const Good& currency : currencies) {
      std::map<Good, double> prices = PricesBeside(offer, currency, offers);
      double price = Sum(offer.costs, prices, 0), elsewhere = Sum(offer.goods, prices, INFINITY);
      EXPECT_LE(price, elsewhere * 1.001) << offer.name << ", in " << currency.second;
    }
}

}  // namespace
}  // namespace velden
