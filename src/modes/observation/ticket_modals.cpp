#include "modes/observation/ticket_modals.h"

#include "api/shop/shop.h"
#include "sound/se.h"
#include "state/modes/observation_utility.h"

namespace velden {

VELDEN_COMPONENT(ObservationTicketUseModal, "ObservationTicketUseModalController")
VELDEN_COMPONENT(ObservationTicketsUsedModal, "ObservationTicketUseCompleteModalController")

namespace {

using Labels = ObservationUtility::Labels;

String TimeAfter(std::uint32_t secondsLeft, std::uint32_t tickets) {
  return ObservationUtility::TimeLeftText(secondsLeft, tickets, Labels::Back);
}

}  // namespace

void ObservationTicketUseModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_useButton, &ObservationTicketUseModal::UseTickets);
}

void ObservationTicketUseModal::Open(std::uint32_t secondsLeft, bool isAway) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _secondsLeft = secondsLeft;
  _heldTickets = ObservationUtility::HeldTickets();
  _titleText->text = isAway ? Labels::AwayTitle : Labels::SendTitle;
  _useButton->label->text = isAway ? Labels::Shorten : Labels::Send;
  _useButton->interactable = _heldTickets > 0;
  ShowTimeSaved();
  ShowTicketsLeft();
  ShowHint(isAway);
  SetupSlider();
  ModalOpen();
}

std::uint32_t ObservationTicketUseModal::MostTickets(std::uint32_t secondsLeft) {
  std::uint32_t secondsPerTicket = ObservationUtility::HoursPerTicket() * 3600;
  std::uint32_t needed = secondsPerTicket ? (secondsLeft + secondsPerTicket - 1) / secondsPerTicket : secondsLeft > 0;
  return std::min(needed, ObservationUtility::HeldTickets());
}

void ObservationTicketUseModal::ShowTimeSaved() const {
  bool hasTickets = _heldTickets > 0;
  _observeTimeNow->gameObject().SetActive(hasTickets);
  _observeTimeArrow->SetActive(hasTickets);
  _observeTimeNow->text = TimeAfter(_secondsLeft, 0);
  _observeTimeAfter->text = TimeAfter(_secondsLeft, hasTickets ? _tickets : 0);
  if (!hasTickets) _observeTimeAfter->color = _observeTimeNow->color;
}

void ObservationTicketUseModal::ShowTicketsLeft() const {
  bool hasTickets = _heldTickets > 0;
  _itemAmountNow->gameObject().SetActive(hasTickets);
  _itemAmountArrow->SetActive(hasTickets);
  _itemAmountNow->text = ToText(_heldTickets);
  _itemAmountAfter->text = ToText(hasTickets ? _heldTickets - _tickets : 0);
  if (!hasTickets) _itemAmountAfter->color = _itemAmountNow->color;
}

void ObservationTicketUseModal::ShowHint(bool isAway) const {
  const char* note = "※チケットは派遣した後からでも使えます。";
  if (isAway) note = "※残り１時間に満たない場合でも、\n時短チケットを１枚分消費します。";
  if (!_heldTickets) note = "※時短チケットはイベント報酬や\nクエストオーダーなどで入手できます。";
  _informationText->text = Format(
      "観測隊派遣時短チケットを使用すると、\nより短い時間で観測隊を帰還させられます。\n<color=stressed>{0}</color>",
      note);
}

void ObservationTicketUseModal::SetupSlider() {
  _noTicketsNote->SetActive(!_heldTickets);
  _quantitySelector->gameObject().SetActive(_heldTickets > 0);
  if (!_heldTickets) return;
  std::uint32_t most = MostTickets(_secondsLeft);
  _quantitySelector->Set(1, most, most, [this](std::uint32_t tickets) { SetTickets(tickets); });
}

void ObservationTicketUseModal::SetTickets(std::uint32_t tickets) {
  _tickets = tickets;
  ShowTimeSaved();
  ShowTicketsLeft();
}

void ObservationTicketUseModal::UseTickets() {
  if (std::exchange(_isAccepted, true)) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = _tickets;
  CloseByButton();
}

// Also after tickets were used, and then without the sound of a cancel.
void ObservationTicketUseModal::CloseByButton() {
  if (!_isAccepted) PlaySe(Se::SND_SYSTEM_CANCEL);
  _closeButton->interactable = _useButton->interactable = false;
  ModalClose();
}

void ObservationTicketsUsedModal::Open(std::uint32_t secondsLeft, std::uint32_t tickets) {
  PlaySe(Se::SND_SYSTEM_MONEY);
  _text->text = Format("「観測隊派遣時短チケット」を\n{0}枚消費して\n帰還までの時間を短縮しました。", tickets);
  _beforeText->text = TimeAfter(secondsLeft, 0);
  _afterText->text = TimeAfter(secondsLeft, tickets);
  ModalOpen();
}

}  // namespace velden
