// One view of what the shops of all categories sell, in place of their ten kinds of tables.
#pragma once
#include "master/enums/shops.h"
#include "master/shop/shop_rows.h"

namespace velden {

// A row of a catalog. A member for which its table has no column keeps the value given here.
struct ShopOffer {
  String CatalogId, DisplayName, Explain, ResourcePath;
  std::uint32_t SortNumber{}, IsRecommended{}, ResetTiming{}, AmountOfStock{};
  Rows<ShopItemGroupRecord> contents{nullptr, 0}, costs{nullptr, 0};

  // Of packs.
  EnumShopPurchaseExpansionType ExpansionType{};
  String ExpansionMaster, MasterShopLabelId, ProductId;  // null: no such column
  std::uint32_t RealMoney{}, OrbAmount{};
};

struct ShopCategoryTables {
  enum class Price { ITEMS, ZUVE_POINTS, PAID_ORBS, MONEY };  // items and points are the offer's `costs`

  static const ShopCategoryTables* Of(EnumShopCategory category);  // null: it has no tables

  EnumShopCategory category;
  Price price;
  std::vector<ShopOffer> (*OffersOf)(const String& shopId);  // in the table's order; a shop without any is reported
  bool hasLabels = false;

  bool SellsPacks() const { return price == Price::PAID_ORBS || price == Price::MONEY; }
};

}  // namespace velden
