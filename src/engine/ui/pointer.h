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
// Who took the press hears where it ends: when the touch is lifted, or when a drag by another element takes it over. A
// press that is cut off (the app is paused, the dispatcher or the element is switched off) ends without it.
struct PointerUpHandler {
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& eventData) = 0;
};
// Pressed and lifted on the same element, with no drag between.
struct PointerClickHandler {
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& eventData) = 0;
};
// A touch came upon the element or left it, be it by being lifted or cut off. All above it in the tree hear it too.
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
  virtual bool TakesDrags() const { return true; }  // false: one above it may
  virtual void OnPotentialDrag(PointerEvent&) {}    // touched; nothing has moved yet
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent& eventData) = 0;
  virtual void OnEndDrag(PointerEvent&) {}  // follows every OnBeginDrag, after the OnPointerUp
};
struct ScrollHandler {
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(PointerEvent& eventData) = 0;
};

}  // namespace velden
