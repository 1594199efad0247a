// Shows a mesh at its object's place. Models bring theirs; a template may make a plain one:
//
//   "MeshRenderer": {"primitive": "Ground", "material": {"shader": "velden/Unlit", "values": {"_Color": "#80c060"}}}
#pragma once
#include "engine/space/space_renderer.h"

namespace velden {

class MeshRenderer : public SpaceRenderer {
 public:
  Ref<const Mesh> sharedMesh;

  // Makes a new object with one of the primitives from mesh.h, and a white material with that shader.
  static MeshRenderer& Create(std::string_view primitive, GameObject& parent, std::string_view shader = "velden/Unlit");

  Bounds WorldBounds() const override;
  Geometry GeometryFor(const View& view) override;
  void CopyState(const Component& original) override;
  void Created() override;

 private:
  Setting<String> _primitive{this, "primitive"};
  Setting<Ref<Material>> _material{this, "material"};
};

}  // namespace velden
