// Moves or turns something with one finger, and tells a tap from a long press.
#pragma once
#include "engine/motion/camera.h"
#include "engine/ui/pointer.h"

namespace velden {

class TouchOperation : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  // Slide an element of the interface, shift what the camera sees, or turn a model.
  VELDEN_ENUM_IN(Kind, SLIDE_ELEMENT, SHIFT_VIEW, TURN_MODEL)
  static constexpr float ViewPerPixel = 0.001f;

  Event<> onClickEvent;  // lifted again before it was a long press
  Event<> onPointerDownEvent;

  void Setup(Ptr<GameObject> target, Kind kind, float secondsToLongPress, Ptr<Camera> camera);
  void SetOperation(Kind kind) { _kind = kind; }
  void SetTargetAngle(Vector3 angle);  // degrees
  void SetMoveAllowed(bool isAllowed) { _isMoveAllowed = isAllowed; }
  bool IsMoveAllowed() const { return _isMoveAllowed; }

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void Update() override;

 private:
  void Move(Vector2 pixels);
  void Slide(Vector2 pixels);
  Ptr<Camera> _viewCamera;
  Kind _kind = Kind::SLIDE_ELEMENT;
  Ptr<GameObject> _target;
  bool _isMoveAllowed = false, _isLongPress = false, _isPressed = false;
  float _secondsToLongPress = 0.5f, _secondsPressed = 0;
};

}  // namespace velden
