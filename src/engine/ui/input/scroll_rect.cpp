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

// The further it is pulled, the less it gives way.
float Stretched(float pull, float view) {
  if (view <= 0) return 0;
  return std::copysign((1 - 1 / (std::abs(pull) * 0.55f / view + 1)) * view, pull);
}

// A spring without a swing: from `away` back to 0.
float SpringBack(float away, float& speed, float smoothTime, float seconds) {
  float stiffness = 2 / std::max(smoothTime, 0.0001f);
  float push = (speed + stiffness * away) * seconds;
  float left = std::exp(-stiffness * seconds);
  speed = (speed - stiffness * push) * left;
  return (away + push) * left;
}

}  // namespace

GameObject* ScrollRect::MakeViewport(GameObject& home) {
  if (plain::IsLaidOut(home)) return nullptr;
  plain::Box(home, plain::Panel);
  GameObject& viewport = plain::Part(home, "viewport");
  viewport.Add<RectMask>();
  // On an object that is awake, adding the box has filled the other fields already.
  if (GameObject* content = home.Find("content")) content->SetParent(&viewport);
  return &viewport;
}

GameObject* ScrollRect::MakeContent(GameObject& home) {
  GameObject* viewport = home.Get<ScrollRect>()->viewport.get();
  GameObject& content = plain::Part(viewport ? *viewport : home, "content");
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

const Transform& ScrollRect::View() const { return viewport ? viewport->transform : transform(); }

Rect ScrollRect::ContentInView() const {
  const Transform& inner = content->transform;
  Rect rect = inner.LocalRect();
  for (GameObject* at = content.get(); at && &at->transform != &View(); at = at->parent()) {
    Vector3 scale = at->transform.scale, place = at->transform.Position();
    rect = {rect.x * scale.x + place.x, rect.y * scale.y + place.y, rect.width * scale.x, rect.height * scale.y};
  }
  // What is smaller than the view stays where its pivot holds it.
  Rect view = View().LocalRect();
  if (float bare = view.width - rect.width; bare > 0) {
    rect.x -= bare * inner.pivot.x;
    rect.width = view.width;
  }
  if (float bare = view.height - rect.height; bare > 0) {
    rect.y -= bare * inner.pivot.y;
    rect.height = view.height;
  }
  return rect;
}

Vector2 ScrollRect::Overrun(Vector2 move) const {
  if (movementType == ScrollMovement::UNRESTRICTED) return {};
  Rect inner = ContentInView(), view = View().LocalRect();
  Vector2 from = Corner(inner) + move, to = from + Extents(inner);
  Vector2 viewFrom = Corner(view), viewTo = viewFrom + Extents(view);
  Vector2 back;
  if (horizontal) back.x = from.x > viewFrom.x ? viewFrom.x - from.x : std::max(0.0f, viewTo.x - to.x);
  if (vertical) back.y = to.y < viewTo.y ? viewTo.y - to.y : std::min(0.0f, viewFrom.y - from.y);
  for (auto axis : Axes)
    if (std::abs(back.*axis) < 0.01f) back.*axis = 0;  // rounding: it stands at its end
  return back;
}

void ScrollRect::Place(Vector2 position) {
  Vector2& place = content->transform.anchoredPosition;
  if (horizontal) place.x = position.x;
  if (vertical) place.y = position.y;
}

Vector2 ScrollRect::NormalizedPosition() const {
  if (!content) return {0, 1};
  Rect inner = ContentInView(), view = View().LocalRect();
  float hiddenX = inner.width - view.width, hiddenY = inner.height - view.height;
  return {hiddenX > 0 ? (view.x - inner.x) / hiddenX : 0, hiddenY > 0 ? (view.y - inner.y) / hiddenY : 1};
}

void ScrollRect::SetHorizontalNormalizedPosition(float x) {
  if (!content) return;
  Rect inner = ContentInView(), view = View().LocalRect();
  content->transform.anchoredPosition.x += view.x - x * (inner.width - view.width) - inner.x;
  velocity.x = 0;
}
void ScrollRect::SetVerticalNormalizedPosition(float y) {
  if (!content) return;
  Rect inner = ContentInView(), view = View().LocalRect();
  content->transform.anchoredPosition.y += view.y - y * (inner.height - view.height) - inner.y;
  velocity.y = 0;
}

void ScrollRect::Reveal(const Transform& element, float margin) {
  Transform& inner = content->transform;
  Rect rect = element.LocalRect(), all = inner.LocalRect();
  float top = inner.FromWorld(element.ToWorld({0, rect.y + rect.height, 0})).y;
  float above = all.y + all.height - top - margin, view = View().Size().y;
  float below = above + rect.height + 2 * margin - view;
  float& scrolled = inner.anchoredPosition.y;
  scrolled = std::clamp(std::clamp(scrolled, below, std::max(above, below)), 0.f, std::max(all.height - view, 0.f));
  velocity = {};
}

void ScrollRect::OnPotentialDrag(PointerEvent&) { velocity = {}; }

void ScrollRect::OnBeginDrag(PointerEvent& eventData) {
  if (!content) return;
  _gripPointer = Interface::FromScreen(View(), eventData.pressPosition);
  _gripContent = content->transform.anchoredPosition;
  _isDragged = true;
}

void ScrollRect::OnDrag(PointerEvent& eventData) {
  if (!_isDragged || !content) return;
  Vector2 place = _gripContent + Interface::FromScreen(View(), eventData.position) - _gripPointer;
  Vector2 back = Overrun(place - content->transform.anchoredPosition);
  place += back;
  if (movementType == ScrollMovement::ELASTIC)
    place -= {Stretched(back.x, View().Size().x), Stretched(back.y, View().Size().y)};
  Place(place);
}

void ScrollRect::OnEndDrag(PointerEvent&) {
  _isDragged = false;
  if (content) _previous = content->transform.anchoredPosition;
}

void ScrollRect::OnScroll(PointerEvent& eventData) {
  if (!content) return;
  Vector2 steps = eventData.scrollDelta;
  if (!vertical && steps.x == 0) steps.x = steps.y;
  Vector2 move = Vector2{steps.x, -steps.y} * scrollSensitivity;
  velocity = {};
  Place(content->transform.anchoredPosition + move + Overrun(move));
}

void ScrollRect::LateUpdate() {
  if (!content) return;
  float seconds = gameObject().world().unscaledDeltaTime;
  if (!_isDragged) {
    if (content->transform.anchoredPosition != _previous) velocity = {};  // where code has moved it, it stays
    Coast(seconds);
  } else if (inertia && seconds > 0) {
    Vector2 now = (content->transform.anchoredPosition - _previous) * (1 / seconds);
    velocity += (now - velocity) * std::min(1.0f, seconds * 10);
  }
  _previous = content->transform.anchoredPosition;
  ReportMove();
}

void ScrollRect::Coast(float seconds) {
  Vector2 back = Overrun({});
  if (velocity == Vector2() && back == Vector2()) return;
  Vector2 place = content->transform.anchoredPosition;
  for (auto axis : Axes) {
    float &speed = velocity.*axis, away = -(back.*axis);
    if (movementType == ScrollMovement::ELASTIC && away != 0) {
      float left = SpringBack(away, speed, elasticity, seconds);
      if (std::abs(left) < 0.1f) left = speed = 0;
      place.*axis += left - away;
    } else if (inertia) {
      speed *= std::pow(decelerationRate, seconds);
      if (std::abs(speed) < 1) speed = 0;
      place.*axis += speed * seconds;
    } else {
      speed = 0;
    }
  }
  if (movementType == ScrollMovement::CLAMPED) place += Overrun(place - content->transform.anchoredPosition);
  Place(place);
}

void ScrollRect::ReportMove() {
  Rect inner = ContentInView(), view = View().LocalRect();
  if (inner == _toldContent && view == _toldView) return;
  _toldContent = inner;
  _toldView = view;
  Vector2 position = NormalizedPosition();
  if (horizontalScrollbar) horizontalScrollbar->SetWithoutNotify(position.x, view.width / inner.width);
  if (verticalScrollbar) verticalScrollbar->SetWithoutNotify(position.y, view.height / inner.height);
  onValueChanged.Invoke(position);
}

}  // namespace velden
