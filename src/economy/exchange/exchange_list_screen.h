// The banners of all exchange shops and of the medals' shop, opened from the shop's top screen.
#pragma once
#include "economy/shop/shop_common.h"
#include "engine/objects/templates.h"

namespace velden {

class ExchangeShopBanner;
struct Sprite;

class ExchangeListScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopExchangeList";
  void Show();

 private:
  Task ShowShops();
  Task LoadBanners();
  String BannerPathOf(const ShopInfo& shop) const;
  void ShowBanners(const Array<Ref<Sprite>>& pictures);
  Task OpenShop(Ref<ShopInfo> shop);

  Part<GameObject> _listContent{this, "_listContentTransform"};
  Template<ExchangeShopBanner> _bannerTemplate{this, "_bannerPrefab", "UI/Parts/Prefab/ExchangeShopBanner"};
  Setting<String> _defaultBannerResourcePath{this, "_defaultBannerResourcePath",
                                             "UI/ExchangeBanner/100/Atlas/exchange_sample_010"};
  ShopCommon::Shops _shopInfoList;
  std::vector<Ptr<ExchangeShopBanner>> _exchangeShopBanners;
};

}  // namespace velden
