#pragma once

#include <array>
#include <cstdint>

#include "cloth/collision/boxes.h"
#include "cloth/collision/shapes.h"

namespace Quarn {

// One side of a collision: the point of this shape that is nearest to the other one, the direction towards the other
// one, and how far apart they are, negative where they overlap.
struct QnContact {
  QnVector3 pos, normal;
  float distance = QnMath::QN_FLT_MAX;
  float toi = 0;
  bool bFind = false;

  constexpr void initialize(const QnVector3& _pos, const QnVector3& _normal, float _distance, float _toi, bool _bFind) {
    *this = {_pos, _normal, _distance, _toi, _bFind};
  }
  constexpr void initialize(const QnContact& src) { *this = src; }
};

// Questions about pairs of shapes. Segment parameters are distances from p0 along the segment's getDir.
class QnCollision {
 public:
  static constexpr int AXIS_X = 0, AXIS_Y = 1, AXIS_Z = 2, AXIS_W = 3, AXIS_NUM = 4;
  static constexpr float FINDCORE_CAPSULE_EPSILON = 0.0078125f;
  static constexpr int FINDCORE_CAPSULE_ITERATION = 64;

  enum CALC_TOI_MTCCODE_RET {
    CALC_TOI_MTCCODE_RET_NOHIT,
    CALC_TOI_MTCCODE_RET_HIT_NOMOVE,
    CALC_TOI_MTCCODE_RET_HIT_CCD
  };
  enum SAT_TYPE {
    INVALID_SAT_TYPE,
    SAT_TYPE_CROSS_X,
    SAT_TYPE_CROSS_Y,
    SAT_TYPE_CROSS_Z,
    SAT_TYPE_AABB_X,
    SAT_TYPE_AABB_Y,
    SAT_TYPE_AABB_Z,
    SAT_TYPE_NUM
  };

  // Do they meet? Touching counts.
  static bool intersect(const QnVector3& pos, const QnAABB& aabb);
  static bool intersect(const QnAABB& aabb, const QnVector3& pos) { return intersect(pos, aabb); }
  static bool intersect(const QnAABB& aabb0, const QnAABB& aabb1);
  static bool intersect(const QnAABB& aabb, const QnLineSegment& ls,
                        float& pLS_t);  // where it enters; negative: before p0

  // Squared distances, and where they are reached.
  static float sqrDistance(const QnLineSegment& ls, const QnVector3& pos, float& LS_t);
  static float sqrDistance(const QnLineSegment& ls0, const QnLineSegment& ls1, float& pLS0_t, float& pLine1_t,
                           float FlatCheckEpsilon);
  static float sqrDistance(const QnAABB& aabb, const QnVector3& pos, QnVector3& NearPos);
  static float sqrDistance(const QnAABB& aabb, const QnVector3& pos);
  static float sqrDistance(const QnAABB& aabb, const QnLineSegment& ls, float& pLS_t);
  static float sqrDistance(const QnAABB& aabb, const QnLineSegment& ls);

  static float getLineRatio(const QnLineSegment& ls, const QnVector3& pos) {  // 0 at p0, 1 at p1, not clamped
    return (pos - ls.p0).innerProduct(ls.getDirNoNormalize()) / ls.getDirNoNormalize().lengthSq();
  }
  static void distance3(const std::array<QnVector3, 3>& planeNormals, const QnVector3& planeDists, const QnVector3& pos,
                        QnVector3& result) {
    result = QnVector3(planeNormals[0].innerProduct(pos), planeNormals[1].innerProduct(pos),
                       planeNormals[2].innerProduct(pos)) +
             planeDists;
  }
  static bool isFlatFaceCullingTarget(const QnVector3& TargetPlaneNormal, const QnVector3& DirectionNormalized) {
    return QnMath::QN_FABSF(TargetPlaneNormal.innerProduct(DirectionNormalized)) < 0.0001f;
  }
  // 0: apart by depth; 1: overlapping, by the smaller push, as a negative depth; 2: nothing to compare.
  static uint32_t closestSeparateAxis(float MinA, float MaxA, float MinB, float MaxB, float& depth,
                                      bool& FlgHitPlusDirection);

