#include "economy/exchange/exchange_modals.h"

#include "ui_parts/shop/exchange_thumbnail.h"

namespace velden {

VELDEN_COMPONENT(ShopExchangeConfirmationModalController)

void ShopExchangeConfirmationModalController::Initialize() {
  ShopBaseConfirmationModalController::Initialize();
  _confirmationModalType = CONFIRMATION_MODAL_TYPE::CONFIRMATION_MODAL_TYPE_EXCHANGE;
}

void ShopExchangeConfirmationModalController::WaitDispDoneSub(const ShopItem& item) {
  _itemNameText->text = item.DisplayName;
  Get<ShopExchangeThumbnail>()->Set(_item,
                                    ShopExchangeThumbnail::POSSESSION_DISP_TYPE_ENUM::POSSESSION_DISP_TYPE_NORMAL);
}

void ShopExchangeConfirmationModalController::UpdateDispItem(std::uint32_t amount) {
  Get<ShopExchangeThumbnail>()->ItemAmountUpdate(amount);
}

}  // namespace velden
