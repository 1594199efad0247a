// Moves or turns something with one finger, and tells a tap from a long press.
#pragma once
#include "engine/motion/camera.h"
#include "engine/ui/pointer.h"

namespace velden {

VELDEN_ENUM(TouchOperation_ENUM_OPE_TYPE, OPE_MOVE, OPE_MODEL_MOVE, OPE_ROTATE_SIDE)

class TouchOperation : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  // Slide an element of the interface, shift what the camera sees, or turn a model.
  using ENUM_OPE_TYPE = TouchOperation_ENUM_OPE_TYPE;
  static constexpr float ViewPerPixel = 0.001f;

  Event<> onClickEvent;  // lifted again before it was a long press
  Event<> onPointerDownEvent;

  void Setup(Ptr<GameObject> obj, ENUM_OPE_TYPE opeType, float interval, Ptr<Camera> camera);  // seconds
  void SetOperation(ENUM_OPE_TYPE opeType) { _operation = opeType; }
  void SetTargetAngle(Vector3 angle);  // degrees
  void SetMoveOk(bool b) { _isMoveOk = b; }
  bool GetMoveOk() const { return _isMoveOk; }

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void Update() override;

 private:
  void Move(Vector2 pixels);
  void Slide(Vector2 pixels);
  Ptr<Camera> _viewCamera;
  ENUM_OPE_TYPE _operation = ENUM_OPE_TYPE::OPE_MOVE;
  Ptr<GameObject> _targetObj;
  bool _isMoveOk = false, _isLongPress = false, _isTouch = false;
  float _secondsToLongPress = 0.5f, _secondsPressed = 0;
};

}  // namespace velden
