#include "cloth/collision/shapes.h"

#include <gtest/gtest.h>

#include "cloth/collision/boxes.h"

namespace Quarn {
namespace {

const QnAABB kBox({0, 0, 0}, {1, 2, 3});

TEST(QnSphere, GrowsWithTheWidestAxis) {
  QnMatrixEx m;
  m.setScale({2, 3, 1});
  m.mulTranslate({10, 0, 0});
  const QnSphere moved = QnSphere(1, 1, 1, 2).transform(m);
  EXPECT_EQ(moved.getPos(), QnVector3(12, 3, 1));
  EXPECT_EQ(moved.r, 6);
  const QnCapsule capsule = QnCapsule({1, 1, 1}, {0, 0, 0}, 2).transform(m);
  EXPECT_EQ(capsule.p0, QnVector3(12, 3, 1));
  EXPECT_EQ(capsule.r, 6);
  EXPECT_FALSE(QnSphere(0, 0, 0, 1e-30f).isDegenerate());
  EXPECT_TRUE(QnSphere(0, 0, 0, 0).isDegenerate());
}

TEST(QnSphere, SurroundsItsPoints) {
  const QnVector3 points[] = {{0, 0, 0}, {4, 0, 0}, {2, 5, 0}, {100, 0, 0}};
  const QnSphere sphere(points, 3);
  EXPECT_EQ(sphere.getPos(), QnVector3(2, 2.5f, 0));
  EXPECT_FLOAT_EQ(sphere.r, std::sqrt(4 + 6.25f));
  EXPECT_THROW(QnSphere(points, 5), std::out_of_range);
}

TEST(QnLineSegment, ParametersAreDistancesFromTheStart) {
  const QnLineSegment ls({1, 0, 0}, {1, 0, 4});
  EXPECT_EQ(ls.getPos(0), ls.p0);
  EXPECT_TRUE(ls.getPos(4).isNearEqual(ls.p1, 2e-5f));
  EXPECT_EQ(QnLineSegment(ls.p0, ls.p0).getPos(2), QnVector3(1, 2, 0));
  EXPECT_FALSE(ls.isDegenerate(16));
  EXPECT_EQ(ls.getSupport({0, 1, 0}), ls.p1);  // a tie
}

TEST(QnCapsule, BoundsIncludeTheRadius) {
  const QnCapsule capsule({0, 0, 0}, {0, 4, 0}, 1);
  QnAABB box;
  capsule.getBoundingAABB(box);
  EXPECT_EQ(box, QnAABB({-1, -1, -1}, {1, 5, 1}));
  QnSphere sphere;
  capsule.getBoundingSphere(sphere);
  EXPECT_EQ(sphere.getPos(), QnVector3(0, 2, 0));
  EXPECT_EQ(sphere.r, 3);
  EXPECT_EQ(capsule.getSupport({1, 0, 0}), QnVector3(1, 4, 0));
}

TEST(QnCone, StandsOnItsBase) {
  const QnCone cone({0, 2, 0}, {0, 0, 0}, QnMath::PI / 2);
  EXPECT_EQ(cone.p1, QnFloat3(0, 2, 0));
  EXPECT_FLOAT_EQ(cone.r0, 2);
  EXPECT_EQ(cone.r1, 0);
}

TEST(QnAABB, CodesNameCornersEdgesAndFaces) {
  const QnAABB unit({0, 0, 0}, {1, 1, 1});
  int corners = 0, edges = 0, faces = 0;
  for (uint32_t code = 0; code < 256; ++code) {
    // On the unit box, a bit pair of the code is the coordinate itself.
    const auto fits = [code](const QnVector3& p) {
      for (int axis = 0; axis < 3; ++axis) {
        const uint32_t side = code >> (2 * axis) & 3;
        if (side != 0 && p[axis] != static_cast<float>(side - 1)) return false;
      }
      return true;
    };
    QnVector3 p[4];
    if (unit.getVertex(p[0], code)) {
      ++corners;
      EXPECT_TRUE(fits(p[0])) << code;
    }
    if (unit.getEdge(p[0], p[1], code)) {
      ++edges;
      EXPECT_TRUE(fits(p[0]) && fits(p[1])) << code;
      EXPECT_EQ((p[1] - p[0]).innerProduct(QnVector3::One), 1) << code;
    }
    if (unit.getSurfaceVertex(p[0], p[1], p[2], p[3], code)) {
      ++faces;
      for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(fits(p[i])) << code;
        EXPECT_EQ((p[(i + 1) % 4] - p[i]).lengthSq(), 1) << code;
      }
    }
  }
  EXPECT_EQ(corners, 8);
  EXPECT_EQ(edges, 12);
  EXPECT_EQ(faces, 6);
  QnVector3 p[4];
  kBox.getSurfaceVertex(p[0], p[1], p[2], p[3], QnCollisionIds::AABB_Z_MAX_BIT);
  EXPECT_EQ(p[0], QnVector3(0, 2, 3));
  EXPECT_EQ(p[2], QnVector3(1, 0, 3));
}

TEST(QnAABB, CornersCanBeMoved) {
  QnAABB box = kBox;
  EXPECT_TRUE(box.setVertex({-1, 5, -2}, QnCollisionIds::AABB_VORONOI_V_X0Y1Z0));
  EXPECT_EQ(box, QnAABB({-1, 0, -2}, {1, 5, 3}));
  EXPECT_FALSE(box.setVertex({}, QnCollisionIds::AABB_VORONOI_E_ZX0Y0));
}

TEST(QnAABB, GrowsFromEmpty) {
  QnAABB box = QnAABB::Empty;
  box.inflate(QnVector3(1, 2, 3));
  EXPECT_EQ(box, QnAABB({1, 2, 3}, {1, 2, 3}));
  box.inflate(QnSphere(0, 0, 0, 1));
  EXPECT_EQ(box, QnAABB({-1, -1, -1}, {1, 2, 3}));
  EXPECT_EQ(QnAABB::getMergeAABB(QnAABB::Empty, kBox), kBox);
  EXPECT_EQ(kBox.getSupport({0, 1, 0}), QnVector3(0, 2, 0));
}

TEST(QnAABB, CandidateFacesLookInTheDirection) {
  std::array<QnVector3, 3> normals;
  QnVector3 distances;
  kBox.getCandidateSurfaceAABB({-1, 0, 2}, normals, distances);
  EXPECT_EQ(normals[0], QnVector3(-1, 0, 0));
  EXPECT_EQ(normals[1], QnVector3(0, 1, 0));
  EXPECT_EQ(distances, QnVector3(0, -2, -3));
  kBox.getCandidateSurfaceAABBMirror({-1, 0, 2}, normals, distances);
  EXPECT_EQ(normals[0], QnVector3(1, 0, 0));
  EXPECT_EQ(distances, QnVector3(0, -2, -3));
}

TEST(QnOBB, FitsItsPoints) {
  std::array<QnVector3, 8> corners;
  QnAABB({0, 0, 0}, {2, 4, 6}).getVertex(corners);
  const QnOBB upright(corners, 8, false);
  EXPECT_EQ(upright.coord.axisX(), QnVector3::AxisZ);  // the widest axis comes first
  EXPECT_EQ(upright.extent, QnVector3(3, 2, 1));
  EXPECT_EQ(upright.getPos(), QnVector3(1, 2, 3));

  QnOBB turned;
  turned.initialize({1, 2, 3}, QnVector3(0.4f, 0.5f, 0.6f), {7, 8, 9});
  turned.getVertex(corners);
  const QnOBB fitted(corners, 8, false);
  EXPECT_TRUE(fitted.extent.isNearEqual({3, 2, 1}, 1e-4f));
  EXPECT_TRUE(fitted.getPos().isNearEqual(turned.getPos(), 1e-4f));
  QnAABB bounds;
  turned.getBoundingAABB(bounds);
  EXPECT_EQ(bounds, QnAABB(corners, 8));
  const QnVector3 direction(0.3f, -2, 1);
  for (const QnVector3& corner : corners) {
    EXPECT_LE(corner.innerProduct(direction), turned.getSupport(direction).innerProduct(direction) + 1e-4f);
  }
  EXPECT_EQ(QnOBB({1, 2, 3}, QnMatrixEx::Identity).getSupport({0, 0, 0}), QnVector3(1, 2, 3));

  // A box along the axes is taken where it is smaller: here the points spread along a diagonal.
  const QnVector3 wedge[] = {{0, 0, 0}, {4, 0, 0}, {0, 4, 0}, {4, 4, 0}, {4, 4, 1}, {0, 0, 1}, {4, 0, 1}};
  const QnVector3 extent = QnOBB(wedge, 7, false).extent;
  EXPECT_LE(extent.x * extent.y * extent.z, 2.0001f);
}

TEST(QnOBB, TransformTakesScaleIntoTheExtent) {
  QnMatrixEx m;
  m.setScale({2, 3, 4});
  m.mulTranslate({1, 0, 0});
  const QnOBB box = QnOBB({1, 1, 1}, QnMatrixEx::Identity).transform(m);
  EXPECT_TRUE(box.extent.isNearEqual({2, 3, 4}, 1e-5f));
  EXPECT_TRUE(box.coord.axisX().isNearEqual(QnVector3::AxisX, 2e-5f));
  EXPECT_EQ(box.getPos(), QnVector3(1, 0, 0));
}

}  // namespace
}  // namespace Quarn
