#include "frame/screens/confirm_modal.h"

#include "sound/se.h"

namespace velden {

void ConfirmModal::Open(std::int32_t openSe) {
  PlaySe(openSe);
  OnClick(_okButton, &ConfirmModal::OnOkButtonClicked);
  SetUsualCloseAction();
  ModalOpen();
}

void ConfirmModal::OnOkButtonClicked() {
  if (_isClosing) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = true;
  _closeButton->onClick.Invoke();
}

void ConfirmModal::CloseByButton() {
  _isClosing = true;
  if (!*result) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
