#pragma once

#include <stdexcept>

#include "cloth/math/matrix_base.h"

namespace cloth {

// Four rows. A bad index reads zero and writes nothing.
struct MatrixRows {
  Vector4 axisX, axisY, axisZ, translation;

  constexpr const Vector4& operator[](int i) const {
    return i == 0 ? axisX : i == 1 ? axisY : i == 2 ? axisZ : i == 3 ? translation : Vector4::Zero;
  }
  constexpr Vector4& operator[](int i) {
    return i == 0 ? axisX : i == 1 ? axisY : i == 2 ? axisZ : i == 3 ? translation : Discarded<Vector4>();
  }
};

// The matrix of resources. Its holders share one by reference, and see each other's changes. Its element indexer is
// strict.
class ResourceMatrix : public MatrixBase<ResourceMatrix, Vector4[4]> {
 public:
  using MatrixBase::MatrixBase;
  constexpr ResourceMatrix() = default;

  template <class AnyMatrix>
  void SetMatrix(const AnyMatrix& s) {
    *this = ResourceMatrix(s);
  }

  static const ResourceMatrix Identity, Zero;

  float operator[](int k) const { return rows[RowOf(k)][k & 3]; }
  float& operator[](int k) { return rows[RowOf(k)][k & 3]; }

 private:
  static int RowOf(int k) { return k >= 0 && k < 16 ? k >> 2 : throw std::out_of_range("matrix element"); }
};

// The matrix to compute with. A bad index reads 0 and writes nothing.
class Matrix : public MatrixBase<Matrix, MatrixRows> {
 public:
  using MatrixBase::MatrixBase;
  constexpr Matrix() = default;
  explicit constexpr Matrix(std::same_as<bool> auto) {}  // zero for both

  void SetMatrix(const Matrix& s) { *this = s; }

  static const Matrix Identity, Zero;

