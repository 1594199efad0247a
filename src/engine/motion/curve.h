// How one property moves with time.
#pragma once
#include <algorithm>
#include <array>
#include <concepts>
#include <vector>

#include "engine/objects/fields.h"
#include "engine/values/enums.h"

namespace velden {

// Up to four numbers, or a text: whatever a property holds.
struct MotionValue {
  std::array<float, 4> at{};
  int count = 0;
  String text;

  friend MotionValue Mix(const MotionValue& from, const MotionValue& to, float part);
};

// How a value comes to a key from the one before it.
VELDEN_ENUM(Ease, LINEAR, IN, OUT, SOFT, STEP)

// How far along something is that starts and ends softly, by the part of its time that has passed.
template <std::floating_point T>
constexpr T Eased(T part) {
  part = std::clamp<T>(part, 0, 1);
  return part * part * (3 - 2 * part);
}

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
