#include "economy/stamina/orb_total_modal.h"

#include "sound/se.h"
#include "state/belongings.h"

namespace velden {

VELDEN_COMPONENT(OrbTotalCountModalController)

void OrbTotalCountModalController::Initialize() {
  SetUsualCloseAction();
  OnClick(_expiryButton, &OrbTotalCountModalController::OnTimeLimitButtonClicked);
}

void OrbTotalCountModalController::Open() {
  std::uint64_t paid = Stock::PaidOrbs(), free = Stock::FreeOrbs();
  _paidOrbCount->text = ToText(paid);
  _freeOrbCount->text = ToText(free);
  _orbTotal->text = ToText(paid + free);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void OrbTotalCountModalController::OnTimeLimitButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _chargeOrbTimeLimitModalController.Create();
}

}  // namespace velden
