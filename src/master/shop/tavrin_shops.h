// Shops that exchange tavrins: a regular line-up and limited ones. No file fills these tables, and no screen shows
// them.
#pragma once
#include "master/shop/shop_rows.h"

namespace velden {

struct MasterShopExchangeTavrinItem;
struct MasterShopExchangeTavrinLimitedGroup;
struct MasterShopExchangeTavrinLimitedInfo;

struct MasterShopExchangeTavrinShopRecord {
  String ShopId;
};
struct MasterShopExchangeTavrinShop : Table<MasterShopExchangeTavrinShop, &MasterShopExchangeTavrinShopRecord::ShopId> {
};

using MasterShopExchangeTavrinConsumeRecord = ShopItemGroupRecord;
struct MasterShopExchangeTavrinConsume : ShopItemGroup<MasterShopExchangeTavrinConsume> {};
using MasterShopExchangeTavrinDistributeRecord = ShopItemGroupRecord;
struct MasterShopExchangeTavrinDistribute : ShopItemGroup<MasterShopExchangeTavrinDistribute> {};

struct MasterShopExchangeTavrinItemRecord {
  String CatalogId;
  std::uint32_t SortNumber{};
  String DisplayName;
  VELDEN_LINK(ItemConsumeGroup, MasterShopExchangeTavrinConsume)
  VELDEN_LINK(ItemDistributeGroup, MasterShopExchangeTavrinDistribute)
  std::uint32_t ResetTiming{};
  std::uint32_t AmountOfStock{};
  String Explain;
  std::uint32_t IsRecommended{};
  std::uint32_t ReleaseConditionCategory{};
  String ReleaseConditionQuestId;
  String ResourcePath;
};
struct MasterShopExchangeTavrinItem
    : Table<MasterShopExchangeTavrinItem, &MasterShopExchangeTavrinItemRecord::CatalogId> {};

struct MasterShopExchangeTavrinRegularRecord {
  VELDEN_LINK(CatalogId, MasterShopExchangeTavrinItem)
  std::uint32_t SortNumber{};
};
struct MasterShopExchangeTavrinRegular
    : Table<MasterShopExchangeTavrinRegular, &MasterShopExchangeTavrinRegularRecord::CatalogId> {};

struct MasterShopExchangeTavrinLimitedInfoRecord {
  String Id;
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
};
struct MasterShopExchangeTavrinLimitedInfo
    : Table<MasterShopExchangeTavrinLimitedInfo, &MasterShopExchangeTavrinLimitedInfoRecord::Id> {};

struct MasterShopExchangeTavrinLimitedContentRecord {
  VELDEN_LINK(MasterShopExchangeTavrinLimitedInfoId, MasterShopExchangeTavrinLimitedInfo)
  std::uint32_t SortNo{};
  VELDEN_LINK(MasterShopExchangeTavrinLimitedGroupId, MasterShopExchangeTavrinLimitedGroup)
};
struct MasterShopExchangeTavrinLimitedContent
    : Table<MasterShopExchangeTavrinLimitedContent,
            &MasterShopExchangeTavrinLimitedContentRecord::MasterShopExchangeTavrinLimitedInfoId,
            &MasterShopExchangeTavrinLimitedContentRecord::SortNo> {};

struct MasterShopExchangeTavrinLimitedGroupRecord {
  String Id;
  std::uint32_t SortNo{};
  VELDEN_LINK(MasterShopExchangeTavrinItemId, MasterShopExchangeTavrinItem)
};
struct MasterShopExchangeTavrinLimitedGroup
    : Table<MasterShopExchangeTavrinLimitedGroup, &MasterShopExchangeTavrinLimitedGroupRecord::Id,
            &MasterShopExchangeTavrinLimitedGroupRecord::SortNo> {};

}  // namespace velden
