#include "economy/gacha/parts/draw_button.h"

#include "economy/gacha/holdings.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "state/items_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaDrawButton)

void GachaDrawButton::SetOption(const Ref<DrawOption>& option) {
  _option = option;
  _nameText->text = option->_buttonName;
  SetBalloon();
  ShowPrice();
  _icon.Load(_paymentIconImage, ResourceCommon::GetItemIconPath(option->_paymentType, option->_paymentId));
}

bool GachaDrawButton::HasTickets() const {
  if (_option->_paymentType == EnumItemType::ORB) return true;
  if (_option->_paymentType != EnumItemType::GACHA_TICKET) {
    Log::Warning(UnsupportedPaymentWarning);
    return false;
  }
  auto* tickets = VeldenManager::state->items->itemDict.Find(EnumItemType::GACHA_TICKET);
  const std::uint32_t* held = tickets ? tickets->Find(_option->_paymentId) : nullptr;
  return held && std::cmp_greater_equal(*held, _option->_price);
}

void GachaDrawButton::SetBalloon() {
  bool hasComment = _option->_hasDrawsLeft && !_option->_commentText.IsNullOrEmpty();
  bool hasLimit = _option->_hasDrawsLeft && !_option->_remainingText.IsNullOrEmpty() && !IsInTutorial();
  _turning.Stop();
  _newsBg->gameObject().SetActive(hasComment || hasLimit);
  if (!hasComment && !hasLimit) return;
  _newsBg->Play("Stay");
  ShowBalloon(hasComment ? BalloonText::COMMENT : BalloonText::LIMIT);
  if (hasComment && hasLimit) _turning = StartTask(TurnBalloon());
}

void GachaDrawButton::ShowBalloon(BalloonText type) const {
  _blockYellow->SetActive(type == BalloonText::LIMIT);
  _newsText->text = type == BalloonText::LIMIT ? _option->_limitText : _option->_commentText;
  _yellowText->text = _option->_remainingText;
}

Task GachaDrawButton::TurnBalloon() {
  while (true) {
    for (BalloonText next : {BalloonText::LIMIT, BalloonText::COMMENT}) {
      co_await Seconds(SecondsPerText);
      _newsBg->Play("Out");
      while (_newsBg->IsIn("Out")) co_await NextFrame();
      ShowBalloon(next);
      _newsBg->Play("In");
      while (_newsBg->IsIn("In")) co_await NextFrame();
    }
  }
}

void GachaDrawButton::ShowPrice() const {
  bool isFree = _option->_price < 1;
  _freeCenterText->gameObject().SetActive(isFree);
  _paymentNumText->gameObject().SetActive(!isFree);
  _paymentItemNameText->gameObject().SetActive(!isFree);
  _badgeController->SetActive(isFree && _option->_hasDrawsLeft && !IsInTutorial() && HasTickets());
  _freeCenterText->text = "無料";
  _paymentNumText->text = ToText(_option->_price);
  if (isFree) return;

  if (_option->_paymentType == EnumItemType::GACHA_TICKET)
    _paymentItemNameText->text = "×";
  else if (_option->_paymentType == EnumItemType::ORB)
    _paymentItemNameText->text = _option->_paymentId == "2" ? "有償" : "";
  else
    Log::Warning(Format("指定アイテムタイプ{0}の読み込みが対応していません", static_cast<int>(_option->_paymentType)));
}

}  // namespace velden
