#include "cloth/collision/collision.h"

#include <gtest/gtest.h>

#include <random>

namespace Quarn {
namespace {

class Scatter {
 public:
  float Between(float low, float high) { return std::uniform_real_distribution<float>(low, high)(random_); }
  QnVector3 Point(float size) { return {Between(-size, size), Between(-size, size), Between(-size, size)}; }
  QnLineSegment Segment(float size) { return {Point(size), Point(size)}; }
  QnAABB Box() { return {Point(1) - 1.1f, Point(1) + 1.1f}; }

 private:
  std::mt19937 random_{11};
};

// The distance from a segment to something convex, by trying ever closer points.
template <class F>
float Least(const QnLineSegment& ls, F distanceSq) {
  float low = 0, high = 1;
  const auto at = [&](float ratio) { return distanceSq(ls.p0 + ls.getDirNoNormalize() * ratio); };
  for (int i = 0; i < 60; ++i) {
    const float third = (high - low) / 3;
    (at(low + third) < at(high - third) ? high : low) += at(low + third) < at(high - third) ? -third : third;
  }
  return std::sqrt(at((low + high) / 2));
}

const QnAABB kCube({-1, -1, -1}, {1, 1, 1});
constexpr float kFlat = 0.001f;

TEST(Distance, OfSegmentsIsTheLeastThereIs) {
  Scatter scatter;
  for (int i = 0; i < 3000; ++i) {
    const QnLineSegment a = scatter.Segment(3);
    QnLineSegment b = scatter.Segment(3);
    if (i % 3 == 0) {
      b.p1 = b.p0 + a.getDirNoNormalize() * scatter.Between(-2, 2);
    }
    float ta, tb, ignored;
    const float distance = std::sqrt(QnCollision::sqrDistance(a, b, ta, tb, kFlat));
    const float least = Least(a, [&](const QnVector3& p) { return QnCollision::sqrDistance(b, p, ignored); });
    const float cosine = a.getDir().innerProduct(b.getDir());
    const bool nearlyParallel = 1 - cosine * cosine <= 2 * kFlat && 1 - cosine * cosine > 1e-6f;
    ASSERT_NEAR(distance, least, nearlyParallel ? 0.2f : 1e-3f) << i;
    ASSERT_NEAR((a.getPos(ta) - b.getPos(tb)).length(), distance, 1e-3f) << i;
  }
}

TEST(Distance, BetweenSegmentsOfNotedPositions) {
  const QnLineSegment x({0, 0, 0}, {4, 0, 0});
  const struct {
    QnLineSegment other;
    float distanceSq, t0, t1;
  } cases[] = {
      {{{1, 0, -2}, {1, 0, 2}}, 0, 1, 2},   // crossing
      {{{-1, 0, 3}, {9, 0, 3}}, 9, 0, 1},   // beside, longer
      {{{9, 0, 3}, {-1, 0, 3}}, 9, 0, 9},   // the same, the other way round: still measured from its own start
      {{{6, 0, 0}, {9, 0, 0}}, 4, 4, 0},    // behind
      {{{5, 0, -3}, {5, 0, -1}}, 2, 4, 2},  // beyond both ends
      {{{2, 0, 5}, {2, 0, 5}}, 25, 2, 0},   // a point
  };
  for (const auto& [other, distanceSq, t0, t1] : cases) {
    float a, b;
    EXPECT_NEAR(QnCollision::sqrDistance(x, other, a, b, kFlat), distanceSq, 1e-4f);
    EXPECT_NEAR(a, t0, 1e-4f) << distanceSq;
    EXPECT_NEAR(b, t1, 1e-4f) << distanceSq;
  }
}

TEST(Distance, OfBoxAndSegmentIsTheLeastThereIs) {
  Scatter scatter;
  for (int i = 0; i < 5000; ++i) {
    const QnAABB box = scatter.Box();
    const QnLineSegment ls = scatter.Segment(5);
    float t;
    const float distance = std::sqrt(QnCollision::sqrDistance(box, ls, t));
    const float least = Least(ls, [&](const QnVector3& p) { return QnCollision::sqrDistance(box, p); });
    ASSERT_NEAR(distance, least, 0.05f) << i;  // segments almost along an edge count as parallel to it
    if (distance > 0) {
      ASSERT_NEAR(std::sqrt(QnCollision::sqrDistance(box, ls.getPos(t))), distance, 1e-3f) << i;
    }
  }
}

TEST(Intersection, CountsTouching) {
  float t;
  EXPECT_TRUE(QnCollision::intersect(kCube, QnVector3(1, 0, 0)));
  EXPECT_EQ(QnCollision::getVoronoiId(kCube, {1, 0, 1.5f}), QnCollisionIds::AABB_Z_MAX_BIT);
  EXPECT_TRUE(QnCollision::intersect(kCube, QnAABB({1, 0, 0}, {2, 1, 1})));
  EXPECT_FALSE(QnCollision::intersect(kCube, QnAABB({1.01f, 0, 0}, {2, 1, 1})));
  EXPECT_TRUE(QnCollision::intersect(kCube, QnLineSegment({-3, 0, 0}, {3, 0, 0}), t));
  EXPECT_NEAR(t, 2, 1e-4f);
  EXPECT_TRUE(QnCollision::intersect(kCube, QnLineSegment({0, 0, 0}, {3, 0, 0}), t));
  EXPECT_LT(t, 0);
  EXPECT_FALSE(QnCollision::intersect(kCube, QnLineSegment({-3, 1.5f, 0}, {3, 1.5f, 0}), t));
  EXPECT_FALSE(QnCollision::intersect(kCube, QnLineSegment({-3, 0, 0}, {-2, 0, 0}), t));
}

TEST(Intersection, OfIntervals) {
  const struct {
    float a0, a1, b0, b1;
    uint32_t result;
    float depth;
    bool plus;
  } cases[] = {
      {3, 4, 1, 2, 0, 1, false},  {1, 2, 3, 5, 0, 1, true},  {0, 3, 2, 6, 1, -1, true},
      {2, 6, 0, 3, 1, -1, false}, {1, 1, 2, 2, 2, 0, false},
  };
  for (const auto& c : cases) {
    float depth;
    bool plus;
    EXPECT_EQ(QnCollision::closestSeparateAxis(c.a0, c.a1, c.b0, c.b1, depth, plus), c.result);
    EXPECT_EQ(depth, c.depth);
    EXPECT_EQ(plus, c.plus);
  }
}

TEST(Intersection, EdgesOfARegion) {
  std::array<QnLineSegment, 4> edges;
  EXPECT_EQ(QnCollision::getAABBEdgeList(edges, kCube, 0), 0u);
  EXPECT_EQ(QnCollision::getAABBEdgeList(edges, kCube, QnCollisionIds::AABB_VORONOI_E_ZX0Y0), 1u);
  EXPECT_EQ(edges[0].p1, QnVector3(-1, -1, 1));
  EXPECT_EQ(QnCollision::getAABBEdgeList(edges, kCube, QnCollisionIds::AABB_X_MAX_BIT), 4u);
  ASSERT_EQ(QnCollision::getAABBEdgeList(edges, kCube, QnCollisionIds::AABB_VORONOI_V_X1Y1Z1), 3u);
  for (int axis = 0; axis < 3; ++axis) {
    EXPECT_EQ(edges[axis].p1, QnVector3::One);
    EXPECT_EQ(edges[axis].getDirNoNormalize()[axis], 2);
  }
}

TEST(Closest, PointAndBox) {
  QnContact contact;
  EXPECT_EQ(contact.distance, QnMath::QN_FLT_MAX);
  EXPECT_FALSE(QnCollision::closest(kCube, QnVector3(3, 0, 0), &contact));
  EXPECT_EQ(contact.pos, QnVector3::AxisX);
  EXPECT_EQ(contact.normal, QnVector3::AxisX);
  EXPECT_EQ(contact.distance, 2);
  EXPECT_FALSE(contact.bFind);

  EXPECT_TRUE(QnCollision::closest(kCube, QnVector3::Zero, &contact));  // every face is as near: the last one counts
  EXPECT_EQ(contact.normal, QnVector3::AxisZ);
  EXPECT_EQ(contact.distance, -1);
  EXPECT_TRUE(QnCollision::closest(kCube, QnVector3(0.2f, -1, 0), &contact));
  EXPECT_EQ(contact.distance, 0);
  EXPECT_EQ(contact.normal, QnVector3(0, -1, 0));
}

TEST(Closest, TouchingIsAHitForSpheresButNotForCapsulesAtBoxes) {
  QnContact sphere, box;
  EXPECT_TRUE(QnCollision::closest(QnSphere(3, 0, 0, 2), kCube, &sphere, &box));
  EXPECT_EQ(sphere.pos, QnVector3::AxisX);
  EXPECT_EQ(sphere.normal, -box.normal);
  EXPECT_TRUE(sphere.bFind);
  EXPECT_FALSE(QnCollision::closest(kCube, QnCapsule({3, 0, 0}, {3, 0, 0.5f}, 2), &box, nullptr));
  EXPECT_TRUE(
      QnCollision::closest(kCube, QnCapsule({3, 0, 0}, {3, 0, 0.01f}, 2), &box, nullptr));  // as good as a sphere
}

// What the records promise: moved by normal * distance, a shape just touches the other one.
TEST(Closest, ContactsPartBoxesFromSegments) {
  Scatter scatter;
  int hits = 0;
  for (int i = 0; i < 5000; ++i) {
    const QnAABB box = scatter.Box();
    const QnLineSegment ls = scatter.Segment(3);
    QnContact boxContact, lineContact;
    if (QnCollision::closest(box, ls, &boxContact, &lineContact)) {
      ++hits;
      ASSERT_LT(boxContact.distance, 0);
      const QnVector3 way = lineContact.normal * lineContact.distance;
      ASSERT_NEAR(std::sqrt(QnCollision::sqrDistance(box, ls + way * 1.01f)), -0.01f * lineContact.distance, 2e-3f);
      ASSERT_LT(QnCollision::sqrDistance(box, ls + way * 0.98f), 1e-6f);
    } else {
      ASSERT_NEAR(boxContact.distance, std::sqrt(QnCollision::sqrDistance(box, ls)), 1e-4f);
    }
  }
  EXPECT_GT(hits, 500);
}

TEST(Closest, BoxesMeetAtFacesEdgesAndCorners) {
  const struct {
    QnAABB other;
    bool hit;
    float distance;
    QnVector3 normal, pos0;
  } cases[] = {
      {{{0.9f, 0.5f, 0.5f}, {3, 3, 3}}, true, -0.1f, {1, 0, 0}, {1, 0.5f, 0.5f}},
      {{{-3, -3, -3}, {-0.5f, -0.5f, -0.9f}}, true, -0.1f, {0, 0, -1}, {-1, -1, -1}},
      {{{3, -5, -5}, {4, 5, 5}}, false, 2, {1, 0, 0}, {1, -1, -1}},
      {{{3, -5, -0.5f}, {4, 5, 0}}, false, 2, {1, 0, 0}, {1, 0, -0.25f}},        // no corner before the other face
      {{{-0.5f, -5, 0.5f}, {0, 5, 3}}, true, -0.5f, {0, 0, 1}, {-0.25f, 0, 1}},  // nor here
      {{{4, 5, -3}, {6, 6, 3}}, false, 5, {0.6f, 0.8f, 0}, {1, 1, -1}},
      {{{-3, -4, -3}, {-2, -3, -3}}, false, 3, {-1 / 3.0f, -2 / 3.0f, -2 / 3.0f}, {-1, -1, -1}},
  };
  for (const auto& c : cases) {
    QnContact contact0, contact1;
    EXPECT_EQ(QnCollision::closest(kCube, c.other, &contact0, &contact1, true, true), c.hit);
    EXPECT_EQ(contact0.bFind, c.hit);
    EXPECT_NEAR(contact0.distance, c.distance, 1e-4f);
    EXPECT_TRUE(contact0.normal.isNearEqual(c.normal, 1e-4f));
    EXPECT_TRUE(contact0.pos.isNearEqual(c.pos0, 1e-4f)) << contact0.pos.x << contact0.pos.y << contact0.pos.z;
    EXPECT_TRUE(contact1.pos.isNearEqual(c.pos0 + c.normal * c.distance, 2e-4f));

    QnContact brief, untouched;
    EXPECT_EQ(QnCollision::closest(kCube, c.other, &brief, nullptr, false, true), c.hit);
    EXPECT_EQ(brief.bFind, c.hit);
    EXPECT_EQ(brief.distance, contact0.distance);
    EXPECT_EQ(brief.pos, QnVector3::Zero);
    QnCollision::closest(kCube, c.other, &untouched, nullptr, true, false);
    EXPECT_EQ(untouched.distance, c.hit ? contact0.distance : QnMath::QN_FLT_MAX);
  }
}

TEST(Closest, SpheresAtTheSamePlacePartAlongX) {
  QnContact a, b;
  EXPECT_TRUE(QnCollision::closest(QnSphere(5, 0, 0, 1), QnSphere(5.02f, 0, 0, 2), &a, &b));
  EXPECT_EQ(a.normal, QnVector3::AxisX);
  EXPECT_EQ(b.normal, -QnVector3::AxisX);
  EXPECT_EQ(a.distance, -3);
  EXPECT_TRUE(QnCollision::closest(QnSphere(0, 0, 0, 1), QnSphere(3, 0, 0, 2), &a, nullptr));
  EXPECT_EQ(a.distance, 0);
}

TEST(Closest, CapsulesOfEveryShape) {
  const QnCapsule x({-2, 0, 0}, {2, 0, 0}, 0.5f);
  const struct {
    QnCapsule other;
    float distance;
    QnVector3 normal;
  } cases[] = {
      {{{-2, 0, 3}, {2, 0, 3}, 1}, 1.5f, {0, 0, 1}},   // side by side
      {{{0, 0, -2}, {0, 0, 2}, 1}, -1.5f, {0, 1, 0}},  // crossing: out across the first one
      {{{0, 3, 0}, {0, 3, 0}, 1}, 1.5f, {0, 1, 0}},    // a sphere
      {{{4, 0, 0}, {4, 0, 0}, 1}, 0.5f, {1, 0, 0}},
  };
  for (const auto& c : cases) {
    QnContact a, b;
    EXPECT_EQ(QnCollision::closest(x, c.other, &a, &b), c.distance <= 0);
    EXPECT_NEAR(a.distance, c.distance, 1e-4f);
    EXPECT_TRUE(a.normal.isNearEqual(c.normal, 1e-4f));
    EXPECT_EQ(b.normal, -a.normal);
    EXPECT_TRUE((b.pos - a.pos).isNearEqual(c.normal * c.distance, 1e-3f));
    EXPECT_EQ(QnCollision::closest(c.other, x, &b, &a), c.distance <= 0);
    EXPECT_NEAR(b.distance, c.distance, 1e-4f);
  }
  const QnCapsule point({1, 1, 1}, {1, 1, 1}, 1);  // two points: the first one's push is along x
  QnContact a, b;
  EXPECT_TRUE(QnCollision::closest(point, point, &a, &b));
  EXPECT_EQ(a.normal, QnVector3::AxisX);

  EXPECT_TRUE(QnCollision::closest(QnSphere(-2, 0, 0, 1), x, &a, &b));  // on the axis there is no way to point out
  EXPECT_EQ(a.normal, QnVector3::Zero);
  EXPECT_NEAR(a.distance, -1.5f, 1e-4f);
}

TEST(Closest, TurnedBoxesAnswerAsUprightOnes) {
  QnOBB box;
  box.initialize({1, 2, 3}, QnVector3(0.3f, 0.8f, -0.5f), {4, 5, 6});
  const QnAABB local = box.getLocalAABB();
  Scatter scatter;
  for (int i = 0; i < 500; ++i) {
    const QnCapsule inside(scatter.Point(4), scatter.Point(4), 0.5f);
    const QnSphere ball = inside.getSpherePoint0();
    QnContact upright, turned, other;
    const bool hit = QnCollision::closest(local, inside, &upright, nullptr);
    ASSERT_EQ(QnCollision::closest(inside.transformPos(box.coord), box, &other, &turned), hit) << i;
    ASSERT_NEAR(turned.distance, upright.distance, 1e-3f) << i;
    ASSERT_EQ(other.normal, -turned.normal);
    ASSERT_EQ(QnCollision::closest(box, ball.transformPos(box.coord), &turned, nullptr),
              QnCollision::closest(local, ball, &upright, nullptr));
    ASSERT_TRUE(turned.pos.isNearEqual(upright.pos.transform(box.coord), 1e-3f)) << i;
    ASSERT_TRUE(turned.normal.isNearEqual(upright.normal.transformNormal(box.coord), 1e-2f)) << i;
  }
}

}  // namespace
}  // namespace Quarn
