// A special pass as a card, and the active effects. The templates are in UI/Parts/Prefab.
#pragma once
#include "economy/pass/effect_row.h"
#include "economy/shop/parts/item_lines.h"
#include "state/economy/special_pass_common.h"

namespace velden {

enum class EnumSpecialPassUiType : std::int32_t;
struct MasterSpecialPassPassRecord;

class PassCard : public Component {
 public:
  void ShowWithoutPass();  // what every player has
  void ShowSale(const Ref<CommonSpecialPassOnSale>& sale, Action<> onPurchaseAction);
  void ShowHeld(const CommonActiveSpecialPass& held);  // held, and no longer on sale
  void Created() override;

 private:
  enum TermText { NONE, TERM, END_DATE };
  enum PriceAreaType { DEFAULT, SALE, DAYS_TO_WAIT };
  enum PurchaseButtonType { NORMAL, ADDITIONAL, DISABLED };

  void SetPass(const MasterSpecialPassPassRecord& pass) const;
  void SetHead(EnumSpecialPassUiType type, const String& displayName, std::uint32_t validDays) const;
  void SetEffectList(const SpecialPassCommon::Contents& effectList) const;
  void HideTerm() const;
  void ShowTerm(std::uint32_t term) const;
  void ShowLastDay(std::uint64_t endAt) const;
  void SetStock(const CommonSpecialPassOnSale& sale) const;
  void ShowSaleTimeLeft(const CommonSpecialPassOnSale& sale);
  void ShowSaleAsEnded() const;
  void HidePrice() const;
  void ShowDaysToWait(std::uint32_t days) const;
  void ShowPrice(const MasterSpecialPassPassRecord& pass) const;
  void SetPurchaseButton(PurchaseButtonType type, Action<> onPurchaseAction);

  PartList<GameObject> _pictures{this, "_blockSpecialPassObj", 3};  // by EnumSpecialPassUiType
  Part<TextElement> _displayNameText{this, "_displayNameText"}, _validTermOfDayText{this, "_validTermOfDayText"};
  PartList<PassEffectRow> _effectRows{this, "_effectController", PassEffectRow::BenefitCount};
  Part<GameObject> _remainingStockBlock{this, "_remainingStockObj"};
  Part<TextElement> _remainingStockText{this, "_remainingStockObj"};
  PartList<TextElement> _limitedTimeTexts{this, "_blockLimitedTime", 3};
  Part<GameObject> _remainingSalesTimeBlock{this, "_blockRemainingSalesTime"};
  Part<GameObject> _saleEndedNote{this, "_remainingSalesTimeEndObj"};
  Part<TextElement> _remainingSalesTimeText{this, "_remainingSalesTimeText"};
  PartList<GameObject> _priceBlocks{this, "_blockPriceArea", 3};
  Part<GameObject> _paidOrbsText{this, "_chargeText"};
  Part<GameObject> _freeOrbIcon{this, "_freeOrbIcon"}, _paidOrbIcon{this, "_paidOrbIcon"};
  Part<TextElement> _priceNumText{this, "_priceNumText"}, _waitPurchaseText{this, "_waitPurchaseText"};
  PartList<Button> _purchaseButtons{this, "_purchaseButton", 3};
  Color _usualPriceColor;
  Action<> _onPurchaseAction;
};

class PassEffectsPanel : public Component {
 public:
  void Set(const CommonSpecialPassEffects& effects, const PassPresents& presentList) const;

 private:
  PartList<PassEffectRow> _effectRows{this, "_effectController", PassEffectRow::BenefitCount};
  Part<ItemLine> _presentBlock{this, "_blockPresent"};
  Part<GameObject> _noPresentsNote{this, "_blockPresentNothing"};
};

}  // namespace velden
