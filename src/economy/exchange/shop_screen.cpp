#include "economy/exchange/shop_screen.h"

#include "economy/shop/shop_main_modal.h"

namespace velden {

void ShopScreen::OpenShop(EnumShopCategory category, const String& shopId, Action<> onClosed) const {
  auto* modal = Templates::Create<ShopMainModalController>(ShopMainModalController::PREFAB);
  modal->SetHeaderSprite(_headerSprite);
  modal->OnDestroyAction = std::move(onClosed);
  if (category == EnumShopCategory::GEM_MEDAL)
    modal->Set(ShopCommon::SHOP_MODE::GEM, category, ShopCommon::ALL_SHOP_ID, {});
  else
    modal->Set(ShopCommon::SHOP_MODE::EXCHANGE, category, shopId, {});
}

}  // namespace velden
