#pragma once
#include "cloth/collision/collision_ids.h"
#include "cloth/math/matrix.h"

namespace cloth {

class CollisionMath : public CollisionIds {
 public:
  static constexpr float GetSmaller(float a, float b) { return Math::Min(a, b); }
  static constexpr float GetLarger(float a, float b) { return Math::Max(a, b); }
  static constexpr float GetReciprocal(float value) { return 1.0f / value; }
  static constexpr uint32_t AlignUp(uint32_t value, uint32_t alignment) {  // to a multiple of a power of two
    return (value + alignment - 1) & (0 - alignment);
  }

  static constexpr Vector3 TransformPoint(const Vector3& v, const Matrix& m) { return v.Transformed(m); }
  static float GetLargestScale(const Matrix& matrix) {
    return std::sqrt(Math::Max(Math::Max(matrix.rows[0].SquaredLength(), matrix.rows[1].SquaredLength()),
                               matrix.rows[2].SquaredLength()));
  }

  static constexpr Vector3 GetReciprocals(const Vector3& v) {  // 0 for a component that has none
    return Vector3::PerComponent([](float c) { return c == 0 ? 0.0f : 1.0f / c; }, v);
  }
  static constexpr int GetLargestAxis(const Vector3& v) {  // of equal axes, the later one
    return v.x > v.y ? (v.x > v.z ? 0 : 2) : (v.y > v.z ? 1 : 2);
  }
  static constexpr bool IsNearlyWithoutLength(const Vector3& v, float squaredLength) {
    return v.SquaredLength() < squaredLength;
  }
  static constexpr bool AreEqual(const Vector3& a, const Vector3& b, bool ignoresPadding) {
    return a == b && (ignoresPadding || a.padding == b.padding);
  }
  static constexpr bool AreDifferent(const Vector3& a, const Vector3& b, bool ignoresPadding) {
    return !AreEqual(a, b, ignoresPadding);
  }
  static constexpr bool AreEqual(const Vector4& a, const Vector4& b) { return a == b; }
  static constexpr bool AreDifferent(const Vector4& a, const Vector4& b) { return a != b; }
};

}  // namespace cloth
