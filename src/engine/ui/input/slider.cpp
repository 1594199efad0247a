#include "engine/ui/input/slider.h"

#include <cmath>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/plain.h"

namespace velden {

VELDEN_COMPONENT(Slider)
VELDEN_COMPONENT(Scrollbar)

namespace {

float ValueWithin(const Slider& slider, float value) {
  value = std::max(std::min(value, slider.maxValue.value), slider.minValue.value);
  return slider.wholeNumbers ? std::round(value) : value;
}

}  // namespace

const plain::Look& TrackControl::PlainLook() const { return plain::Groove; }

Graphic* TrackControl::MakeHandle(GameObject& control) {
  auto& track = *control.Get<TrackControl>();
  if (!track.IsPlain()) return nullptr;
  GameObject& part = plain::AddPart(control, "handle");
  bool isSlider = control.Get<Slider>();
  float length = isSlider ? 64 : 0;  // the length of a scroll bar's handle is set by its size
  part.transform.sizeDelta = track.IsVertical() ? Vector2{0, length} : Vector2{length, 0};
  return plain::AddBox(part, isSlider ? plain::Knob : plain::Grip);
}

float TrackControl::PlaceAt(const PointerEvent& eventData) const {
  Vector2 point = Interface::FromScreen(transform(), eventData.position);
  Rect rect = transform().LocalRect();
  float length = IsVertical() ? rect.height : rect.width;
  float place = length > 0 ? (IsVertical() ? point.y - rect.y : point.x - rect.x) / length : 0;
  return IsReversed() ? 1 - place : place;
}

void TrackControl::OnPointerDown(PointerEvent& eventData) {
  Selectable::OnPointerDown(eventData);
  if (!IsInteractable()) return;
  float place = PlaceAt(eventData);
  bool isOnHandle = handle && eventData.hit == &handle->gameObject();
  _grip = isOnHandle ? HandlePlace() - place : 0;  // so that the handle doesn't jump under the finger
  if (!isOnHandle) MoveTo(place);
}

void TrackControl::OnDrag(PointerEvent& eventData) {
  if (IsInteractable()) MoveTo(PlaceAt(eventData) + _grip);
}

void TrackControl::PlaceBetween(Transform& part, float from, float to) const {
  if (IsReversed()) {
    std::swap(from, to);
    from = 1 - from;
    to = 1 - to;
  }
  part.anchorMin = IsVertical() ? Vector2{0, from} : Vector2{from, 0};
  part.anchorMax = IsVertical() ? Vector2{1, to} : Vector2{to, 1};
}

Graphic* Slider::MakeFill(GameObject& control) {
  if (!control.Get<Slider>()->IsPlain()) return nullptr;
  GameObject& part = plain::AddPart(control, "fill");
  part.SetSiblingIndex(0);  // below the handle
  Graphic* fill = plain::AddBox(part, plain::Filling);
  fill->raycastTarget = false;
  return fill;
}

float Slider::Value() const { return ValueWithin(*this, _value); }

float Slider::NormalizedValue() const {
  return minValue == maxValue ? 0 : std::clamp((Value() - minValue) / (maxValue - minValue), 0.0f, 1.0f);
}

void Slider::MoveTo(float place) { SetValue(minValue + std::clamp(place, 0.0f, 1.0f) * (maxValue - minValue)); }

void Slider::Set(float value, bool notifies) {
  float next = ValueWithin(*this, value);
  if (next == _value) return;
  _value = next;
  if (notifies) onValueChanged.Invoke(next);
}

// The ends of the filling are as round as the track's. If it is shorter than it is thick, they would stick out.
void Slider::Fill(Transform& part, float place) const {
  PlaceBetween(part, 0, 1);
  Vector2 full = part.Size();
  float shortest = std::min(1.0f, IsVertical() ? full.x / full.y : full.y / full.x);
  PlaceBetween(part, 0, place > 0 ? std::max(place, shortest) : 0);
}

void Slider::LateUpdate() {
  TrackControl::LateUpdate();
  float place = NormalizedValue();
  if (fill) Fill(fill->transform(), place);
  if (handle) PlaceBetween(handle->transform(), place, place);
}

void Scrollbar::MoveTo(float place) {
  float free = 1 - _size;
  if (free > 0) SetValue((place - _size / 2) / free);
}

void Scrollbar::Set(float value, float size, bool notifies) {
  value = std::clamp(value, 0.0f, 1.0f);
  size = std::clamp(size, 0.0f, 1.0f);
  if (value == _value && size == _size) return;
  bool hasMoved = value != _value;
  _value = value;
  _size = size;
  if (hasMoved && notifies) onValueChanged.Invoke(value);
}

float Scrollbar::HandlePlace() const { return _value * (1 - _size) + _size / 2; }

void Scrollbar::LateUpdate() {
  TrackControl::LateUpdate();
  if (!handle) return;
  float from = _value * (1 - _size);
  PlaceBetween(handle->transform(), from, from + _size);
}

}  // namespace velden
