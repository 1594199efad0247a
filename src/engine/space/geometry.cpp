#include "engine/space/geometry.h"

#include "engine/objects/game_object.h"

namespace velden {

Matrix Matrix::Of(Vector3 position, Quaternion rotation, Vector3 scale) {
  auto [i, j, k, w] = rotation;
  return {Vector3{1 - 2 * (j * j + k * k), 2 * (i * j + k * w), 2 * (i * k - j * w)} * scale.x,
          Vector3{2 * (i * j - k * w), 1 - 2 * (i * i + k * k), 2 * (j * k + i * w)} * scale.y,
          Vector3{2 * (i * k + j * w), 2 * (j * k - i * w), 1 - 2 * (i * i + j * j)} * scale.z, position};
}

Matrix Matrix::Inverse() const {
  float volume = Dot(Cross(x, y), z);
  if (volume == 0) return {};
  Vector3 a = Cross(y, z) * (1 / volume), b = Cross(z, x) * (1 / volume), c = Cross(x, y) * (1 / volume);
  Matrix inverse{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
  inverse.position = inverse.TransformDirection(position) * -1;
  return inverse;
}

Vector3 Matrix::Scale() const { return {IsMirror() ? -x.Length() : x.Length(), y.Length(), z.Length()}; }

Quaternion Matrix::Rotation() const {
  Vector3 a = Normalized(x) * (IsMirror() ? -1.f : 1.f), b = Normalized(y), c = Normalized(z);
  // Four multiples of the same quaternion; the one with the largest pivot loses the fewest digits.
  const Quaternion multiples[] = {{1 + a.x - b.y - c.z, a.y + b.x, c.x + a.z, b.z - c.y},
                                  {a.y + b.x, 1 - a.x + b.y - c.z, b.z + c.y, c.x - a.z},
                                  {c.x + a.z, b.z + c.y, 1 - a.x - b.y + c.z, a.y - b.x},
                                  {b.z - c.y, c.x - a.z, a.y - b.x, 1 + a.x + b.y + c.z}};
  const float pivots[] = {multiples[0].x, multiples[1].y, multiples[2].z, multiples[3].w};
  Quaternion q = multiples[std::ranges::max_element(pivots) - pivots];
  float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
  return {q.x / length, q.y / length, q.z / length, q.w / length};
}

Matrix LocalMatrix(const Transform& transform) {
  return Matrix::Of(transform.Position(), transform.rotation, transform.scale);
}

Matrix WorldMatrix(const Transform& transform) {
  const GameObject* parent = transform.gameObject().parent();
  return parent ? WorldMatrix(parent->transform) * LocalMatrix(transform) : LocalMatrix(transform);
}

Bounds Bounds::TransformedBy(const Matrix& matrix) const {
  if (IsEmpty()) return {};
  auto size = [](Vector3 v) { return Vector3{std::abs(v.x), std::abs(v.y), std::abs(v.z)}; };
  Vector3 center = matrix.TransformPoint(Center()), half = Extents();
  Vector3 reach = size(matrix.x) * half.x + size(matrix.y) * half.y + size(matrix.z) * half.z;
  return {center - reach, center + reach};
}

}  // namespace velden
