// How one property moves with time.
#pragma once
#include <array>
#include <vector>

#include "engine/objects/fields.h"
#include "engine/values/enums.h"

namespace velden {

// Up to four numbers, or a text: whatever a property holds.
struct MotionValue {
  std::array<float, 4> numbers{};
  int count = 0;
  String text;

  friend MotionValue Mix(const MotionValue& from, const MotionValue& to, float part);
};

// How a value moves from one key to the next.
VELDEN_ENUM(Ease, LINEAR, IN, OUT, SOFT, STEP)

class Curve {
 public:
  // A value that stays, or {"0": from, "0.2": to, "ease": "OUT"} with times in seconds. Throws std::invalid_argument.
  explicit Curve(const Json& json);

  MotionValue At(float time) const;
  float Length() const { return _keys.back().time; }

 private:
  struct Key {
    float time;
    MotionValue value;
  };
  std::vector<Key> _keys;
  Ease _ease = Ease::SOFT;
};
bool ReadSetting(const Json& from, Ref<const Curve>& to);

}  // namespace velden
