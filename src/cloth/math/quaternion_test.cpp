#include "cloth/math/quaternion.h"

#include <gtest/gtest.h>

#include "cloth/math/matrix.h"

namespace Quarn {
namespace {

QnQuaternion About(const QnVector3& axis, float angle) {
  QnQuaternion q;
  q.setRotationAxis(axis.normalize(), angle);
  return q;
}

TEST(QnQuaternion, MultipliesAsItsMatrixDoes) {
  const QnQuaternion a = About({1, 2, 3}, 1), b = About({-2, 1, 0}, 2.5f);
  const QnMatrixEx product = QnMatrixEx(a) * QnMatrixEx(b), whole(a * b);
  for (int k = 0; k < 16; ++k) {
    EXPECT_NEAR(whole[k], product[k], 1e-6) << k;
  }
  EXPECT_EQ(a * QnQuaternion::Identity, a);
  EXPECT_EQ(a * a.inverse(), QnQuaternion::Identity);
  EXPECT_EQ((a * 3) * (a * 3).inverse(), QnQuaternion::Identity);
  EXPECT_EQ((a * 3).conjugate(), a.inverse());
}

TEST(QnQuaternion, EqualityAllowsForRounding) {
  const QnQuaternion zero, atTheLimit(1e-5f, 0, 0, 0), nan(NAN, 0, 0, 0);
  EXPECT_TRUE(zero == QnQuaternion(0.9e-5f, 0, 0, 0));
  EXPECT_TRUE(zero != QnQuaternion(0, 0, 1.1e-5f, 0));
  EXPECT_FALSE(zero == atTheLimit || zero != atTheLimit);
  EXPECT_FALSE(zero == nan || zero != nan);
}

TEST(QnQuaternion, DegenerateInput) {
  EXPECT_EQ(QnQuaternion::Zero.inverse(), QnQuaternion::Zero);
  EXPECT_TRUE(std::isnan(QnQuaternion::Zero.normalize().w));
  EXPECT_TRUE(std::isnan(QnQuaternion(0.6f, 0.8f, 0.1f).w));
  EXPECT_EQ(QnQuaternion(0.6f, 0, 0), QnQuaternion(0.6f, 0, 0, 0.8f));
}

TEST(QnQuaternion, ShortestArcTurnsOneDirectionIntoTheOther) {
  const QnVector3 directions[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0},        {0, -1, 0},
                                  {0, 0, 1}, {0, 0, -1}, {0.6f, -0.8f, 0}, {-0.6f, 0.8f, 0}};
  for (const QnVector3& from : directions) {
    for (const QnVector3& to : directions) {
      QnQuaternion q;
      q.setRotationArc(from, to);
      EXPECT_TRUE(from.transformNormal(QnMatrixEx(q)).isNearEqual(to, 3e-5f)) << from.x << from.y << to.x << to.y;
    }
  }
  QnQuaternion half;
  half.setRotationArc({1, 0, 0}, {-1, 0, 0});
  EXPECT_EQ(half, About({0, 1e-5f, 1}, QnMath::PI));
}

TEST(QnQuaternion, ComesBackFromItsMatrix) {
  const QnQuaternion rotations[] = {About({1, 2, 3}, 1), About({1, 0.1f, 0}, 3.1f), About({0, 1, 0.1f}, 3.1f),
                                    About({0.1f, 0, 1}, 3.1f), QnQuaternion::Identity};
  for (const QnQuaternion& q : rotations) {
    QnQuaternion back, backFromShared;
    back.setRotationMatrix(QnMatrixEx(q));
    backFromShared.setRotationMatrix(QnMatrix(q));
    EXPECT_TRUE(back == q || back == -q);
    EXPECT_EQ(back, backFromShared);
  }
}

TEST(QnQuaternion, BlendTakesTheShorterArc) {
  const QnQuaternion a = About({0, 1, 0}, 0.2f), b = About({0, 1, 0}, 0.6f);
  EXPECT_EQ(QnQuaternion::lerp(a, b, 0.5f), About({0, 1, 0}, 0.4f));
  EXPECT_EQ(QnQuaternion::lerp(a, -b, 0.5f), About({0, 1, 0}, 0.4f));
  EXPECT_FLOAT_EQ(QnQuaternion::lerp(a, b, 2).length(), 1);
}

TEST(QnQuaternion, ShortCodes) {
  EXPECT_EQ(QnQuaternion::toInteger56(QnQuaternion::Identity), 4096u);
  EXPECT_EQ(QnQuaternion::toPolar32(QnQuaternion::Identity), 0u);
  EXPECT_EQ(QnQuaternion::toPolar32({0, 0, 0, 1.0000001f}), 0u);

  const QnQuaternion x(-1, 0, 0, 0);  // a quarter turn of azimuth, radius 1, x negative
  EXPECT_EQ(QnQuaternion::toPolar32(x), 511u | 2047u << 18 | 1u << 29);
  EXPECT_EQ(QnQuaternion::toPolar56(x), 131071u | 524287ull << 34 | 1ull << 53);
  const QnQuaternion y(0, 0.6f, 0, -0.8f);  // the same rotation as with both signs changed
  EXPECT_EQ(QnQuaternion::toPolar32(y) >> 29, 2u);
  EXPECT_EQ(QnQuaternion::toPolar32(y) >> 9 & 511, 511u);

  EXPECT_EQ(QnQuaternion::toInteger56({-0.5f, 0.25f, 0, 0}), (0x3800ull << 42) | (0x400ull << 28));
  EXPECT_EQ(QnQuaternion::toInteger56({NAN, 0, 0, 0}), 0u);
}

}  // namespace
}  // namespace Quarn
