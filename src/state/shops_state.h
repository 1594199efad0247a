// Shops, passes and draws: VeldenManager::state->shops->shopList
#pragma once
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

class ReleasedOffers;
class ShopNews;
struct CommonGachaInfo;
struct SeasonPassStanding;
struct ShopDetailInfo;
struct ShopInfo;
struct LevelUpPacks;

struct ShopsState {
  ShopsState();

  List<Ref<ShopInfo>> shopList = Empty;
  List<Ref<ShopDetailInfo>> shopDetailList = Empty;
  Lazy<LevelUpPacks> levelUpPacks;
  Lazy<ShopNews> shopNews;
  Lazy<ReleasedOffers> releasedOffers;
  Lazy<SeasonPassStanding> seasonPassInfo;
  List<Ref<CommonGachaInfo>> gachaBanners = Empty;
  std::uint64_t freeDrawsEndAt = 0;  // 0: no draw is free
};

}  // namespace velden
