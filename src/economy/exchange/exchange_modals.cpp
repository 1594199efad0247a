#include "economy/exchange/exchange_modals.h"

#include "api/home/home.h"
#include "economy/shop/parts/exchange_thumbnail.h"
#include "state/economy/special_pass_common.h"

namespace velden {

VELDEN_COMPONENT(ExchangeConfirmModal, "ShopExchangeConfirmationModalController")
VELDEN_COMPONENT(ExchangeFinishedModal, "ShopExchangeFinishModalController")

void ExchangeConfirmModal::Initialize() {
  ShopConfirmModal::Initialize();
  _deal = Deal::EXCHANGE;
}

void ExchangeConfirmModal::OpenForConversion(const String& headerText, const Ref<ShopItem>& item) {
  _deal = Deal::CONVERSION;
  _titleText->text = "変換確認";
  _confirmButton->label->text = "変換する";
  Open(headerText, item);
}

void ExchangeConfirmModal::ShowGoods(const ShopItem& item) {
  _itemNameText->text = item.DisplayName;
  Get<ShopExchangeThumbnail>()->Set(_item, ShopExchangeThumbnail::HeldTextStyle::FULL);
  Rate discount{SpecialPassCommon::EffectsInForce().ZuvePointDiscountRate};
  bool isDiscounted = item.Category() == EnumShopCategory::ZUVE && discount.value;
  _passInfo->gameObject().SetActive(isDiscounted);
  if (isDiscounted) _passInfo->ShowDiscount(discount.Percent());
}

void ExchangeConfirmModal::ShowAmount(std::uint32_t amount) { Get<ShopExchangeThumbnail>()->ShowAmount(amount); }

void ExchangeFinishedModal::ShowGoods(const ShopItem& item, std::uint32_t) {
  _itemLine->Set(item.Contents, 1, {}, /*isFullyGrown=*/false);
}

}  // namespace velden
