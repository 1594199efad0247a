#include "engine/space/mesh.h"

#include "engine/objects/world.h"

namespace velden {
namespace {

// Adds a surface for u and v from 0 to 1. Seen from the front, u increases to the right and v upwards.
template <class PointAt>
void AddSurface(Mesh& mesh, std::uint32_t columns, std::uint32_t rows, PointAt pointAt) {
  for (std::uint32_t row = 0; row <= rows; ++row)
    for (std::uint32_t column = 0; column <= columns; ++column) {
      Vector2 uv{static_cast<float>(column) / columns, static_cast<float>(row) / rows};
      auto here = static_cast<std::uint32_t>(mesh.points.size()), above = here + columns + 1;
      mesh.points.push_back(pointAt(uv));
      mesh.paints.push_back({.uv = uv});
      if (row < rows && column < columns)
        mesh.indices.insert(mesh.indices.end(), {here, above, above + 1, above + 1, here + 1, here});
    }
}

void AddSquare(Mesh& mesh, Vector3 right, Vector3 up, float distance) {
  Vector3 normal = Cross(up, right);
  AddSurface(mesh, 1, 1, [&](Vector2 uv) {
    return MeshPoint{right * (uv.x - 0.5f) + up * (uv.y - 0.5f) + normal * distance, normal};
  });
}

Vector3 AroundY(float part) { return {std::cos(ToRadians(part * 360)), 0, std::sin(ToRadians(part * 360))}; }

Ref<const Mesh> MakePrimitive(std::string_view name) {
  constexpr Vector3 Axes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
  auto mesh = New<Mesh>();
  if (name == "Quad") AddSquare(*mesh, Axes[0], Axes[1], 0);
  if (name == "Ground") AddSquare(*mesh, Axes[0], Axes[2], 0);
  if (name == "Cube")
    for (int side = 0; side < 6; ++side)
      AddSquare(*mesh, Axes[side % 3] * (side < 3 ? 1.f : -1.f), Axes[(side + 1) % 3], 0.5f);
  if (name == "Tube")
    AddSurface(*mesh, 24, 1,
               [&](Vector2 uv) { return MeshPoint{AroundY(uv.x) * 0.5f + Axes[1] * uv.y, AroundY(uv.x)}; });
  if (name == "Sphere")
    AddSurface(*mesh, 24, 12, [&](Vector2 uv) {
      Vector3 normal = AroundY(uv.x) * std::sin(ToRadians(uv.y * 180)) - Axes[1] * std::cos(ToRadians(uv.y * 180));
      return MeshPoint{normal * 0.5f, normal};
    });
  if (mesh->points.empty()) return nullptr;
  mesh->name = name;
  mesh->Measure();
  return mesh;
}

constinit Global<std::vector<Ref<const Mesh>>> primitives;

}  // namespace

void Mesh::Measure() {
  bounds = {};
  for (const MeshPoint& point : points) bounds.AddPoint(point.position);
  boneBounds.assign(bindPoses.size(), {});
  for (std::size_t i = 0; i < boneWeights.size(); ++i)
    for (std::size_t k = 0; k < 4 && boneWeights[i].weights[k] > 0; ++k)
      boneBounds[boneWeights[i].bones[k]].AddPoint(points[i].position);
  if (parts.empty()) parts.push_back({0, static_cast<std::uint32_t>(indices.size())});
}

Ref<const Mesh> PrimitiveMesh(std::string_view name) {
  for (const Ref<const Mesh>& mesh : *primitives)
    if (mesh->name.view() == name) return mesh;
  Ref<const Mesh> made = MakePrimitive(name);
  if (made) primitives->push_back(made);
  return made;
}

}  // namespace velden
