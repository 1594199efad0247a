// Fades a whole figure out and in. Each requester has a name; the figure returns when the last one has withdrawn.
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
  void SetRenderQueue(std::int32_t renderQueue);  // takes effect at the next alpha below 1
  void FadeAsUsual();                             // resets the three above
  // Copies of the meshes that write only depth keep a faded figure from showing its inside.
  void SetInsideHidden(bool isHidden);

  void RequestTransparent(const String& requestName);
  void Withdraw(const String& requestName);
  void ShowAtOnce();  // forgets every requester
  void WithdrawAtOnce(const String& requestName);
  void SetAlpha(float alpha);
  State state() const { return _state; }

  bool Contains(Vector3 position, float margin = 0) const;  // whether it lies in a mesh, or within `margin` of one
  static void DropLostMeshes(std::vector<FadingMesh>& meshes);

  void EndFade() { _alphaCurve.Update(_fadeSeconds); }  // with this frame
  void Enabled() override { EndFade(); }                // nobody has seen it begin
  void LateUpdate() override;

 private:
  void FadeTo(State state);  // starts at the current alpha; does nothing if that fade is already running

  std::set<String> _requestNames;
  std::vector<FadingMesh> _meshes, _particles, _depthCopies;
  State _state = State::IDLE;
  std::int32_t _baseRenderQueue = BaseRenderQueue;
  float _fadeSeconds = 0, _alpha = 1, _alphaAtStart = 1;
  AlphaCurve _alphaCurve;
};

}  // namespace velden
