#include "cloth/math/quaternion.h"

#include <limits>

namespace cloth {
namespace {

constexpr float QuarterTurn = 1.5707964f;

// Towards zero; what does not fit ends at the limit, and NaN at zero.
int32_t Truncated(double value) {
  using Limits = std::numeric_limits<int32_t>;
  if (value >= Limits::max()) return Limits::max();
  if (value <= Limits::min()) return Limits::min();
  return value == value ? static_cast<int32_t>(value) : 0;
}

struct Polar {
  float azimuth, elevation;  // within a quarter turn
  float radius;
  uint32_t signs;  // bit by bit, of x, y and z
};

Polar PolarOf(Quaternion q) {
  if (q.w < 0) {
    q = -q;
  }
  const uint32_t signs = (q.x < 0 ? 1 : 0) | (q.y < 0 ? 2 : 0) | (q.z < 0 ? 4 : 0);
  const Vector4 size = Vector4(q).Abs();
  return {.azimuth = std::atan2(size.x, size.z),
          .elevation = std::atan2(size.y, std::sqrt(size.x * size.x + size.z * size.z)),
          .radius = std::sqrt(Math::Max(1.0f - q.w, 0.0f)),  // w may be a rounding error above 1
          .signs = signs};
}

}  // namespace

uint32_t Quaternion::ToPolar32(const Quaternion& rotation) {
  const Polar polar = PolarOf(rotation);
  const uint32_t azimuth = Truncated(polar.azimuth / QuarterTurn * 511.5f);
  const uint32_t elevation = Truncated(polar.elevation / QuarterTurn * 511.5f);
  const uint32_t radius = Truncated(polar.radius * 2047.5f);
  return azimuth | elevation << 9 | radius << 18 | polar.signs << 29;
}

uint64_t Quaternion::ToPolar56(const Quaternion& rotation) {
  const Polar polar = PolarOf(rotation);
  const uint64_t azimuth = Truncated(static_cast<double>(polar.azimuth) / QuarterTurn * 131071.5);
  const uint64_t elevation = Truncated(static_cast<double>(polar.elevation) / QuarterTurn * 131071.5);
  const uint64_t radius = Truncated(polar.radius * 524287.5);
  return azimuth | elevation << 17 | radius << 34 | static_cast<uint64_t>(polar.signs) << 53;
}

uint64_t Quaternion::ToInteger56(const Quaternion& rotation) {
  const auto field = [](float component) {
    return static_cast<uint64_t>(Truncated(component * 16384.0f) >> 2 & 0x3FFF);
  };
  return field(rotation.w) | field(rotation.z) << 14 | field(rotation.y) << 28 | field(rotation.x) << 42;
}

}  // namespace cloth
