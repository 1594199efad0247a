#include "economy/pass/special_pass_promotion_modal.h"

#include "api/home/home.h"
#include "basics/time_window.h"

namespace velden {

VELDEN_COMPONENT(SpecialPassPromotionModal, "SpecialPassPromotionModalController")

void SpecialPassPromotionModal::Initialize() {
  SpecialPassSeller::Initialize();
  OnClick(_orbPurchaseButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return OpenOrbShop();
  });
}

void SpecialPassPromotionModal::Open(const Ref<CommonSpecialPassOnSale>& sale, bool isExtension) {
  _sale = sale;
  _titleText->text = isExtension ? "特派パス継続購入受付中！" : "特派パス販売中！";
  _descriptionText->text = isExtension ? "特派パスの有効期限が近づいています。\n特典効果を延長しましょう！"
                                       : "特派パスの特典効果で効率UPしましょう！";
  ShowOffers();
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

// Each refresh creates the offers again. A pass that is no longer among them is shown as ended.
void SpecialPassPromotionModal::ShowOffers() {
  auto sale = SpecialPassCommon::FindSale(_sale->SpecialPassId);
  if (!sale) {
    sale = New<CommonSpecialPassOnSale>(*_sale);
    sale->EndAt = TimeWindow::Closed().end;
  }
  _sale = sale;
  ShowOrbs(/*withFreeOrbs=*/TakesFreeOrbs(*_sale));
  _passInfo->ShowSale(_sale, PurchaseActionOf(_sale));
}

}  // namespace velden
