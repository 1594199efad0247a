// The shops that the server has opened, with what each has to sell. Times are Unix seconds; 0: no limit.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonLevelUpPack;

struct ShopCatalogEntry {
  String CatalogId;
  std::uint32_t ResetTiming{};  // an EnumShopResetTiming
  std::uint64_t ResetDate{};
  std::uint32_t Stock{};
  bool IsLocked{};
  std::uint64_t StartDate{}, EndDate{};
};

struct ShopInfo {
  std::uint32_t ShopCategoryId{};  // an EnumShopCategory
  String ShopId;
  List<Ref<ShopCatalogEntry>> CatalogsArray = List<Ref<ShopCatalogEntry>>::Empty();
  std::uint64_t StartDate{}, EndDate{};
};

struct ShopDetailInfo {
  std::uint64_t StartDate{}, EndDate{};
  List<String> CatalogIdsArray = List<String>::Empty();
};

struct LevelUpPacks {
  using Packs = List<Ref<CommonLevelUpPack>>;
  Packs PurchasedListArray = Packs::Empty();
  Packs ReceivableListArray = Packs::Empty();  // with a reward to collect
};

}  // namespace velden
