#include "economy/exchange/shop_screen.h"

#include "economy/shop/shop_main_modal.h"
#include "frame/screens/sub_screen.h"

namespace velden {

Task ShopScreen::OpenShop(EnumShopCategory category, String shopId) {
  SubScreen<ShopMainModalController> modal(ShopMainModalController::PREFAB);
  modal->SetHeaderSprite(_headerSprite);
  if (category == EnumShopCategory::GEM_MEDAL)
    modal->Set(ShopCommon::SHOP_MODE::GEM, category, ShopCommon::ALL_SHOP_ID, {});
  else
    modal->Set(ShopCommon::SHOP_MODE::EXCHANGE, category, shopId, {});
  co_await modal.Closed();
}

}  // namespace velden
