#pragma once

#include <span>

#include "cloth/collision/collision_util.h"

namespace Quarn {

struct QnAABB;  // in boxes.h, as the shapes' getBoundingAABB are

struct QnSphere {
  QnFloat3 pos;
  float r = 0;

  constexpr QnSphere() = default;
  constexpr QnSphere(const QnVector3& ipos, float ir) : pos(ipos), r(ir) {}
  constexpr QnSphere(float ix, float iy, float iz, float ir) : pos(ix, iy, iz), r(ir) {}
  QnSphere(std::span<const QnVector3> pVertexList, int num);  // around the center of the points' box

  constexpr void initialize(const QnVector3& ipos, float ir) { *this = {ipos, ir}; }
  constexpr void initialize(const QnVector3& ipos, const QnVector3& ir4) { *this = {ipos, ir4.x}; }
  constexpr void setPos(const QnVector3& ipos) { pos = ipos; }
  constexpr void setRadius(float radius) { r = radius; }
  constexpr QnVector3 getPos() const { return pos; }
  constexpr QnVector3 getPosFast() const { return pos; }
  constexpr QnVector3 getInternalPos() const { return pos; }
  constexpr float getRadius() const { return r; }
  constexpr float getRadiusByFloat() const { return r; }
  constexpr QnVector3 getRadiusByVector3() const { return r; }
  constexpr QnVector4 getRadiusByVector4() const { return QnVector4(r); }
  constexpr bool isDegenerate() const { return r < QnMath::QN_EPSILON; }

  void getBoundingAABB(QnAABB& aabb) const;
  constexpr void getBoundingSphere(QnSphere& sphere) const { sphere = *this; }

  QnSphere transform(const QnMatrixEx& mat) const {  // the radius grows with the widest axis
    return {getPos().transform(mat), r * QnCollisionUtil::getMatrixScaleMaxScalar(mat)};
  }
  QnSphere transformPos(const QnMatrixEx& mat) const { return {getPos().transform(mat), r}; }
  QnSphere transformCoord(const QnMatrixEx& mat) const { return {getPos().transformCoord(mat), r}; }

  friend constexpr QnSphere operator+(const QnSphere& s, const QnVector3& v) { return {s.getPos() + v, s.r}; }
  friend constexpr QnSphere operator-(const QnSphere& s, const QnVector3& v) { return {s.getPos() - v, s.r}; }
  friend constexpr QnSphere operator*(const QnSphere& s, float scale) { return {s.getPos() * scale, s.r * scale}; }
};

// A position on a segment is a distance from p0 along getDir.
struct QnLineSegment {
  QnVector3 p0, p1;

  constexpr QnLineSegment() = default;
  constexpr QnLineSegment(const QnVector3& start, const QnVector3& end) : p0(start), p1(end) {}
  constexpr void initialize(const QnVector3& start, const QnVector3& end) { *this = {start, end}; }

  constexpr QnVector3 getDirNoNormalize() const { return p1 - p0; }
  QnVector3 getDir() const { return getDirNoNormalize().normalizeFast(); }
  QnVector3 getPos(float t) const { return p0 + getDir() * t; }
  constexpr QnVector3 getInternalPos() const { return p0 + getDirNoNormalize() * 0.5f; }
  constexpr bool isDegenerate(float epsilon) const { return getDirNoNormalize().lengthSq() < epsilon; }
  constexpr QnVector3 operator[](int index) const { return index == 0 ? p0 : index == 1 ? p1 : QnVector3::Zero; }
  QnVector3& operator[](int index) { return index == 0 ? p0 : index == 1 ? p1 : Nowhere<QnVector3>(); }

  void getBoundingAABB(QnAABB& aabb) const;
  void getBoundingSphere(QnSphere& sphere) const { sphere = {getInternalPos(), getDirNoNormalize().length() * 0.5f}; }
  constexpr QnVector3 getSupport(const QnVector3& v) const { return p0.innerProduct(v) > p1.innerProduct(v) ? p0 : p1; }
  constexpr QnVector3 getSupportConst(const QnVector3& v) const { return getSupport(v); }

