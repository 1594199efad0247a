// The parts above a shop's list. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "roster/views/parts/amounts.h"

namespace velden {

// How much of the shop's currency the player holds. Hidden until Show.
class ShopCurrencyAmount : public ScreenController {
 public:
  Action<> OnDetailButtonClick;

  void Set(EnumItemType itemType, const String& itemId, std::int32_t itemAmount, const String& information) const;
  void ShowHeld(EnumItemType itemType, const String& itemId) const;  // shows free and paid orbs separately
  void Show() const { gameObject().SetActive(true); }
  void Hide() const { gameObject().SetActive(false); }
  void Initialize() override;

 private:
  Part<HeldAmount> _heldAmount{this, "_partsController"};
  Part<TextElement> _informationText{this, "_txtInformation"};
  Part<Button> _detailButton{this, "_buttonDetail"};
};

// A special pass's discount, or a link to buy such a pass.
class SpecialPassBar : public Component {
 public:
  void ShowDiscount(const String& percent) const;
  void OfferSpecialPass();

 private:
  Part<GameObject> _zuvePointDiscountRateBlock{this, "_blockZuvePointDiscountRate"};
  Part<TextElement> _discountRateText{this, "_discountRateText"};
  Part<GameObject> _specialPassPromotionBlock{this, "_blockSpecialPassPromotion"};
  Part<Button> _promotionButton{this, "_promotionButton"};
};

}  // namespace velden
