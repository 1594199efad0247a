// Buying a special pass: the question with its price and its last day, and the fanfare after it.
#pragma once
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"

namespace velden {

struct MasterSpecialPassPassRecord;

// It can't be closed before its animation ends.
class SpecialPassBoughtModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopSpecialPassPurchaseCompleteModal";
  void Open(const MasterSpecialPassPassRecord& pass);

 private:
  Task Celebrate();

  Part<TextElement> _specialPassNameText{this, "_specialPassNameText"};
  Part<Animator> _purchaseCompleteAnimator{this, "_purchaseCompleteAnimator"};
};

class SpecialPassPurchaseModal : public ShopModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopSpecialPassPurchaseConfirmationModal";
  Ref<bool> result = New<bool>(false);  // true: the pass was bought

  void Open(const Ref<MasterSpecialPassPassRecord>& pass);
  void Initialize() override;

 private:
  void ShowTerm() const;
  void ShowPrice() const;
  std::uint64_t HeldUntil() const;  // 0: the player doesn't have this pass
  Task OnPurchaseButtonClicked();

  Part<TextElement> _specialPassNameText{this, "_specialPassNameText"};
  Part<GameObject> _expirationDateBlock{this, "_blockExpirationDate"};
  Part<TextElement> _expirationDateText{this, "_expirationDateText"}, _attentionText{this, "_attentionText"};
  Part<GameObject> _extendedExpirationBlock{this, "_blockExpirationDateExt"};
  Part<TextElement> _expirationDateTextBefore{this, "_expirationDateTextBefore"};
  Part<TextElement> _expirationDateTextAfter{this, "_expirationDateTextAfter"};
  Part<GameObject> _zuvePointBlock{this, "_blockZuvePoint"}, _paidOrbsNote{this, "_chargeOrbText"};
  Part<TextElement> _zuvePointAmountText{this, "_zuvePointAmountText"};
  Part<TextElement> _orbNumText{this, "_orbNumText"}, _orbsLeftText{this, "_orbDiffNumText"};
  Part<Button> _purchaseButton{this, "_purchaseButton"};
  Ref<MasterSpecialPassPassRecord> _pass;
};

}  // namespace velden
