#pragma once
#include "engine/objects/component.h"
#include "engine/ui/pointer.h"

namespace velden {

// Callbacks for touches on an element, where no control fits. If a derived trigger overrides a handler, that handler's
// callbacks are no longer called.
class EventTrigger : public Component,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public PointerClickHandler,
                     public PointerEnterHandler,
                     public PointerExitHandler,
                     public DragHandler {
 public:
  Event<PointerEvent&> onPointerDown, onPointerUp, onPointerClick, onPointerEnter, onPointerExit;
  Event<PointerEvent&> onBeginDrag, onDrag, onEndDrag;

  void OnPointerDown(PointerEvent& eventData) override { onPointerDown.Invoke(eventData); }
  void OnPointerUp(PointerEvent& eventData) override { onPointerUp.Invoke(eventData); }
  void OnPointerClick(PointerEvent& eventData) override { onPointerClick.Invoke(eventData); }
  void OnPointerEnter(PointerEvent& eventData) override { onPointerEnter.Invoke(eventData); }
  void OnPointerExit(PointerEvent& eventData) override { onPointerExit.Invoke(eventData); }
  bool TakesDrags() const override { return !onBeginDrag.IsEmpty() || !onDrag.IsEmpty() || !onEndDrag.IsEmpty(); }
  void OnBeginDrag(PointerEvent& eventData) override { onBeginDrag.Invoke(eventData); }
  void OnDrag(PointerEvent& eventData) override { onDrag.Invoke(eventData); }
  void OnEndDrag(PointerEvent& eventData) override { onEndDrag.Invoke(eventData); }
};

}  // namespace velden
