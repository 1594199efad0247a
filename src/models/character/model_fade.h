// Fades a whole figure out and in. Each requester asks under its own name; it returns when the last has withdrawn.
#pragma once
#include <set>

#include "models/character/fading_mesh.h"

namespace velden {

class MeshRenderer;
class SkinnedMeshRenderer;

VELDEN_ENUM(ModelFade_State, IDLE, TRANSPARENT, FADING_OUT, FADING_IN, OPAQUE, NUM)
VELDEN_ENUM(ModelFade_LerpMode, STRAIGHT, SIN_CURVE, QUADRATIC_UP, QUADRATIC_DOWN)

// The alpha of a fade over its time.
class ModelFade_LerpAlgorithm {
 public:
  void SetMode(ModelFade_LerpMode mode) { _mode = mode; }
  void Reset() { _currentTime = 0; }
  void SetDuration(float duration) { _duration = duration; }
  void Update(float deltaTime) { _currentTime += deltaTime; }
  float AlphaFadingOut() const;
  float AlphaFadingIn() const;

 private:
  bool IsOver() const { return _currentTime >= _duration; }
  ModelFade_LerpMode _mode{};
  float _currentTime = 0, _duration = 0;
};

class ModelFade : public Component {
 public:
  using State = ModelFade_State;
  using LerpMode = ModelFade_LerpMode;
  using LerpAlgorithm = ModelFade_LerpAlgorithm;
  using MeshInfo = ModelFade_MeshInfo;
  static constexpr std::int32_t BaseRenderQueue = 2950, Z_PREPASS_RENDER_OFFSET = -20;
  static constexpr float AlphaDuration = 0.2f;

  void Setup(const std::vector<SkinnedMeshRenderer*>& skinnedRenderers,
             const std::vector<MeshRenderer*>& meshRenderers);
  void AddParticles(const std::vector<SpaceRenderer*>& particles);

  void SetFadeSeconds(float duration);
  void SetLerpMode(LerpMode lerpMode);
  void SetRenderQueue(std::int32_t renderQueue);  // from the next alpha below 1 on
  void FadeAsUsual();                             // undoes all three
  // Copies of the meshes that write depth alone keep a faded figure from showing its inside.
  void HideInside(bool isEnabled);

  void RequestTransparent(const String& requestName);
  void Withdraw(const String& requestName);
  void ShowAtOnce();  // at once; forgets every requester
  void WithdrawAtOnce(const String& requestName);
  void SetAlpha(float alpha);
  State state() const { return _state; }

  bool Contains(Vector3 position, float margin = 0) const;  // or is so close to one
  static void DropLostMeshes(std::vector<MeshInfo>& infos);

  void EndFade() { _lerpAlgorithm.Update(_alphaDuration); }  // with this frame
  void Enabled() override { EndFade(); }                     // nobody has seen it begin
  void LateUpdate() override;

 private:
  void FadeTo(State state);  // from the alpha that it has; goes on where it fades so already

  std::set<String> _requestNames;
  std::vector<MeshInfo> _meshInfos, _particleInfos, _zPrepassMeshInfos;
  State _state = State::IDLE;
  std::int32_t _baseRenderQueue = BaseRenderQueue;
  float _alphaDuration = 0, _alpha = 1, _alphaBefore = 1;
  LerpAlgorithm _lerpAlgorithm;
};

}  // namespace velden
