// What the kinds of shops have in common: a catalog of what they sell, and groups of items for what that costs and
// what it brings. The servers tell when an entry is on sale, and how many are left.
#pragma once
#include "master/link.h"

namespace velden {

struct ShopItemGroupRecord {
  String GroupId;
  std::uint32_t SortNumber{};  // orders nothing: screens keep the order of the file
  std::uint32_t ItemType{};    // EnumItemType
  String ItemId;
  std::uint32_t ItemAmount{};
};
template <class Self>
using ShopItemGroup = Table<Self, &ShopItemGroupRecord::GroupId, &ShopItemGroupRecord::SortNumber>;

template <class Consume, class Distribute>
struct LimitedtimeShopItemRecord {
  String ShopId;
  String CatalogId;
  std::uint32_t SortNumber{};
  String DisplayName;  // an entry with a single item has the item's name instead
  VELDEN_LINK(ItemConsumeGroup, Consume)
  VELDEN_LINK(ItemDistributeGroup, Distribute)
  std::uint32_t AmountOfStock{};  // 0: no limit
  String Explain;
  std::uint32_t IsRecommended{};  // 1: recommended
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
};

template <class Consume, class Distribute>
struct ExchangeShopItemRecord {
  String ShopId;
  String CatalogId;
  std::uint32_t SortNumber{};
  String DisplayName;
  VELDEN_LINK(ItemConsumeGroup, Consume)
  VELDEN_LINK(ItemDistributeGroup, Distribute)
  std::uint32_t ResetTiming{};
  std::uint32_t AmountOfStock{};
  String Explain;
  std::uint32_t IsRecommended{};
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
};

template <class Self, class Row>
struct ShopCatalogTable : Table<Self, &Row::ShopId, &Row::CatalogId> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

}  // namespace velden

// A catalog and its groups.
#define VELDEN_SHOP(Catalog, Row, Groups)                           \
  using Groups##ConsumeRecord = ShopItemGroupRecord;                \
  struct Groups##Consume : ShopItemGroup<Groups##Consume> {};       \
  using Groups##DistributeRecord = ShopItemGroupRecord;             \
  struct Groups##Distribute : ShopItemGroup<Groups##Distribute> {}; \
  using Catalog##Record = Row<Groups##Consume, Groups##Distribute>; \
  struct Catalog : ShopCatalogTable<Catalog, Catalog##Record> {};

// In the .cpp.
#define VELDEN_SHOP_TABLES(Catalog, Groups) \
  VELDEN_TABLE(Catalog)                     \
  VELDEN_TABLE(Groups##Consume)             \
  VELDEN_TABLE(Groups##Distribute)
