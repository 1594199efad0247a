#include "engine/ui/input/scroll_rect.h"

#include <cmath>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/plain.h"
#include "engine/ui/mask.h"

namespace velden {

VELDEN_COMPONENT(ScrollRect)

namespace {

constexpr float Vector2::* Axes[] = {&Vector2::x, &Vector2::y};

Vector2 Corner(const Rect& rect) { return {rect.x, rect.y}; }
Vector2 Extents(const Rect& rect) { return {rect.width, rect.height}; }

// The further the content is pulled, the less it moves.
float Stretched(float pull, float view) {
  if (view <= 0) return 0;
  return std::copysign((1 - 1 / (std::abs(pull) * 0.55f / view + 1)) * view, pull);
}

// A spring that doesn't swing brings `away` back to 0. Returns how far away it still is after these seconds.
float SpringBack(float away, float& speed, float smoothTime, float seconds) {
  float stiffness = 2 / std::max(smoothTime, 0.0001f);
  float push = (speed + stiffness * away) * seconds;
  float remaining = std::exp(-stiffness * seconds);
  speed = (speed - stiffness * push) * remaining;
  return (away + push) * remaining;
}

}  // namespace

GameObject* ScrollRect::MakeViewport(GameObject& control) {
  if (plain::IsLaidOut(control)) return nullptr;
  plain::AddBox(control, plain::Panel);
  GameObject& viewport = plain::AddPart(control, "viewport");
  viewport.Add<RectMask>();
  // If the object is awake, adding the box has already filled the other fields.
  if (GameObject* content = control.Find("content")) content->SetParent(&viewport);
  return &viewport;
}

GameObject* ScrollRect::MakeContent(GameObject& control) {
  GameObject* viewport = control.Get<ScrollRect>()->viewport.get();
  GameObject& content = plain::AddPart(viewport ? *viewport : control, "content");
  content.transform.anchorMin = {0, 1};
  content.transform.pivot = {0.5f, 1};
  return &content;
}

void ScrollRect::Created() {
  if (horizontalScrollbar)
    horizontalScrollbar->onValueChanged.Add(Guard(this, [this](float x) { SetHorizontalNormalizedPosition(x); }));
  if (verticalScrollbar)
    verticalScrollbar->onValueChanged.Add(Guard(this, [this](float y) { SetVerticalNormalizedPosition(y); }));
}

void ScrollRect::Disabled() {
  _isDragged = false;
  velocity = {};
}

const Transform& ScrollRect::ViewTransform() const { return viewport ? viewport->transform : transform(); }

Rect ScrollRect::ContentInView() const {
  const Transform& inner = content->transform;
  Rect rect = inner.LocalRect();
  for (GameObject* at = content.get(); at && &at->transform != &ViewTransform(); at = at->parent()) {
    Vector3 scale = at->transform.scale, position = at->transform.Position();
    rect = {rect.x * scale.x + position.x, rect.y * scale.y + position.y, rect.width * scale.x, rect.height * scale.y};
  }
  // What is smaller than the view stays where its pivot holds it.
  Rect view = ViewTransform().LocalRect();
  if (float spare = view.width - rect.width; spare > 0) {
    rect.x -= spare * inner.pivot.x;
    rect.width = view.width;
  }
  if (float spare = view.height - rect.height; spare > 0) {
    rect.y -= spare * inner.pivot.y;
    rect.height = view.height;
  }
  return rect;
}

Vector2 ScrollRect::CorrectionAfter(Vector2 move) const {
  if (movementType == ScrollMovement::UNRESTRICTED) return {};
  Rect inner = ContentInView(), view = ViewTransform().LocalRect();
  Vector2 from = Corner(inner) + move, to = from + Extents(inner);
  Vector2 viewFrom = Corner(view), viewTo = viewFrom + Extents(view);
  Vector2 back;
  if (horizontal) back.x = from.x > viewFrom.x ? viewFrom.x - from.x : std::max(0.0f, viewTo.x - to.x);
  if (vertical) back.y = to.y < viewTo.y ? viewTo.y - to.y : std::min(0.0f, viewFrom.y - from.y);
  for (auto axis : Axes)
    if (std::abs(back.*axis) < 0.01f) back.*axis = 0;  // rounding: it stands at its end
  return back;
}

void ScrollRect::MoveContentTo(Vector2 position) {
  Vector2& anchored = content->transform.anchoredPosition;
  if (horizontal) anchored.x = position.x;
  if (vertical) anchored.y = position.y;
}

Vector2 ScrollRect::NormalizedPosition() const {
  if (!content) return {0, 1};
  Rect inner = ContentInView(), view = ViewTransform().LocalRect();
  float hiddenX = inner.width - view.width, hiddenY = inner.height - view.height;
  return {hiddenX > 0 ? (view.x - inner.x) / hiddenX : 0, hiddenY > 0 ? (view.y - inner.y) / hiddenY : 1};
}

void ScrollRect::SetHorizontalNormalizedPosition(float x) {
  if (!content) return;
  Rect inner = ContentInView(), view = ViewTransform().LocalRect();
  content->transform.anchoredPosition.x += view.x - x * (inner.width - view.width) - inner.x;
  velocity.x = 0;
}
void ScrollRect::SetVerticalNormalizedPosition(float y) {
  if (!content) return;
  Rect inner = ContentInView(), view = ViewTransform().LocalRect();
  content->transform.anchoredPosition.y += view.y - y * (inner.height - view.height) - inner.y;
  velocity.y = 0;
}

void ScrollRect::Reveal(const Transform& element, float margin) {
  Transform& inner = content->transform;
  Rect rect = element.LocalRect(), all = inner.LocalRect();
  float top = inner.FromWorld(element.ToWorld({0, rect.y + rect.height, 0})).y;
  float above = all.y + all.height - top - margin, view = ViewTransform().Size().y;
  float below = above + rect.height + 2 * margin - view;
  float& scrolled = inner.anchoredPosition.y;
  scrolled = std::clamp(std::clamp(scrolled, below, std::max(above, below)), 0.f, std::max(all.height - view, 0.f));
  velocity = {};
}

void ScrollRect::OnPotentialDrag(PointerEvent&) { velocity = {}; }

void ScrollRect::OnBeginDrag(PointerEvent& eventData) {
  if (!content) return;
  _gripPointer = Interface::FromScreen(ViewTransform(), eventData.pressPosition);
  _gripContent = content->transform.anchoredPosition;
  _isDragged = true;
}

void ScrollRect::OnDrag(PointerEvent& eventData) {
  if (!_isDragged || !content) return;
  Vector2 position = _gripContent + Interface::FromScreen(ViewTransform(), eventData.position) - _gripPointer;
  Vector2 back = CorrectionAfter(position - content->transform.anchoredPosition);
  position += back;
  if (movementType == ScrollMovement::ELASTIC)
    position -= {Stretched(back.x, ViewTransform().Size().x), Stretched(back.y, ViewTransform().Size().y)};
  MoveContentTo(position);
}

void ScrollRect::OnEndDrag(PointerEvent&) {
  _isDragged = false;
  if (content) _previousPosition = content->transform.anchoredPosition;
}

void ScrollRect::OnScroll(PointerEvent& eventData) {
  if (!content) return;
  Vector2 steps = eventData.scrollDelta;
  if (!vertical && steps.x == 0) steps.x = steps.y;
  Vector2 move = Vector2{steps.x, -steps.y} * scrollSensitivity;
  velocity = {};
  MoveContentTo(content->transform.anchoredPosition + move + CorrectionAfter(move));
}

void ScrollRect::LateUpdate() {
  if (!content) return;
  float seconds = gameObject().world().unscaledDeltaTime;
  if (!_isDragged) {
    if (content->transform.anchoredPosition != _previousPosition) velocity = {};  // content moved by code stays there
    Coast(seconds);
  } else if (inertia && seconds > 0) {
    Vector2 now = (content->transform.anchoredPosition - _previousPosition) * (1 / seconds);
    velocity += (now - velocity) * std::min(1.0f, seconds * 10);
  }
  _previousPosition = content->transform.anchoredPosition;
  ReportMove();
}

void ScrollRect::Coast(float seconds) {
  Vector2 back = CorrectionAfter({});
  if (velocity == Vector2() && back == Vector2()) return;
  Vector2 position = content->transform.anchoredPosition;
  for (auto axis : Axes) {
    float &speed = velocity.*axis, away = -(back.*axis);
    if (movementType == ScrollMovement::ELASTIC && away != 0) {
      float remaining = SpringBack(away, speed, elasticity, seconds);
      if (std::abs(remaining) < 0.1f) remaining = speed = 0;
      position.*axis += remaining - away;
    } else if (inertia) {
      speed *= std::pow(decelerationRate, seconds);
      if (std::abs(speed) < 1) speed = 0;
      position.*axis += speed * seconds;
    } else {
      speed = 0;
    }
  }
  if (movementType == ScrollMovement::CLAMPED)
    position += CorrectionAfter(position - content->transform.anchoredPosition);
  MoveContentTo(position);
}

void ScrollRect::ReportMove() {
  Rect inner = ContentInView(), view = ViewTransform().LocalRect();
  if (inner == _toldContent && view == _toldView) return;
  _toldContent = inner;
  _toldView = view;
  Vector2 position = NormalizedPosition();
  if (horizontalScrollbar) horizontalScrollbar->SetWithoutNotify(position.x, view.width / inner.width);
  if (verticalScrollbar) verticalScrollbar->SetWithoutNotify(position.y, view.height / inner.height);
  onValueChanged.Invoke(position);
}

}  // namespace velden