  constexpr float operator[](int k) const { return rows[k >> 2][k & 3]; }
  float& operator[](int k) { return rows[k >> 2][k & 3]; }
};

inline constexpr ResourceMatrix ResourceMatrix::Zero{},
    ResourceMatrix::Identity{Vector4::AxisX, Vector4::AxisY, Vector4::AxisZ, Vector4::AxisW};
inline constexpr Matrix Matrix::Zero{},
    Matrix::Identity{Vector4::AxisX, Vector4::AxisY, Vector4::AxisZ, Vector4::AxisW};

// Reads every row as a whole: reading a row in pieces just after it was written would have to wait for memory.
template <class M, class Rows>
M MatrixBase<M, Rows>::Product(const M& a, const M& b) {
  const Register b0 = ToRegister(b.rows[0]), b1 = ToRegister(b.rows[1]), b2 = ToRegister(b.rows[2]),
                 b3 = ToRegister(b.rows[3]);
  const auto row = [&](Register r) { return FromRegister(r[0] * b0 + r[1] * b1 + r[2] * b2 + r[3] * b3); };
  return M(row(ToRegister(a.rows[0])), row(ToRegister(a.rows[1])), row(ToRegister(a.rows[2])),
           row(ToRegister(a.rows[3])));
}

template <class M, class Rows>
M MatrixBase<M, Rows>::Transposed() const {
  return M(rows[0].x, rows[1].x, rows[2].x, rows[3].x, rows[0].y, rows[1].y, rows[2].y, rows[3].y,  //
           rows[0].z, rows[1].z, rows[2].z, rows[3].z, rows[0].w, rows[1].w, rows[2].w, rows[3].w);
}

// The rows are worked on in pairs, 0 with 1 and 2 with 3: a cofactor takes the other row of its own pair and the 2x2
// determinants of the other pair. Lane i of c0 to c3 belongs to row i.
template <class M, class Rows>
M MatrixBase<M, Rows>::Inverse() const {
  const Register r0 = ToRegister(rows[0]), r1 = ToRegister(rows[1]), r2 = ToRegister(rows[2]), r3 = ToRegister(rows[3]);
  const Register evenXY = Shuffled<0, 4, 1, 5>(r0, r2), evenZW = Shuffled<2, 6, 3, 7>(r0, r2);
  const Register oddXY = Shuffled<0, 4, 1, 5>(r1, r3), oddZW = Shuffled<2, 6, 3, 7>(r1, r3);

  // Determinants of columns x and z in rows 0, 1, then in rows 2, 3; the same of y and w; and so on.
  const Register xzyw = evenXY * oddZW - oddXY * evenZW;
  const Register xwyz = evenXY * Shuffled<2, 3, 0, 1>(oddZW, oddZW) - oddXY * Shuffled<2, 3, 0, 1>(evenZW, evenZW);
  const Register xyzw = Shuffled<0, 1, 4, 5>(evenXY, evenZW) * Shuffled<2, 3, 6, 7>(oddXY, oddZW) -
                        Shuffled<0, 1, 4, 5>(oddXY, oddZW) * Shuffled<2, 3, 6, 7>(evenXY, evenZW);
  const auto first = [](Register pairs) { return Shuffled<1, 1, 0, 0>(pairs, pairs); };
  const auto second = [](Register pairs) { return Shuffled<3, 3, 2, 2>(pairs, pairs); };
  const Register xy = first(xyzw), xz = first(xzyw), xw = first(xwyz);
  const Register yz = second(xwyz), yw = second(xzyw), zw = second(xyzw);

  const Register x = Shuffled<0, 4, 1, 5>(oddXY, evenXY), y = Shuffled<2, 6, 3, 7>(oddXY, evenXY);
  const Register z = Shuffled<0, 4, 1, 5>(oddZW, evenZW), w = Shuffled<2, 6, 3, 7>(oddZW, evenZW);
  Register c0 = y * zw - z * yw + w * yz;
  Register c1 = z * xw - x * zw - w * xz;
  Register c2 = x * yw - y * xw + w * xy;
  Register c3 = y * xz - x * yz - z * xy;

  const Register parts = Shuffled<0, 4, 1, 5>(evenXY, oddXY) * c0;
  const float det = parts[0] - parts[1] + parts[2] - parts[3];
  Register r = 1.0f / det * Register{1, -1, 1, -1};  // a cofactor's sign alternates
  if (det == 0) [[unlikely]] {
    c0 = ToRegister(Vector4::AxisX);
    c1 = ToRegister(Vector4::AxisY);
    c2 = ToRegister(Vector4::AxisZ);
    c3 = ToRegister(Vector4::AxisW);
    r = Register{1, 1, 1, 1};
  }
  return M(FromRegister(c0 * r), FromRegister(c1 * r), FromRegister(c2 * r), FromRegister(c3 * r));
}

template <class M, class Rows>
M MatrixBase<M, Rows>::RigidInverse() const {
  const Vector3 x = rows[0], y = rows[1], z = rows[2], t = rows[3];
  return M({x.x, y.x, z.x}, {x.y, y.y, z.y}, {x.z, y.z, z.z}, {-t.Dot(x), -t.Dot(y), -t.Dot(z), 1});
}

template <class M, class Rows>
void MatrixBase<M, Rows>::SetPose(const Quaternion& q, const Vector3& t) {
  const float x2 = q.x + q.x, y2 = q.y + q.y, z2 = q.z + q.z;
  SetRows({1.0f - (q.y * y2 + q.z * z2), q.x * y2 + q.w * z2, q.x * z2 - q.w * y2},
          {q.x * y2 - q.w * z2, 1.0f - (q.x * x2 + q.z * z2), q.y * z2 + q.w * x2},
          {q.x * z2 + q.w * y2, q.y * z2 - q.w * x2, 1.0f - (q.x * x2 + q.y * y2)}, {t, 1});
}

template <class M, class Rows>
template <int R, int C>
constexpr MatrixBase<M, Rows>::MatrixBase(const FloatTable<R, C>& s) : MatrixBase(M::Identity) {
  for (int r = 0; r < R; ++r) {
    for (int c = 0; c < C; ++c) {
      rows[r][c] = s.rows[r][c];
    }
  }
}

template <class M, class Rows>
template <int R, int C>
constexpr MatrixBase<M, Rows>::operator FloatTable<R, C>() const {
  FloatTable<R, C> table;
  for (int r = 0; r < R; ++r) {
    for (int c = 0; c < C; ++c) {
      table.rows[r][c] = rows[r][c];
    }
  }
  return table;
}

template <class M, class Rows>
constexpr MatrixBase<M, Rows>::MatrixBase(const MatrixShape auto& src) : rows{} {
  for (int i = 0; i < 4; ++i) {
    for (int j = 0; j < 4; ++j) {
      rows[i][j] = src(j, i);
    }
  }
}

template <class M, class Rows>
template <MatrixShape T>
constexpr T MatrixBase<M, Rows>::ElementsAs() const {
  T native{};
  for (int i = 0; i < 4; ++i) {
    for (int j = 0; j < 4; ++j) {
      native(i, j) = rows[i][j];
    }
  }
  return native;
}

}  // namespace cloth
