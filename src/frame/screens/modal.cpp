#include "frame/screens/modal.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/ignores_clicks.h"
#include "frame/screens/open_list.h"
#include "frame/screens/window_place.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PlainModal, "UIVeldenModalController")

Animator* ModalWindow::OwnAnimator(GameObject& modal) {
  auto* own = modal.Get<Animator>();
  return own ? own : GetOrAddComponentOfPart<Animator>(FindNamedPart(modal, "_windowAnimator", /*makesStandIn=*/true));
}

void ModalWindow::ModalOpen() {
  if (_modalState != STATE::CLOSED) return;
  OpenList::Raise(gameObject());
  _isAskedToClose = false;
  if (!_windowAnimator) return;
  AnimateOpening(*_windowAnimator);
  _modalState = STATE::OPENING;
}

// What was chosen stands: the second half of a double tap must not choose again while the window fades.
void ModalWindow::ModalClose() {
  _isAskedToClose = true;
  OpenList::Remove(gameObject());
  if (_modalState == STATE::CLOSED) return;
  gameObject().GetOrAdd<IgnoresClicks>()->SetEnabled(true);
  if (!_backKeyBlock) _backKeyBlock.emplace();
}

void ModalWindow::OnModalCloseAction() { gameObject().Destroy(); }

// An action that throws is not called again in the next frame.
void ModalWindow::CallThenEnter(void (ModalWindow::*action)(), STATE next) {
  try {
    (this->*action)();
  } catch (...) {
    LogCaught("modal action");
  }
  _modalState = next;
}

void ModalWindow::UpdateFrame() {
  if (!_windowAnimator) return;
  switch (_modalState) {
    case STATE::OPENING:
      if (!_windowAnimator->IsIn("Stay")) return;
      return CallThenEnter(&ModalWindow::OnModalOpenAction, STATE::OPEN);
    case STATE::OPEN:
      if (!std::exchange(_isAskedToClose, false)) return;
      _windowAnimator->SetTrigger("Out");
      _modalState = STATE::CLOSING;
      return;
    case STATE::CLOSING:
      if (!_windowAnimator->IsIn("Wait")) return;
      gameObject().GetOrAdd<IgnoresClicks>()->SetEnabled(false);
      _backKeyBlock.reset();
      return CallThenEnter(&ModalWindow::OnModalCloseAction, STATE::CLOSED);
    case STATE::CLOSED:
      if (std::exchange(_isAskedToClose, false)) OnModalCloseAction();
  }
}

void ModalWindow::SetCloseActions(CloseTask backKey, Action<> closeButton) {
  OpenList::EntryOf(gameObject()).back = std::move(backKey);
  if (!closeButton) closeButton = [this] { OpenList::Leave(gameObject()); };
  _closeButton->onClick.Add(std::move(closeButton));
}

void ModalWindow::SetUsualCloseAction() {
  SetCloseActions([modal = Ptr<ModalWindow>(this)] { return CloseAndWait(modal); });
}

void ModalWindow::CloseByButton() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

// A second press on a modal that is still closing would take the next way back, and leave the screen below it.
Task ModalWindow::CloseAndWait(Ptr<ModalWindow> modal) {
  if (!modal) co_return;
  modal->CloseByButton();
  while (modal && modal->IsActive() && !modal->IsModalClosed()) co_await NextFrame();
}

void ModalWindow::RemoveCloseButtonAction() { _closeButton->onClick.Clear(); }

Task ModalWindow::WaitFrames(int count) {
  if (count > 0) co_await NextFrame(count);
}

void PlainModal::Open(std::int32_t openSe) {
  PlaySe(openSe);
  ModalOpen();
}

}  // namespace velden
