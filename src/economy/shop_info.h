// The shops that the server has opened, with what each has to sell. Times are Unix seconds; 0: no limit.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct ShopCatalog {
  String CatalogId;
  std::uint32_t ResetTiming{};  // 2 daily, 3 weekly, 4 monthly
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

}  // namespace velden
