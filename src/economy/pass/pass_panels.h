// A special pass as a card, and the effects in force. The templates are in UI/Parts/Prefab.
#pragma once
#include "economy/pass/effect_row.h"
#include "economy/shop/parts/item_lines.h"
#include "state/economy/special_pass_common.h"

namespace velden {

enum class EnumSpecialPassUiType : std::int32_t;
struct MasterSpecialPassPassRecord;

// Formerly Package172Controller.
class PassCard : public Component {
 public:
  void ShowWithoutPass();  // what every player has
  void ShowSale(const Ref<CommonSpecialPassOnSales>& info, Action<> onPurchaseAction);
  void ShowHeld(const CommonSpecialPassActives& info);  // held, and no longer on sale
  void Created() override;

 private:
  enum LimitedTimeType { NONE, TERM, END_DATE };
  enum PriceAreaType { DEFAULT, SALE, WAIT_ADDITIONAL };
  enum PurchaseButtonType { NORMAL, ADDITIONAL, DISABLE };

  void SetPass(const MasterSpecialPassPassRecord& pass) const;
  void SetHead(EnumSpecialPassUiType type, const String& displayName, std::uint32_t validTermOfDay) const;
  void SetEffectList(const SpecialPassCommon::Contents& effectList) const;
  void HideTerm() const;
  void ShowTerm(std::uint32_t term) const;
  void ShowLastDay(std::uint64_t endAt) const;
  void SetStock(const CommonSpecialPassOnSales& info) const;
  void ShowSaleTimeLeft(const CommonSpecialPassOnSales& info);
  void ShowSaleAsEnded() const;
  void HidePrice() const;
  void ShowDaysToWait(std::uint32_t days) const;
  void ShowPrice(const MasterSpecialPassPassRecord& pass) const;
  void SetPurchaseButton(PurchaseButtonType type, Action<> onPurchaseAction);

  Layouts<GameObject> _blockSpecialPassObj{this, "_blockSpecialPassObj", 3};  // by EnumSpecialPassUiType
  Layout<TextElement> _displayNameText{this, "_displayNameText"}, _validTermOfDayText{this, "_validTermOfDayText"};
  Layouts<PassEffectRow> _effectController{this, "_effectController", PassEffectRow::KINDS};
  Layout<GameObject> _remainingStockObj{this, "_remainingStockObj"};
  Layout<TextElement> _remainingStockText{this, "_remainingStockObj"};
  Layouts<TextElement> _blockLimitedTime{this, "_blockLimitedTime", 3};
  Layout<GameObject> _blockRemainingSalesTime{this, "_blockRemainingSalesTime"};
  Layout<GameObject> _remainingSalesTimeEndObj{this, "_remainingSalesTimeEndObj"};
  Layout<TextElement> _remainingSalesTimeText{this, "_remainingSalesTimeText"};
  Layouts<GameObject> _blockPriceArea{this, "_blockPriceArea", 3};
  Layout<GameObject> _paidOrbsText{this, "_paidOrbsText"};
  Layout<GameObject> _freeOrbIcon{this, "_freeOrbIcon"}, _paidOrbIcon{this, "_paidOrbIcon"};
  Layout<TextElement> _priceNumText{this, "_priceNumText"}, _waitPurchaseText{this, "_waitPurchaseText"};
  Layouts<Button> _purchaseButton{this, "_purchaseButton", 3};
  Color _usualPriceColor;
  Action<> _onPurchaseAction;
};

// Formerly Package173Controller.
class PassEffectsPanel : public Component {
 public:
  void Set(const CommonSpecialPassEffects& info, const PassPresents& presentList) const;

 private:
  Layouts<PassEffectRow> _effectController{this, "_effectController", PassEffectRow::KINDS};
  Layout<ItemLine> _blockPresent{this, "_blockPresent"};
  Layout<GameObject> _blockPresentNothing{this, "_blockPresentNothing"};
};

}  // namespace velden
