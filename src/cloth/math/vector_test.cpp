#include "cloth/math/vector.h"

#include <gtest/gtest.h>

#include "cloth/math/matrix.h"

namespace Quarn {
namespace {

struct Foreign3 {
  float x, y, z;
};

TEST(QnVector, NormalizeFastGivesEvenAZeroVectorADirection) {
  QnVector3 zero;
  zero.pad_ = 5;
  EXPECT_EQ(zero.normalize(), QnVector3::Zero);
  EXPECT_EQ(zero.normalize().pad_, 5);
  EXPECT_EQ(zero.normalizeFast(), QnVector3::AxisY);
  EXPECT_TRUE(QnVector3(3, 0, 4).normalizeFast().isNearEqual({0.6f, 0.000002f, 0.8f}, 1e-7f));
  EXPECT_EQ(QnVector4().normalizeFast(), QnVector4::AxisY);
  EXPECT_TRUE(QnVector4(2, 0, 0, 2).normalize().isNearEqual({0.70710678f, 0, 0, 0.70710678f}, QnVector4(1e-7f)));
}

TEST(QnVector, PadIsCarriedButNeverCounts) {
  QnVector3 a(1, 2, 3);
  a[3] = 5;
  EXPECT_EQ(a, QnVector3(1, 2, 3));
  EXPECT_EQ(a.GetHashCode(), QnVector3(1, 2, 3).GetHashCode());
  EXPECT_EQ((+a)[3], 5);
  EXPECT_EQ((a * 2)[3], 0);
  EXPECT_EQ(a.lengthSq(), 14);
}

TEST(QnVector, BadIndexReadsZeroAndWritesNothing) {
  QnVector4 a(1, 2, 3, 4);
  for (const int index : {-1, 4}) {
    a[index] = 9;
    EXPECT_EQ(a[index], 0);
  }
  EXPECT_EQ(a, QnVector4(1, 2, 3, 4));
}

TEST(QnVector, ConversionsKeepWhatFits) {
  const QnVector3 fromForeign = Foreign3{1, 2, 3};
  EXPECT_EQ(fromForeign, QnVector3(1, 2, 3));
  EXPECT_EQ(fromForeign.ToNative<Foreign3>().z, 3);
  const QnVector4 wide = fromForeign;
  EXPECT_EQ(wide, QnVector4(1, 2, 3, 0));
  const QnFloat3 stored = QnVector4(4, 5, 6, 7);
  EXPECT_EQ(stored, QnFloat3(4, 5, 6));
  EXPECT_EQ(QnVector3(stored) - wide, QnVector3(3));
  EXPECT_FALSE(fromForeign.Equals(wide));
  EXPECT_EQ(QnVector4(QnHalf4(1, -2, 0.5f, 65504)), QnVector4(1, -2, 0.5f, 65504));
  const float two[] = {1, 2};
  EXPECT_THROW(QnVector3{std::span(two)}, std::out_of_range);
}

TEST(QnVector, StorageHasEqualityButNoOrder) {
  const QnFloat3 a(1, 2, 3), b(4, 5, 6);
  EXPECT_NE(a, b);
  EXPECT_FALSE(a < b || a > b || a <= a || a >= a);
}

TEST(QnVector, CurvesRunThroughTheirPoints) {
  const QnVector3 a(1, 1, 1), b(3, 3, 3), c(0, 4, 2), d(7, 0, 1);
  EXPECT_EQ(QnVector3::lerp(a, b, 2), QnVector3(5));
  EXPECT_EQ(QnVector3::hermite(a, b, c, d, 0), a);
  EXPECT_EQ(QnVector3::hermite(a, b, c, d, 1), b);
  EXPECT_EQ(QnVector3::catmullrom(a, b, c, d, 0), b);
  EXPECT_EQ(QnVector3::catmullrom(a, b, c, d, 1), c);
  const float step = 1.0f / 1024;  // the curve leaves its start along the tangent
  const QnVector3 slope = (QnVector3::hermite(a, b, c, d, step) - a) * (1 / step);
  EXPECT_TRUE(slope.isNearEqual(c, 0.05f));
}

TEST(QnVector, ComponentFunctions) {
  const float quarter = QnMath::PI / 2;
  EXPECT_EQ(QnVector4(0, 0, 0, quarter).sin(), QnVector4::Zero);
  EXPECT_EQ(QnVector4(0, 0, 0, 1).asin().w, quarter);
  EXPECT_EQ(QnVector4(2, 3, 4, 5).pow({3, 2, 0.5f, 0}), QnVector4(8, 9, 2, 1));
  QnVector3 angles(0, quarter, QnMath::PI), cosines;
  angles.sincos(angles, cosines);
  EXPECT_TRUE(angles.isNearEqual({0, 1, 0}, 1e-6f));
  EXPECT_TRUE(cosines.isNearEqual({1, 0, -1}, 1e-6f));
  EXPECT_EQ(QnVector3(1, -1, 0).closestAxis(), 1);
  EXPECT_EQ(QnVector3(2, 2, 2).closestAxis(), 2);
  EXPECT_EQ(QnVector3(1, 2, 3).minimize({2, 1, 3}), QnVector3(1, 1, 3));
  EXPECT_EQ(QnVector2(1, 2).maximize({2, 1}), QnVector2(2, 2));
  QnVector2 scaled(3, 4);
  scaled.setLength(10);
  EXPECT_EQ(scaled, QnVector2(6, 8));
}

TEST(QnVector, TransformsTreatPointsAndDirectionsApart) {
  QnMatrixEx m;
  m.setRotateZ(QnMath::PI / 2);
  m.mulTranslate({10, 20, 30});
  const QnVector3 v(1, 0, 5);
  EXPECT_TRUE(v.transform(m).isNearEqual({10, 21, 35, 1}, QnVector4(1e-5f)));
  EXPECT_TRUE(v.transformNormal(m).isNearEqual({0, 1, 5}, 1e-5f));
  EXPECT_TRUE(QnVector4(v, 0).transform(m).isNearEqual({0, 1, 5, 0}, QnVector4(1e-5f)));
  EXPECT_TRUE(QnVector2(1, 0).transform(m).isNearEqual({10, 21, 30}, 1e-5f));

  m.m[3].w = 2;
  EXPECT_TRUE(v.transformCoord(m).isNearEqual({5, 10.5f, 17.5f}, 1e-5f));
  m.m[3].w = 0;
  EXPECT_EQ(v.transformCoord(m), QnVector3::Zero);

  const QnMatrix33 plane{{{0, 2, 0}, {-2, 0, 0}, {5, 6, 4}}};
  EXPECT_EQ(QnVector2(1, 1).transform(plane), QnVector3(3, 8, 4));
  EXPECT_EQ(QnVector2(1, 1).transformCoord(plane), QnVector2(0.75f, 2));
  EXPECT_EQ(QnVector2(1, 1).transformNormal(plane), QnVector2(-2, 2));
}

}  // namespace
}  // namespace Quarn
