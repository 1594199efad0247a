// Shops, passes and draws: VeldenManager::state->shops->shopList
#pragma once
#include "engine/values/containers.h"
#include "engine/values/lazy.h"

namespace velden {

class ShopReleaseManager;
class ShopStateManager;
struct CommonGachaInfo;
struct SeasonPassPassInfo;
struct ShopDetailInfo;
struct ShopInfo;
struct ShopPlayerLevelUpListCanReceiveInfo;

struct ShopsState {
  ShopsState();

  List<Ref<ShopInfo>> shopList;
  List<Ref<ShopDetailInfo>> shopDetailList;
  Lazy<ShopPlayerLevelUpListCanReceiveInfo> shopPlayerLevelUpCanReceiveInfo;
  Lazy<ShopStateManager> _shopStateManager;
  Lazy<ShopReleaseManager> _shopReleaseManager;
  Lazy<SeasonPassPassInfo> seasonPassInfo;
  List<Ref<CommonGachaInfo>> GachaList;
  bool IsFindFreeGacha = false;
};

}  // namespace velden
