// Triangles in space. Made on any thread; they reach the GPU when they are first drawn.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/draw/shapes.h"
#include "engine/space/geometry.h"
#include "engine/values/string.h"

namespace velden {

struct GpuBuffer;

// Values with a copy on the GPU. Call MarkChanged after changing values that were drawn before.
template <class T>
struct GpuArray : std::vector<T> {
  using std::vector<T>::vector;
  void MarkChanged() { isUploaded = false; }

  mutable std::shared_ptr<GpuBuffer> buffer;
  mutable bool isUploaded = false;
};

struct MeshPoint {
  Vector3 position, normal;
};
struct MeshPaint {
  Rgba color;
  Rgba mask{0, 0, 0, 0};  // red and green: how much of a material's two mask colors applies
  Vector2 uv;
};
struct BoneWeights {  // the heaviest first; together 1
  std::array<std::uint16_t, 4> bones{};
  std::array<float, 4> weights{1, 0, 0, 0};
};

// Seen from the front, a triangle's corners run clockwise.
struct Mesh {
  struct Part {  // one for each of a renderer's materials
    std::uint32_t firstIndex = 0, indexCount = 0;
  };
  String name;
  GpuArray<MeshPoint> points;
  GpuArray<MeshPaint> paints;  // one for each point
  GpuArray<std::uint32_t> indices;
  std::vector<Part> parts;
  Bounds bounds;

  // For a skinned mesh.
  std::vector<BoneWeights> boneWeights;  // one for each point
  std::vector<Matrix> bindPoses;         // for each bone, from the mesh to the bone at rest
  std::vector<Bounds> boneBounds;        // for each bone, around the points that it moves, in the mesh's space

  int VertexCount() const { return static_cast<int>(points.size()); }
  void Measure();  // sets the bounds; if there are no parts, makes one of all triangles
};

// "Quad" (facing -z), "Ground" (facing up), "Cube" and "Sphere", each 1 wide; "Tube", which is open, 1 wide, and
// reaches from 0 to 1 in height. Null for any other name.
Ref<const Mesh> PrimitiveMesh(std::string_view name);

}  // namespace velden
