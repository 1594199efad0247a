// How an element hears of touches: its object carries a component that derives from one of these.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

struct PointerEvent {
  int pointerId = 0;
  Vector2 position, delta, pressPosition;  // pixels from the screen's lower left
  Ptr<GameObject> pressed;                 // where the touch went down
  bool isDragging = false;
  Vector2 scrollDelta;  // of the mouse wheel
};

// The front element is asked first, then those above it in the tree, until one has such a handler.
struct PointerDownHandler {
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& eventData) = 0;
};
struct PointerUpHandler {
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& eventData) = 0;
};
struct PointerClickHandler {
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& eventData) = 0;
};
struct PointerEnterHandler {
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& eventData) = 0;
};
struct PointerExitHandler {
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& eventData) = 0;
};
struct DragHandler {
  virtual ~DragHandler() = default;
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent& eventData) = 0;
  virtual void OnEndDrag(PointerEvent&) {}
};
struct ScrollHandler {
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(PointerEvent& eventData) = 0;
};

}  // namespace velden
