#include "cloth/math/matrix.h"

namespace Quarn {

template <class M, class Rows>
void QnMatrixOps<M, Rows>::setRotateXYZ(const QnVector3& v) {
  QnVector3 s, c;
  v.sincos(s, c);
  set({c.y * c.z, c.y * s.z, -s.y},  //
      {s.x * s.y * c.z - c.x * s.z, s.x * s.y * s.z + c.x * c.z, s.x * c.y},
      {c.x * s.y * c.z + s.x * s.z, c.x * s.y * s.z - s.x * c.z, c.x * c.y}, QnVector4::AxisW);
}

template <class M, class Rows>
void QnMatrixOps<M, Rows>::setRotateZXY(const QnVector3& v) {
  QnVector3 s, c;
  v.sincos(s, c);
  set({c.y * c.z + s.x * s.y * s.z, c.x * s.z, s.x * c.y * s.z - s.y * c.z},
      {s.x * s.y * c.z - c.y * s.z, c.x * c.z, s.x * c.y * c.z + s.y * s.z},  //
      {c.x * s.y, -s.x, c.x * c.y}, QnVector4::AxisW);
}

template <class M, class Rows>
void QnMatrixOps<M, Rows>::setRotateInOrder(const QnVector3& v, int first, int second, int third) {
  const auto about = [&v](int axis) {
    M turn;
    axis == 0 ? turn.setRotateX(v.x) : axis == 1 ? turn.setRotateY(v.y) : turn.setRotateZ(v.z);
    return turn;
  };
  self() = about(first) * about(second) * about(third);
}

template <class M, class Rows>
QnVector3 QnMatrixOps<M, Rows>::eulerAngleZXY() const {
  constexpr float quarterTurn = 1.5707964f;
  const float m21 = m[2].y;
  if (!(m21 < 1)) {  // looking straight up or down, turns about Y and Z are the same
    return {-quarterTurn, 0, -QnMath::atan2f(m[0].z, m[0].x)};
  }
  if (!(m21 > -1)) {
    return {quarterTurn, 0, QnMath::atan2f(m[0].z, m[0].x)};
  }
  return {-QnMath::asinf(m21), -QnMath::atan2f(-m[2].x, m[2].z), -QnMath::atan2f(-m[0].y, m[1].y)};
}

template <class M, class Rows>
void QnMatrixOps<M, Rows>::setFrame(int axis, const QnVector3& direction, int hintAxis, const QnVector3& hint,
                                    const QnVector3& position) {
  const bool cyclic = QnMath::NextAxis[axis] == hintAxis;
  const QnVector3 third = cyclic ? direction.crossProduct(hint) : hint.crossProduct(direction);
  if (third.lengthSq() < QnMath::QN_EPSILON) {
    return;
  }
  const QnVector3 second = cyclic ? third.crossProduct(direction) : direction.crossProduct(third);
  m[axis] = direction.normalize();
  m[hintAxis] = second.normalize();
  m[3 - axis - hintAxis] = third.normalize();
  m[3] = {position, 1};
}

template class QnMatrixOps<QnMatrix, QnVector4[4]>;
template class QnMatrixOps<QnMatrixEx, Vector4Tbl>;

}  // namespace Quarn
