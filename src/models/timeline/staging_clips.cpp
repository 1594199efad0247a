#include "models/timeline/staging_clips.h"

#include <algorithm>

#include "engine/motion/clip_behaviour.h"
#include "engine/motion/virtual_camera.h"
#include "engine/space/lighting.h"
#include "models/render/light_manager.h"
#include "models/timeline/staged_action.h"

namespace velden {
namespace {

class TimelineEventBehaviour : public ClipBehaviour {
  void Enter() override {
    try {
      if (Action<> action = player().CallbackOf(clip())) action();
    } catch (...) {
      LogCaught("timeline event");
    }
  }
};

class TimelineImpulseBehaviour : public ClipBehaviour {
  void Start() override {
    const String& path = clip().As<TimelineImpulseAsset>()->impulseSourceName;
    GameObject* object = path.IsNullOrEmpty() ? &player().gameObject() : player().gameObject().Find(path.view());
    _impulseSource = object ? object->Get<ImpulseSource>() : nullptr;
  }
  void Enter() override {
    if (_impulseSource)
      _impulseSource->GenerateImpulse();
    else
      Log::Debug("impulseSourceが見つからないため、揺らすことができませんでした");
  }
  Ptr<ImpulseSource> _impulseSource;
};

// Only an action with a camera of its own has a light.
class TimelineLightBehaviour : public ClipBehaviour {
 protected:
  void FindLight() {
    GameObject* parent = player().gameObject().parent();
    auto* action = parent ? parent->Get<StagedAction>() : nullptr;
    if (!action || !action->cameraObject) return;
    _lightSide = action->GetLightSide();
    _lightHandle = action->GetOrMakeLight();
  }
  bool HasLight() const { return _lightHandle && _lightHandle->lightObject; }

  LightSide _lightSide{};
  Ref<LightHandle> _lightHandle;
};

class TimelineLightSettingBehaviour : public TimelineLightBehaviour {
 public:
  explicit TimelineLightSettingBehaviour(const TimelineLightSettingAsset& asset)
      : _fadesIn(asset.fadeType == TimelineLightSettingAsset::FADE_TYPE::IN), _color(asset.color) {}

  void Start() override {
    FindLight();
    if (!HasLight()) return;
    _lightHandle->light->color = _fadesIn ? StageColor() : _color;
    SwitchLight(false);
  }
  void Enter() override {
    _time = 0;
    _stageColor = StageColor();
    if (_fadesIn) SwitchLight(true);
  }
  void Frame(double, float deltaTime) override {
    if (!HasLight()) return;
    _time += deltaTime;
    float part = clip().duration > 0 ? std::min(_time / static_cast<float>(clip().duration), 1.0f) : 1;
    Color from = _fadesIn ? _stageColor : _color, to = _fadesIn ? _color : _stageColor;
    _lightHandle->light->color = Color{std::lerp(from.r, to.r, part), std::lerp(from.g, to.g, part),
                                       std::lerp(from.b, to.b, part), std::lerp(from.a, to.a, part)};
  }
  void Leave() override {
    if (!_fadesIn) SwitchLight(false);
  }
  void Stop() override { SwitchLight(false); }

 private:
  Color StageColor() const {
    auto stage = LightManager::Exists() ? LightManager::Instance()->GetStageLight(_lightSide) : nullptr;
    return stage && stage->light ? stage->light->color.value : Color();
  }
  void SwitchLight(bool isOn) const {
    if (!HasLight()) return;
    if (LightManager::Exists()) LightManager::Instance()->SetStageLightActive(!isOn, _lightSide);
    _lightHandle->SetActive(isOn);
  }

  bool _fadesIn;
  Color _color, _stageColor;
  float _time = 0;
};

class TimelineLightRotateSettingBehaviour : public TimelineLightBehaviour {
  void Start() override {
    FindLight();
    TurnBack();
  }
  void Enter() override { Turn(clip().As<TimelineLightRotateSettingAsset>()->rotate); }
  void Leave() override { TurnBack(); }
  void Stop() override { TurnBack(); }

  void TurnBack() const { Turn(LightManager::GetLightRotation(_lightSide)); }
  void Turn(Vector3 degrees) const {
    if (HasLight()) _lightHandle->lightObject->transform.rotation = Quaternion::FromEuler(degrees);
  }
};

}  // namespace

static bool ReadSetting(const Json& from, TimelineImpulseAsset& to) {
  return SettingReader(from).Read("impulseSourceName", to.impulseSourceName).Done();
}
static bool ReadSetting(const Json& from, TimelineLightSettingAsset& to) {
  using enum TimelineLightSettingAsset::FADE_TYPE;
  return SettingReader(from).Read("fType", to.fadeType).Read("col", to.color).Done() &&
         (to.fadeType == IN || to.fadeType == OUT);
}
static bool ReadSetting(const Json& from, TimelineLightRotateSettingAsset& to) {
  return SettingReader(from).Read("rotate", to.rotate).Done();
}

VELDEN_TIMELINE_CLIP("event", TimelineEventAsset)
VELDEN_TIMELINE_CLIP("impulse", TimelineImpulseAsset)
VELDEN_TIMELINE_CLIP("light", TimelineLightSettingAsset)
VELDEN_TIMELINE_CLIP("lightRotate", TimelineLightRotateSettingAsset)

std::unique_ptr<ClipBehaviour> TimelineEventAsset::CreateBehaviour() const {
  return std::make_unique<TimelineEventBehaviour>();
}
std::unique_ptr<ClipBehaviour> TimelineImpulseAsset::CreateBehaviour() const {
  return std::make_unique<TimelineImpulseBehaviour>();
}
std::unique_ptr<ClipBehaviour> TimelineLightSettingAsset::CreateBehaviour() const {
  return std::make_unique<TimelineLightSettingBehaviour>(*this);
}
std::unique_ptr<ClipBehaviour> TimelineLightRotateSettingAsset::CreateBehaviour() const {
  return std::make_unique<TimelineLightRotateSettingBehaviour>();
}

}  // namespace velden
