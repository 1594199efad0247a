// A window onto content that is larger than itself.
#pragma once
#include "engine/ui/input/slider.h"

namespace velden {

VELDEN_ENUM(ScrollMovement, UNRESTRICTED, ELASTIC, CLAMPED)

class ScrollRect : public Component, public DragHandler, public ScrollHandler {
 public:
  OwnPart<GameObject> viewport{this, "viewport", &MakeViewport};  // null: this element itself
  OwnPart<GameObject> content{this, "content", &MakeContent};
  Setting<bool> horizontal{this, "horizontal", false};
  Setting<bool> vertical{this, "vertical", true};
  Setting<ScrollMovement> movementType{this, "movementType", ScrollMovement::ELASTIC};
  Setting<float> elasticity{this, "elasticity", 0.1f};  // seconds of the way back
  Setting<bool> inertia{this, "inertia", true};
  Setting<float> decelerationRate{this, "decelerationRate",
                                  0.135f};                          // the part of the speed that is left after a second
  Setting<float> scrollSensitivity{this, "scrollSensitivity", 60};  // units for a step of the wheel
  OptionalPart<Scrollbar> horizontalScrollbar{this, "horizontalScrollbar"};
  OptionalPart<Scrollbar> verticalScrollbar{this, "verticalScrollbar"};

  // After every change of the position, also by code that moved the content: x from the left, y from the bottom, 0
  // to 1.
  Event<Vector2> onValueChanged;
  Vector2 velocity;  // units a second

  Vector2 NormalizedPosition() const;
  void SetHorizontalNormalizedPosition(float x);
  void SetVerticalNormalizedPosition(float y);
  void Reveal(const Transform& element, float margin = 0);  // down the content, as far as it takes to see it
  void StopMovement() { velocity = {}; }

  void OnPotentialDrag(PointerEvent& eventData) override;
  void OnBeginDrag(PointerEvent& eventData) override;
  void OnDrag(PointerEvent& eventData) override;
  void OnEndDrag(PointerEvent& eventData) override;
  void OnScroll(PointerEvent& eventData) override;

  void Created() override;
  void Disabled() override;
  void LateUpdate() override;

 private:
  static GameObject* MakeViewport(GameObject& control);
  static GameObject* MakeContent(GameObject& control);
  const Transform& ViewTransform() const;
  Rect ContentInView() const;                   // at least as large as the view
  Vector2 CorrectionAfter(Vector2 move) const;  // the offset that brings the content back into bounds after `move`
  void MoveContentTo(Vector2 position);
  void Coast(float seconds);
  void ReportMove();

  Vector2 _gripPointer, _gripContent;  // where the drag began
  Vector2 _previousPosition;           // the content's place in the frame before
  Rect _toldContent, _toldView;
  bool _isDragged = false;
};

}  // namespace velden
