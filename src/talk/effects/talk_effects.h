// The live effects of a story scene: on a figure's bones, and on the layers of the screen.
#pragma once
#include "engine/objects/game_object.h"
#include "talk/effects/effect_presets.h"

namespace velden {

class ParticleSystem;
struct TemplateFile;

// Plays all particle systems of an effect as one.
class TalkParticles : public Component {
 public:
  virtual void PlayEffect();  // does nothing while some of it still emits
  virtual void StopEffect();  // existing particles live on
  void SkipToSteadyState();   // makes it look as if it had played for long
  void DestroyEffect();

  void Created() override;

 private:
  std::vector<Ptr<ParticleSystem>> _particleSystems;
  float _maxDuration = 0;
};

class FigureEffect : public TalkParticles {
 public:
  String PresetName = "";

  static FigureEffect* Instantiate(const String& path);  // null: the loader has no such template
  void Setup(GameObject& root) { _root = &root; }
  void PlaceAndPlay(const TalkEffectParameter& parameter, const String& presetName);
  const String& GetEffectName() const { return _talkEffectParameter.EffectName; }
  const String& GetPrefabName() const { return _talkEffectParameter.PrefabName; }

  void PlayEffect() override;
  void StopEffect() override;
  void Enabled() override { _isShownAgain = !_isInitial; }
  void Update() override;

 private:
  TalkEffectParameter _talkEffectParameter;
  Ptr<GameObject> _root;
  bool _isInitial = true, _isPlaying = false, _isShownAgain = false;
};

// A model's effects, by preset and name.
class FigureEffects : public Component {
 public:
  FigureEffect* PlayEffect(const String& presetName, const TalkEffectParameter& parameter);  // null: it isn't loaded
  FigureEffect* FindEffect(const String& presetName, const String& effectName) const;
  void StopEffect(const String& presetName, const String& effectName) const;
  void DestroyEffect(const String& presetName, const String& effectName);
  // Moves an effect. If its template has changed, a new effect replaces it.
  FigureEffect* PlaceAndPlay(Ptr<FigureEffect> live, const TalkEffectParameter& parameter, const String& presetName);
  static bool MustBeReplaced(Ptr<FigureEffect> live, const String& prefabName);

  void Destroyed() override;

 private:
  void Remove(Ptr<FigureEffect> live);

  std::vector<Ptr<FigureEffect>> _effects;
};

class ScreenEffect : public TalkParticles {
 public:
  String ResourceID = "";

  static ScreenEffect* Instantiate(const TemplateFile& effectTemplate, GameObject& parent, const String& resourceID);
};

enum class EffectStart : std::uint8_t { SETTLED, FROM_BEGINNING };
void PlayEffectPreset(GameObject& modelObject, const String& presetNumber, EffectStart start);

}  // namespace velden
