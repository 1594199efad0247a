#include "models/character/fading_mesh.h"

#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

FadingMaterial::FadingMaterial(Ref<Material> mat, std::int32_t renderQueue, ColorWarning warning)
    : OriginalRenderQueue(mat->renderQueue), TransparentRenderQueue(renderQueue), _material(std::move(mat)) {
  _material->SetFloat("ENABLE_ALPHA_GRADATION", 1);
  auto name = std::ranges::find_if(BaseColorNames, [&](std::string_view each) { return _material->HasProperty(each); });
  if (name != std::end(BaseColorNames)) {
    _colorPropertyName = *name;
    _baseColor = _material->GetColor(*name);
  } else if (warning == ColorWarning::ALLOWED) {
    Log::Error(Format("{0}のメインカラープロパティを見つけられませんでした。", _material->name));
  }
  SetAlpha(1);
}

void FadingMaterial::SetAlpha(float alpha) {
  if (!_colorPropertyName.empty())
    _material->SetColor(_colorPropertyName, {_baseColor.r, _baseColor.g, _baseColor.b, alpha});
  _material->renderQueue = alpha >= 1 ? OriginalRenderQueue : TransparentRenderQueue;
}

FadingMesh::FadingMesh(SpaceRenderer& renderer, std::int32_t renderQueue, ColorWarning warning) : _renderer(&renderer) {
  bool isHair = renderer.gameObject().name.Contains("_hr");
  for (const Ref<Material>& material : renderer.OwnMaterials())
    if (material) _materials.emplace_back(material, isHair ? renderQueue - 1 : renderQueue, warning);
  std::ranges::stable_sort(_materials, {}, &FadingMaterial::OriginalRenderQueue);
}

bool FadingMesh::Contains(Vector3 position, float margin) const {
  if (!_renderer) return false;
  Bounds bounds = _renderer->WorldBounds();
  Vector3 room{margin, margin, margin};
  return std::isfinite(bounds.Extents().Length()) && Bounds{bounds.min - room, bounds.max + room}.Contains(position);
}

bool FadingMesh::SetAlpha(float alpha) {
  if (!_renderer) return false;
  _renderer->SetEnabled(std::abs(alpha) > 1e-6f);
  for (FadingMaterial& material : _materials) material.SetAlpha(alpha);
  return true;
}

void FadingMesh::SetRenderQueue(std::int32_t renderQueue) {
  for (FadingMaterial& material : _materials) material.TransparentRenderQueue = renderQueue;
}

// Only the mesh: a second face or chain would move the same bones again.
SpaceRenderer& FadingMesh::CopyBeside(const String& nameEnding) const {
  GameObject& owner = _renderer->gameObject();
  GameObject& copy = *owner.world().New(owner.name + "_" + nameEnding);
  copy.SetParent(owner.parent());
  copy.SetActive(owner.activeSelf());
  copy.layer = owner.layer;
  copy.transform.SetPosition(owner.transform.Position());
  copy.transform.rotation = owner.transform.rotation;
  copy.transform.scale = owner.transform.scale;
  SpaceRenderer* renderer = nullptr;
  if (auto* skin = owner.Get<SkinnedMeshRenderer>()) {
    auto* second = copy.Add<SkinnedMeshRenderer>();
    second->bones = skin->bones;
    second->rootBone = skin->rootBone;
    renderer = second;
  } else {
    renderer = copy.Add<MeshRenderer>();
  }
  renderer->CopyState(*_renderer);
  return *renderer;
}

void FadingMesh::Destroy() {
  if (_renderer) _renderer->gameObject().Destroy();
}

}  // namespace velden
