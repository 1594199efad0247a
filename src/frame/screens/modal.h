// Windows over a screen. A modal opens and closes with its window's animation. It takes the touches from the frame in
// which it is opened.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/screens/open_list.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class ModalWindow : public ScreenController {
 public:
  VELDEN_ENUM_IN(STATE, OPENING, OPEN, CLOSING, CLOSED)
  // What the back key and the close button run: it closes the modal.
  using CloseTask = Func<Task>;

  void ModalOpen();   // does nothing unless it is closed
  void ModalClose();  // if it is still opening, it closes after that
  bool IsModalOpen() const { return _modalState == STATE::OPEN; }
  bool IsModalClosed() const { return _modalState == STATE::CLOSED; }

  virtual void OnModalOpenAction() {}
  virtual void OnModalCloseAction();  // destroys the modal; override it to keep the modal
  void UpdateFrame() override;
  void Disabled() override { _backKeyBlock.reset(); }  // a disabled modal doesn't fade

 protected:
  // The close button does what the back key does, unless it is given something else.
  void SetCloseActions(CloseTask backKey, Action<> closeButton = {});
  void SetUsualCloseAction();  // CloseByButton; no touch counts until it has closed
  virtual void CloseByButton();
  void RemoveCloseButtonAction();
  Task WaitFrames(int count);

  Part<Button> _closeButton{this, "_buttonClose"};
  OwnPart<Animator> _windowAnimator{this, "_windowAnimator", &OwnAnimator};

 private:
  static Task CloseAndWait(Ptr<ModalWindow> modal);
  static Animator* OwnAnimator(GameObject& modal);  // the one beside it, as in UI/Kit/Modal
  void CallThenEnter(void (ModalWindow::*action)(), STATE next);
  bool _isAskedToClose = false;
  std::optional<BackKeyBlock> _backKeyBlock;  // a press while it fades would leave what lies below
  STATE _modalState = STATE::CLOSED;
};

// A modal that needs no more than a sound and a close button.
class PlainModal : public ModalWindow {
 public:
  void Open(std::int32_t openSe);
  void Initialize() override { SetUsualCloseAction(); }
};

}  // namespace velden
