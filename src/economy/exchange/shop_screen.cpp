#include "economy/exchange/shop_screen.h"

#include "economy/shop/shop_main_modal.h"
#include "home/menu/global_menu.h"

namespace velden {

void ShopScreen::Begin() {
  GlobalMenuController::PushBackFunc([screen = Ptr<ShopScreen>(this)] { return OnBackButton(screen); });
}

Task ShopScreen::OnBackButton(Ptr<ShopScreen> screen) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (screen) screen->gameObject().Destroy();
  co_return;
}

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
