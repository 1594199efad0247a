#include "engine/space/space_renderer.h"

#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/space/view.h"

namespace velden {

namespace {
constinit Global<std::vector<SpaceRenderer*>> spaceRenderers;
}

void SpaceRenderer::SetSharedMaterials(std::vector<Ref<Material>> materials) {
  _materials = std::move(materials);
  _ownsMaterials = false;
}

const std::vector<Ref<Material>>& SpaceRenderer::OwnMaterials() {
  if (_ownsMaterials) return _materials;
  for (Ref<Material>& material : _materials)
    if (material) material = New<Material>(*material);
  _ownsMaterials = true;
  return _materials;
}

bool SpaceRenderer::IsVisible() const {
  if (!IsActive()) return false;
  Bounds bounds = WorldBounds();
  return std::ranges::any_of(Camera::All(), [&](const Camera* camera) {
    return camera->SeesLayerOf(gameObject()) && View(*camera).Sees(bounds);
  });
}

const std::vector<SpaceRenderer*>& SpaceRenderer::All() { return *spaceRenderers; }

void SpaceRenderer::CopyState(const Component& original) {
  auto& renderer = static_cast<const SpaceRenderer&>(original);
  SetSharedMaterials(renderer._materials);
  if (renderer._ownsMaterials) OwnMaterials();
}

void SpaceRenderer::Enabled() { spaceRenderers->push_back(this); }
void SpaceRenderer::Disabled() { std::erase(*spaceRenderers, this); }

}  // namespace velden
