#include "cloth/math/matrix.h"

#include <gtest/gtest.h>

#include <random>

namespace cloth {
namespace {

struct ForeignMatrix {
  float elements[16];
  float operator()(int row, int column) const { return elements[row * 4 + column]; }
  float& operator()(int row, int column) { return elements[row * 4 + column]; }
};

constexpr float QuarterTurn = Math::Pi / 2;

void ExpectNear(const Matrix& a, const Matrix& b, float tolerance = 1e-5f) {
  for (int k = 0; k < 16; ++k) {
    EXPECT_NEAR(a[k], b[k], tolerance) << "element " << k;
  }
}

Matrix Random(std::mt19937& random) {
  Matrix m;
  for (int k = 0; k < 16; ++k) {
    m[k] = static_cast<float>(random() % 2001) / 1000.0f - 1;
  }
  return m;
}

TEST(Matrix, RotationsAreRightHanded) {
  Matrix m;
  m.SetRotationX(QuarterTurn);
  EXPECT_TRUE(Vector3::AxisY.TransformedDirection(m).IsNear(Vector3::AxisZ, 1e-6f));
  m.SetRotationY(QuarterTurn);
  EXPECT_TRUE(Vector3::AxisZ.TransformedDirection(m).IsNear(Vector3::AxisX, 1e-6f));
  m.SetRotationZ(QuarterTurn);
  EXPECT_TRUE(Vector3::AxisX.TransformedDirection(m).IsNear(Vector3::AxisY, 1e-6f));
}

TEST(Matrix, EulerRotationsApplyTheFirstLetterFirst) {
  using Ex = Matrix;
  const Vector3 v(0.3f, -0.7f, 1.9f);
  const struct {
    void (Ex::*set)(const Vector3&);
    void (Ex::* steps[3])(float);
    int axes[3];
  } cases[] = {
      {&Ex::SetRotationXYZ, {&Ex::ThenRotateX, &Ex::ThenRotateY, &Ex::ThenRotateZ}, {0, 1, 2}},
      {&Ex::SetRotationXZY, {&Ex::ThenRotateX, &Ex::ThenRotateZ, &Ex::ThenRotateY}, {0, 2, 1}},
      {&Ex::SetRotationYXZ, {&Ex::ThenRotateY, &Ex::ThenRotateX, &Ex::ThenRotateZ}, {1, 0, 2}},
      {&Ex::SetRotationYZX, {&Ex::ThenRotateY, &Ex::ThenRotateZ, &Ex::ThenRotateX}, {1, 2, 0}},
      {&Ex::SetRotationZXY, {&Ex::ThenRotateZ, &Ex::ThenRotateX, &Ex::ThenRotateY}, {2, 0, 1}},
      {&Ex::SetRotationZYX, {&Ex::ThenRotateZ, &Ex::ThenRotateY, &Ex::ThenRotateX}, {2, 1, 0}},
  };
  for (const auto& order : cases) {
    Matrix whole, stepwise = Matrix::Identity;
    (whole.*order.set)(v);
    for (int i = 0; i < 3; ++i) {
      (stepwise.*order.steps[i])(v[order.axes[i]]);
    }
    ExpectNear(whole, stepwise, 1e-6f);
  }
}

TEST(Matrix, EulerAnglesComeBack) {
  Matrix m, again;
  for (const Vector3 v : {Vector3(0.3f, -3, 1.9f), Vector3(-1.5f, 2, -3), Vector3(0, 0, 0)}) {
    m.SetRotationZXY(v);
    EXPECT_TRUE(m.AnglesZXY().IsNear(v, 1e-5f));
  }
  for (const float pole : {QuarterTurn, -QuarterTurn}) {  // the angles are not unique here, but the rotation is
    m.SetRotationZXY({pole, 0.4f, 1.1f});
    m.rows[2].y = pole > 0 ? -1 : 1;
    again.SetRotationZXY(m.AnglesZXY());
    ExpectNear(again, m);
  }
}

TEST(Matrix, InverseUndoesAnyMatrix) {
  std::mt19937 random(7);
  for (int i = 0; i < 200; ++i) {
    const Matrix m = Random(random);
    const Matrix inverse = m.Inverse();
    float size = 1;
    for (int k = 0; k < 16; ++k) {
      size = std::max(size, std::abs(inverse[k]));
    }
    ExpectNear(m * inverse, Matrix::Identity, 2e-6f * size);
  }
}

TEST(Matrix, WithoutAnInverseItIsTheIdentity) {
  std::mt19937 random(7);
  Matrix m = Random(random);
  m.rows[2] = Vector4::Zero;
  EXPECT_EQ(m.Inverse(), Matrix::Identity);
  EXPECT_EQ(Matrix::Zero.Inverse(), Matrix::Identity);
}

TEST(Matrix, FastInverseServesRigidMatrices) {
  Matrix m;
  m.SetPoseXYZ({0.3f, -0.7f, 1.9f}, {5, -6, 7});
  ExpectNear(m.RigidInverse(), m.Inverse());
}

TEST(Matrix, ProductsMayNameTheMatrixItself) {
  std::mt19937 random(3);
  Matrix a = Random(random);
  const Matrix b = Random(random), before = a;
  a.MultiplyBy(a);
  EXPECT_EQ(a, before * before);
  a.SetTransposedProduct(b, a);
  EXPECT_EQ(a, (b * (before * before)).Transposed());
  a = before;
  a.ThenScale({2, 3, 4});
  EXPECT_EQ(a.rows[1], before.rows[1] * Vector4(2, 3, 4, 1));
}

TEST(Matrix, FramesKeepTheirDirection) {
  using Ex = Matrix;
  const Vector3 direction(1, 2, -2), hint(0, 5, 1), position(7, 8, 9);
  const struct {
    void (Ex::*set)(const Vector3&, const Vector3&, const Vector3&);
    int axis, hintAxis;
  } cases[] = {
      {&Ex::SetFrameXY, 0, 1}, {&Ex::SetFrameXZ, 0, 2}, {&Ex::SetFrameYX, 1, 0},
      {&Ex::SetFrameYZ, 1, 2}, {&Ex::SetFrameZX, 2, 0}, {&Ex::SetFrameZY, 2, 1},
  };
  for (const auto& frame : cases) {
    Matrix m;
    (m.*frame.set)(direction, hint, position);
    EXPECT_TRUE(Vector3(m.rows[frame.axis]).IsNear(direction * (1 / 3.0f), 1e-6f));
    EXPECT_GT(m.rows[frame.hintAxis].Dot(hint), 0);
    EXPECT_TRUE(m.AxisX().Cross(m.AxisY()).IsNear(m.AxisZ(), 1e-6f));
    EXPECT_EQ(m.rows[3], Vector4(position, 1));

    const Matrix before = m;
    (m.*frame.set)(direction, direction * -2, Vector3::Zero);
    EXPECT_EQ(m, before);
  }
}

TEST(Matrix, SetPosLeavesAnAffineMatrix) {
  Matrix m = Matrix::Identity;
  m.SetPosition({1, 2, 3});
  Matrix translation;
  translation.SetTranslation({1, 2, 3});
  EXPECT_EQ(m, translation);
}

TEST(Matrix, ConversionsKeepTheirShape) {
  const PlaneTransform plane{{{1, 2, 9}, {3, 4, 9}, {5, 6, 9}}};
  EXPECT_EQ(Matrix(plane), Matrix(1, 2, 0, 0, 3, 4, 0, 0, 0, 0, 1, 0, 5, 6, 0, 1));

  ForeignMatrix foreign{{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}};
  const Matrix fromForeign = foreign;
  EXPECT_EQ(fromForeign.rows[3], Vector4(3, 7, 11, 15));
  EXPECT_EQ(fromForeign.ElementsAs<ForeignMatrix>()(3, 0), 3);

  const FloatTable4x3 corner(fromForeign);
  EXPECT_EQ(corner.rows[3][2], 11);
  EXPECT_EQ(ResourceMatrix(corner).rows[3], Vector4(3, 7, 11, 1));
  EXPECT_EQ(ResourceMatrix(FloatTable3x4(fromForeign)).rows[3], Vector4::AxisW);
  const float fifteen[15] = {};
  EXPECT_THROW(Matrix{std::span(fifteen)}, std::out_of_range);
}

TEST(Matrix, TheTwoTypesDifferInTheirIndexers) {
  ResourceMatrix strict = ResourceMatrix::Identity;
  strict[5] = 3;
  EXPECT_EQ(strict.rows[1].y, 3);
  EXPECT_THROW(strict[16] = 1, std::out_of_range);
  EXPECT_THROW(strict[-1], std::out_of_range);

  Matrix value(strict);
  EXPECT_EQ(ResourceMatrix(value), strict);
  EXPECT_FALSE(value.Equals(strict));
  for (const int index : {-1, 16}) {
    value[index] = 1;
    EXPECT_EQ(value[index], 0);
  }
  value.rows[4] = Vector4::One;
  EXPECT_EQ(value.rows[4], Vector4::Zero);
  EXPECT_EQ(ResourceMatrix(value), strict);
}

}  // namespace
}  // namespace cloth
