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
  Setting<float> elasticity{this, "elasticity", 0.1f};  // seconds to spring back
  Setting<bool> inertia{this, "inertia", true};
  Setting<float> decelerationRate{this, "decelerationRate", 0.135f};  // what is left of the speed after a second
  Setting<float> scrollSensitivity{this, "scrollSensitivity", 60};    // units for a step of the wheel
  OptionalPart<Scrollbar> horizontalScrollbar{this, "horizontalScrollbar"};
  OptionalPart<Scrollbar> verticalScrollbar{this, "verticalScrollbar"};

  // Called after every change of the position, even if code has moved the content. x counts from the left, y from the
  // bottom, from 0 to 1.
  Event<Vector2> onValueChanged;
  Vector2 velocity;  // units a second

  Vector2 NormalizedPosition() const;
  void SetHorizontalNormalizedPosition(float x);
  void SetVerticalNormalizedPosition(float y);
  void Reveal(const Transform& element, float margin = 0);  // scrolls just far enough down or up to show the element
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
  Rect ContentInView() const;                   // extended to at least the size of the view
  Vector2 CorrectionAfter(Vector2 move) const;  // what must be added to `move` to keep the content in bounds
  void MoveContentTo(Vector2 position);
  void Coast(float seconds);
  void ReportMove();

  Vector2 _gripPointer, _gripContent;  // where the drag began
  Vector2 _previousPosition;           // where the content was in the previous frame
  Rect _toldContent, _toldView;
  bool _isDragged = false;
};

}  // namespace velden
