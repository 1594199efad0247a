// A property of an object that curves move.
#pragma once
#include "engine/motion/curve.h"
#include "engine/objects/game_object.h"

namespace velden {

struct MotionAccess {
  MotionValue (*read)(const void* subject) = nullptr;
  void (*write)(void* subject, const MotionValue& value) = nullptr;
};

// Properties of the transform: position, rotation (degrees about z, x, y), scale, size; and `move`, which is added to
// the element's own position. Of the object: active. Any other name is a setting of one of its components: alpha,
// color, fillAmount, isGray ...
class MotionTarget {
 public:
  MotionTarget(GameObject& object, const String& property);

  bool IsFound() const { return _subject; }
  bool IsGone() const { return _life->over; }
  bool Is(const GameObject& object, const String& property) const {
    return _object == &object && _property == property && !IsGone();
  }
  MotionValue Read() const;
  void Write(const MotionValue& value);

 private:
  void Bind(void* subject, const Ref<Life>& life, const MotionAccess& access);
  void FindSetting();

  GameObject* _object;
  String _property;
  void* _subject = nullptr;  // points to the object, or to the setting's value
  Ref<Life> _life;           // the life of the object, or of the setting's component
  MotionAccess _access;
  bool _isMove = false;
  MotionValue _moved{{}, 3, {}};
};

}  // namespace velden
