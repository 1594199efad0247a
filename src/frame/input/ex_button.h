#pragma once
#include "engine/ui/input/selectable.h"

namespace velden {

// Runs its owner's tasks when it is clicked, the first behind the touch blocker, and takes no second click meanwhile.
class ExButton : public Selectable, public PointerClickHandler {
 public:
  using GetCoroutine = Func<Task>;
  GetCoroutine _getCoroutine, _getCoroutineAfter;
  void SetCoroutine(GetCoroutine getCoroutine, GetCoroutine getCoroutineAfter) {
    _getCoroutine = std::move(getCoroutine);
    _getCoroutineAfter = std::move(getCoroutineAfter);
  }

  Event<> onClickEvent;
  void OnPointerClick(PointerEvent&) override { OnPointerClick(); }
  void OnPointerClick() { onClickEvent.Invoke(); }  // for code that presses the button

  void Created() override;
  void Disabled() override;

 private:
  struct Progress;
  Task Action();
  bool _isProgress = false;
};

}  // namespace velden
