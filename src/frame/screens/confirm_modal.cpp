#include "frame/screens/confirm_modal.h"

#include "sound/se.h"

namespace velden {

void ConfirmModal::Open(std::int32_t openSe) {
  PlaySe(openSe);
  OnClick(_okButton, &ConfirmModal::OnOkButtonClicked);
  SetCloseButtonAction([modal = Ptr<ConfirmModal>(this)] { return Close(modal); });
  ModalOpen();
}

void ConfirmModal::OnOkButtonClicked() {
  if (_isClosing) return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  *result = true;
  _buttonClose->onClick.Invoke();
}

// A way back runs behind the touch blocker, so nothing is pressed until the window has gone.
Task ConfirmModal::Close(Ptr<ConfirmModal> modal) {
  if (!modal) co_return;
  modal->_isClosing = true;
  if (!*modal->result) PlaySe(Se::SND_SYSTEM_CANCEL);
  modal->ModalClose();
  while (modal) co_await NextFrame();
}

}  // namespace velden
