#include "models/character/model_states.h"

#include "engine/objects/log.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/model_fade.h"
#include "sound/audio.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

TemplateFile LoadStateTemplate(const String& path) {
  Ref<TemplateFile> file = ResourceLoading::LoadNow<TemplateFile>(path);
  return file ? *file : TemplateFile{path, {}};
}

MaterialAnimation::SHADER_TYPE ShaderTypeOf(const Material& material) {
  using enum MaterialAnimation::SHADER_TYPE;
  if (material.ShaderName() == "velden/NewToonShaderAlphaExtend") return NEW_TOON_SHADER_EXTEND;
  return material.ShaderName() == "velden/Obj_Blend" ? ADD : NEW_TOON_SHADER;
}

}  // namespace

void ModelStates::Init(const StateChangeFiles& files) {
  if (_isInitialized) return;
  _files = files;
  auto meshes = gameObject().GetInChildren<SkinnedMeshRenderer>(/*inactiveToo=*/true);
  _meshes.assign(meshes.begin(), meshes.end());
  if (files.states && !files.states->states.empty()) NoteRestPose(gameObject());
  ApplyState(DefaultStateIndex, false);
  _isInitialized = true;
}

void ModelStates::NoteRestPose(GameObject& bone) {
  bool isKnown = false;
  for (const BonePose& rest : _restPoses) isKnown |= rest.bone->name == bone.name;
  if (!isKnown) _restPoses.Add(BonePose::Of(bone));
  for (auto& child : bone.children()) NoteRestPose(*child);
}

void ModelStates::ChangeState(std::int32_t stateIndex, bool restartsBones) {
  if (!_isInitialized) return;
  try {
    ApplyState(stateIndex, restartsBones);
  } catch (...) {
    LogCaught("state change");
  }
}

void ModelStates::ChangeState(const String& stateName, bool restartsBones) {
  if (_files.states) ChangeState(_files.states->IndexOfState(stateName), restartsBones);
}

std::vector<String> ModelStates::StateNames() const {
  return _files.states ? _files.states->StateNames() : std::vector<String>();
}

void ModelStates::ApplyState(std::int32_t stateIndex, bool restartsBones) {
  if (stateIndex < 0) return;
  ReturnToRest();
  if (!_files.states) {
    Log::Warning(Format("{0} has no states", gameObject().name));
    return;
  }
  const ModelStateAsset* state = _files.states->StateAt(stateIndex);
  if (!state) return;

  for (const Ptr<SkinnedMeshRenderer>& mesh : _meshes)
    if (const MeshSwitch* entry = mesh ? state->FindMesh(mesh->gameObject().name) : nullptr)
      mesh->gameObject().SetActive(entry->isActive);
  if (!state->materialAnimation.IsNullOrEmpty()) AnimateMaterials(state->materialAnimation);
  if (stateIndex != StateIndex || _boneMovers.size() != state->boneMoves.size() || restartsBones)
    StartMovingBones(*state);
  if (_startsEffects) StartEffects(static_cast<std::size_t>(stateIndex));
  MoveBonesAndEffects(/*includesFixed=*/true);
  PlaySounds(static_cast<std::size_t>(stateIndex));
  OnChangeState();
  StateIndex = stateIndex;
}

void ModelStates::AnimateMaterials(const String& materialAnimation) {
  _materialAnimObj = Templates::Create(LoadStateTemplate(materialAnimation), &gameObject());
  for (MaterialAnimation* animation : _materialAnimObj->GetInChildren<MaterialAnimation>(/*inactiveToo=*/true))
    for (const Ptr<SkinnedMeshRenderer>& mesh : _meshes) {
      if (!mesh) continue;
      for (const Ref<Material>& material : mesh->OwnMaterials()) {
        if (!material || !material->name.Contains(animation->gameObject().name.view())) continue;
        animation->materials.push_back(material);
        animation->SetShaderType(ShaderTypeOf(*material));
      }
    }
}

void ModelStates::StartEffects(std::size_t state) {
  if (!_files.effects || state >= _files.effects->byState.size()) return;
  for (const StateChangeEffectAsset& entry : _files.effects->byState[state]) {
    if (entry.prefab.IsNullOrEmpty()) continue;
    GameObject* bone = gameObject().FindDeep(entry.move->bone.view());
    StateEffect& effect = _effects.emplace_back();
    effect.Init(LoadStateTemplate(entry.prefab), bone ? bone : &gameObject(), _restPoses);
    effect.SetMove(entry.move);
    effect.Play();
    if (auto* fade = Get<ModelFade>()) fade->AddParticles(effect.Renderers());
  }
}

void ModelStates::StartMovingBones(const ModelStateAsset& state) {
  _boneMovers.clear();
  for (const Ref<BoneMove>& entry : state.boneMoves) {
    GameObject* bone = entry ? gameObject().FindDeep(entry->bone.view()) : nullptr;
    if (!bone) continue;
    BoneMover& mover = _boneMovers.emplace_back();
    mover.SetRestPoses(_restPoses);
    mover.SetMove(entry, bone);
    mover.SetPaused(_isPaused);
  }
}

void ModelStates::MoveBonesAndEffects(bool includesFixed) {
  for (BoneMover& mover : _boneMovers) mover.Apply(includesFixed);
  for (StateEffect& effect : _effects) effect.LateUpdate();
}

void ModelStates::PlaySounds(std::size_t state) const {
  if (!_files.sounds || state >= _files.sounds->byState.size()) return;
  auto* player = Get<SoundPlayer>();
  if (!player) return;
  for (const StateChangeSoundAsset& sound : _files.sounds->byState[state]) {
    if (sound.category == -1) continue;
    auto category = static_cast<AUDIO_CATEGORY>(sound.category);
    player->Request(sound.soundNumber, SeOptions{.category = category, .delay = sound.delaySeconds});
  }
}

void ModelStates::ReturnToRest() {
  for (BoneMover& mover : _boneMovers) mover.ResetBone();
  if (Ptr<GameObject> animation = std::exchange(_materialAnimObj, nullptr)) {
    animation->SetActive(false);
    animation->Destroy();
  }
  for (StateEffect& effect : _effects) effect.Stop();
  _effects.clear();
}

void ModelStates::ShowAllMeshes() {
  for (const Ptr<SkinnedMeshRenderer>& mesh : _meshes)
    if (mesh) mesh->gameObject().SetActive(true);
}

void ModelStates::SetBonesPaused(bool isPaused) {
  _isPaused = isPaused;
  for (BoneMover& mover : _boneMovers) mover.SetPaused(isPaused);
}

void ModelStates::SetBoneTime(float time) {
  for (BoneMover& mover : _boneMovers) mover.SetTime(time);
}

void ModelStates::SetBoneProgress(float ratio) {
  for (BoneMover& mover : _boneMovers) mover.SetTimeRatio(ratio);
}

float ModelStates::BoneTime() const { return _boneMovers.empty() ? 0 : _boneMovers.front().GetCurrentTime(); }

void ModelStates::Disabled() {
  if (auto callback = whenHidden) callback(*this);  // calls a copy, since the callback may remove itself
}

void MonsterModelStates::OnChangeState() {
  for (const Ptr<SkinnedMeshRenderer>& mesh : Meshes()) {
    if (!mesh) continue;
    const String& name = mesh->gameObject().name;
    bool isInfected = ModelNames::IsOfVariant(name) && (name.Contains("virus") || name.Contains("veye"));
    if (isInfected || ModelNames::IsOfOtherVariant(name, monsterType)) mesh->gameObject().SetActive(false);
  }
}

}  // namespace velden
