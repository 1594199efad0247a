#include "master/shop/shop_offers.h"

#include "master/shop/exchange_shops.h"
#include "master/shop/limitedtime_shops.h"
#include "master/shop/money_shops.h"

namespace velden {
namespace {

template <class Row>
ShopOffer OfferOfRow(const Row& row) {
  ShopOffer offer;
  offer.CatalogId = row.CatalogId;
  offer.DisplayName = row.DisplayName;
  offer.Explain = row.Explain;
  offer.ResourcePath = row.ResourcePath;
  offer.SortNumber = row.SortNumber;
  offer.IsRecommended = row.IsRecommended;
  offer.AmountOfStock = row.AmountOfStock;
  if constexpr (requires { row.ResetTiming; }) offer.ResetTiming = row.ResetTiming;
  if constexpr (requires { row.OrbAmount; }) offer.OrbAmount = row.OrbAmount;
  if constexpr (requires { row.ItemConsumeGroup; })
    offer.costs = row.ItemConsumeGroupTable().GetListOrNone(row.ItemConsumeGroup);
  if constexpr (requires { row.ExpansionType; }) {
    offer.ExpansionType = static_cast<EnumShopPurchaseExpansionType>(row.ExpansionType);
    offer.ExpansionMaster = row.ExpansionMaster;
    offer.MasterShopLabelId = row.MasterShopLabelId;
  }
  if constexpr (requires { row.RealMoney; }) {
    offer.RealMoney = row.RealMoney;
    offer.ProductId = row.AndroidProductId;
    offer.contents = row.ProductTable().GetListOrNone(row.Product);
  } else {
    offer.contents = row.ItemDistributeGroupTable().GetListOrNone(row.ItemDistributeGroup);
  }
  return offer;
}

template <class Catalog>
std::vector<ShopOffer> OffersIn(const String& shopId) {
  std::vector<ShopOffer> offers;
  auto rows = Catalog::Instance().GetListOrNone(shopId);
  if (rows.Count() == 0) Catalog::Instance().Get(shopId, "");  // reports the missing key
  offers.reserve(rows.Count());
  for (auto& row : rows) offers.push_back(OfferOfRow(row));
  return offers;
}

}  // namespace

const ShopCategoryTables* ShopCategoryTables::Of(EnumShopCategory category) {
  using enum EnumShopCategory;
  static constexpr ShopCategoryTables All[] = {
      {EXCHANGE, Price::ITEMS, OffersIn<MasterShopExchangeItem>},
      {DAILY, Price::ITEMS, OffersIn<MasterShopLimitedtimeDailyItem>},
      {WEEKLY, Price::ITEMS, OffersIn<MasterShopLimitedtimeWeeklyItem>},
      {MONTHLY, Price::ITEMS, OffersIn<MasterShopLimitedtimeMonthlyItem>},
      {LUXURY, Price::MONEY, OffersIn<MasterShopMoneyItem>, /*hasLabels=*/true},
      {ZUVE, Price::ZUVE_POINTS, OffersIn<MasterShopExchangeZuve>},
      {ORB, Price::MONEY, OffersIn<MasterShopMoneyItem>},
      {GEM_MEDAL, Price::ITEMS, OffersIn<MasterShopExchangeGemMedal>},
      {ORB_LUXURY, Price::PAID_ORBS, OffersIn<MasterShopExchangeOrbLuxury>, /*hasLabels=*/true},
      {ACCESSORY_POUCH_EXPANSION, Price::ITEMS, OffersIn<MasterShopExchangeAccessoryPouchExpansion>},
  };
  auto* found = std::ranges::find(All, category, &ShopCategoryTables::category);
  return found == std::end(All) ? nullptr : found;
}

}  // namespace velden
