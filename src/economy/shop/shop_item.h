// What a shop's screens show of one thing that it sells.
// TODO: its period, its labels and the rest of its catalog's row.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "master/enums/shops.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct ShopItemData {  // one row of what a purchase gives
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t SortNumber{};
};

struct ShopConsumeItem {  // one row of a price
  EnumItemType ItemType{};
  String ItemId = "";
  std::uint32_t Amount{};
  bool Cash{};  // real money
};

struct ShopItem {
  std::uint32_t ShopCategoryId{};  // an EnumShopCategory
  String ShopId = "", CatalogId = "";
  String DisplayName = "", ThumbnailId = "";
  EnumShopPurchaseExpansionType ExpansionType{};
  String ExpansionMaster = "";  // the id of its login bonus or its level-up rewards
  List<Ref<ShopItemData>> DetailList = List<Ref<ShopItemData>>::Empty();
  List<Ref<ShopConsumeItem>> ConsumeItemList = List<Ref<ShopConsumeItem>>::Empty();
  String CurrencyCode = "", RealMoneyDisplayPrice = "";
  std::uint32_t PurchaseStock{};
  bool IsBuyed{}, IsCanReceive{};

  bool HasLoginBonus() const { return ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS; }
};

}  // namespace velden
