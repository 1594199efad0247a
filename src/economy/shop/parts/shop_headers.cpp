#include "economy/shop/parts/shop_headers.h"

#include "economy/pass/special_pass_sale.h"
#include "economy/shop/shop_common.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ShopCurrencyAmount, "ShopMaterial")
VELDEN_COMPONENT(SpecialPassBar, "ZuvePointBar")

void ShopCurrencyAmount::Initialize() {
  OnClick(_detailButton, [this] {
    if (OnDetailButtonClick) OnDetailButtonClick();
  });
  Hide();
}

void ShopCurrencyAmount::Set(EnumItemType itemType, const String& itemId, std::int32_t itemAmount,
                             const String& information) const {
  if (!information.IsNullOrEmpty()) {
    _informationText->text = information;
    _informationText->gameObject().SetActive(true);
  }
  _heldAmount->Set(itemType, itemId, itemAmount, true);
}

void ShopCurrencyAmount::ShowHeld(EnumItemType itemType, const String& itemId) const {
  std::uint32_t held = ShopCommon::HeldCount(itemType, itemId, /*countsAllOrbs=*/false);
  Show();
  Set(itemType, itemId, static_cast<std::int32_t>(held), "");
}

void SpecialPassBar::ShowDiscount(const String& percent) const {
  _zuvePointDiscountRateBlock->SetActive(true);
  _specialPassPromotionBlock->SetActive(false);
  _discountRateText->text = percent + "%";
}

void SpecialPassBar::OfferSpecialPass() {
  _zuvePointDiscountRateBlock->SetActive(false);
  _specialPassPromotionBlock->SetActive(true);
  _promotionButton->onClick.Clear();
  OnClick(_promotionButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return OpenSpecialPassSale();
  });
}

}  // namespace velden
