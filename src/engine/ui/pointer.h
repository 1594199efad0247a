// How an element hears of touches: its object carries a component that derives from one of these.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

struct PointerEvent {
  int pointerId = 0;
  Vector2 position, delta, pressPosition;  // pixels from the screen's lower left
  Ptr<GameObject> hit;                     // the front element there
  Ptr<GameObject> pressed;                 // who took the press; null once a drag took it over
  bool isDragging = false;
  Vector2 scrollDelta;  // of the mouse wheel
};

// The front element is asked first, then those above it in the tree, until one has such a handler.
struct PointerDownHandler {
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& eventData) = 0;
};
// Whoever took the press is told when it ends: when the finger is lifted, or when another element takes over with a
// drag. A press that is cut off (the app is paused, the dispatcher or the element is switched off) ends without this
// call.
struct PointerUpHandler {
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& eventData) = 0;
};
// Pressed and lifted on the same element, with no drag between.
struct PointerClickHandler {
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& eventData) = 0;
};
// A touch has moved onto the element, or off it; being lifted or cut off counts as moving off. Everything above the
// element in the tree is told too.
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
  virtual bool TakesDrags() const { return true; }  // false: an element above may take them
  virtual void OnPotentialDrag(PointerEvent&) {}    // touched, but not moved yet
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent& eventData) = 0;
  virtual void OnEndDrag(PointerEvent&) {}  // follows every OnBeginDrag; comes after OnPointerUp
};
struct ScrollHandler {
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(PointerEvent& eventData) = 0;
};

}  // namespace velden
