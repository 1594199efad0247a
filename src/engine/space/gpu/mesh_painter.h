// Draws meshes with their materials, light and fog into the bound framebuffer. Toon surfaces mark the stencil with 1.
#pragma once
#include "engine/space/gpu/programs.h"
#include "engine/space/view.h"

namespace velden {

class Renderer;

class MeshPainter {
 public:
  explicit MeshPainter(Renderer& renderer);
  ~MeshPainter();

  struct Pass {
    const View& view;
    Vector2 pixels;
    bool marksStencil;
  };
  void Draw(std::span<const DrawItem> items, const Pass& pass);

 private:
  static void SetState(const DrawItem& item, const Pass& pass);
  static void SetSurface(GpuProgram& program, const DrawItem& item, const Pass& pass);
  void SetTextures(GpuProgram& program, const Material& material, unsigned variant);
  void SetGeometry(const Geometry& geometry);
  template <class T>
  void Bind(unsigned kind, const GpuArray<T>& values);

  Renderer& _renderer;
  GpuPrograms _programs;
  unsigned _vertexArray = 0;
};

}  // namespace velden
