#include "cloth/math/matrix.h"

namespace cloth {

template <class M, class Rows>
void MatrixBase<M, Rows>::SetRotationXYZ(const Vector3& v) {
  Vector3 s, c;
  v.SinCos(s, c);
  SetRows({c.y * c.z, c.y * s.z, -s.y},  //
          {s.x * s.y * c.z - c.x * s.z, s.x * s.y * s.z + c.x * c.z, s.x * c.y},
          {c.x * s.y * c.z + s.x * s.z, c.x * s.y * s.z - s.x * c.z, c.x * c.y}, Vector4::AxisW);
}

template <class M, class Rows>
void MatrixBase<M, Rows>::SetRotationZXY(const Vector3& v) {
  Vector3 s, c;
  v.SinCos(s, c);
  SetRows({c.y * c.z + s.x * s.y * s.z, c.x * s.z, s.x * c.y * s.z - s.y * c.z},
          {s.x * s.y * c.z - c.y * s.z, c.x * c.z, s.x * c.y * c.z + s.y * s.z},  //
          {c.x * s.y, -s.x, c.x * c.y}, Vector4::AxisW);
}

template <class M, class Rows>
void MatrixBase<M, Rows>::SetRotationInOrder(const Vector3& v, int first, int second, int third) {
  const auto about = [&v](int axis) {
    M turn;
    axis == 0 ? turn.SetRotationX(v.x) : axis == 1 ? turn.SetRotationY(v.y) : turn.SetRotationZ(v.z);
    return turn;
  };
  Self() = about(first) * about(second) * about(third);
}

template <class M, class Rows>
Vector3 MatrixBase<M, Rows>::AnglesZXY() const {
  constexpr float quarterTurn = 1.5707964f;
  const float m21 = rows[2].y;
  if (!(m21 < 1)) {  // looking straight up or down, turns about Y and Z are the same
    return {-quarterTurn, 0, -std::atan2(rows[0].z, rows[0].x)};
  }
  if (!(m21 > -1)) {
    return {quarterTurn, 0, std::atan2(rows[0].z, rows[0].x)};
  }
  return {-std::asin(m21), -std::atan2(-rows[2].x, rows[2].z), -std::atan2(-rows[0].y, rows[1].y)};
}

template <class M, class Rows>
void MatrixBase<M, Rows>::SetFrame(int axis, const Vector3& direction, int hintAxis, const Vector3& hint,
                                   const Vector3& position) {
  const bool cyclic = Math::NextAxis[axis] == hintAxis;
  const Vector3 third = cyclic ? direction.Cross(hint) : hint.Cross(direction);
  if (third.SquaredLength() < Math::SmallestFloat) {
    return;
  }
  const Vector3 second = cyclic ? third.Cross(direction) : direction.Cross(third);
  rows[axis] = direction.Normalized();
  rows[hintAxis] = second.Normalized();
  rows[3 - axis - hintAxis] = third.Normalized();
  rows[3] = {position, 1};
}

template class MatrixBase<ResourceMatrix, Vector4[4]>;
template class MatrixBase<Matrix, MatrixRows>;

}  // namespace cloth
