// The base of all that cameras draw in space: meshes, skinned meshes and particles.
#pragma once
#include "engine/objects/fields.h"
#include "engine/space/material.h"
#include "engine/space/mesh.h"

namespace velden {

struct View;

// What a renderer gives to be drawn.
struct Geometry {
  const Mesh* mesh = nullptr;
  const GpuArray<MeshPoint>* points = nullptr;  // the mesh's own, or moved ones in their place
  Matrix toWorld;                               // for the points
};

// Switched off, it shows nothing.
class SpaceRenderer : public Component {
 public:
  Setting<std::int32_t> sortingOrder{this, "sortingOrder", 0};  // for transparent ones in the same queue

  // One for each part of the mesh. Null: that part isn't drawn. All copies of the model share them.
  const std::vector<Ref<Material>>& SharedMaterials() const { return _materials; }
  Ref<Material> SharedMaterial() const { return _materials.empty() ? nullptr : _materials.front(); }
  void SetSharedMaterials(std::vector<Ref<Material>> materials);
  // Copies for this renderer alone. They are made at the first call, and drawn from then on.
  const std::vector<Ref<Material>>& OwnMaterials();
  Ref<Material> OwnMaterial() { return OwnMaterials().empty() ? nullptr : _materials.front(); }

  virtual Bounds WorldBounds() const = 0;  // as it stands now; empty without a mesh
  bool IsVisible() const;                  // it is switched on, and some camera has it in view

  // Called after WorldBounds, and only if it is drawn.
  virtual Geometry GeometryFor(const View& view) = 0;
  static const std::vector<SpaceRenderer*>& All();  // only those that are switched on

  void CopyState(const Component& original) override;
  void Enabled() override;
  void Disabled() override;

 private:
  std::vector<Ref<Material>> _materials;
  bool _ownsMaterials = false;
};

}  // namespace velden
