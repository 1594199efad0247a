#include "roster/cards/button_actions.h"

#include "engine/motion/animator.h"
#include "frame/input/long_press.h"
#include "sound/se.h"

namespace velden {

void ReplaceAction(Event<>& event, Action<> action) {
  event.Clear();
  if (action) event.Add(std::move(action));
}

void SetButtonLongPressAction(LongPressButton& button, Action<> action) {
  for (Event<>* event : {&button.onLongPressStart, &button.onPointerUpEvent, &button.onLongPressEnd,
                         &button.onPointerDownEvent, &button.onCancelEvent})
    event->Clear();
  button.SetLongPressEndCheck({});
  if (!action) return;

  Ptr<Animator> animator = button.gameObject().GetOrAdd<Animator>();
  auto leave = [animator] { animator->SetTrigger("Leave"); };
  button.SetLongPressEndCheck(
      [animator] { return animator->IsIn("TumbLongPress") && animator->CurrentState().normalizedTime >= 1; });
  button.onLongPressStart.Add([animator] {
    animator->SetTrigger("LongPress");
    PlaySe(Se::SND_SYSTEM_CURSOR);
  });
  button.onPointerDownEvent.Add([animator] {
    if (!animator->IsIn("Wait")) return;
    animator->ResetTriggers();
    animator->SetTrigger("Tap");
  });
  button.onPointerUpEvent.Add(leave);
  button.onCancelEvent.Add(leave);
  button.onLongPressEnd.Add(leave);
  button.onLongPressEnd.Add(std::move(action));
}

}  // namespace velden
