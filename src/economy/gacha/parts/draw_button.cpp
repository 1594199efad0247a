#include "economy/gacha/parts/draw_button.h"

#include "economy/gacha/holdings.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "state/items_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaDrawButton)

void GachaDrawButton::SetOption(const Ref<DrawOption>& data) {
  _data = data;
  _nameText->text = data->_buttonName;
  SetBalloon();
  ShowPrice();
  _icon.Load(_paymentIconImage, ResourceCommon::GetItemIconPath(data->_paymentType, data->_paymentId));
}

bool GachaDrawButton::HasTickets() const {
  if (_data->_paymentType == EnumItemType::ORB) return true;
  if (_data->_paymentType != EnumItemType::GACHA_TICKET) {
    Log::Warning(UnsupportedPaymentWarning);
    return false;
  }
  auto* tickets = VeldenManager::state->items->itemDict.Find(EnumItemType::GACHA_TICKET);
  const std::uint32_t* held = tickets ? tickets->Find(_data->_paymentId) : nullptr;
  return held && std::cmp_greater_equal(*held, _data->_paymentNum);
}

void GachaDrawButton::SetBalloon() {
  bool hasComment = _data->_hasDrawsLeft && !_data->_commentText.IsNullOrEmpty();
  bool hasLimit = _data->_hasDrawsLeft && !_data->_leftText.IsNullOrEmpty() && !IsInTutorial();
  _turning.Stop();
  _newsBg->gameObject().SetActive(hasComment || hasLimit);
  if (!hasComment && !hasLimit) return;
  _newsBg->Play("Stay");
  ShowBalloon(hasComment ? DispType::NORMAL : DispType::REMAIN);
  if (hasComment && hasLimit) _turning = StartTask(TurnBalloon());
}

void GachaDrawButton::ShowBalloon(DispType type) const {
  _blockYellow->SetActive(type == DispType::REMAIN);
  _newsText->text = type == DispType::REMAIN ? _data->_limitText : _data->_commentText;
  _yellowText->text = _data->_leftText;
}

Task GachaDrawButton::TurnBalloon() {
  while (true) {
    for (DispType next : {DispType::REMAIN, DispType::NORMAL}) {
      co_await Seconds(TEXT_ANIM_DISP_TIME);
      _newsBg->Play("Out");
      while (_newsBg->IsIn("Out")) co_await NextFrame();
      ShowBalloon(next);
      _newsBg->Play("In");
      while (_newsBg->IsIn("In")) co_await NextFrame();
    }
  }
}

void GachaDrawButton::ShowPrice() const {
  bool isFree = _data->_paymentNum < 1;
  _freeCenterText->gameObject().SetActive(isFree);
  _paymentNumText->gameObject().SetActive(!isFree);
  _paymentItemNameText->gameObject().SetActive(!isFree);
  _badgeController->SetActive(isFree && _data->_hasDrawsLeft && !IsInTutorial() && HasTickets());
  _freeCenterText->text = "無料";
  _paymentNumText->text = ToText(_data->_paymentNum);
  if (isFree) return;

  if (_data->_paymentType == EnumItemType::GACHA_TICKET)
    _paymentItemNameText->text = "×";
  else if (_data->_paymentType == EnumItemType::ORB)
    _paymentItemNameText->text = _data->_paymentId == "2" ? "有償" : "";
  else
    Log::Warning(Format("指定アイテムタイプ{0}の読み込みが対応していません", static_cast<int>(_data->_paymentType)));
}

}  // namespace velden
