#include "cloth/collision/shapes.h"

#include <gtest/gtest.h>

#include "cloth/collision/boxes.h"

namespace cloth {
namespace {

const AlignedBox Box({0, 0, 0}, {1, 2, 3});

TEST(Sphere, GrowsWithTheWidestAxis) {
  Matrix m;
  m.SetScale({2, 3, 1});
  m.ThenTranslate({10, 0, 0});
  const Sphere moved = Sphere(1, 1, 1, 2).Transformed(m);
  EXPECT_EQ(moved.GetCenter(), Vector3(12, 3, 1));
  EXPECT_EQ(moved.radius, 6);
  const Capsule capsule = Capsule({1, 1, 1}, {0, 0, 0}, 2).Transformed(m);
  EXPECT_EQ(capsule.p0, Vector3(12, 3, 1));
  EXPECT_EQ(capsule.radius, 6);
  EXPECT_FALSE(Sphere(0, 0, 0, 1e-30f).IsPoint());
  EXPECT_TRUE(Sphere(0, 0, 0, 0).IsPoint());
}

TEST(Sphere, SurroundsItsPoints) {
  const Vector3 points[] = {{0, 0, 0}, {4, 0, 0}, {2, 5, 0}};
  const Sphere sphere(points);
  EXPECT_EQ(sphere.GetCenter(), Vector3(2, 2.5f, 0));
  EXPECT_FLOAT_EQ(sphere.radius, std::sqrt(4 + 6.25f));
}

TEST(LineSegment, ParametersAreDistancesFromTheStart) {
  const LineSegment segment({1, 0, 0}, {1, 0, 4});
  EXPECT_EQ(segment.GetPoint(0), segment.p0);
  EXPECT_TRUE(segment.GetPoint(4).IsNear(segment.p1, 2e-5f));
  EXPECT_EQ(LineSegment(segment.p0, segment.p0).GetPoint(2), Vector3(1, 2, 0));
  EXPECT_FALSE(segment.IsPoint(16));
  EXPECT_EQ(segment.GetFarthest({0, 1, 0}), segment.p1);  // a tie
}

TEST(Capsule, BoundsIncludeTheRadius) {
  const Capsule capsule({0, 0, 0}, {0, 4, 0}, 1);
  AlignedBox box;
  capsule.GetBoundingBox(box);
  EXPECT_EQ(box, AlignedBox({-1, -1, -1}, {1, 5, 1}));
  Sphere sphere;
  capsule.GetBoundingSphere(sphere);
  EXPECT_EQ(sphere.GetCenter(), Vector3(0, 2, 0));
  EXPECT_EQ(sphere.radius, 3);
  EXPECT_EQ(capsule.GetFarthest({1, 0, 0}), Vector3(1, 4, 0));
}

TEST(Cone, StandsOnItsBase) {
  const Cone cone({0, 2, 0}, {0, 0, 0}, Math::Pi / 2);
  EXPECT_EQ(cone.p1, StoredVector3(0, 2, 0));
  EXPECT_FLOAT_EQ(cone.radius0, 2);
  EXPECT_EQ(cone.radius1, 0);
}

TEST(AlignedBox, CodesNameCornersEdgesAndFaces) {
  const AlignedBox unit({0, 0, 0}, {1, 1, 1});
  int corners = 0, edges = 0, faces = 0;
  for (uint32_t code = 0; code < 256; ++code) {
    // On the unit box, a bit pair of the code is the coordinate itself.
    const auto fits = [code](const Vector3& p) {
      for (int axis = 0; axis < 3; ++axis) {
        const uint32_t side = code >> (2 * axis) & 3;
        if (side != 0 && p[axis] != static_cast<float>(side - 1)) return false;
      }
      return true;
    };
    Vector3 p[4];
    if (unit.GetCorner(p[0], code)) {
      ++corners;
      EXPECT_TRUE(fits(p[0])) << code;
    }
    if (unit.GetEdge(p[0], p[1], code)) {
      ++edges;
      EXPECT_TRUE(fits(p[0]) && fits(p[1])) << code;
      EXPECT_EQ((p[1] - p[0]).Dot(Vector3::One), 1) << code;
    }
    if (unit.GetFace(p[0], p[1], p[2], p[3], code)) {
      ++faces;
      for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(fits(p[i])) << code;
        EXPECT_EQ((p[(i + 1) % 4] - p[i]).SquaredLength(), 1) << code;
      }
    }
  }
  EXPECT_EQ(corners, 8);
  EXPECT_EQ(edges, 12);
  EXPECT_EQ(faces, 6);
  Vector3 p[4];
  Box.GetFace(p[0], p[1], p[2], p[3], CollisionIds::ABOVE_Z);
  EXPECT_EQ(p[0], Vector3(0, 2, 3));
  EXPECT_EQ(p[2], Vector3(1, 0, 3));
}

TEST(AlignedBox, CornersCanBeMoved) {
  AlignedBox box = Box;
  EXPECT_TRUE(box.SetCorner({-1, 5, -2}, CollisionIds::CORNER_X0Y1Z0));
  EXPECT_EQ(box, AlignedBox({-1, 0, -2}, {1, 5, 3}));
  EXPECT_FALSE(box.SetCorner({}, CollisionIds::EDGE_X0Y0));
}

TEST(AlignedBox, GrowsFromEmpty) {
  AlignedBox box = AlignedBox::Empty;
  box.Include(Vector3(1, 2, 3));
  EXPECT_EQ(box, AlignedBox({1, 2, 3}, {1, 2, 3}));
  box.Include(Sphere(0, 0, 0, 1));
  EXPECT_EQ(box, AlignedBox({-1, -1, -1}, {1, 2, 3}));
  EXPECT_EQ(AlignedBox::Merge(AlignedBox::Empty, Box), Box);
  EXPECT_EQ(Box.GetFarthest({0, 1, 0}), Vector3(0, 2, 0));
}

TEST(AlignedBox, FacingPlanesLookInTheDirection) {
  std::array<Vector3, 3> normals;
  Vector3 distances;
  Box.GetFacingPlanes({-1, 0, 2}, normals, distances);
  EXPECT_EQ(normals[0], Vector3(-1, 0, 0));
  EXPECT_EQ(normals[1], Vector3(0, 1, 0));
  EXPECT_EQ(distances, Vector3(0, -2, -3));
  Box.GetFacingPlanesReversed({-1, 0, 2}, normals, distances);
  EXPECT_EQ(normals[0], Vector3(1, 0, 0));
  EXPECT_EQ(distances, Vector3(0, -2, -3));
}

TEST(OrientedBox, FitsItsPoints) {
  std::array<Vector3, 8> corners;
  AlignedBox({0, 0, 0}, {2, 4, 6}).GetCorners(corners);
  const OrientedBox upright(corners, false);
  EXPECT_EQ(upright.frame.AxisX(), Vector3::AxisZ);  // the widest axis comes first
  EXPECT_EQ(upright.halfSize, Vector3(3, 2, 1));
  EXPECT_EQ(upright.GetCenter(), Vector3(1, 2, 3));

  OrientedBox turned;
  turned.Set({1, 2, 3}, Vector3(0.4f, 0.5f, 0.6f), {7, 8, 9});
  turned.GetCorners(corners);
  const OrientedBox fitted(corners, false);
  EXPECT_TRUE(fitted.halfSize.IsNear({3, 2, 1}, 1e-4f));
  EXPECT_TRUE(fitted.GetCenter().IsNear(turned.GetCenter(), 1e-4f));
  AlignedBox bounds;
  turned.GetBoundingBox(bounds);
  EXPECT_EQ(bounds, AlignedBox(corners));
  const Vector3 direction(0.3f, -2, 1);
  for (const Vector3& corner : corners) {
    EXPECT_LE(corner.Dot(direction), turned.GetFarthest(direction).Dot(direction) + 1e-4f);
  }
  EXPECT_EQ(OrientedBox({1, 2, 3}, Matrix::Identity).GetFarthest({0, 0, 0}), Vector3(1, 2, 3));

  // A box along the axes is taken where it is smaller: here the points spread along a diagonal.
  const Vector3 wedge[] = {{0, 0, 0}, {4, 0, 0}, {0, 4, 0}, {4, 4, 0}, {4, 4, 1}, {0, 0, 1}, {4, 0, 1}};
  const Vector3 halfSize = OrientedBox(wedge, false).halfSize;
  EXPECT_LE(halfSize.x * halfSize.y * halfSize.z, 2.0001f);
}

TEST(OrientedBox, TransformTakesScaleIntoTheSize) {
  Matrix m;
  m.SetScale({2, 3, 4});
  m.ThenTranslate({1, 0, 0});
  const OrientedBox box = OrientedBox({1, 1, 1}, Matrix::Identity).Transformed(m);
  EXPECT_TRUE(box.halfSize.IsNear({2, 3, 4}, 1e-5f));
  EXPECT_TRUE(box.frame.AxisX().IsNear(Vector3::AxisX, 2e-5f));
  EXPECT_EQ(box.GetCenter(), Vector3(1, 0, 0));
}

}  // namespace
}  // namespace cloth
