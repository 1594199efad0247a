// The shops themselves, and the labels under which the luxury shop groups what it sells.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterShopRecord {
  std::uint32_t ShopCategoryId{};  // EnumShopCategory
  String ShopId;
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  String ResourcePath;  // its banner; a whole category has that of its first shop
  std::uint32_t SortNumber{};
};
struct MasterShop : Table<MasterShop, &MasterShopRecord::ShopCategoryId, &MasterShopRecord::ShopId> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

struct MasterShopLabelRecord {
  String Id;  // "なし" groups what has no label
  String DisplayName;
  std::uint32_t SortNumber{};
};
struct MasterShopLabel : Table<MasterShopLabel, &MasterShopLabelRecord::Id> {};

}  // namespace velden
