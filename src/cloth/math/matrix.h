#pragma once

#include <stdexcept>

#include "cloth/math/matrix_ops.h"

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

// Reads every row as a whole: in pieces, a row that was only just written would have to wait for memory.
template <class M, class Rows>
M QnMatrixOps<M, Rows>::product(const M& a, const M& b) {
  const Float4 b0 = wide(b.m[0]), b1 = wide(b.m[1]), b2 = wide(b.m[2]), b3 = wide(b.m[3]);
  const auto row = [&](Float4 r) { return narrow(r[0] * b0 + r[1] * b1 + r[2] * b2 + r[3] * b3); };
  return M(row(wide(a.m[0])), row(wide(a.m[1])), row(wide(a.m[2])), row(wide(a.m[3])));
}

template <class M, class Rows>
M QnMatrixOps<M, Rows>::transpose() const {
  return M(m[0].x, m[1].x, m[2].x, m[3].x, m[0].y, m[1].y, m[2].y, m[3].y,  //
           m[0].z, m[1].z, m[2].z, m[3].z, m[0].w, m[1].w, m[2].w, m[3].w);
}

// The rows are worked on in pairs, 0 with 1 and 2 with 3: a cofactor takes the other row of its own pair and the 2x2
// determinants of the other pair. Lane i of c0 to c3 belongs to row i.
template <class M, class Rows>
M QnMatrixOps<M, Rows>::inverse() const {
  const Float4 r0 = wide(m[0]), r1 = wide(m[1]), r2 = wide(m[2]), r3 = wide(m[3]);
  const Float4 evenXY = lanes<0, 4, 1, 5>(r0, r2), evenZW = lanes<2, 6, 3, 7>(r0, r2);
  const Float4 oddXY = lanes<0, 4, 1, 5>(r1, r3), oddZW = lanes<2, 6, 3, 7>(r1, r3);

  // Determinants of columns x and z in rows 0, 1, then in rows 2, 3; the same of y and w; and so on.
  const Float4 xzyw = evenXY * oddZW - oddXY * evenZW;
  const Float4 xwyz = evenXY * lanes<2, 3, 0, 1>(oddZW, oddZW) - oddXY * lanes<2, 3, 0, 1>(evenZW, evenZW);
  const Float4 xyzw = lanes<0, 1, 4, 5>(evenXY, evenZW) * lanes<2, 3, 6, 7>(oddXY, oddZW) -
                      lanes<0, 1, 4, 5>(oddXY, oddZW) * lanes<2, 3, 6, 7>(evenXY, evenZW);
  const auto first = [](Float4 pairs) { return lanes<1, 1, 0, 0>(pairs, pairs); };
  const auto second = [](Float4 pairs) { return lanes<3, 3, 2, 2>(pairs, pairs); };
  const Float4 xy = first(xyzw), xz = first(xzyw), xw = first(xwyz);
  const Float4 yz = second(xwyz), yw = second(xzyw), zw = second(xyzw);

  const Float4 x = lanes<0, 4, 1, 5>(oddXY, evenXY), y = lanes<2, 6, 3, 7>(oddXY, evenXY);
  const Float4 z = lanes<0, 4, 1, 5>(oddZW, evenZW), w = lanes<2, 6, 3, 7>(oddZW, evenZW);
  Float4 c0 = y * zw - z * yw + w * yz;
  Float4 c1 = z * xw - x * zw - w * xz;
  Float4 c2 = x * yw - y * xw + w * xy;
  Float4 c3 = y * xz - x * yz - z * xy;

  const Float4 parts = lanes<0, 4, 1, 5>(evenXY, oddXY) * c0;
  const float det = parts[0] - parts[1] + parts[2] - parts[3];
  Float4 r = 1.0f / det * Float4{1, -1, 1, -1};  // a cofactor's sign alternates
  if (det == 0) [[unlikely]] {
    c0 = wide(QnVector4::AxisX);
    c1 = wide(QnVector4::AxisY);
    c2 = wide(QnVector4::AxisZ);
    c3 = wide(QnVector4::AxisW);
    r = Float4{1, 1, 1, 1};
  }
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
