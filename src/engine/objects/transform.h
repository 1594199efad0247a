// Where an object is: in space, or as a rectangle anchored in its parent's.
#pragma once
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

class Transform {
 public:
  explicit Transform(GameObject& object) : _object(object) {}
  GameObject& gameObject() const { return _object; }

  Quaternion rotation;  // relative to the parent
  Vector3 scale{1, 1, 1};
  Vector3 Position() const;  // from the parent's pivot to this one
  void SetPosition(Vector3 position);
  Vector3 WorldPosition() const;
  void SetWorldPosition(Vector3 position);
  Quaternion WorldRotation() const;
  void SetWorldRotation(Quaternion rotation);
  Vector3 WorldScale() const;
  Vector3 ToWorld(Vector3 local) const;
  Vector3 FromWorld(Vector3 world) const;

  // The rectangle of an interface element. Anchors are fractions of the parent's rectangle, the pivot is a fraction of
  // its own. Its size is the distance between its anchors plus `sizeDelta`.
  bool isRect = false;
  Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vector2 anchoredPosition, sizeDelta{100, 100};
  Vector2 Size() const;
  Rect LocalRect() const;  // relative to the pivot
  void SetSize(Vector2 size);
  void Stretch(float left = 0, float right = 0, float top = 0, float bottom = 0);  // fills the parent

 private:
  Vector2 AnchorPoint() const;  // relative to the parent's pivot
  GameObject& _object;
  Vector3 _position;  // a rectangle uses only its z
};

}  // namespace velden
