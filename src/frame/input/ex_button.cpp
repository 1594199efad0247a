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

Task ExButton::Action() {
  if (!IsInteractable() || _isProgress) co_return;
  _isProgress = true;
  TouchBlock block;
  if (_getCroutine) co_await StartTask(_getCroutine());
  block.Release();
  if (_getCroutineAfter) co_await StartTask(_getCroutineAfter());
  _isProgress = false;
}

}  // namespace velden
