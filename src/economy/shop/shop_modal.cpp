#include "economy/shop/shop_modal.h"

#include "frame/platform/web_view_manager.h"

namespace velden {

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

void ShopModal::CloseByButton() {
  if (std::exchange(_isClosing, true)) return;
  _block.emplace();
  OnCanceled();
  ModalWindow::CloseByButton();
}

void ShopModal::BindLegalNotice(Ptr<Button> button) {
  OnClick(button, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    WebViewManager::Instance()->ShowPage(WebPageKind::URL_TRADE_LAW);
  });
}

}  // namespace velden
