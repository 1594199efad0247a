#include "frame/input/task_button.h"

#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"

namespace velden {

VELDEN_COMPONENT(TaskButton, "ExButton")

void TaskButton::Created() {
  onClickEvent.Add(Guard(this, [this] { StartTask(RunTasks()); }));
}

void TaskButton::Disabled() {
  Selectable::Disabled();
  _isRunning = false;
}

// Ends even if one of the owner's tasks fails or is cut off, so that the next click counts.
struct TaskButton::Progress {
  explicit Progress(Ptr<TaskButton> clicked) : button(std::move(clicked)) { button->_isRunning = true; }
  ~Progress() {
    if (button) button->_isRunning = false;
  }
  Ptr<TaskButton> button;
};

Task TaskButton::RunTasks() {
  if (!IsInteractable() || _isRunning) co_return;
  Progress progress(this);
  TouchBlock block;
  if (_whenClicked) co_await StartTask(_whenClicked());
  block.Release();
  if (_afterwards) co_await StartTask(_afterwards());
}

}  // namespace velden
