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

// Values with their copy on the GPU. Whoever changes values that were drawn before calls MarkChanged.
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
  Rgba mask{0, 0, 0, 0};  // red and green: where a material's two mask colors apply
  Vector2 uv;
};
struct BoneWeights {  // the heaviest first; together 1
  std::array<std::uint16_t, 4> bones{};
  std::array<float, 4> weights{1, 0, 0, 0};
};

// Seen from its front, a triangle's corners go with the clock.
struct Mesh {
  struct Part {  // one for each material of a renderer
    std::uint32_t firstIndex = 0, indexCount = 0;
  };
  String name;
  GpuArray<MeshPoint> points;
  GpuArray<MeshPaint> paints;  // one for each point
  GpuArray<std::uint32_t> indices;
  std::vector<Part> parts;
  Bounds bounds;

  // Of a skinned mesh.
  std::vector<BoneWeights> boneWeights;  // one for each point
  std::vector<Matrix> bindPoses;         // from the mesh to each bone, at rest
  std::vector<Bounds> boneBounds;        // around the points that each bone moves, in the mesh

  int VertexCount() const { return static_cast<int>(points.size()); }
  void Measure();  // sets the bounds; makes one part of all triangles where there is none
};

// "Quad" (facing -z), "Ground" (facing up), "Cube" and "Sphere", each 1 wide; "Tube", open, 1 wide and from 0 to 1
// high. Null for any other name.
Ref<const Mesh> PrimitiveMesh(std::string_view name);

}  // namespace velden
