#include "economy/pass/pass_panels.h"

#include "api/home/home.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "economy/pass/special_pass_sale.h"
#include "engine/ui/theme.h"
#include "frame/kit/each_second.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"

namespace velden {

VELDEN_COMPONENT(PassCard)
VELDEN_COMPONENT(PassEffectsPanel)

namespace {

using PassEffect = EnumSpecialPassEffectType;

GameObject& ObjectOf(GameObject& object) { return object; }
GameObject& ObjectOf(Component& component) { return component.gameObject(); }

template <class Part>
void ShowOnly(const Layouts<Part>& parts, int shown) {
  for (int i = 0; i < parts.Count(); ++i) ObjectOf(*parts[i]).SetActive(i == shown);
}

bool IsSoldOut(const CommonSpecialPassOnSales& info) { return info.IsStockLimit && !info.Stock; }

// All rows but the first, which is the presents'.
void SetEffectRows(const Layouts<PassEffectRow>& rows, const CommonSpecialPassEffects& effects) {
  if (effects.IsSkipInfinity)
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
  for (auto& button : _purchaseButton)
    OnClick(button, [this] {
      if (_onPurchaseAction) _onPurchaseAction();
    });
}

void PassCard::ShowWithoutPass() {
  SetHead(EnumSpecialPassUiType::NONE, "基本効果", 0);
  SetEffectList(SpecialPassCommon::ContentsWithoutPass());
  HideTerm();
  _remainingStockObj->SetActive(false);
  _blockRemainingSalesTime->SetActive(false);
  EachSecond(*this, {});
  HidePrice();
  SetPurchaseButton(DISABLE, {});
}

void PassCard::ShowSale(const Ref<CommonSpecialPassOnSales>& info, Action<> onPurchaseAction) {
  if (!info || !IsId(info->SpecialPassId)) return;
  auto pass = MasterSpecialPassPass::Instance().Find(info->SpecialPassId);
  if (!pass) return;
  SetPass(*pass);
  Ref<CommonSpecialPassActives> held = SpecialPassCommon::FindActive(pass->Id);
  if (held)
    ShowLastDay(held->End);
  else
    ShowTerm(pass->ValidTermOfDay);
  SetStock(*info);
  if (info->DaysUntilBuyable)
    ShowDaysToWait(info->DaysUntilBuyable);
  else
    ShowPrice(*pass);
  bool isBarred = IsSoldOut(*info) || (held && info->DaysUntilBuyable);
  SetPurchaseButton(isBarred ? DISABLE : held ? ADDITIONAL : NORMAL, std::move(onPurchaseAction));
  ShowSaleTimeLeft(*info);
}

void PassCard::ShowHeld(const CommonSpecialPassActives& info) {
  auto pass = MasterSpecialPassPass::Instance().Find(info.SpecialPassId);
  if (!pass) return;
  SetPass(*pass);
  ShowLastDay(info.End);
  _remainingStockObj->SetActive(false);
  EachSecond(*this, {});
  ShowSaleAsEnded();
  ShowPrice(*pass);
  SetPurchaseButton(DISABLE, {});
}

void PassCard::SetPass(const MasterSpecialPassPassRecord& pass) const {
  SetHead(static_cast<EnumSpecialPassUiType>(pass.UiType), pass.DisplayName, pass.ValidTermOfDay);
  auto contents = SpecialPassCommon::ContentsOfPass(pass.Id);
  SetEffectList(contents);
  if (SpecialPassCommon::EffectsOf(contents).MaxSkipCount) _effectController[1]->CallSkipsExtra();
}

void PassCard::SetHead(EnumSpecialPassUiType type, const String& displayName, std::uint32_t validTermOfDay) const {
  ShowOnly(_blockSpecialPassObj, static_cast<int>(type));
  _displayNameText->text = displayName;
  _validTermOfDayText->text = Format(" [ {0}日間 ] ", validTermOfDay);
  _validTermOfDayText->gameObject().SetActive(validTermOfDay != 0);
}

void PassCard::SetEffectList(const SpecialPassCommon::Contents& effectList) const {
  _effectController[0]->SetEveryDayPresent(SpecialPassCommon::PresentsOf(effectList));
  SetEffectRows(_effectController, SpecialPassCommon::EffectsOf(effectList));
}

void PassCard::HideTerm() const { ShowOnly(_blockLimitedTime, NONE); }

void PassCard::ShowTerm(std::uint32_t term) const {
  ShowOnly(_blockLimitedTime, TERM);
  _blockLimitedTime[TERM]->text = Format("購入日を含めた{0}日間", term);
}

void PassCard::ShowLastDay(std::uint64_t endAt) const {
  ShowOnly(_blockLimitedTime, END_DATE);
  _blockLimitedTime[END_DATE]->text = SpecialPassCommon::UntilText(endAt);
}

void PassCard::SetStock(const CommonSpecialPassOnSales& info) const {
  _remainingStockObj->SetActive(info.IsStockLimit);
  _remainingStockText->text = info.Stock ? Format("あと{0}個", info.Stock) : "購入済み";
}

void PassCard::ShowSaleTimeLeft(const CommonSpecialPassOnSales& info) {
  _remainingSalesTimeText->gameObject().SetActive(true);
  _remainingSalesTimeEndObj->SetActive(false);
  EachSecond(*this, [this, end = IsSoldOut(info) ? 0 : info.EndAt] {
    if (TimeWindow{.end = end}.HasEnded(Utility::GetServerTimeNow())) {
      ShowSaleAsEnded();
      return SetPurchaseButton(DISABLE, {});
    }
    String timeLeft = Utility::RemainingTimeText(end);
    _blockRemainingSalesTime->SetActive(!timeLeft.IsNullOrEmpty());
    _remainingSalesTimeText->text = "販売終了まで" + timeLeft;
  });
}

void PassCard::ShowSaleAsEnded() const {
  _blockRemainingSalesTime->SetActive(true);
  _remainingSalesTimeText->gameObject().SetActive(false);
  _remainingSalesTimeEndObj->SetActive(true);
}

void PassCard::HidePrice() const { ShowOnly(_blockPriceArea, DEFAULT); }

void PassCard::ShowDaysToWait(std::uint32_t days) const {
  ShowOnly(_blockPriceArea, WAIT_ADDITIONAL);
  _waitPurchaseText->text = Format("{0}日後に追加購入可能", days);
}

void PassCard::ShowPrice(const MasterSpecialPassPassRecord& pass) const {
  ShowOnly(_blockPriceArea, SALE);
  bool takesPaidOrbs = static_cast<EnumOrbType>(pass.PaymentId) == EnumOrbType::PAY;
  _paidOrbsText->SetActive(takesPaidOrbs);
  _paidOrbIcon->SetActive(takesPaidOrbs);
  _freeOrbIcon->SetActive(!takesPaidOrbs);
  _priceNumText->text = ToText(pass.PaymentAmountNum);
  _priceNumText->color = OrbsFor(pass) < pass.PaymentAmountNum ? theme::Crimson : _usualPriceColor;
}

void PassCard::SetPurchaseButton(PurchaseButtonType type, Action<> onPurchaseAction) {
  ShowOnly(_purchaseButton, type);
  _onPurchaseAction = std::move(onPurchaseAction);
}

void PassEffectsPanel::Set(const CommonSpecialPassEffects& info, const PassPresents& presentList) const {
  _effectController[0]->gameObject().SetActive(false);
  SetEffectRows(_effectController, info);
  _blockPresent->gameObject().SetActive(presentList.Count() > 0);
  _blockPresentNothing->SetActive(presentList.Count() == 0);
  _blockPresent->Set(presentList);
}

}  // namespace velden
