// The sparkle under the player's finger.
#pragma once
#include "basics/singleton.h"
#include "engine/space/particle_system.h"

namespace velden {

class Camera;

class TouchEffect : public Component {
 public:
  void PlayEffect(Vector3 position);
  bool HasEnded() const;

 private:
  std::array<ParticleSystem*, 6> Systems() const;
  Part<ParticleSystem> _em_00{this, "_em_00"}, _em_00_add{this, "_em_00_add"};
  Part<ParticleSystem> _tubu_00{this, "_tubu_00"}, _tubu_02{this, "_tubu_02"};
  Part<ParticleSystem> _glow_alpha_00{this, "_glow_alpha_00"}, _glow_add_00{this, "_glow_add_00"};
};

// Beside the camera that draws the sparkles over the interface.
class TouchEffects : public SingletonSceneComponent<TouchEffects> {
 public:
  static constexpr auto PREFAB = "Effect/Common/TouchEffect";
  static constexpr std::size_t MostEffects = 10;
  void PlayEffect(Vector3 position);  // does nothing while all are playing

  void FirstFrame() override;
  void Update() override;

 private:
  TouchEffect& AddEffect();
  Template<TouchEffect> _touchEffect{this, "_touchEffect"};
  Ptr<Camera> _mainCamera;
  std::vector<Ptr<TouchEffect>> _effects;
};

}  // namespace velden
