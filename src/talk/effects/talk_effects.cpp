#include "talk/effects/talk_effects.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/space/particle_system.h"
#include "models/character/bones.h"
#include "talk/effects/effect_loader.h"

namespace velden {

void TalkParticles::Created() {
  for (ParticleSystem* system : gameObject().GetInChildren<ParticleSystem>(/*inactiveToo=*/true)) {
    _particleSystems.push_back(system);
    _maxDuration = std::max(_maxDuration, system->duration.value);
  }
}

void TalkParticles::PlayEffect() {
  if (std::ranges::any_of(_particleSystems, [](auto& system) { return system->IsEmitting(); })) return;
  for (auto& system : _particleSystems) system->Play(ParticleSystem::Reach::ALONE);
}

void TalkParticles::StopEffect() {
  for (auto& system : _particleSystems) system->Stop(ParticleSystem::Reach::ALONE);
}

void TalkParticles::SkipToSteadyState() {
  constexpr float Step = 0.1f;  // seconds; the particles move from step to step
  using From = ParticleSystem::From;
  for (auto& system : _particleSystems) {
    for (float time = 0; time < _maxDuration; time += Step)
      system->Simulate(std::min(Step, _maxDuration - time), time ? From::NOW : From::START,
                       ParticleSystem::Reach::ALONE);
    if (!system->IsStopped()) system->Play(ParticleSystem::Reach::ALONE);
  }
}

void TalkParticles::DestroyEffect() {
  gameObject().SetActive(false);
  gameObject().Destroy();
}

FigureEffect* FigureEffect::Instantiate(const String& path) {
  Ref<TemplateFile> file = TalkEffectLoader::FindTemplate(path);
  return file ? Templates::Create(*file)->Add<FigureEffect>() : nullptr;
}

void FigureEffect::PlaceAndPlay(const TalkEffectParameter& parameter, const String& presetName) {
  PresetName = presetName;
  _talkEffectParameter = parameter;
  GameObject* bone = FirstActiveNamed(_root.get(), parameter.FollowBone.view());
  PlayEffect();
  gameObject().SetParent(bone);
  Transform& place = gameObject().transform;
  if (parameter.IsLocalSpace || !bone)
    place.SetPosition(parameter.Position);
  else
    place.SetWorldPosition(bone->transform.WorldPosition() + parameter.Position);
  place.scale = parameter.Scale;
  place.SetWorldRotation(Quaternion::FromEuler(parameter.Rotate));
}

void FigureEffect::PlayEffect() {
  _isInitial = _isShownAgain = false;
  _isPlaying = true;
  TalkParticles::PlayEffect();
}

void FigureEffect::StopEffect() {
  _isPlaying = false;
  TalkParticles::StopEffect();
}

// When a model is shown again, its particle systems restart. By now all of them have done so.
void FigureEffect::Update() {
  if (!std::exchange(_isShownAgain, false)) return;
  if (_isPlaying)
    SkipToSteadyState();
  else
    StopEffect();
}

FigureEffect* FigureEffects::PlayEffect(const String& presetName, const TalkEffectParameter& parameter) {
  if (TalkEffectLoader::IsLoading()) return nullptr;
  if (auto* live = FindEffect(presetName, parameter.EffectName)) {
    live->PlayEffect();
    return live;
  }
  auto* effect = FigureEffect::Instantiate(TalkEffectFiles::TemplatePathOf(parameter));
  if (!effect) return nullptr;
  effect->Setup(gameObject());
  effect->PlaceAndPlay(parameter, presetName);
  _effects.push_back(effect);
  return effect;
}

FigureEffect* FigureEffects::FindEffect(const String& presetName, const String& effectName) const {
  for (const auto& effect : _effects)
    if (effect && effect->PresetName == presetName && effect->GetEffectName() == effectName) return effect.get();
  return nullptr;
}

void FigureEffects::StopEffect(const String& presetName, const String& effectName) const {
  if (auto* effect = FindEffect(presetName, effectName)) effect->StopEffect();
}

void FigureEffects::DestroyEffect(const String& presetName, const String& effectName) {
  Remove(FindEffect(presetName, effectName));
}

FigureEffect* FigureEffects::PlaceAndPlay(Ptr<FigureEffect> live, const TalkEffectParameter& parameter,
                                          const String& presetName) {
  if (MustBeReplaced(live, parameter.PrefabName)) {
    Remove(live);
    return PlayEffect(presetName, parameter);
  }
  live->PlaceAndPlay(parameter, presetName);
  return live.get();
}

bool FigureEffects::MustBeReplaced(Ptr<FigureEffect> live, const String& prefabName) {
  return !live || live->GetPrefabName() != prefabName;
}

void FigureEffects::Remove(Ptr<FigureEffect> live) {
  std::erase_if(_effects, [&](auto& effect) { return !effect || effect.get() == live.get(); });
  if (live) live->DestroyEffect();
}

// An effect whose bone wasn't found isn't below the model.
void FigureEffects::Destroyed() {
  for (auto& effect : _effects)
    if (effect && !effect->gameObject().parent()) effect->gameObject().Destroy();
}

ScreenEffect* ScreenEffect::Instantiate(const TemplateFile& effectTemplate, GameObject& parent,
                                        const String& resourceID) {
  auto* effect = Templates::Create(effectTemplate, &parent)->Add<ScreenEffect>();
  effect->ResourceID = resourceID;
  return effect;
}

void PlayEffectPreset(GameObject& modelObject, const String& presetNumber, EffectStart start) {
  TalkEffectPreset preset = ResolveTalkEffectPreset(modelObject.name, presetNumber);
  for (const TalkEffectParameter& parameter : preset.TalkEffectParameters) {
    auto* effect = modelObject.GetOrAdd<FigureEffects>()->PlayEffect(preset.PresetName, parameter);
    if (effect && start == EffectStart::SETTLED) effect->SkipToSteadyState();
  }
}

}  // namespace velden
