#include "cloth/math/vector.h"

#include <gtest/gtest.h>

#include "cloth/math/matrix.h"

namespace cloth {
namespace {

struct Foreign3 {
  float x, y, z;
};

TEST(Vector, NormalizeFastGivesEvenAZeroVectorADirection) {
  Vector3 zero;
  zero.padding = 5;
  EXPECT_EQ(zero.Normalized(), Vector3::Zero);
  EXPECT_EQ(zero.Normalized().padding, 5);
  EXPECT_EQ(zero.NormalizedOrUp(), Vector3::AxisY);
  EXPECT_TRUE(Vector3(3, 0, 4).NormalizedOrUp().IsNear({0.6f, 0.000002f, 0.8f}, 1e-7f));
  EXPECT_EQ(Vector4().NormalizedOrUp(), Vector4::AxisY);
  EXPECT_TRUE(Vector4(2, 0, 0, 2).Normalized().IsNear({0.70710678f, 0, 0, 0.70710678f}, Vector4(1e-7f)));
}

TEST(Vector, PadIsCarriedButNeverCounts) {
  Vector3 a(1, 2, 3);
  a[3] = 5;
  EXPECT_EQ(a, Vector3(1, 2, 3));
  EXPECT_EQ(a.GetHashCode(), Vector3(1, 2, 3).GetHashCode());
  EXPECT_EQ((+a)[3], 5);
  EXPECT_EQ((a * 2)[3], 0);
  EXPECT_EQ(a.SquaredLength(), 14);
}

TEST(Vector, BadIndexReadsZeroAndWritesNothing) {
  Vector4 a(1, 2, 3, 4);
  for (const int index : {-1, 4}) {
    a[index] = 9;
    EXPECT_EQ(a[index], 0);
  }
  EXPECT_EQ(a, Vector4(1, 2, 3, 4));
}

TEST(Vector, ConversionsKeepWhatFits) {
  const Vector3 fromForeign = Foreign3{1, 2, 3};
  EXPECT_EQ(fromForeign, Vector3(1, 2, 3));
  EXPECT_EQ(fromForeign.To<Foreign3>().z, 3);
  const Vector4 wide = fromForeign;
  EXPECT_EQ(wide, Vector4(1, 2, 3, 0));
  const StoredVector3 stored = Vector4(4, 5, 6, 7);
  EXPECT_EQ(stored, StoredVector3(4, 5, 6));
  EXPECT_EQ(Vector3(stored) - wide, Vector3(3));
  EXPECT_FALSE(fromForeign.Equals(wide));
  EXPECT_EQ(Vector4(HalfVector4(1, -2, 0.5f, 65504)), Vector4(1, -2, 0.5f, 65504));
  const float two[] = {1, 2};
  EXPECT_THROW(Vector3{std::span(two)}, std::out_of_range);
}

TEST(Vector, StorageHasEqualityButNoOrder) {
  const StoredVector3 a(1, 2, 3), b(4, 5, 6);
  EXPECT_NE(a, b);
  EXPECT_FALSE(a < b || a > b || a <= a || a >= a);
}

TEST(Vector, CurvesRunThroughTheirPoints) {
  const Vector3 a(1, 1, 1), b(3, 3, 3), c(0, 4, 2), d(7, 0, 1);
  EXPECT_EQ(Vector3::Lerp(a, b, 2), Vector3(5));
  EXPECT_EQ(Vector3::Hermite(a, b, c, d, 0), a);
  EXPECT_EQ(Vector3::Hermite(a, b, c, d, 1), b);
  EXPECT_EQ(Vector3::CatmullRom(a, b, c, d, 0), b);
  EXPECT_EQ(Vector3::CatmullRom(a, b, c, d, 1), c);
  const float step = 1.0f / 1024;  // the curve leaves its start along the tangent
  const Vector3 slope = (Vector3::Hermite(a, b, c, d, step) - a) * (1 / step);
  EXPECT_TRUE(slope.IsNear(c, 0.05f));
}

TEST(Vector, ComponentFunctions) {
  const float quarter = Math::Pi / 2;
  EXPECT_EQ(Vector4(0, 0, 0, quarter).Sin(), Vector4::Zero);
  EXPECT_EQ(Vector4(0, 0, 0, 1).Asin().w, quarter);
  EXPECT_EQ(Vector4(2, 3, 4, 5).Pow({3, 2, 0.5f, 0}), Vector4(8, 9, 2, 1));
  Vector3 angles(0, quarter, Math::Pi), cosines;
  angles.SinCos(angles, cosines);
  EXPECT_TRUE(angles.IsNear({0, 1, 0}, 1e-6f));
  EXPECT_TRUE(cosines.IsNear({1, 0, -1}, 1e-6f));
  EXPECT_EQ(Vector3(1, -1, 0).LongestAxis(), 1);
  EXPECT_EQ(Vector3(2, 2, 2).LongestAxis(), 2);
  EXPECT_EQ(Vector3(1, 2, 3).Minimum({2, 1, 3}), Vector3(1, 1, 3));
  EXPECT_EQ(Vector2(1, 2).Maximum({2, 1}), Vector2(2, 2));
  Vector2 scaled(3, 4);
  scaled.SetLength(10);
  EXPECT_EQ(scaled, Vector2(6, 8));
}

TEST(Vector, TransformsTreatPointsAndDirectionsApart) {
  Matrix m;
  m.SetRotationZ(Math::Pi / 2);
  m.ThenTranslate({10, 20, 30});
  const Vector3 v(1, 0, 5);
  EXPECT_TRUE(v.Transformed(m).IsNear({10, 21, 35, 1}, Vector4(1e-5f)));
  EXPECT_TRUE(v.TransformedDirection(m).IsNear({0, 1, 5}, 1e-5f));
  EXPECT_TRUE(Vector4(v, 0).Transformed(m).IsNear({0, 1, 5, 0}, Vector4(1e-5f)));
  EXPECT_TRUE(Vector2(1, 0).Transformed(m).IsNear({10, 21, 30}, 1e-5f));

  m.rows[3].w = 2;
  EXPECT_TRUE(v.Projected(m).IsNear({5, 10.5f, 17.5f}, 1e-5f));
  m.rows[3].w = 0;
  EXPECT_EQ(v.Projected(m), Vector3::Zero);

  const PlaneTransform plane{{{0, 2, 0}, {-2, 0, 0}, {5, 6, 4}}};
  EXPECT_EQ(Vector2(1, 1).Transformed(plane), Vector3(3, 8, 4));
  EXPECT_EQ(Vector2(1, 1).Projected(plane), Vector2(0.75f, 2));
  EXPECT_EQ(Vector2(1, 1).TransformedDirection(plane), Vector2(-2, 2));
}

}  // namespace
}  // namespace cloth
