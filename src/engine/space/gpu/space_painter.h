// Draws what a camera sees in space, with its filters, onto the screen or into its target texture.
#pragma once
#include <list>

#include "engine/space/gpu/mesh_painter.h"
#include "engine/space/gpu/surface.h"

namespace velden {

class Camera;
struct OutlinePass;
struct PostProcessingProfile;

class SpacePainter {
 public:
  explicit SpacePainter(Renderer& renderer);
  ~SpacePainter();

  bool hasSmoothEdgesAndBloom;  // false by default if the CPU draws
  void Draw(const Camera& camera, int width, int height);
  std::size_t TakeTriangleCount() { return std::exchange(_triangleCount, 0); }  // drawn since the last call

 private:
  // One set for each picture size.
  struct Surfaces {
    int width = 0, height = 0;
    GpuSurface scene, resolved, depthCopy, half, quarter, soft;
  };
  struct Filters {
    const PostProcessingProfile* profile;
    bool blurs, blooms;
  };
  Filters FiltersOf(const Camera& camera) const;
  Surfaces& SurfacesOf(int width, int height);
  void DrawOutline(const OutlinePass& outline, const View& view, Surfaces& surfaces);
  void Soften(const GpuSurface& picture, const Filters& filters, Surfaces& surfaces);
  void Compose(const Camera& camera, const View& view, const Filters& filters, const GpuSurface& picture,
               const GpuSurface& soft);
  void BindTarget(const Camera& camera, int width, int height);
  void FillViewport();  // draws with the current filter

  Renderer& _renderer;
  MeshPainter _meshes;
  GpuPrograms _filters;
  unsigned _emptyVertexArray = 0;
  std::vector<DrawItem> _items;
  std::list<Surfaces> _surfaces;  // the most recently used first
  std::size_t _triangleCount = 0;
};

}  // namespace velden
