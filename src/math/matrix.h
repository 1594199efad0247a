#pragma once

#include <stdexcept>

#include "math/matrix_ops.h"

namespace Quarn {

// Four rows. A bad index reads zero and writes nothing.
struct Vector4Tbl {
  QnVector4 m0, m1, m2, m3;

  constexpr const QnVector4& operator[](int i) const {
    return i == 0 ? m0 : i == 1 ? m1 : i == 2 ? m2 : i == 3 ? m3 : QnVector4::Zero;
  }
  constexpr QnVector4& operator[](int i) {
    return i == 0 ? m0 : i == 1 ? m1 : i == 2 ? m2 : i == 3 ? m3 : Nowhere<QnVector4>();
  }
};

// The matrix of resources, whose holders share one and see each other's changes: they keep it by reference. Its element
// indexer is strict.
class QnMatrix : public QnMatrixOps<QnMatrix, QnVector4[4]> {
 public:
  using QnMatrixOps::QnMatrixOps;
  constexpr QnMatrix() = default;

  template <class Matrix>
  void setMatrix(const Matrix& s) {
    *this = QnMatrix(s);
  }

  static const QnMatrix Identity, Zero;

  float operator[](int k) const { return m[rowOf(k)][k & 3]; }
  float& operator[](int k) { return m[rowOf(k)][k & 3]; }

 private:
  static int rowOf(int k) { return k >= 0 && k < 16 ? k >> 2 : throw std::out_of_range("matrix element"); }
};

// The matrix to compute with. A bad index reads 0 and writes nothing.
class QnMatrixEx : public QnMatrixOps<QnMatrixEx, Vector4Tbl> {
 public:
  using QnMatrixOps::QnMatrixOps;
  constexpr QnMatrixEx() = default;
  explicit constexpr QnMatrixEx(std::same_as<bool> auto) {}

  void setMatrix(const QnMatrixEx& s) { *this = s; }

  static const QnMatrixEx Identity, Zero;

