#pragma once

#include "cloth/collision/collision_ids.h"
#include "cloth/math/matrix.h"

namespace Quarn {

class QnCollisionUtil : public QnCollisionIds {
 public:
  static constexpr float getF32Minimize(float a, float b) { return QnMath::min(a, b); }
  static constexpr float getF32Maximize(float a, float b) { return QnMath::max(a, b); }
  static constexpr float calcF32Reciprocal(float v) { return 1.0f / v; }
  static constexpr float reF32(float v) { return 1.0f / v; }
  static constexpr uint32_t calcAlignN(uint32_t ptr, uint32_t AlignSize) {  // up to a multiple of a power of two
    return (ptr + AlignSize - 1) & (0 - AlignSize);
  }

  static constexpr QnVector3 calcVec3MtxTransformPos(const QnVector3& v, const QnMatrixEx& m) { return v.transform(m); }
  static float getMatrixScaleMaxScalar(const QnMatrixEx& mat) {
    return QnMath::QN_SQRTES(QnMath::max(QnMath::max(mat.m[0].lengthSq(), mat.m[1].lengthSq()), mat.m[2].lengthSq()));
  }

  static constexpr QnVector3 getVec3ReciprocalSafe(const QnVector3& v) {  // 0 where there is none
    return QnVector3::each([](float c) { return c == 0 ? 0.0f : 1.0f / c; }, v);
  }
  static constexpr int getVec3MaxElementID(const QnVector3& vec) {  // of equals, the later axis
    return vec.x > vec.y ? (vec.x > vec.z ? 0 : 2) : (vec.y > vec.z ? 1 : 2);
  }
  static constexpr bool isVec3Empty(const QnVector3& vec, float epsilon) { return vec.lengthSq() < epsilon; }
  static constexpr bool cmpVec3AllEQ(const QnVector3& v0, const QnVector3& v1, bool FlgIgnoreW) {
    return v0 == v1 && (FlgIgnoreW || v0.pad_ == v1.pad_);
  }
  static constexpr bool cmpVec3AnyNE(const QnVector3& v0, const QnVector3& v1, bool FlgIgnoreW) {
    return !cmpVec3AllEQ(v0, v1, FlgIgnoreW);
  }
  static constexpr bool cmpVec4AllEQ(const QnVector4& v0, const QnVector4& v1) { return v0 == v1; }
  static constexpr bool cmpVec4AnyNE(const QnVector4& v0, const QnVector4& v1) { return v0 != v1; }
};

}  // namespace Quarn
