#include "models/render/touch_effect.h"

#include "engine/motion/camera.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {

VELDEN_COMPONENT(TouchEffect)
VELDEN_COMPONENT(TouchEffects, "TouchEffectManager")

std::array<ParticleSystem*, 6> TouchEffect::Systems() const {
  return {&*_em_00, &*_em_00_add, &*_tubu_00, &*_tubu_02, &*_glow_alpha_00, &*_glow_add_00};
}

void TouchEffect::PlayEffect(Vector3 position) {
  transform().SetWorldPosition(position);
  for (ParticleSystem* system : Systems()) system->Play();
}

bool TouchEffect::HasEnded() const { return std::ranges::none_of(Systems(), &ParticleSystem::IsPlaying); }

void TouchEffects::PlayEffect(Vector3 position) {
  auto idle = std::ranges::find_if(_effects, [](auto& effect) { return effect->HasEnded(); });
  if (idle != _effects.end())
    (*idle)->PlayEffect(position);
  else if (_effects.size() < MostEffects)
    AddEffect().PlayEffect(position);
}

TouchEffect& TouchEffects::AddEffect() { return *_effects.emplace_back(_touchEffect.Create(&gameObject())); }

void TouchEffects::FirstFrame() {
  _mainCamera = Get<Camera>();
  if (_effects.empty()) AddEffect();
}

void TouchEffects::Update() {
  constexpr float Distance = 10;
  if (!_mainCamera || !Input::TouchCount()) return;
  const Touch& touch = Input::ThisFrame().touches.front();
  if (touch.phase == TouchPhase::BEGAN) PlayEffect(_mainCamera->ScreenToWorld({touch.x, touch.y, Distance}));
}

}  // namespace velden
