#include "cloth/math/quaternion.h"

#include <gtest/gtest.h>

#include "cloth/math/matrix.h"

namespace cloth {
namespace {

Quaternion About(const Vector3& axis, float angle) {
  Quaternion q;
  q.SetTurnAbout(axis.Normalized(), angle);
  return q;
}

TEST(Quaternion, MultipliesAsItsMatrixDoes) {
  const Quaternion a = About({1, 2, 3}, 1), b = About({-2, 1, 0}, 2.5f);
  const Matrix product = Matrix(a) * Matrix(b), whole(a * b);
  for (int k = 0; k < 16; ++k) {
    EXPECT_NEAR(whole[k], product[k], 1e-6) << k;
  }
  EXPECT_EQ(a * Quaternion::Identity, a);
  EXPECT_EQ(a * a.Inverse(), Quaternion::Identity);
  EXPECT_EQ((a * 3) * (a * 3).Inverse(), Quaternion::Identity);
  EXPECT_EQ((a * 3).Conjugate(), a.Inverse());
}

TEST(Quaternion, EqualityAllowsForRounding) {
  const Quaternion zero, atTheLimit(1e-5f, 0, 0, 0), nan(NAN, 0, 0, 0);
  EXPECT_TRUE(zero == Quaternion(0.9e-5f, 0, 0, 0));
  EXPECT_TRUE(zero != Quaternion(0, 0, 1.1e-5f, 0));
  EXPECT_FALSE(zero == atTheLimit || zero != atTheLimit);
  EXPECT_FALSE(zero == nan || zero != nan);
}

TEST(Quaternion, DegenerateInput) {
  EXPECT_EQ(Quaternion::Zero.Inverse(), Quaternion::Zero);
  EXPECT_TRUE(std::isnan(Quaternion::Zero.Normalized().w));
  EXPECT_TRUE(std::isnan(Quaternion(0.6f, 0.8f, 0.1f).w));
  EXPECT_EQ(Quaternion(0.6f, 0, 0), Quaternion(0.6f, 0, 0, 0.8f));
}

TEST(Quaternion, ShortestArcTurnsOneDirectionIntoTheOther) {
  const Vector3 directions[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0},        {0, -1, 0},
                                {0, 0, 1}, {0, 0, -1}, {0.6f, -0.8f, 0}, {-0.6f, 0.8f, 0}};
  for (const Vector3& from : directions) {
    for (const Vector3& to : directions) {
      Quaternion q;
      q.SetShortestTurn(from, to);
      EXPECT_TRUE(from.TransformedDirection(Matrix(q)).IsNear(to, 3e-5f)) << from.x << from.y << to.x << to.y;
    }
  }
  Quaternion half;
  half.SetShortestTurn({1, 0, 0}, {-1, 0, 0});
  EXPECT_EQ(half, About({0, 1e-5f, 1}, Math::Pi));
}

TEST(Quaternion, ComesBackFromItsMatrix) {
  const Quaternion rotations[] = {About({1, 2, 3}, 1), About({1, 0.1f, 0}, 3.1f), About({0, 1, 0.1f}, 3.1f),
                                  About({0.1f, 0, 1}, 3.1f), Quaternion::Identity};
  for (const Quaternion& q : rotations) {
    Quaternion back, backFromShared;
    back.SetFromMatrix(Matrix(q));
    backFromShared.SetFromMatrix(ResourceMatrix(q));
    EXPECT_TRUE(back == q || back == -q);
    EXPECT_EQ(back, backFromShared);
  }
}

TEST(Quaternion, BlendTakesTheShorterArc) {
  const Quaternion a = About({0, 1, 0}, 0.2f), b = About({0, 1, 0}, 0.6f);
  EXPECT_EQ(Quaternion::Lerp(a, b, 0.5f), About({0, 1, 0}, 0.4f));
  EXPECT_EQ(Quaternion::Lerp(a, -b, 0.5f), About({0, 1, 0}, 0.4f));
  EXPECT_FLOAT_EQ(Quaternion::Lerp(a, b, 2).Length(), 1);
}

TEST(Quaternion, ShortCodes) {
  EXPECT_EQ(Quaternion::ToInteger56(Quaternion::Identity), 4096u);
  EXPECT_EQ(Quaternion::ToPolar32(Quaternion::Identity), 0u);
  EXPECT_EQ(Quaternion::ToPolar32({0, 0, 0, 1.0000001f}), 0u);

  const Quaternion x(-1, 0, 0, 0);  // a quarter turn of azimuth, radius 1, x negative
  EXPECT_EQ(Quaternion::ToPolar32(x), 511u | 2047u << 18 | 1u << 29);
  EXPECT_EQ(Quaternion::ToPolar56(x), 131071u | 524287ull << 34 | 1ull << 53);
  const Quaternion y(0, 0.6f, 0, -0.8f);  // the same rotation as with both signs changed
  EXPECT_EQ(Quaternion::ToPolar32(y) >> 29, 2u);
  EXPECT_EQ(Quaternion::ToPolar32(y) >> 9 & 511, 511u);

  EXPECT_EQ(Quaternion::ToInteger56({-0.5f, 0.25f, 0, 0}), (0x3800ull << 42) | (0x400ull << 28));
  EXPECT_EQ(Quaternion::ToInteger56({NAN, 0, 0, 0}), 0u);
}

}  // namespace
}  // namespace cloth
