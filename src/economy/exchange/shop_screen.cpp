#include "economy/exchange/shop_screen.h"

#include "economy/shop/shop_main_modal.h"

namespace velden {

void ShopScreen::Begin(std::int32_t order) { Get<Canvas>()->sortingOrder = order + 1; }

std::int32_t ShopScreen::Order() const { return Get<Canvas>()->sortingOrder; }

void ShopScreen::OpenShop(EnumShopCategory category, const String& shopId, Action<> onClosed) const {
  auto* modal = Templates::Create<ShopMainModalController>(ShopMainModalController::PREFAB);
  modal->SetHeaderSprite(_headerSprite);
  modal->OnDestroyAction = std::move(onClosed);
  if (category == EnumShopCategory::GEM_MEDAL)
    modal->Set(Order(), ShopCommon::SHOP_MODE::GEM, category, ShopCommon::ALL_SHOP_ID, {});
  else
    modal->Set(Order(), ShopCommon::SHOP_MODE::EXCHANGE, category, shopId, {});
}

}  // namespace velden