  constexpr float operator[](int k) const { return m[k >> 2][k & 3]; }
  float& operator[](int k) { return m[k >> 2][k & 3]; }
};

inline constexpr QnMatrix QnMatrix::Zero{},
    QnMatrix::Identity{QnVector4::AxisX, QnVector4::AxisY, QnVector4::AxisZ, QnVector4::AxisW};
inline constexpr QnMatrixEx QnMatrixEx::Zero{},
    QnMatrixEx::Identity{QnVector4::AxisX, QnVector4::AxisY, QnVector4::AxisZ, QnVector4::AxisW};

template <class M, class Rows>
M QnMatrixOps<M, Rows>::product(const M& a, const M& b) {
  const Float4 b0 = wide(b.m[0]), b1 = wide(b.m[1]), b2 = wide(b.m[2]), b3 = wide(b.m[3]);
  const auto row = [&](const QnVector4& r) { return narrow(r.x * b0 + r.y * b1 + r.z * b2 + r.w * b3); };
  return M(row(a.m[0]), row(a.m[1]), row(a.m[2]), row(a.m[3]));
}

template <class M, class Rows>
M QnMatrixOps<M, Rows>::transpose() const {
  return M(m[0].x, m[1].x, m[2].x, m[3].x, m[0].y, m[1].y, m[2].y, m[3].y,  //
           m[0].z, m[1].z, m[2].z, m[3].z, m[0].w, m[1].w, m[2].w, m[3].w);
}

// Each row of the result holds the four cofactors of one column, computed side by side.
template <class M, class Rows>
M QnMatrixOps<M, Rows>::inverse() const {
  // A column in the orders that the minors need: lane i of `own` is the row that shares a pair (0, 1 or 2, 3) with row
  // i.
  struct Column {
    Float4 own, other, otherSwapped;
    explicit Column(Float4 v)
        : own(v),
          other(__builtin_shufflevector(v, v, 3, 2, 1, 0)),
          otherSwapped(__builtin_shufflevector(v, v, 2, 3, 0, 1)) {}
  };
  // The 2x2 determinants of two columns, each from the pair of rows that row i is not in, with the cofactor's sign.
  const auto minors = [](const Column& p, const Column& q) {
    return p.other * q.otherSwapped - p.otherSwapped * q.other;
  };

  const Float4 r0 = wide(m[0]), r1 = wide(m[1]), r2 = wide(m[2]), r3 = wide(m[3]);
  const Float4 xy01 = __builtin_shufflevector(r1, r0, 0, 4, 1, 5), xy23 = __builtin_shufflevector(r3, r2, 0, 4, 1, 5);
  const Float4 zw01 = __builtin_shufflevector(r1, r0, 2, 6, 3, 7), zw23 = __builtin_shufflevector(r3, r2, 2, 6, 3, 7);
  const Column x(__builtin_shufflevector(xy01, xy23, 0, 1, 4, 5)), y(__builtin_shufflevector(xy01, xy23, 2, 3, 6, 7));
  const Column z(__builtin_shufflevector(zw01, zw23, 0, 1, 4, 5)), w(__builtin_shufflevector(zw01, zw23, 2, 3, 6, 7));

  const Float4 xy = minors(x, y), xz = minors(x, z), xw = minors(x, w);
  const Float4 yz = minors(y, z), yw = minors(y, w), zw = minors(z, w);
  const Float4 c0 = y.own * zw - z.own * yw + w.own * yz;
  const Float4 c1 = z.own * xw - x.own * zw - w.own * xz;
  const Float4 c2 = x.own * yw - y.own * xw + w.own * xy;
  const Float4 c3 = y.own * xz - x.own * yz - z.own * xy;

  const float det = m[0].x * c0[0] + m[1].x * c0[1] + m[2].x * c0[2] + m[3].x * c0[3];
  if (det == 0) {
    return M::Identity;
  }
  const float r = 1.0f / det;
  return M(narrow(c0 * r), narrow(c1 * r), narrow(c2 * r), narrow(c3 * r));
}

template <class M, class Rows>
M QnMatrixOps<M, Rows>::inverseFast() const {
  const QnVector3 x = m[0], y = m[1], z = m[2], t = m[3];
  return M({x.x, y.x, z.x}, {x.y, y.y, z.y}, {x.z, y.z, z.z},
           {-t.innerProduct(x), -t.innerProduct(y), -t.innerProduct(z), 1});
}

template <class M, class Rows>
void QnMatrixOps<M, Rows>::setRotTransQuaternion(const QnQuaternion& q, const QnVector3& t) {
  const float x2 = q.x + q.x, y2 = q.y + q.y, z2 = q.z + q.z;
  set({1.0f - (q.y * y2 + q.z * z2), q.x * y2 + q.w * z2, q.x * z2 - q.w * y2},
      {q.x * y2 - q.w * z2, 1.0f - (q.x * x2 + q.z * z2), q.y * z2 + q.w * x2},
      {q.x * z2 + q.w * y2, q.y * z2 - q.w * x2, 1.0f - (q.x * x2 + q.y * y2)}, {t, 1});
}

template <class M, class Rows>
template <int R, int C>
constexpr QnMatrixOps<M, Rows>::QnMatrixOps(const QnFloatTable<R, C>& s) : QnMatrixOps(M::Identity) {
  for (int r = 0; r < R; ++r) {
    for (int c = 0; c < C; ++c) {
      m[r][c] = s.m[r][c];
    }
  }
}

template <class M, class Rows>
template <int R, int C>
constexpr QnMatrixOps<M, Rows>::operator QnFloatTable<R, C>() const {
  QnFloatTable<R, C> table;
  for (int r = 0; r < R; ++r) {
    for (int c = 0; c < C; ++c) {
      table.m[r][c] = m[r][c];
    }
  }
  return table;
}

template <class M, class Rows>
constexpr QnMatrixOps<M, Rows>::QnMatrixOps(const NativeMatrix auto& src) : m{} {
  for (int i = 0; i < 4; ++i) {
    for (int j = 0; j < 4; ++j) {
      m[i][j] = src(j, i);
    }
  }
}

template <class M, class Rows>
template <NativeMatrix T>
constexpr T QnMatrixOps<M, Rows>::ToNative() const {
  T native{};
  for (int i = 0; i < 4; ++i) {
    for (int j = 0; j < 4; ++j) {
      native(i, j) = m[i][j];
    }
  }
  return native;
}

}  // namespace Quarn
