#include "roster/transfer/transfer_screen.h"

#include "home/menu/global_menu.h"
#include "master/enums/items.h"
#include "roster/transfer/transfer_rules.h"
#include "sound/se.h"

namespace velden {

void TavrinTransferScreen::Initialize() {
  AnnounceNoChoice();
  _aleartNoSelection->alpha = 0;
  OnClick(_decideButton, &TavrinTransferScreen::OnDecideButtonClicked);
  GlobalMenuController::PushBackFunc([screen = Ptr(this)] { return OnBackButtonClicked(screen); });
}

void TavrinTransferScreen::ShowTickets() const {
  _ticketController->Set(EnumItemType::CURRENCY, TransferRules::TicketId(), static_cast<std::int32_t>(TicketAmount),
                         /*isShowTypeText=*/false);
}

void TavrinTransferScreen::Announce(const String& obstacle) const {
  _announceText->text = obstacle;
  _announceObj->SetActive(!obstacle.IsNullOrEmpty());
  _decideButton->interactable = obstacle.IsNullOrEmpty();
}

void TavrinTransferScreen::AnnounceNoChoice() const {
  Announce("");
  _decideButton->interactable = false;
}

Task TavrinTransferScreen::OnBackButtonClicked(Ptr<TavrinTransferScreen> screen) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (screen) screen->Finish(/*update=*/false);
  co_return;
}

void TavrinTransferScreen::FinishAsTransferred() {
  GlobalMenuController::EraseStack(1);
  Finish(/*update=*/true);
}

void TavrinTransferScreen::Finish(bool update) {
  if (OnDestroyAction) OnDestroyAction(update);
  gameObject().Destroy();
}

}  // namespace velden
