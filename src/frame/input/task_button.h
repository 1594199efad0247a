#pragma once
#include "engine/ui/input/selectable.h"

namespace velden {

// Runs its owner's tasks when it is clicked, the first behind the touch blocker, and takes no second click meanwhile.
class TaskButton : public Selectable, public PointerClickHandler {
 public:
  using MakeTask = Func<Task>;
  MakeTask _whenClicked, _afterwards;
  void RunWhenClicked(MakeTask whenClicked, MakeTask afterwards) {
    _whenClicked = std::move(whenClicked);
    _afterwards = std::move(afterwards);
  }

  Event<> onClickEvent;
  void OnPointerClick(PointerEvent&) override { OnPointerClick(); }
  void OnPointerClick() { onClickEvent.Invoke(); }  // for code that presses the button

  void Created() override;
  void Disabled() override;

 private:
  struct Progress;
  Task RunTasks();
  bool _isRunning = false;
};

}  // namespace velden
