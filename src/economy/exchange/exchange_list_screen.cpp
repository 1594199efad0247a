#include "economy/exchange/exchange_list_screen.h"

#include "economy/shop/parts/shop_entrances.h"
#include "engine/motion/animator.h"
#include "master/enums/shops.h"
#include "master/shop/shops.h"
#include "sound/se.h"
#include "state/economy/shop_info.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ExchangeListScreen, "ShopExchangeListController")

void ExchangeListScreen::Show() { StartTask(ShowShops()); }

Task ExchangeListScreen::ShowShops() {
  _shopInfoList = ShopCommon::AddFirstOpenShop(ShopCommon::FindOpenShops(EnumShopCategory::EXCHANGE, ""),
                                               EnumShopCategory::GEM_MEDAL, "");
  co_await LoadBanners();
  Get<Animator>()->SetTrigger("In");
}

Task ExchangeListScreen::LoadBanners() {
  auto paths = List<String>::Empty();
  for (auto& shop : _shopInfoList) paths.Add(BannerPathOf(*shop));
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  ShowBanners(sprites);
}

String ExchangeListScreen::BannerPathOf(const ShopInfo& shop) const {
  for (auto& row : MasterShop::Instance().GetListOrNone(shop.ShopCategoryId))
    if (row.ShopId == shop.ShopId && !row.ResourcePath.IsNullOrEmpty()) return row.ResourcePath;
  return _defaultBannerResourcePath;
}

void ExchangeListScreen::ShowBanners(const Array<Ref<Sprite>>& pictures) {
  for (int i = 0; i < _shopInfoList.Count(); ++i) {
    auto& banner = *_exchangeShopBanners.emplace_back(_bannerTemplate.Create(_listContent.get()));
    banner.OnClicked = Guard(this, [this, shop = _shopInfoList[i]] { StartTask(OpenShop(shop)); });
    banner.Set(_shopInfoList[i], pictures[i]);
  }
}

Task ExchangeListScreen::OpenShop(Ref<ShopInfo> shop) {
  using enum ShopMode;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto category = static_cast<EnumShopCategory>(shop->ShopCategoryId);
  if (category == EnumShopCategory::GEM_MEDAL)
    co_await ShopCommon::OpenShop(GEM, {.headerIconMode = EXCHANGE});
  else
    co_await ShopCommon::OpenShop(EXCHANGE, {.shopCategoryId = category, .shopId = shop->ShopId});
  for (auto& shown : _exchangeShopBanners) shown->RefreshNewMark();
}

}  // namespace velden
