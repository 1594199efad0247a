// The shops that the server has opened, with what each has to sell. Times are Unix seconds; 0: no limit.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonShopPlayerLevelUpShopInfo;

struct ShopCatalog {
  String CatalogId;
  std::uint32_t ResetTiming{};  // an EnumShopResetTiming
  std::uint64_t ResetDate{};
  std::uint32_t Stock{};
  bool IsLock{};
  std::uint64_t StartDate{}, EndDate{};
};

struct ShopInfo {
  std::uint32_t ShopCategoryId{};  // an EnumShopCategory
  String ShopId;
  List<Ref<ShopCatalog>> CatalogsArray = List<Ref<ShopCatalog>>::Empty();
  std::uint64_t StartDate{}, EndDate{};
};

struct ShopDetailInfo {
  std::uint64_t StartDate{}, EndDate{};
  List<String> CatalogIdsArray = List<String>::Empty();
};

struct LevelUpPacks {
  using Packs = List<Ref<CommonShopPlayerLevelUpShopInfo>>;
  Packs PurchasedListArray = Packs::Empty();
  Packs CanReceiveListArray = Packs::Empty();  // with a reward that waits
};

}  // namespace velden
