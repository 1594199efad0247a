#include "cloth/math/matrix.h"

#include <gtest/gtest.h>

#include <random>

namespace Quarn {
namespace {

struct ForeignMatrix {
  float elements[16];
  float operator()(int row, int column) const { return elements[row * 4 + column]; }
  float& operator()(int row, int column) { return elements[row * 4 + column]; }
};

constexpr float kQuarter = QnMath::PI / 2;

void ExpectNear(const QnMatrixEx& a, const QnMatrixEx& b, float tolerance = 1e-5f) {
  for (int k = 0; k < 16; ++k) {
    EXPECT_NEAR(a[k], b[k], tolerance) << "element " << k;
  }
}

QnMatrixEx Random(std::mt19937& random) {
  QnMatrixEx m;
  for (int k = 0; k < 16; ++k) {
    m[k] = static_cast<float>(random() % 2001) / 1000.0f - 1;
  }
  return m;
}

TEST(QnMatrix, RotationsAreRightHanded) {
  QnMatrixEx m;
  m.setRotateX(kQuarter);
  EXPECT_TRUE(QnVector3::AxisY.transformNormal(m).isNearEqual(QnVector3::AxisZ, 1e-6f));
  m.setRotateY(kQuarter);
  EXPECT_TRUE(QnVector3::AxisZ.transformNormal(m).isNearEqual(QnVector3::AxisX, 1e-6f));
  m.setRotateZ(kQuarter);
  EXPECT_TRUE(QnVector3::AxisX.transformNormal(m).isNearEqual(QnVector3::AxisY, 1e-6f));
}

TEST(QnMatrix, EulerRotationsApplyTheFirstLetterFirst) {
  using Ex = QnMatrixEx;
  const QnVector3 v(0.3f, -0.7f, 1.9f);
  const struct {
    void (Ex::*set)(const QnVector3&);
    void (Ex::* steps[3])(float);
    int axes[3];
  } cases[] = {
      {&Ex::setRotateXYZ, {&Ex::mulRotateX, &Ex::mulRotateY, &Ex::mulRotateZ}, {0, 1, 2}},
      {&Ex::setRotateXZY, {&Ex::mulRotateX, &Ex::mulRotateZ, &Ex::mulRotateY}, {0, 2, 1}},
      {&Ex::setRotateYXZ, {&Ex::mulRotateY, &Ex::mulRotateX, &Ex::mulRotateZ}, {1, 0, 2}},
      {&Ex::setRotateYZX, {&Ex::mulRotateY, &Ex::mulRotateZ, &Ex::mulRotateX}, {1, 2, 0}},
      {&Ex::setRotateZXY, {&Ex::mulRotateZ, &Ex::mulRotateX, &Ex::mulRotateY}, {2, 0, 1}},
      {&Ex::setRotateZYX, {&Ex::mulRotateZ, &Ex::mulRotateY, &Ex::mulRotateX}, {2, 1, 0}},
  };
  for (const auto& order : cases) {
    QnMatrixEx whole, stepwise = QnMatrixEx::Identity;
    (whole.*order.set)(v);
    for (int i = 0; i < 3; ++i) {
      (stepwise.*order.steps[i])(v[order.axes[i]]);
    }
    ExpectNear(whole, stepwise, 1e-6f);
  }
}

TEST(QnMatrix, EulerAnglesComeBack) {
  QnMatrixEx m, again;
  for (const QnVector3 v : {QnVector3(0.3f, -3, 1.9f), QnVector3(-1.5f, 2, -3), QnVector3(0, 0, 0)}) {
    m.setRotateZXY(v);
    EXPECT_TRUE(m.eulerAngleZXY().isNearEqual(v, 1e-5f));
  }
  for (const float pole : {kQuarter, -kQuarter}) {  // the angles are not unique here, but the rotation is
    m.setRotateZXY({pole, 0.4f, 1.1f});
    m.m[2].y = pole > 0 ? -1 : 1;
    again.setRotateZXY(m.eulerAngleZXY());
    ExpectNear(again, m);
  }
}

TEST(QnMatrix, InverseUndoesAnyMatrix) {
  std::mt19937 random(7);
  for (int i = 0; i < 200; ++i) {
    const QnMatrixEx m = Random(random);
    const QnMatrixEx inverse = m.inverse();
    float size = 1;
    for (int k = 0; k < 16; ++k) {
      size = std::max(size, std::abs(inverse[k]));
    }
    ExpectNear(m * inverse, QnMatrixEx::Identity, 2e-6f * size);
  }
}

TEST(QnMatrix, WithoutAnInverseItIsTheIdentity) {
  std::mt19937 random(7);
  QnMatrixEx m = Random(random);
  m.m[2] = QnVector4::Zero;
  EXPECT_EQ(m.inverse(), QnMatrixEx::Identity);
  EXPECT_EQ(QnMatrixEx::Zero.inverse(), QnMatrixEx::Identity);
}

TEST(QnMatrix, FastInverseServesRigidMatrices) {
  QnMatrixEx m;
  m.setRotTransXYZ({0.3f, -0.7f, 1.9f}, {5, -6, 7});
  ExpectNear(m.inverseFast(), m.inverse());
}

TEST(QnMatrix, ProductsMayNameTheMatrixItself) {
  std::mt19937 random(3);
  QnMatrixEx a = Random(random);
  const QnMatrixEx b = Random(random), before = a;
  a.mulMatrix(a);
  EXPECT_EQ(a, before * before);
  a.setMulTransposeMatrix(b, a);
  EXPECT_EQ(a, (b * (before * before)).transpose());
  a = before;
  a.mulScale({2, 3, 4});
  EXPECT_EQ(a.m[1], before.m[1] * QnVector4(2, 3, 4, 1));
}

TEST(QnMatrix, FramesKeepTheirDirection) {
  using Ex = QnMatrixEx;
  const QnVector3 direction(1, 2, -2), hint(0, 5, 1), position(7, 8, 9);
  const struct {
    void (Ex::*set)(const QnVector3&, const QnVector3&, const QnVector3&);
    int axis, hintAxis;
  } cases[] = {
      {&Ex::setRotateVectorXY, 0, 1}, {&Ex::setRotateVectorXZ, 0, 2}, {&Ex::setRotateVectorYX, 1, 0},
      {&Ex::setRotateVectorYZ, 1, 2}, {&Ex::setRotateVectorZX, 2, 0}, {&Ex::setRotateVectorZY, 2, 1},
  };
  for (const auto& frame : cases) {
    QnMatrixEx m;
    (m.*frame.set)(direction, hint, position);
    EXPECT_TRUE(QnVector3(m.m[frame.axis]).isNearEqual(direction * (1 / 3.0f), 1e-6f));
    EXPECT_GT(m.m[frame.hintAxis].innerProduct(hint), 0);
    EXPECT_TRUE(m.axisX().crossProduct(m.axisY()).isNearEqual(m.axisZ(), 1e-6f));
    EXPECT_EQ(m.m[3], QnVector4(position, 1));

    const QnMatrixEx before = m;
    (m.*frame.set)(direction, direction * -2, QnVector3::Zero);
    EXPECT_EQ(m, before);
  }
}

TEST(QnMatrix, SetPosLeavesAnAffineMatrix) {
  QnMatrixEx m = QnMatrixEx::Identity;
  m.setPos({1, 2, 3});
  QnMatrixEx translation;
  translation.setTranslate({1, 2, 3});
  EXPECT_EQ(m, translation);
}

TEST(QnMatrix, ConversionsKeepTheirShape) {
  const QnMatrix33 plane{{{1, 2, 9}, {3, 4, 9}, {5, 6, 9}}};
  EXPECT_EQ(QnMatrixEx(plane), QnMatrixEx(1, 2, 0, 0, 3, 4, 0, 0, 0, 0, 1, 0, 5, 6, 0, 1));

  ForeignMatrix foreign{{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}};
  const QnMatrixEx fromForeign = foreign;
  EXPECT_EQ(fromForeign.m[3], QnVector4(3, 7, 11, 15));
  EXPECT_EQ(fromForeign.ToNative<ForeignMatrix>()(3, 0), 3);

  const QnFloat4x3 corner(fromForeign);
  EXPECT_EQ(corner.m[3][2], 11);
  EXPECT_EQ(QnMatrix(corner).m[3], QnVector4(3, 7, 11, 1));
  EXPECT_EQ(QnMatrix(QnFloat3x4(fromForeign)).m[3], QnVector4::AxisW);
  const float fifteen[15] = {};
  EXPECT_THROW(QnMatrixEx{std::span(fifteen)}, std::out_of_range);
}

TEST(QnMatrix, TheTwoTypesDifferInTheirIndexers) {
  QnMatrix strict = QnMatrix::Identity;
  strict[5] = 3;
  EXPECT_EQ(strict.m[1].y, 3);
  EXPECT_THROW(strict[16] = 1, std::out_of_range);
  EXPECT_THROW(strict[-1], std::out_of_range);

  QnMatrixEx value(strict);
  EXPECT_EQ(QnMatrix(value), strict);
  EXPECT_FALSE(value.Equals(strict));
  for (const int index : {-1, 16}) {
    value[index] = 1;
    EXPECT_EQ(value[index], 0);
  }
  value.m[4] = QnVector4::One;
  EXPECT_EQ(value.m[4], QnVector4::Zero);
  EXPECT_EQ(QnMatrix(value), strict);
}

}  // namespace
}  // namespace Quarn
