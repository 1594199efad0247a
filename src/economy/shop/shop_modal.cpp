#include "economy/shop/shop_modal.h"

#include "engine/ui/canvas.h"
#include "frame/menu/global_menu.h"
#include "frame/platform/web_view_manager.h"

namespace velden {

void ShopModal::Initialize() {
  SetCloseButtonAction([modal = Ptr<ShopModal>(this)] { return Close(modal); });
}

void ShopModal::OpenWith(std::int32_t se) {
  _block.emplace();
  PlaySe(se);
  ModalOpen();
}

void ShopModal::OnModalOpenAction() {
  if (!_isClosing) _block.reset();
}

void ShopModal::CloseByItself() {
  if (std::exchange(_isClosing, true)) return;
  _block.emplace();
  ModalClose();
}

Task ShopModal::Close(Ptr<ShopModal> modal) {
  if (!modal || std::exchange(modal->_isClosing, true)) co_return;
  modal->_block.emplace();
  modal->OnCanceled();
  modal->CloseWithSound();
  while (modal && modal->IsActive() && !modal->IsModalClose()) co_await NextFrame();
}

void ShopModal::BindSpecifiedCommercial(Ptr<Button> button) {
  OnClick(button, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    WebViewManager::Instance()->RequestWebView(WebViewManager::URLType::URL_SCTL);
  });
}

}  // namespace velden
