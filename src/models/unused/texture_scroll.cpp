#include "models/unused/texture_scroll.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/particle_renderer.h"
#include "engine/space/particle_system.h"

namespace velden {

VELDEN_COMPONENT(MaterialScroll)
VELDEN_COMPONENT(ParticleModelUVScroll)

void MaterialScroll::FirstFrame() { meshRenderer = Get<MeshRenderer>(); }

void MaterialScroll::Update() {
  if (!meshRenderer) return;
  offset += moveSpeed.value * World::Current().deltaTime;
  auto& materials = meshRenderer->OwnMaterials();
  for (std::int32_t index : materialIndex.value)
    if (auto at = static_cast<std::size_t>(index); at < materials.size() && materials[at])
      materials[at]->SetTextureOffset(Material::MainTexture, offset);
}

void ParticleModelUVScroll::FirstFrame() {
  particleSystem = Get<ParticleSystem>();
  if (auto* renderer = Get<ParticleRenderer>()) material = renderer->OwnMaterial();
  if (material) mainTexStartOffset = defaultOffset = material->GetTextureOffset();
  speed = {scrollSpeed_U, scrollSpeed_V};
}

void ParticleModelUVScroll::Update() {
  if (!particleSystem || !material) return;
  if (!particleSystem->IsPlaying()) {
    speed = {scrollSpeed_U, scrollSpeed_V};
    material->SetTextureOffset(Material::MainTexture, defaultOffset);
    delayTime = 0;
    return;
  }
  float seconds = World::Current().deltaTime;
  lifeTime += seconds;
  if (lifeTime <= delayTime) return;
  mainTexStartOffset += speed * seconds;
  material->SetTextureOffset(Material::MainTexture, mainTexStartOffset);
  speed -= speed * ((1 - coef) * seconds);
}

}  // namespace velden
