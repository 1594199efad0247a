#include "roster/transfer/transfer_screen.h"

#include "master/enums/items.h"
#include "roster/transfer/transfer_rules.h"

namespace velden {

void TavrinTransferScreen::Initialize() {
  ShowNoChoice();
  OnClick(_decideButton, &TavrinTransferScreen::OnDecideButtonClicked);
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  BeginSetup();
}

void TavrinTransferScreen::ShowTickets() const {
  _ticketAmount->Set(EnumItemType::CURRENCY, TransferRules::TicketId(),
                     static_cast<std::int32_t>(TransferRules::HeldTickets()),
                     /*showsType=*/false);
}

void TavrinTransferScreen::ShowObstacle(const String& obstacle) const {
  _announceText->text = obstacle;
  _noticeBlock->SetActive(!obstacle.IsNullOrEmpty());
  _decideButton->interactable = obstacle.IsNullOrEmpty();
}

void TavrinTransferScreen::ShowNoChoice() const {
  ShowObstacle("");
  _decideButton->interactable = false;
}

}  // namespace velden
