#include "cloth/collision/boxes.h"

#include <bit>
#include <utility>

namespace cloth {
namespace {

using Ids = CollisionIds;

// The number of axes on which a code names a side: one for a face, two for an edge, three for a corner. 0 if it is not
// a code of a box.
int SidesIn(uint32_t code) {
  const bool bothSides = (code & code >> 1 & 0b010101) != 0;
  return bothSides || code > 63 ? 0 : std::popcount(code);
}

// The minimum on an axis that the code doesn't name.
Vector3 CornerOf(const AlignedBox& box, uint32_t code) {
  return {code & Ids::ABOVE_X ? box.maxCorner.x : box.minCorner.x,
          code & Ids::ABOVE_Y ? box.maxCorner.y : box.minCorner.y,
          code & Ids::ABOVE_Z ? box.maxCorner.z : box.minCorner.z};
}

struct AxisSpread {
  int axis;
  float spread;
};

}  // namespace

Sphere::Sphere(std::span<const Vector3> vertices) {
  const Vector3 center = AlignedBox(vertices).GetCenter();
  float squaredRadius = 0;
  for (const Vector3& point : vertices) {
    squaredRadius = Math::Max(squaredRadius, (point - center).SquaredLength());
  }
  *this = {center, std::sqrt(squaredRadius)};
}

AlignedBox::AlignedBox(std::span<const Vector3> vertices) : AlignedBox(Empty) {
  for (const Vector3& point : vertices) {
    Include(point);
  }
}

void AlignedBox::ConvertTo(OrientedBox& box) const { box = {GetHalfSize(), Matrix(Quaternion::Identity, GetCenter())}; }

bool AlignedBox::GetCorner(Vector3& corner, uint32_t region) const {
  const bool isCorner = SidesIn(region) == 3;
  corner = isCorner ? CornerOf(*this, region) : Vector3::Zero;
  return isCorner;
}

bool AlignedBox::SetCorner(const Vector3& v, uint32_t region) {
  if (SidesIn(region) != 3) {
    return false;
  }
  (region & Ids::ABOVE_X ? maxCorner : minCorner).x = v.x;
  (region & Ids::ABOVE_Y ? maxCorner : minCorner).y = v.y;
  (region & Ids::ABOVE_Z ? maxCorner : minCorner).z = v.z;
  return true;
}

bool AlignedBox::GetEdge(Vector3& p0, Vector3& p1, uint32_t region) const {
  if (SidesIn(region) != 2) {
    p0 = p1 = Vector3::Zero;
    return false;
  }
  const uint32_t freeAxis = region < Ids::BELOW_Z                    ? Ids::ABOVE_Z
                            : region & (Ids::BELOW_X | Ids::ABOVE_X) ? Ids::ABOVE_Y
                                                                     : Ids::ABOVE_X;
  p0 = CornerOf(*this, region);
  p1 = CornerOf(*this, region | freeAxis);
  return true;
}

bool AlignedBox::GetFace(Vector3& p0, Vector3& p1, Vector3& p2, Vector3& p3, uint32_t region) const {
  constexpr uint32_t X = Ids::ABOVE_X, Y = Ids::ABOVE_Y, Z = Ids::ABOVE_Z;
  constexpr uint32_t corners[6][4] = {
      {0, Z, Y | Z, Y}, {X, X | Z, X | Y | Z, X | Y}, {0, Z, X | Z, X}, {Y, Y | Z, X | Y | Z, X | Y},
      {0, X, X | Y, Y}, {Y | Z, X | Y | Z, X | Z, Z},
  };
  if (SidesIn(region) != 1) {
    p0 = p1 = p2 = p3 = Vector3::Zero;
    return false;
  }
  const auto& face = corners[std::countr_zero(region)];
  p0 = CornerOf(*this, face[0]);
  p1 = CornerOf(*this, face[1]);
  p2 = CornerOf(*this, face[2]);
  p3 = CornerOf(*this, face[3]);
  return true;
}

void AlignedBox::GetCorners(std::array<Vector3, 8>& v) const {
  GetFace(v[0], v[1], v[2], v[3], Ids::BELOW_Y);
  GetFace(v[4], v[5], v[6], v[7], Ids::ABOVE_Y);
}

void AlignedBox::GetFacingPlanes(const Vector3& direction, std::array<Vector3, 3>& normals, Vector3& distances) const {
  normals = {};
  for (int axis = 0; axis < 3; ++axis) {
    const bool lower = direction[axis] < 0;
    normals[axis][axis] = lower ? -1.0f : 1.0f;
    distances[axis] = lower ? minCorner[axis] : -maxCorner[axis];
  }
}

void AlignedBox::GetFacingPlanesReversed(const Vector3& direction, std::array<Vector3, 3>& normals,
                                         Vector3& distances) const {
  GetFacingPlanes(direction, normals, distances);
  for (Vector3& normal : normals) {
    normal = -normal;
  }
}

OrientedBox::OrientedBox(std::span<const Vector3> points, bool) {
  const float n = 1.0f / static_cast<float>(points.size());
  Vector3 mean;
  for (const Vector3& p : points) {
    mean += p;
  }
  mean = mean * n;

  float covariance[3][3] = {}, vectors[3][3], values[3];
  for (int i = 0; i < 3; ++i) {
    for (int j = i; j < 3; ++j) {
      float sum = 0;
      for (const Vector3& p : points) {
        sum += (p[i] - mean[i]) * (p[j] - mean[j]);
      }
      covariance[i][j] = covariance[j][i] = n * sum;
    }
  }
  Math::FindEigenvectors(covariance, vectors, values);

  AxisSpread order[3] = {{0, values[0]}, {1, values[1]}, {2, values[2]}};
  for (const int i : {1, 0, 1}) {  // the widest first; equal ones keep their order
    if (order[i].spread < order[i + 1].spread) {
      std::swap(order[i], order[i + 1]);
    }
  }

  Vector3 center;
  for (int k = 0; k < 3; ++k) {
    const int found = order[k].axis;
    const Vector3 axis(vectors[0][found], vectors[1][found], vectors[2][found]);
    float low = std::numeric_limits<float>::max(), high = std::numeric_limits<float>::lowest();
    for (const Vector3& p : points) {
      const float t = axis.Dot(p);
      low = low > t ? t : low;
      high = high < t ? t : high;
    }
    halfSize[k] = (high - low) * 0.5f;
    center += (low + high) * 0.5f * axis;
    frame.rows[k] = axis;
  }
  frame.rows[3] = {center, 1};

  const AlignedBox upright(points);
  const Vector3 half = upright.GetHalfSize();
  if (half.x * half.y * half.z < halfSize.x * halfSize.y * halfSize.z) {
    upright.ConvertTo(*this);
  }
}

void OrientedBox::GetCorners(std::array<Vector3, 8>& corners) const {
  const AlignedBox local = GetLocalBox();
  local.GetFace(corners[0], corners[1], corners[2], corners[3], Ids::BELOW_Z);
  for (int i = 0; i < 4; ++i) {
    corners[i + 4] = Vector3(corners[i].x, corners[i].y, halfSize.z).Transformed(frame);
    corners[i] = corners[i].Transformed(frame);
  }
}

void OrientedBox::GetBoundingBox(AlignedBox& box) const {
  std::array<Vector3, 8> corners;
  GetCorners(corners);
  box = AlignedBox(corners);
}

void OrientedBox::GetBoundingSphere(Sphere& sphere) const {
  sphere = {GetCenter(), CollisionMath::GetLargestScale(frame) * halfSize.Length()};
}

Vector3 OrientedBox::GetFarthest(const Vector3& v) const {
  const Vector3 direction = v.SquaredLength() == 0 ? Vector3::One : v;
  return GetLocalBox().GetFarthest(direction.TransformedDirection(GetInverseMatrix())).Transformed(frame);
}

OrientedBox OrientedBox::Transformed(const Matrix& matrix) const {
  Matrix turn = matrix;
  Vector3 scaled = halfSize;
  for (int i = 0; i < 3; ++i) {
    scaled[i] *= matrix.rows[i].Length();
    turn.rows[i] = matrix.rows[i].NormalizedOrUp();
  }
  return {scaled, frame * turn};
}

}  // namespace cloth