  QnLineSegment transform(const QnMatrixEx& matrix) const { return {p0.transform(matrix), p1.transform(matrix)}; }
  QnLineSegment transformCoord(const QnMatrixEx& matrix) const {
    return {p0.transformCoord(matrix), p1.transformCoord(matrix)};
  }
  QnLineSegment transformNormal(const QnMatrixEx& matrix) const {
    return {p0.transformNormal(matrix), p1.transformNormal(matrix)};
  }

  friend constexpr QnLineSegment operator+(const QnLineSegment& s, const QnVector3& v) { return {s.p0 + v, s.p1 + v}; }
  friend constexpr QnLineSegment operator-(const QnLineSegment& s, const QnVector3& v) { return {s.p0 - v, s.p1 - v}; }
};

struct QnCapsule {
  QnVector3 p0, p1;
  float r = 0;

  constexpr QnCapsule() = default;
  constexpr QnCapsule(const QnVector3& ip1, const QnVector3& ip2, float ir) : p0(ip1), p1(ip2), r(ir) {}
  constexpr void initialize(const QnVector3& ip0, const QnVector3& ip1, float ir) { *this = {ip0, ip1, ir}; }

  constexpr void getAxis(QnLineSegment& axis) const { axis = getAxisFast(); }
  constexpr QnLineSegment getAxisFast() const { return {p0, p1}; }
  constexpr QnSphere getSpherePoint0() const { return {p0, r}; }
  constexpr QnSphere getSpherePoint1() const { return {p1, r}; }
  constexpr float getRadiusByFloat() const { return r; }
  constexpr QnVector3 getRadiusByVector3() const { return r; }
  constexpr QnVector4 getRadiusByVector4() const { return QnVector4(r); }

  void getBoundingAABB(QnAABB& aabb) const;
  void getBoundingSphere(QnSphere& sphere) const {
    getAxisFast().getBoundingSphere(sphere);
    sphere.r += r;
  }
  constexpr QnVector3 getSupport(const QnVector3& v) const { return getAxisFast().getSupport(v) + v * r; }
  constexpr QnVector3 getSupportConst(const QnVector3& v) const { return getSupport(v); }

  QnCapsule transform(const QnMatrixEx& mat) const {  // the radius grows with the widest axis
    return {p0.transform(mat), p1.transform(mat), r * QnCollisionUtil::getMatrixScaleMaxScalar(mat)};
  }
  QnCapsule transformPos(const QnMatrixEx& mat) const { return {p0.transform(mat), p1.transform(mat), r}; }
  QnCapsule transformCoord(const QnMatrixEx& mat) const { return {p0.transformCoord(mat), p1.transformCoord(mat), r}; }

  friend constexpr QnCapsule operator+(const QnCapsule& c, const QnVector3& v) { return {c.p0 + v, c.p1 + v, c.r}; }
  friend constexpr QnCapsule operator-(const QnCapsule& c, const QnVector3& v) { return {c.p0 - v, c.p1 - v, c.r}; }
  friend constexpr QnCapsule operator*(const QnCapsule& c, float scale) {
    return {c.p0 * scale, c.p1 * scale, c.r * scale};
  }
};

struct QnCone {
  QnFloat3 p0;
  float r0 = 0;
  QnFloat3 p1;
  float r1 = 0;

  constexpr QnCone() = default;
  constexpr QnCone(const QnVector3& ip0, float ir0, const QnVector3& ip1, float ir1)
      : p0(ip0), r0(ir0), p1(ip1), r1(ir1) {}
  QnCone(const QnVector3& top, const QnVector3& bottom, float angle)  // angle: the whole opening
      : QnCone(bottom, (top - bottom).length() * QnMath::tanf(angle * 0.5f), top, 0) {}
};

}  // namespace Quarn
