#include "economy/pass/pass_panels.h"

#include "api/home/home.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "engine/ui/theme.h"
#include "frame/kit/each_second.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"
#include "state/holdings.h"

namespace velden {

VELDEN_COMPONENT(PassCard)
VELDEN_COMPONENT(PassEffectsPanel)

namespace {

using PassEffect = EnumSpecialPassEffectType;

GameObject& ObjectOf(GameObject& object) { return object; }
GameObject& ObjectOf(Component& component) { return component.gameObject(); }

template <class Part>
void ShowOnly(const PartList<Part>& parts, int shown) {
  for (int i = 0; i < parts.Count(); ++i) ObjectOf(*parts[i]).SetActive(i == shown);
}

bool IsSoldOut(const CommonSpecialPassOnSale& sale) { return sale.IsStockLimited && !sale.Stock; }

// All rows but the first, which is the presents'.
void SetEffectRows(const PartList<PassEffectRow>& rows, const CommonSpecialPassEffects& effects) {
  if (effects.HasUnlimitedSkips)
    rows[1]->SetEffect(PassEffect::QUEST_SKIP_NO_LIMIT, 1);
  else
    rows[1]->SetEffect(PassEffect::QUEST_SKIP_NUM_ADD, effects.MaxSkipCount);
  rows[2]->SetEffect(PassEffect::REWARD_UP, effects.RewardRate);
  rows[3]->SetEffect(PassEffect::PROFICIENCY_UP, effects.ProficiencyRate);
  rows[4]->SetEffect(PassEffect::ZUVE_POINT_SHOP_DISCOUNT, effects.ZuvePointDiscountRate);
}

}  // namespace

void PassCard::Created() {
  _usualPriceColor = _priceNumText->color;
  for (auto& button : _purchaseButtons)
    OnClick(button, [this] {
      if (_onPurchaseAction) _onPurchaseAction();
    });
}

void PassCard::ShowWithoutPass() {
  SetHead(EnumSpecialPassUiType::NONE, "基本効果", 0);
  SetEffectList(SpecialPassCommon::ContentsWithoutPass());
  HideTerm();
  _remainingStockBlock->SetActive(false);
  _remainingSalesTimeBlock->SetActive(false);
  EachSecond(*this, {});
  HidePrice();
  SetPurchaseButton(DISABLED, {});
}

void PassCard::ShowSale(const Ref<CommonSpecialPassOnSale>& sale, Action<> onPurchaseAction) {
  if (!sale || !IsId(sale->SpecialPassId)) return;
  auto pass = MasterSpecialPassPass::Instance().Find(sale->SpecialPassId);
  if (!pass) return;
  SetPass(*pass);
  Ref<CommonActiveSpecialPass> held = SpecialPassCommon::FindActive(pass->Id);
  if (held)
    ShowLastDay(held->End);
  else
    ShowTerm(pass->ValidDays);
  SetStock(*sale);
  if (sale->DaysUntilBuyable)
    ShowDaysToWait(sale->DaysUntilBuyable);
  else
    ShowPrice(*pass);
  bool isBarred = IsSoldOut(*sale) || (held && sale->DaysUntilBuyable);
  SetPurchaseButton(isBarred ? DISABLED : held ? ADDITIONAL : NORMAL, std::move(onPurchaseAction));
  ShowSaleTimeLeft(*sale);
}

void PassCard::ShowHeld(const CommonActiveSpecialPass& held) {
  auto pass = MasterSpecialPassPass::Instance().Find(held.SpecialPassId);
  if (!pass) return;
  SetPass(*pass);
  ShowLastDay(held.End);
  _remainingStockBlock->SetActive(false);
  EachSecond(*this, {});
  ShowSaleAsEnded();
  ShowPrice(*pass);
  SetPurchaseButton(DISABLED, {});
}

void PassCard::SetPass(const MasterSpecialPassPassRecord& pass) const {
  SetHead(static_cast<EnumSpecialPassUiType>(pass.UiType), pass.DisplayName, pass.ValidDays);
  auto contents = SpecialPassCommon::ContentsOfPass(pass.Id);
  SetEffectList(contents);
  if (SpecialPassCommon::EffectsOf(contents).MaxSkipCount) _effectRows[1]->LabelSkipsAsExtra();
}

void PassCard::SetHead(EnumSpecialPassUiType type, const String& displayName, std::uint32_t validDays) const {
  ShowOnly(_pictures, static_cast<int>(type));
  _displayNameText->text = displayName;
  _validTermOfDayText->text = Format(" [ {0}日間 ] ", validDays);
  _validTermOfDayText->gameObject().SetActive(validDays != 0);
}

void PassCard::SetEffectList(const SpecialPassCommon::Contents& effectList) const {
  _effectRows[0]->SetEveryDayPresent(SpecialPassCommon::PresentsOf(effectList));
  SetEffectRows(_effectRows, SpecialPassCommon::EffectsOf(effectList));
}

void PassCard::HideTerm() const { ShowOnly(_limitedTimeTexts, NONE); }

void PassCard::ShowTerm(std::uint32_t term) const {
  ShowOnly(_limitedTimeTexts, TERM);
  _limitedTimeTexts[TERM]->text = Format("購入日を含めた{0}日間", term);
}

void PassCard::ShowLastDay(std::uint64_t endAt) const {
  ShowOnly(_limitedTimeTexts, END_DATE);
  _limitedTimeTexts[END_DATE]->text = SpecialPassCommon::UntilText(endAt);
}

void PassCard::SetStock(const CommonSpecialPassOnSale& sale) const {
  _remainingStockBlock->SetActive(sale.IsStockLimited);
  _remainingStockText->text = sale.Stock ? Format("あと{0}個", sale.Stock) : "購入済み";
}

void PassCard::ShowSaleTimeLeft(const CommonSpecialPassOnSale& sale) {
  _remainingSalesTimeText->gameObject().SetActive(true);
  _saleEndedNote->SetActive(false);
  EachSecond(*this, [this, end = IsSoldOut(sale) ? 0 : sale.EndAt] {
    if (TimeWindow{.end = end}.HasEnded(Utility::GetServerTimeNow())) {
      ShowSaleAsEnded();
      return SetPurchaseButton(DISABLED, {});
    }
    String timeLeft = Utility::RemainingTimeText(end);
    _remainingSalesTimeBlock->SetActive(!timeLeft.IsNullOrEmpty());
    _remainingSalesTimeText->text = "販売終了まで" + timeLeft;
  });
}

void PassCard::ShowSaleAsEnded() const {
  _remainingSalesTimeBlock->SetActive(true);
  _remainingSalesTimeText->gameObject().SetActive(false);
  _saleEndedNote->SetActive(true);
}

void PassCard::HidePrice() const { ShowOnly(_priceBlocks, DEFAULT); }

void PassCard::ShowDaysToWait(std::uint32_t days) const {
  ShowOnly(_priceBlocks, DAYS_TO_WAIT);
  _waitPurchaseText->text = Format("{0}日後に追加購入可能", days);
}

void PassCard::ShowPrice(const MasterSpecialPassPassRecord& pass) const {
  ShowOnly(_priceBlocks, SALE);
  bool takesPaidOrbs = static_cast<EnumOrbType>(pass.PaymentId) == EnumOrbType::PAY;
  _paidOrbsText->SetActive(takesPaidOrbs);
  _paidOrbIcon->SetActive(takesPaidOrbs);
  _freeOrbIcon->SetActive(!takesPaidOrbs);
  _priceNumText->text = ToText(pass.OrbPrice);
  _priceNumText->color = Holdings::OrbsFor(ToText(pass.PaymentId)) < pass.OrbPrice ? theme::Crimson : _usualPriceColor;
}

void PassCard::SetPurchaseButton(PurchaseButtonType type, Action<> onPurchaseAction) {
  ShowOnly(_purchaseButtons, type);
  _onPurchaseAction = std::move(onPurchaseAction);
}

void PassEffectsPanel::Set(const CommonSpecialPassEffects& effects, const PassPresents& presentList) const {
  _effectRows[0]->gameObject().SetActive(false);
  SetEffectRows(_effectRows, effects);
  _presentBlock->gameObject().SetActive(presentList.Count() > 0);
  _noPresentsNote->SetActive(presentList.Count() == 0);
  _presentBlock->Set(presentList);
}

}  // namespace velden