  // A point's region around a box, and what of the box lies in a region.
  static uint32_t getVoronoiId(const QnAABB& aabb, const QnVector3& pos);
  static bool getAABBEdge(QnLineSegment& edge, const QnAABB& aabb, uint32_t VoronoiID) {
    return aabb.getEdge(edge, VoronoiID);
  }
  static bool getAABBVertex(QnVector3& pos, const QnAABB& aabb, uint32_t VoronoiID) {
    return aabb.getVertex(pos, VoronoiID);
  }
  static bool getAABBSurfaceRect(QnVector3& p0, QnVector3& p1, QnVector3& p2, QnVector3& p3, const QnAABB& aabb,
                                 uint32_t VoronoiID) {
    return aabb.getSurfaceVertex(p0, p1, p2, p3, VoronoiID);
  }
  // How many of the edges were written: the region's own, a face's four or a corner's three.
  static uint32_t getAABBEdgeList(std::array<QnLineSegment, 4>& edge, const QnAABB& aabb, uint32_t VoronoiID);

  // Do they meet, and where and how are they nearest? Either record may be missing. Where they overlap, moving the
  // first shape by its normal times the distance parts them.
  static bool closestCommon(const QnAABB& aabb, const QnVector3& pos, QnContact* pAABBContact);  // only from outside
  static bool closest(const QnAABB& aabb, const QnVector3& pos, QnContact* pAABBContact);
  static bool closest(const QnSphere& sphere, const QnAABB& aabb, QnContact* pSphereContact, QnContact* pAABBContact);
  static bool closest(const QnAABB& aabb, const QnSphere& s, QnContact* pAABBContact, QnContact* pSphereContact) {
    return closest(s, aabb, pSphereContact, pAABBContact);
  }
  static bool closest(const QnAABB& aabb, const QnLineSegment& ls, QnContact* pAABBContact, float& pLine_t);
  static bool closest(const QnAABB& aabb, const QnLineSegment& ls, QnContact* pAABBContact, QnContact* pLsContact);
  static bool closest(const QnAABB& aabb, const QnCapsule& cap, QnContact* pAABBContact, QnContact* pCapsuleContact);
  // Without FlgOutputHitPos no points are looked for, without FlgCheckNoHitResult nothing is said of boxes that are
  // apart.
  static bool closest(const QnAABB& aabb0, const QnAABB& aabb1, QnContact* pAABBContact0, QnContact* pAABBContact1,
                      bool FlgOutputHitPos, bool FlgCheckNoHitResult);

  static bool closest(const QnSphere& s0, const QnSphere& s1, QnContact* pSphere0Contact, QnContact* pSphere1Contact);
  static bool closest(const QnCapsule& cap, const QnSphere& sphere, QnContact* pCapsuleContact,
                      QnContact* pSphereContact);
  static bool closest(const QnSphere& s, const QnCapsule& cap, QnContact* pSphereContact, QnContact* pCapsuleContact) {
    return closest(cap, s, pCapsuleContact, pSphereContact);
  }
  static bool closest(const QnCapsule& c0, const QnCapsule& c1, QnContact* pCapsule0Contact,
                      QnContact* pCapsule1Contact);
  static bool closest(const QnOBB& obb, const QnSphere& sphere, QnContact* pOBBContact, QnContact* pSphereContact);
  static bool closest(const QnSphere& sphere, const QnOBB& obb, QnContact* pSphereContact, QnContact* pOBBClosest) {
    return closest(obb, sphere, pOBBClosest, pSphereContact);
  }
  static bool closest(const QnOBB& obb, const QnCapsule& cap, QnContact* pOBBContact, QnContact* pCapsuleContact);
  static bool closest(const QnCapsule& cap, const QnOBB& obb, QnContact* pCapsule0Contact, QnContact* pOBBClosest) {
    return closest(obb, cap, pOBBClosest, pCapsule0Contact);
  }
};

}  // namespace Quarn
