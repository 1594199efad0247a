#include "models/character/model_fade.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

VELDEN_COMPONENT(ModelFade)

// Past their end the curves would turn back, so the end is held.
float ModelFade_AlphaCurve::AlphaFadingOut() const {
  if (IsOver()) return 0;
  float t = _currentTime / _duration;
  switch (_mode) {
    case FadeCurve::SIN_CURVE:
      return std::cos(ToRadians(t * 90));
    case FadeCurve::QUADRATIC_UP:
      return 1 - t * t;
    case FadeCurve::QUADRATIC_DOWN:
      return (1 - t) * (1 - t);
    default:
      return 1 - t;
  }
}

float ModelFade_AlphaCurve::AlphaFadingIn() const {
  if (IsOver()) return 1;
  float t = _currentTime / _duration;
  switch (_mode) {
    case FadeCurve::SIN_CURVE:
      return std::sin(ToRadians(t * 90));
    case FadeCurve::QUADRATIC_UP:
      return t * (2 - t);
    case FadeCurve::QUADRATIC_DOWN:
      return t * t;
    default:
      return t;
  }
}

void ModelFade::Setup(const std::vector<SkinnedMeshRenderer*>& skinnedRenderers,
                      const std::vector<MeshRenderer*>& meshRenderers) {
  for (SkinnedMeshRenderer* renderer : skinnedRenderers)
    if (renderer->sharedMesh && renderer->sharedMesh->VertexCount() > 0)
      _meshes.emplace_back(*renderer, _baseRenderQueue, ColorWarning::ALLOWED);
  for (MeshRenderer* renderer : meshRenderers) _meshes.emplace_back(*renderer, _baseRenderQueue, ColorWarning::ALLOWED);
  SetFadeSeconds(UsualFadeSeconds);
}

void ModelFade::AddParticles(const std::vector<SpaceRenderer*>& particles) {
  for (SpaceRenderer* renderer : particles) {
    if (!renderer) continue;
    FadingMesh& mesh = _particles.emplace_back(*renderer, _baseRenderQueue, ColorWarning::SILENT);
    if (_alpha < 1) mesh.SetAlpha(_alpha);
  }
}

void ModelFade::SetFadeSeconds(float duration) {
  _fadeSeconds = duration;
  _alphaCurve.SetDuration(duration);
}

void ModelFade::SetLerpMode(FadeCurve lerpMode) {
  if (lerpMode >= FadeCurve::STRAIGHT && lerpMode <= FadeCurve::QUADRATIC_DOWN) _alphaCurve.SetMode(lerpMode);
}

void ModelFade::SetRenderQueue(std::int32_t renderQueue) {
  _baseRenderQueue = renderQueue;
  for (FadingMesh& mesh : _meshes) mesh.SetRenderQueue(renderQueue);
  for (FadingMesh& mesh : _particles) mesh.SetRenderQueue(renderQueue);
  for (FadingMesh& mesh : _depthCopies) mesh.SetRenderQueue(renderQueue + DepthCopyQueueOffset);
}

void ModelFade::FadeAsUsual() {
  SetFadeSeconds(UsualFadeSeconds);
  SetLerpMode(FadeCurve::STRAIGHT);
  SetRenderQueue(BaseRenderQueue);
}

void ModelFade::SetInsideHidden(bool isHidden) {
  constexpr std::string_view PrepassShader = "velden/Obj_z_prepass";
  if (!isHidden) {
    for (FadingMesh& mesh : _depthCopies) mesh.Destroy();
    _depthCopies.clear();
    return;
  }
  if (!_depthCopies.empty() || !Material::HasShader(PrepassShader)) return;
  for (const FadingMesh& mesh : _meshes) {
    GameObject* owner = mesh.GetOwner();
    if (!owner || owner->name.StartsWith("Shadow") || owner->name.Contains("lid")) continue;
    SpaceRenderer& copy = mesh.CopyBeside("zPre");
    std::vector<Ref<Material>> materials;
    for (const Ref<Material>& replaced : copy.SharedMaterials()) {
      Ref<Material>& material = materials.emplace_back();
      // The depth of an open eye would leave a hole in the face when it blinks.
      if (!replaced || replaced->shading() == Shading::DECAL) continue;
      material = New<Material>(PrepassShader);
      if (auto* texture = replaced->FindTexture()) material->FindOrAddTexture() = *texture;
    }
    copy.SetSharedMaterials(std::move(materials));
    _depthCopies.emplace_back(copy, _baseRenderQueue + DepthCopyQueueOffset, ColorWarning::SILENT);
    // A copy made while the figure is faded must not stay opaque, where it would cut a hole into the stage.
    _depthCopies.back().SetAlpha(_alpha);
  }
}

void ModelFade::RequestTransparent(const String& requestName) {
  if (_requestNames.insert(requestName).second && _state != State::TRANSPARENT) FadeTo(State::FADING_OUT);
}

void ModelFade::Withdraw(const String& requestName) {
  if (_requestNames.erase(requestName) && _requestNames.empty() && _state != State::OPAQUE) FadeTo(State::FADING_IN);
}

void ModelFade::WithdrawAtOnce(const String& requestName) {
  _requestNames.erase(requestName);
  if (_requestNames.empty()) ShowAtOnce();
}

void ModelFade::FadeTo(State state) {
  if (_state == state) return;
  _alphaCurve.Reset();
  _alphaAtStart = _alpha;
  _state = state;
}

void ModelFade::ShowAtOnce() {
  SetAlpha(1);
  _state = State::OPAQUE;
  _requestNames.clear();
}

void ModelFade::SetAlpha(float alpha) {
  _alpha = alpha;
  DropLostMeshes(_meshes);
  DropLostMeshes(_particles);
  for (auto* meshes : {&_meshes, &_particles, &_depthCopies})
    for (FadingMesh& mesh : *meshes) mesh.SetAlpha(alpha);
}

bool ModelFade::Contains(Vector3 position, float margin) const {
  return std::ranges::any_of(_meshes, [&](const FadingMesh& mesh) { return mesh.Contains(position, margin); });
}

void ModelFade::DropLostMeshes(std::vector<FadingMesh>& meshes) {
  std::erase_if(meshes, [](const FadingMesh& mesh) { return !mesh.Exists(); });
}

void ModelFade::LateUpdate() {
  if (_state != State::FADING_OUT && _state != State::FADING_IN) return;
  _alphaCurve.Update(World::Current().deltaTime);
  if (_state == State::FADING_OUT) {
    SetAlpha(_alphaAtStart * _alphaCurve.AlphaFadingOut());
    if (_alpha <= 0) _state = State::TRANSPARENT;
  } else {
    SetAlpha(1 - (1 - _alphaAtStart) * (1 - _alphaCurve.AlphaFadingIn()));
    if (_alpha >= 1) _state = State::OPAQUE;
  }
}

}  // namespace velden
