#include "frame/input/ex_button.h"

#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"

namespace velden {

VELDEN_COMPONENT(ExButton)

void ExButton::Created() {
  onClickEvent.Add(Guard(this, [this] { StartTask(Action()); }));
}

void ExButton::Disabled() {
  Selectable::Disabled();
  _isProgress = false;
}

// Ends also when a task of the owner's fails or is cut off: the next click counts.
struct ExButton::Progress {
  explicit Progress(Ptr<ExButton> clicked) : button(std::move(clicked)) { button->_isProgress = true; }
  ~Progress() {
    if (button) button->_isProgress = false;
  }
  Ptr<ExButton> button;
};

Task ExButton::Action() {
  if (!IsInteractable() || _isProgress) co_return;
  Progress progress(this);
  TouchBlock block;
  if (_getCoroutine) co_await StartTask(_getCoroutine());
  block.Release();
  if (_getCoroutineAfter) co_await StartTask(_getCoroutineAfter());
}

}  // namespace velden
