#include "economy/stamina/orb_total_modal.h"

#include "sound/se.h"
#include "state/holdings.h"

namespace velden {

VELDEN_COMPONENT(OrbTotalModal, "OrbTotalCountModalController")

void OrbTotalModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_expiryButton, &OrbTotalModal::OnExpiryButtonClicked);
}

void OrbTotalModal::Open() {
  std::uint64_t paid = Holdings::PaidOrbs(), free = Holdings::FreeOrbs();
  _paidOrbCount->text = ToText(paid);
  _freeOrbCount->text = ToText(free);
  _orbTotal->text = ToText(paid + free);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void OrbTotalModal::OnExpiryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _expiryModal.Create();
}

}  // namespace velden
