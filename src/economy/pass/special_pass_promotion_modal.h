// Offers one special pass when the player comes home. It closes by itself after a purchase.
#pragma once
#include "economy/pass/pass_panels.h"
#include "economy/pass/special_pass_seller.h"

namespace velden {

class SpecialPassPromotionModal : public SpecialPassSeller {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/SpecialPassPromotionModal";
  void Open(const Ref<CommonSpecialPassOnSale>& sale, bool isExtension);
  void Initialize() override;

 private:
  void ShowOffers() override;
  void OnSold() override { CloseByItself(); }

  Part<TextElement> _titleText{this, "_titleText"}, _descriptionText{this, "_descriptionText"};
  Part<PassCard> _passInfo{this, "_specialPassInfoController"};
  Part<Button> _orbPurchaseButton{this, "_orbPurchaseButton"};
  Ref<CommonSpecialPassOnSale> _sale;
};

}  // namespace velden
