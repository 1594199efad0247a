#include "engine/space/mesh_renderer.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(MeshRenderer)

MeshRenderer& MeshRenderer::Create(std::string_view primitive, GameObject& parent, std::string_view shader) {
  GameObject* object = parent.NewChild(primitive);
  object->layer = parent.layer;
  auto* renderer = object->Add<MeshRenderer>();
  renderer->sharedMesh = PrimitiveMesh(primitive);
  renderer->SetSharedMaterials({New<Material>(shader)});
  return *renderer;
}

Bounds MeshRenderer::WorldBounds() const {
  return sharedMesh ? sharedMesh->bounds.TransformedBy(WorldMatrix(transform())) : Bounds{};
}

Geometry MeshRenderer::GeometryFor(const View&) {
  return {sharedMesh.get(), &sharedMesh->points, WorldMatrix(transform())};
}

void MeshRenderer::CopyState(const Component& original) {
  SpaceRenderer::CopyState(original);
  sharedMesh = static_cast<const MeshRenderer&>(original).sharedMesh;
}

// Clears the settings, so that a copy takes over what the original shows at that time.
void MeshRenderer::Created() {
  if (Ref<Material> material = std::exchange(_material.value, nullptr)) SetSharedMaterials({material});
  String primitive = std::exchange(_primitive.value, nullptr);
  if (primitive.IsNull()) return;
  sharedMesh = PrimitiveMesh(primitive.view());
  if (!sharedMesh) Log::Error(Format("{0}: there is no primitive \"{1}\"", gameObject().Path(), primitive));
}

}  // namespace velden
