#pragma once

#include <array>
#include <cstdint>

#include "cloth/collision/boxes.h"
#include "cloth/collision/shapes.h"

namespace cloth {

// One side of a collision: the point of this shape that is nearest to the other one, the direction towards the other
// one, and how far apart they are, which is negative if they overlap.
struct Contact {
  Vector3 point, normal;
  float distance = std::numeric_limits<float>::max();
  float timeOfImpact = 0;  // always 0: nothing here moves
  bool isHit = false;

  constexpr void Set(const Vector3& newPoint, const Vector3& newNormal, float newDistance, float newTimeOfImpact,
                     bool hit) {
    *this = {newPoint, newNormal, newDistance, newTimeOfImpact, hit};
  }
  constexpr void Set(const Contact& contact) { *this = contact; }
};

// Questions about pairs of shapes. `along` is a place on a segment, as the distance from p0 along its direction.
class Collision {
 public:
  static constexpr int AXIS_X = 0, AXIS_Y = 1, AXIS_Z = 2, AXIS_W = 3, AXIS_COUNT = 4;

  // Not used yet: for a search of the nearest points, for moving shapes, and for the axes that may separate two boxes.
  static constexpr float NearestPointTolerance = 0.0078125f;
  static constexpr int NearestPointSteps = 64;
  enum MovingHit { NO_HIT, HIT_FROM_THE_START, HIT_ON_THE_WAY };
  enum PartingAxis { NO_PARTING_AXIS, ACROSS_X, ACROSS_Y, ACROSS_Z, BOX_X, BOX_Y, BOX_Z, PARTING_AXIS_COUNT };

  // Whether they meet. Touching counts.
  static bool Intersect(const Vector3& point, const AlignedBox& box);
  static bool Intersect(const AlignedBox& box, const Vector3& point) { return Intersect(point, box); }
  static bool Intersect(const AlignedBox& box0, const AlignedBox& box1);
  static bool Intersect(const AlignedBox& box, const LineSegment& segment,
                        float& along);  // where it enters; negative if before p0

  // Squared distances, and the places where they are measured.
  static float SquaredDistance(const LineSegment& segment, const Vector3& point, float& along);
  static float SquaredDistance(const LineSegment& segment0, const LineSegment& segment1, float& along0, float& along1,
                               float parallelTolerance);
  static float SquaredDistance(const AlignedBox& box, const Vector3& point, Vector3& nearest);
  static float SquaredDistance(const AlignedBox& box, const Vector3& point);
  static float SquaredDistance(const AlignedBox& box, const LineSegment& segment, float& along);
  static float SquaredDistance(const AlignedBox& box, const LineSegment& segment);

  // The place on the segment's line that is nearest to a point: 0 is p0, 1 is p1. Not clamped.
  static float GetRatioOnLine(const LineSegment& segment, const Vector3& point) {
    return (point - segment.p0).Dot(segment.GetStartToEnd()) / segment.GetStartToEnd().SquaredLength();
  }
  // How far a point is from each of three planes, in the form of AlignedBox::GetFacingPlanes.
  static void GetPlaneDistances(const std::array<Vector3, 3>& normals, const Vector3& planes, const Vector3& point,
                                Vector3& distances) {
    distances = Vector3(normals[0].Dot(point), normals[1].Dot(point), normals[2].Dot(point)) + planes;
  }
  static bool IsParallelToPlane(const Vector3& planeNormal, const Vector3& direction) {
    return Math::Abs(planeNormal.Dot(direction)) < 0.0001f;
  }
  // Returns 0 if they are `depth` apart, 1 if they overlap, with the smaller push as a negative depth, and 2 if there
  // is nothing to compare. `forwards` tells whether B lies ahead of A, or is most easily pushed out there.
  static uint32_t CompareIntervals(float minA, float maxA, float minB, float maxB, float& depth, bool& forwards);

  // A point's region around a box (BoxRegion), and the part of the box that lies in a region.
  static uint32_t GetRegion(const AlignedBox& box, const Vector3& point);
  static bool GetBoxEdge(LineSegment& edge, const AlignedBox& box, uint32_t region) {
    return box.GetEdge(edge, region);
  }
  static bool GetBoxCorner(Vector3& corner, const AlignedBox& box, uint32_t region) {
    return box.GetCorner(corner, region);
  }
  static bool GetBoxFace(Vector3& p0, Vector3& p1, Vector3& p2, Vector3& p3, const AlignedBox& box, uint32_t region) {
    return box.GetFace(p0, p1, p2, p3, region);
  }
  // Returns how many edges were written: the region's own, a face's four or a corner's three.
  static uint32_t GetEdgesOfRegion(std::array<LineSegment, 4>& edges, const AlignedBox& box, uint32_t region);

  // Whether they meet, and where they are nearest. Either record may be null. If they overlap, moving the first shape
  // by its normal times the distance separates them.
  static bool IsInside(const AlignedBox& box, const Vector3& point, Contact* contactIfOutside);
  static bool FindContact(const AlignedBox& box, const Vector3& point, Contact* boxContact);
  static bool FindContact(const Sphere& sphere, const AlignedBox& box, Contact* sphereContact, Contact* boxContact);
  static bool FindContact(const AlignedBox& box, const Sphere& sphere, Contact* boxContact, Contact* sphereContact) {
    return FindContact(sphere, box, sphereContact, boxContact);
  }
  static bool FindContact(const AlignedBox& box, const LineSegment& segment, Contact* boxContact, float& along);
  static bool FindContact(const AlignedBox& box, const LineSegment& segment, Contact* boxContact,
                          Contact* segmentContact);
  static bool FindContact(const AlignedBox& box, const Capsule& capsule, Contact* boxContact, Contact* capsuleContact);
  // Without wantsPoints it finds no points; without evenApart it reports nothing about boxes that are apart.
  static bool FindContact(const AlignedBox& box0, const AlignedBox& box1, Contact* contact0, Contact* contact1,
                          bool wantsPoints, bool evenApart);

  static bool FindContact(const Sphere& sphere0, const Sphere& sphere1, Contact* contact0, Contact* contact1);
  static bool FindContact(const Capsule& capsule, const Sphere& sphere, Contact* capsuleContact,
                          Contact* sphereContact);
  static bool FindContact(const Sphere& sphere, const Capsule& capsule, Contact* sphereContact,
                          Contact* capsuleContact) {
    return FindContact(capsule, sphere, capsuleContact, sphereContact);
  }
  static bool FindContact(const Capsule& capsule0, const Capsule& capsule1, Contact* contact0, Contact* contact1);
  static bool FindContact(const OrientedBox& box, const Sphere& sphere, Contact* boxContact, Contact* sphereContact);
  static bool FindContact(const Sphere& sphere, const OrientedBox& box, Contact* sphereContact, Contact* boxContact) {
    return FindContact(box, sphere, boxContact, sphereContact);
  }
  static bool FindContact(const OrientedBox& box, const Capsule& capsule, Contact* boxContact, Contact* capsuleContact);
  static bool FindContact(const Capsule& capsule, const OrientedBox& box, Contact* capsuleContact,
                          Contact* boxContact) {
    return FindContact(box, capsule, boxContact, capsuleContact);
  }
};

}  // namespace cloth
