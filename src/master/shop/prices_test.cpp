// Nobody pays more than elsewhere: an offer is held against all that can be had at least as often as itself, also by
// detours, such as medals that are first changed into kurel.
#include <map>
#include <set>

#include "engine/objects/world.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/materials.h"
#include "master/items/tickets.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/shop/money_shops.h"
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
void Add(Goods& goods, std::uint32_t itemType, const String& id, std::uint32_t amount) {
  auto type = static_cast<EnumItemType>(itemType);
  double effect = type == STAMINA                   ? MasterItemStamina::Instance().Get(id)->Effect
                  : type == ACCESSORY_LEVEL_UP_ITEM ? MasterItemAccessoryLevelUp::Instance().Get(id)->Exp
                                                    : 0;
  goods.push_back({{type, effect > 0 ? "" : id.str()}, amount * std::max(effect, 1.0)});
}

void Add(Goods& goods, const Rows<ShopItemGroupRecord>& rows) {
  for (auto& row : rows)
    if (static_cast<EnumItemType>(row.ItemType) != FAKE) Add(goods, row.ItemType, row.ItemId, row.ItemAmount);
}

// A pack's bonus is all that comes later, day by day or level by level.
void AddBonus(Goods& goods, const ShopOffer& offer) {
  if (offer.ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS) {
    auto calendar = MasterLoginBonusShop::Instance().Get(offer.ExpansionMaster);
    for (auto& day : MasterLoginBonusShopReward::Instance().GetList(calendar->MasterShopLoginBonusRewardId))
      for (auto& item : MasterLoginBonusItemSet::Instance().GetList(day.MasterShopLoginBonusItemSetId))
        Add(goods, item.ItemType, item.ItemId, item.Amount);
  }
  if (offer.ExpansionType == EnumShopPurchaseExpansionType::PLAYER_LEVEL_UP) {
    auto group = MasterShopMoneyPlayerLevelGroup::Instance().Get(offer.ExpansionMaster);
    for (auto& level : MasterShopMoneyPlayerLevelReward::Instance().GetList(group->RewardId))
      Add(goods, MasterShopMoneyPlayerLevelItemSet::Instance().GetList(level.ItemSetId));
  }
}

std::vector<Offer> AllOffers() {
  std::vector<Offer> offers;
  for (auto& shop : MasterShop::Instance().Records()) {
    auto category = static_cast<EnumShopCategory>(shop.ShopCategoryId);
    auto* tables = ShopCategoryTables::Of(category);
    if (!tables || tables->price == ShopCategoryTables::Price::MONEY) continue;
    for (const ShopOffer& row : tables->OffersOf(shop.ShopId)) {
      Offer offer{row.CatalogId.str(), PlentyOf(category, row), {}, {}};
      Add(offer.costs, row.costs);
      Add(offer.goods, row.contents);
      AddBonus(offer.goods, row);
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

// Such an offer is no measure: by itself it would make its own price ever lower.
bool GivesBack(const Offer& offer) {
  return std::ranges::any_of(offer.goods, [&](auto& given) {
    return std::ranges::any_of(offer.costs, [&](auto& cost) { return cost.first == given.first; });
  });
}

// What one of each good costs in this currency, where it can be had as often as by the offer, and without that.
std::map<Good, double> PricesBeside(const Offer& judged, const Good& currency, const std::vector<Offer>& offers) {
  std::map<Good, double> prices{{currency, 1}};
  for (bool isChanged = true; std::exchange(isChanged, false);)
    for (const Offer& offer : offers) {
      if (&offer == &judged || offer.plenty < judged.plenty || GivesBack(offer)) continue;
      double price = Sum(offer.costs, prices, INFINITY);
      if (!(price > 0 && price < INFINITY)) continue;  // a gift is no measure
      for (auto& [good, amount] : offer.goods) {       // even if one throws the others away
        auto known = prices.try_emplace(good, INFINITY).first;
        if (price / amount >= known->second * 0.999) continue;
        known->second = price / amount;
        isChanged = true;
      }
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
