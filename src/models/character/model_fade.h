// Fades a whole figure out and in. Each requester asks under its own name; it returns when the last has withdrawn.
#pragma once
#include <set>

#include "models/character/fading_mesh.h"

namespace velden {

class MeshRenderer;
class SkinnedMeshRenderer;

VELDEN_ENUM(FadeCurve, STRAIGHT, SIN_CURVE, QUADRATIC_UP, QUADRATIC_DOWN)

// The alpha of a fade over its time.
class ModelFade_AlphaCurve {
 public:
  void SetMode(FadeCurve mode) { _mode = mode; }
  void Reset() { _currentTime = 0; }
  void SetDuration(float duration) { _duration = duration; }
  void Update(float deltaTime) { _currentTime += deltaTime; }
  float AlphaFadingOut() const;
  float AlphaFadingIn() const;

 private:
  bool IsOver() const { return _currentTime >= _duration; }
  FadeCurve _mode{};
  float _currentTime = 0, _duration = 0;
};

class ModelFade : public Component {
 public:
  VELDEN_ENUM_IN(State, IDLE, TRANSPARENT, FADING_OUT, FADING_IN, OPAQUE, COUNT)
  using AlphaCurve = ModelFade_AlphaCurve;
  static constexpr std::int32_t BaseRenderQueue = 2950, DepthCopyQueueOffset = -20;
  static constexpr float UsualFadeSeconds = 0.2f;

  void Setup(const std::vector<SkinnedMeshRenderer*>& skinnedRenderers,
             const std::vector<MeshRenderer*>& meshRenderers);
  void AddParticles(const std::vector<SpaceRenderer*>& particles);

  void SetFadeSeconds(float duration);
  void SetLerpMode(FadeCurve lerpMode);
  void SetRenderQueue(std::int32_t renderQueue);  // from the next alpha below 1 on
  void FadeAsUsual();                             // undoes all three
  // Copies of the meshes that write depth alone keep a faded figure from showing its inside.
  void SetInsideHidden(bool isHidden);

  void RequestTransparent(const String& requestName);
  void Withdraw(const String& requestName);
  void ShowAtOnce();  // forgets every requester
  void WithdrawAtOnce(const String& requestName);
  void SetAlpha(float alpha);
  State state() const { return _state; }

  bool Contains(Vector3 position, float margin = 0) const;  // whether it lies in a mesh, or no farther off than this
  static void DropLostMeshes(std::vector<FadingMesh>& meshes);

  void EndFade() { _alphaCurve.Update(_fadeSeconds); }  // with this frame
  void Enabled() override { EndFade(); }                // nobody has seen it begin
  void LateUpdate() override;

 private:
  void FadeTo(State state);  // from the alpha that it has; does nothing where it fades so already

  std::set<String> _requestNames;
  std::vector<FadingMesh> _meshes, _particles, _depthCopies;
  State _state = State::IDLE;
  std::int32_t _baseRenderQueue = BaseRenderQueue;
  float _fadeSeconds = 0, _alpha = 1, _alphaAtStart = 1;
  AlphaCurve _alphaCurve;
};

}  // namespace velden
