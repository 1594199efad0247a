// Where an object is: in space, or as a rectangle anchored in its parent's.
#pragma once
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

class Transform {
 public:
  explicit Transform(GameObject& object) : _object(object) {}
  GameObject& gameObject() const { return _object; }

  Quaternion rotation;  // in the parent
  Vector3 scale{1, 1, 1};
  Vector3 Position() const;  // in the parent, from pivot to pivot
  void SetPosition(Vector3 position);
  Vector3 WorldPosition() const;
  void SetWorldPosition(Vector3 position);
  Quaternion WorldRotation() const;
  void SetWorldRotation(Quaternion rotation);
  Vector3 WorldScale() const;
  Vector3 ToWorld(Vector3 local) const;
  Vector3 FromWorld(Vector3 world) const;

  // The rectangle of an interface element. Anchors are parts of the parent's rectangle, the pivot is one of its own;
  // its size is that between its anchors, and `sizeDelta` more.
  bool isRect = false;
  Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vector2 anchoredPosition, sizeDelta{100, 100};
  Vector2 Size() const;
  Rect LocalRect() const;  // around the pivot
  void SetSize(Vector2 size);
  void Stretch(float left = 0, float right = 0, float top = 0, float bottom = 0);  // fills the parent

 private:
  Vector2 AnchorPoint() const;  // from the parent's pivot
  GameObject& _object;
  Vector3 _position;  // of a rectangle only its z is used
};

}  // namespace velden
