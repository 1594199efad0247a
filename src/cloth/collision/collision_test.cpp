#include "cloth/collision/collision.h"

#include <gtest/gtest.h>

#include <random>

namespace cloth {
namespace {

class Scatter {
 public:
  float Between(float low, float high) { return std::uniform_real_distribution<float>(low, high)(_random); }
  Vector3 Point(float size) { return {Between(-size, size), Between(-size, size), Between(-size, size)}; }
  LineSegment Segment(float size) { return {Point(size), Point(size)}; }
  AlignedBox Box() { return {Point(1) - 1.1f, Point(1) + 1.1f}; }

 private:
  std::mt19937 _random{11};
};

// The distance from a segment to something convex, by trying ever closer points.
template <class F>
float Least(const LineSegment& segment, F squaredDistance) {
  float low = 0, high = 1;
  const auto at = [&](float ratio) { return squaredDistance(segment.p0 + segment.GetStartToEnd() * ratio); };
  for (int i = 0; i < 60; ++i) {
    const float third = (high - low) / 3;
    (at(low + third) < at(high - third) ? high : low) += at(low + third) < at(high - third) ? -third : third;
  }
  return std::sqrt(at((low + high) / 2));
}

const AlignedBox Cube({-1, -1, -1}, {1, 1, 1});
constexpr float ParallelTolerance = 0.001f;

TEST(Distance, OfSegmentsIsTheLeastThereIs) {
  Scatter scatter;
  for (int i = 0; i < 3000; ++i) {
    const LineSegment a = scatter.Segment(3);
    LineSegment b = scatter.Segment(3);
    if (i % 3 == 0) {
      b.p1 = b.p0 + a.GetStartToEnd() * scatter.Between(-2, 2);
    }
    float ta, tb, ignored;
    const float distance = std::sqrt(Collision::SquaredDistance(a, b, ta, tb, ParallelTolerance));
    const float least = Least(a, [&](const Vector3& p) { return Collision::SquaredDistance(b, p, ignored); });
    const float cosine = a.GetDirection().Dot(b.GetDirection());
    const bool nearlyParallel = 1 - cosine * cosine <= 2 * ParallelTolerance && 1 - cosine * cosine > 1e-6f;
    ASSERT_NEAR(distance, least, nearlyParallel ? 0.2f : 1e-3f) << i;
    ASSERT_NEAR((a.GetPoint(ta) - b.GetPoint(tb)).Length(), distance, 1e-3f) << i;
  }
}

TEST(Distance, BetweenSegmentsOfNotedPositions) {
  const LineSegment x({0, 0, 0}, {4, 0, 0});
  const struct {
    LineSegment other;
    float squaredDistance, t0, t1;
  } cases[] = {
      {{{1, 0, -2}, {1, 0, 2}}, 0, 1, 2},   // crossing
      {{{-1, 0, 3}, {9, 0, 3}}, 9, 0, 1},   // beside, longer
      {{{9, 0, 3}, {-1, 0, 3}}, 9, 0, 9},   // the same, the other way round: still measured from its own start
      {{{6, 0, 0}, {9, 0, 0}}, 4, 4, 0},    // behind
      {{{5, 0, -3}, {5, 0, -1}}, 2, 4, 2},  // beyond both ends
      {{{2, 0, 5}, {2, 0, 5}}, 25, 2, 0},   // a point
  };
  for (const auto& [other, squaredDistance, t0, t1] : cases) {
    float a, b;
    EXPECT_NEAR(Collision::SquaredDistance(x, other, a, b, ParallelTolerance), squaredDistance, 1e-4f);
    EXPECT_NEAR(a, t0, 1e-4f) << squaredDistance;
    EXPECT_NEAR(b, t1, 1e-4f) << squaredDistance;
  }
}

TEST(Distance, OfBoxAndSegmentIsTheLeastThereIs) {
  Scatter scatter;
  for (int i = 0; i < 5000; ++i) {
    const AlignedBox box = scatter.Box();
    const LineSegment segment = scatter.Segment(5);
    float t;
    const float distance = std::sqrt(Collision::SquaredDistance(box, segment, t));
    const float least = Least(segment, [&](const Vector3& p) { return Collision::SquaredDistance(box, p); });
    ASSERT_NEAR(distance, least, 0.05f) << i;  // segments almost along an edge count as parallel to it
    if (distance > 0) {
      ASSERT_NEAR(std::sqrt(Collision::SquaredDistance(box, segment.GetPoint(t))), distance, 1e-3f) << i;
    }
  }
}

TEST(Intersection, CountsTouching) {
  float t;
  EXPECT_TRUE(Collision::Intersect(Cube, Vector3(1, 0, 0)));
  EXPECT_EQ(Collision::GetRegion(Cube, {1, 0, 1.5f}), CollisionIds::ABOVE_Z);
  EXPECT_TRUE(Collision::Intersect(Cube, AlignedBox({1, 0, 0}, {2, 1, 1})));
  EXPECT_FALSE(Collision::Intersect(Cube, AlignedBox({1.01f, 0, 0}, {2, 1, 1})));
  EXPECT_TRUE(Collision::Intersect(Cube, LineSegment({-3, 0, 0}, {3, 0, 0}), t));
  EXPECT_NEAR(t, 2, 1e-4f);
  EXPECT_TRUE(Collision::Intersect(Cube, LineSegment({0, 0, 0}, {3, 0, 0}), t));
  EXPECT_LT(t, 0);
  EXPECT_FALSE(Collision::Intersect(Cube, LineSegment({-3, 1.5f, 0}, {3, 1.5f, 0}), t));
  EXPECT_FALSE(Collision::Intersect(Cube, LineSegment({-3, 0, 0}, {-2, 0, 0}), t));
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
    EXPECT_EQ(Collision::CompareIntervals(c.a0, c.a1, c.b0, c.b1, depth, plus), c.result);
    EXPECT_EQ(depth, c.depth);
    EXPECT_EQ(plus, c.plus);
  }
}

TEST(Intersection, EdgesOfARegion) {
  std::array<LineSegment, 4> edges;
  EXPECT_EQ(Collision::GetEdgesOfRegion(edges, Cube, 0), 0u);
  EXPECT_EQ(Collision::GetEdgesOfRegion(edges, Cube, CollisionIds::EDGE_X0Y0), 1u);
  EXPECT_EQ(edges[0].p1, Vector3(-1, -1, 1));
  EXPECT_EQ(Collision::GetEdgesOfRegion(edges, Cube, CollisionIds::ABOVE_X), 4u);
  ASSERT_EQ(Collision::GetEdgesOfRegion(edges, Cube, CollisionIds::CORNER_X1Y1Z1), 3u);
  for (int axis = 0; axis < 3; ++axis) {
    EXPECT_EQ(edges[axis].p1, Vector3::One);
    EXPECT_EQ(edges[axis].GetStartToEnd()[axis], 2);
  }
}

TEST(Closest, PointAndBox) {
  Contact contact;
  EXPECT_EQ(contact.distance, std::numeric_limits<float>::max());
  EXPECT_FALSE(Collision::FindContact(Cube, Vector3(3, 0, 0), &contact));
  EXPECT_EQ(contact.point, Vector3::AxisX);
  EXPECT_EQ(contact.normal, Vector3::AxisX);
  EXPECT_EQ(contact.distance, 2);
  EXPECT_FALSE(contact.isHit);

  EXPECT_TRUE(Collision::FindContact(Cube, Vector3::Zero, &contact));  // every face is as near: the last one counts
  EXPECT_EQ(contact.normal, Vector3::AxisZ);
  EXPECT_EQ(contact.distance, -1);
  EXPECT_TRUE(Collision::FindContact(Cube, Vector3(0.2f, -1, 0), &contact));
  EXPECT_EQ(contact.distance, 0);
  EXPECT_EQ(contact.normal, Vector3(0, -1, 0));
}

TEST(Closest, TouchingIsAHitForSpheresButNotForCapsulesAtBoxes) {
  Contact sphere, box;
  EXPECT_TRUE(Collision::FindContact(Sphere(3, 0, 0, 2), Cube, &sphere, &box));
  EXPECT_EQ(sphere.point, Vector3::AxisX);
  EXPECT_EQ(sphere.normal, -box.normal);
  EXPECT_TRUE(sphere.isHit);
  EXPECT_FALSE(Collision::FindContact(Cube, Capsule({3, 0, 0}, {3, 0, 0.5f}, 2), &box, nullptr));
  EXPECT_TRUE(
      Collision::FindContact(Cube, Capsule({3, 0, 0}, {3, 0, 0.01f}, 2), &box, nullptr));  // as good as a sphere
}

// What the records promise: moved by normal * distance, a shape just touches the other one.
TEST(Closest, ContactsPartBoxesFromSegments) {
  Scatter scatter;
  int hits = 0;
  for (int i = 0; i < 5000; ++i) {
    const AlignedBox box = scatter.Box();
    const LineSegment segment = scatter.Segment(3);
    Contact boxContact, lineContact;
    if (Collision::FindContact(box, segment, &boxContact, &lineContact)) {
      ++hits;
      ASSERT_LT(boxContact.distance, 0);
      const Vector3 way = lineContact.normal * lineContact.distance;
      ASSERT_NEAR(std::sqrt(Collision::SquaredDistance(box, segment + way * 1.01f)), -0.01f * lineContact.distance,
                  2e-3f);
      ASSERT_LT(Collision::SquaredDistance(box, segment + way * 0.98f), 1e-6f);
    } else {
      ASSERT_NEAR(boxContact.distance, std::sqrt(Collision::SquaredDistance(box, segment)), 1e-4f);
    }
  }
  EXPECT_GT(hits, 500);
}

TEST(Closest, BoxesMeetAtFacesEdgesAndCorners) {
  const struct {
    AlignedBox other;
    bool hit;
    float distance;
    Vector3 normal, point0;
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
    Contact contact0, contact1;
    EXPECT_EQ(Collision::FindContact(Cube, c.other, &contact0, &contact1, true, true), c.hit);
    EXPECT_EQ(contact0.isHit, c.hit);
    EXPECT_NEAR(contact0.distance, c.distance, 1e-4f);
    EXPECT_TRUE(contact0.normal.IsNear(c.normal, 1e-4f));
    EXPECT_TRUE(contact0.point.IsNear(c.point0, 1e-4f)) << contact0.point.x << contact0.point.y << contact0.point.z;
    EXPECT_TRUE(contact1.point.IsNear(c.point0 + c.normal * c.distance, 2e-4f));

    Contact brief, untouched;
    EXPECT_EQ(Collision::FindContact(Cube, c.other, &brief, nullptr, false, true), c.hit);
    EXPECT_EQ(brief.isHit, c.hit);
    EXPECT_EQ(brief.distance, contact0.distance);
    EXPECT_EQ(brief.point, Vector3::Zero);
    Collision::FindContact(Cube, c.other, &untouched, nullptr, true, false);
    EXPECT_EQ(untouched.distance, c.hit ? contact0.distance : std::numeric_limits<float>::max());
  }
}

TEST(Closest, SpheresAtTheSamePlacePartAlongX) {
  Contact a, b;
  EXPECT_TRUE(Collision::FindContact(Sphere(5, 0, 0, 1), Sphere(5.02f, 0, 0, 2), &a, &b));
  EXPECT_EQ(a.normal, Vector3::AxisX);
  EXPECT_EQ(b.normal, -Vector3::AxisX);
  EXPECT_EQ(a.distance, -3);
  EXPECT_TRUE(Collision::FindContact(Sphere(0, 0, 0, 1), Sphere(3, 0, 0, 2), &a, nullptr));
  EXPECT_EQ(a.distance, 0);
}

TEST(Closest, CapsulesOfEveryShape) {
  const Capsule x({-2, 0, 0}, {2, 0, 0}, 0.5f);
  const struct {
    Capsule other;
    float distance;
    Vector3 normal;
  } cases[] = {
      {{{-2, 0, 3}, {2, 0, 3}, 1}, 1.5f, {0, 0, 1}},   // side by side
      {{{0, 0, -2}, {0, 0, 2}, 1}, -1.5f, {0, 1, 0}},  // crossing: out across the first one
      {{{0, 3, 0}, {0, 3, 0}, 1}, 1.5f, {0, 1, 0}},    // a sphere
      {{{4, 0, 0}, {4, 0, 0}, 1}, 0.5f, {1, 0, 0}},
  };
  for (const auto& c : cases) {
    Contact a, b;
    EXPECT_EQ(Collision::FindContact(x, c.other, &a, &b), c.distance <= 0);
    EXPECT_NEAR(a.distance, c.distance, 1e-4f);
    EXPECT_TRUE(a.normal.IsNear(c.normal, 1e-4f));
    EXPECT_EQ(b.normal, -a.normal);
    EXPECT_TRUE((b.point - a.point).IsNear(c.normal * c.distance, 1e-3f));
    EXPECT_EQ(Collision::FindContact(c.other, x, &b, &a), c.distance <= 0);
    EXPECT_NEAR(b.distance, c.distance, 1e-4f);
  }
  const Capsule point({1, 1, 1}, {1, 1, 1}, 1);  // two points: the first one's push is along x
  Contact a, b;
  EXPECT_TRUE(Collision::FindContact(point, point, &a, &b));
  EXPECT_EQ(a.normal, Vector3::AxisX);

  EXPECT_TRUE(Collision::FindContact(Sphere(-2, 0, 0, 1), x, &a, &b));  // on the axis there is no way to point out
  EXPECT_EQ(a.normal, Vector3::Zero);
  EXPECT_NEAR(a.distance, -1.5f, 1e-4f);
}

TEST(Closest, TurnedBoxesAnswerAsUprightOnes) {
  OrientedBox box;
  box.Set({1, 2, 3}, Vector3(0.3f, 0.8f, -0.5f), {4, 5, 6});
  const AlignedBox local = box.GetLocalBox();
  Scatter scatter;
  for (int i = 0; i < 500; ++i) {
    const Capsule inside(scatter.Point(4), scatter.Point(4), 0.5f);
    const Sphere ball = inside.GetStartSphere();
    Contact upright, turned, other;
    const bool hit = Collision::FindContact(local, inside, &upright, nullptr);
    ASSERT_EQ(Collision::FindContact(inside.TransformedRigidly(box.frame), box, &other, &turned), hit) << i;
    ASSERT_NEAR(turned.distance, upright.distance, 1e-3f) << i;
    ASSERT_EQ(other.normal, -turned.normal);
    ASSERT_EQ(Collision::FindContact(box, ball.TransformedRigidly(box.frame), &turned, nullptr),
              Collision::FindContact(local, ball, &upright, nullptr));
    ASSERT_TRUE(turned.point.IsNear(upright.point.Transformed(box.frame), 1e-3f)) << i;
    ASSERT_TRUE(turned.normal.IsNear(upright.normal.TransformedDirection(box.frame), 1e-2f)) << i;
  }
}

}  // namespace
}  // namespace cloth
