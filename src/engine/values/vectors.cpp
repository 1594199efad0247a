#include "engine/values/vectors.h"

#include <numbers>

namespace velden {

constexpr float Radians = std::numbers::pi_v<float> / 180;

Quaternion operator*(Quaternion a, Quaternion b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
          a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 Quaternion::Rotate(Vector3 v) const {
  Vector3 q{x, y, z};
  auto cross = [](Vector3 a, Vector3 b) {
    return Vector3{a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
  };
  Vector3 t = cross(q, v) * 2;
  return v + t * w + cross(q, t);
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
  Vector3 half = degrees * (Radians / 2);
  Quaternion aboutX{std::sin(half.x), 0, 0, std::cos(half.x)};
  Quaternion aboutY{0, std::sin(half.y), 0, std::cos(half.y)};
  Quaternion aboutZ{0, 0, std::sin(half.z), std::cos(half.z)};
  return aboutY * aboutX * aboutZ;
}

Vector3 Quaternion::ToEuler() const {
  float sine = 2 * (w * x - y * z);
  Vector3 angles;
  if (std::abs(sine) > 0.99999f) {  // looking straight up or down: the whole rotation counts as one about y
    angles = {std::copysign(90.0f, sine), 2 * std::atan2(y, w) / Radians, 0};
  } else {
    angles = {std::asin(sine) / Radians, std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / Radians,
              std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / Radians};
  }
  auto positive = [](float angle) { return angle < 0 ? angle + 360 : angle; };
  return {positive(angles.x), positive(angles.y), positive(angles.z)};
}

}  // namespace velden
