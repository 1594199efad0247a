// The servers' records of shops, what they sell and what a purchase gives. Times are Unix seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonAllItem;

VELDEN_ENUM(EnumShopResetTiming, NONE, NO_RESET, DAY, WEEK_MONDAY, MONTH_START, EVERY_FRIDAY_NOON,
            EVERY_FRIDAY_BEFORE_NOON, MAX)
VELDEN_ENUM(EnumShopPurchaseCheckStatus, NONE, OK, AGE_LIMIT, ORB_LIMIT, CATALOG_CLOSED, SHOP_CLOSED, INVALID,
            BACKEND_INTERNAL_ERROR, BACKEND_INPUT_ERROR, HOLDING_LIMIT, MAX)
VELDEN_ENUM(EnumShopPurchaseProgressLog, NONE, COMPLETE)

struct CommonShopCatalog {
  String CatalogId;
  std::uint32_t ResetTiming{};  // EnumShopResetTiming
  std::uint64_t ResetDate{};
  std::uint32_t Stock{};  // how many the player can still buy
  bool IsLocked{};
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
};

struct CommonShop {
  std::uint32_t ShopCategoryId{};  // EnumShopCategory
  String ShopId;
  Array<Ref<CommonShopCatalog>> CatalogsArray;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
};

struct CommonShopDetail {
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  Array<String> CatalogIdsArray;
};

struct CommonLevelUpPack {  // a pack with rewards for the player's levels
  std::uint32_t ShopCategory{};
  String ShopId;
  String CatalogId;
};

struct CommonShopRewardItems {
  Array<Ref<CommonAllItem>> ItemsArray;
  bool HasOverflowed{};
  bool HasConvertedRider{};  // the player already had a rider, who was turned into these items
};

}  // namespace velden
