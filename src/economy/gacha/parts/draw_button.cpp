#include "economy/gacha/parts/draw_button.h"

#include "economy/gacha/holdings.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "state/economy/shop_item.h"
#include "state/items_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaDrawButton)

void GachaDrawButton::SetOption(const Ref<DrawOption>& option) {
  _option = option;
  _nameText->text = option->buttonName;
  SetBalloon();
  ShowPrice();
  _icon.Load(_paymentIconImage, ResourceCommon::GetItemIconPath(option->paymentType, option->paymentId));
}

bool GachaDrawButton::HasTickets() const {
  if (_option->paymentType == EnumItemType::ORB) return true;
  if (_option->paymentType != EnumItemType::GACHA_TICKET) {
    Log::Warning(UnsupportedPaymentWarning);
    return false;
  }
  auto* tickets = VeldenManager::state->items->amountsByType.Find(EnumItemType::GACHA_TICKET);
  const std::uint32_t* held = tickets ? tickets->Find(_option->paymentId) : nullptr;
  return held && std::cmp_greater_equal(*held, _option->price);
}

void GachaDrawButton::SetBalloon() {
  bool hasComment = _option->hasDrawsLeft && !_option->commentText.IsNullOrEmpty();
  bool hasLimit = _option->hasDrawsLeft && !_option->remainingText.IsNullOrEmpty() && !IsInTutorial();
  _turning.Stop();
  _balloon->gameObject().SetActive(hasComment || hasLimit);
  if (!hasComment && !hasLimit) return;
  _balloon->Play("Stay");
  ShowBalloon(hasComment ? BalloonText::COMMENT : BalloonText::LIMIT);
  if (hasComment && hasLimit) _turning = StartTask(TurnBalloon());
}

void GachaDrawButton::ShowBalloon(BalloonText type) const {
  _drawsLeftBlock->SetActive(type == BalloonText::LIMIT);
  _newsText->text = type == BalloonText::LIMIT ? _option->limitText : _option->commentText;
  _drawsLeftText->text = _option->remainingText;
}

Task GachaDrawButton::TurnBalloon() {
  while (true) {
    for (BalloonText next : {BalloonText::LIMIT, BalloonText::COMMENT}) {
      co_await Seconds(SecondsPerText);
      _balloon->Play("Out");
      while (_balloon->IsIn("Out")) co_await NextFrame();
      ShowBalloon(next);
      _balloon->Play("In");
      while (_balloon->IsIn("In")) co_await NextFrame();
    }
  }
}

void GachaDrawButton::ShowPrice() const {
  bool isFree = _option->price < 1;
  _freeCenterText->gameObject().SetActive(isFree);
  _paymentNumText->gameObject().SetActive(!isFree);
  _paymentItemNameText->gameObject().SetActive(!isFree);
  _freeDrawBadge->SetActive(isFree && _option->hasDrawsLeft && !IsInTutorial() && HasTickets());
  _freeCenterText->text = "無料";
  _paymentNumText->text = ToText(_option->price);
  if (isFree) return;

  if (_option->paymentType == EnumItemType::GACHA_TICKET)
    _paymentItemNameText->text = "×";
  else if (_option->paymentType == EnumItemType::ORB)
    _paymentItemNameText->text = _option->paymentId == ShopPrice::PaidOrbsId ? "有償" : "";
  else
    Log::Warning(Format("指定アイテムタイプ{0}の読み込みが対応していません", static_cast<int>(_option->paymentType)));
}

}  // namespace velden
