#include "engine/objects/transform.h"

#include "engine/objects/game_object.h"

namespace velden {

Vector2 Transform::Size() const {
  Vector2 span = anchorMax - anchorMin;
  if (span == Vector2{} || !_object.parent()) return sizeDelta;
  return _object.parent()->transform.Size() * span + sizeDelta;
}

Rect Transform::LocalRect() const {
  Vector2 size = Size();
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

void Transform::SetSize(Vector2 size) { sizeDelta = sizeDelta + size - Size(); }

void Transform::Stretch(float left, float right, float top, float bottom) {
  isRect = true;
  anchorMin = {0, 0};
  anchorMax = {1, 1};
  sizeDelta = {-left - right, -top - bottom};
  anchoredPosition = {left + sizeDelta.x * pivot.x, bottom + sizeDelta.y * pivot.y};
}

Vector2 Transform::AnchorPoint() const {
  GameObject* parent = _object.parent();
  if (!parent || !parent->transform.isRect) return {};
  Rect outer = parent->transform.LocalRect();
  Vector2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
  return Vector2{outer.x, outer.y} + Vector2{outer.width, outer.height} * anchor;
}

Vector3 Transform::Position() const {
  if (!isRect) return _position;
  Vector2 position = AnchorPoint() + anchoredPosition;
  return {position.x, position.y, _position.z};
}

void Transform::SetPosition(Vector3 position) {
  _position = position;
  if (isRect) anchoredPosition = Vector2{position.x, position.y} - AnchorPoint();
}

Vector3 Transform::ToWorld(Vector3 local) const {
  Vector3 inParent = Position() + rotation.Rotate(local * scale);
  return _object.parent() ? _object.parent()->transform.ToWorld(inParent) : inParent;
}

Vector3 Transform::FromWorld(Vector3 world) const {
  Vector3 inParent = _object.parent() ? _object.parent()->transform.FromWorld(world) : world;
  Vector3 turned = rotation.Inverse().Rotate(inParent - Position());
  auto quotient = [](float value, float by) { return by == 0 ? 0 : value / by; };
  return {quotient(turned.x, scale.x), quotient(turned.y, scale.y), quotient(turned.z, scale.z)};
}

Vector3 Transform::WorldPosition() const { return ToWorld({}); }
void Transform::SetWorldPosition(Vector3 position) {
  SetPosition(_object.parent() ? _object.parent()->transform.FromWorld(position) : position);
}

Quaternion Transform::WorldRotation() const {
  return _object.parent() ? _object.parent()->transform.WorldRotation() * rotation : rotation;
}
void Transform::SetWorldRotation(Quaternion wanted) {
  rotation = _object.parent() ? _object.parent()->transform.WorldRotation().Inverse() * wanted : wanted;
}

Vector3 Transform::WorldScale() const {
  return _object.parent() ? _object.parent()->transform.WorldScale() * scale : scale;
}

}  // namespace velden
