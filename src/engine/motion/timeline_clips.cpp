#include "engine/motion/timeline_clips.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/motion/clip_behaviour.h"
#include "engine/motion/motion_target.h"
#include "engine/motion/pose_mixer.h"
#include "engine/motion/timeline_player.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/log.h"
#include "engine/space/particle_system.h"

namespace velden {
namespace {

std::vector<MotionTrack> ReadCurveTracks(const Json& json) {
  if (!json.is_object()) throw std::invalid_argument("an object was expected");
  std::vector<MotionTrack> tracks;
  for (auto& [path, properties] : json.items())
    for (auto& [property, curve] : properties.items()) tracks.push_back({path, property, Curve(curve)});
  return tracks;
}

MotionChannel SampleCurve(const MotionTrack& track) {
  constexpr float KeysPerSecond = 60, LongestCurve = 60;
  if (track.curve.Length() > LongestCurve) throw std::invalid_argument("a bone's curve lasts a minute at most");
  MotionChannel channel{.bone = track.path};
  if (track.property == "rotation")
    channel.property = BoneProperty::ROTATION;
  else if (track.property == "scale")
    channel.property = BoneProperty::SCALE;
  else if (track.property != "position")
    throw std::invalid_argument("a bone has no \"" + track.property.str() + "\"");
  for (int key = 0; key <= std::ceil(track.curve.Length() * KeysPerSecond); ++key) {
    channel.times.push_back(static_cast<float>(key) / KeysPerSecond);
    MotionValue value = track.curve.At(channel.times.back());
    if (channel.property == BoneProperty::ROTATION) {
      Quaternion turn = Quaternion::FromEuler({value.numbers[1], value.numbers[2], value.numbers[0]});
      value.numbers = {turn.x, turn.y, turn.z, turn.w};
    } else if (channel.property == BoneProperty::SCALE && value.count == 1) {
      value.numbers = {value.numbers[0], value.numbers[0], value.numbers[0], 0};
    }
    channel.values.push_back(value.numbers);
  }
  return channel;
}

class MotionBehaviour : public ClipBehaviour {
 public:
  explicit MotionBehaviour(const MotionClipAsset& asset) : _asset(asset) {}
  void Start() override {
    GameObject* model = BoundObject();
    if (!model) return;
    Ref<const MotionClip> motion = _asset.clip ? _asset.clip : MotionClip::Load(_asset.path);
    if (!motion) return;
    _length = motion->length;
    _layer = PoseMixer::AddLayer(*model, motion, PoseMixer::TimelineRank);
  }
  void Show(double time) override {
    if (!_layer) return;
    auto clipTime = static_cast<float>(std::clamp(time - player().StartOf(clip()), 0.0, clip().duration));
    float at = _asset.startTime + clipTime * _asset.speed;
    _layer->time = _asset.isLoop && _length > 0 ? std::fmod(at, _length) : at;
    _layer->weight = WeightAt(time);
  }
  void Stop() override { _layer = nullptr; }

 private:
  const MotionClipAsset& _asset;
  Ref<PoseLayer> _layer;
  float _length = 0;
};

class CurvesBehaviour : public ClipBehaviour {
 public:
  explicit CurvesBehaviour(const CurvesClipAsset& asset) : _asset(asset) {}
  void Start() override {
    GameObject* root = BoundObject();
    if (!root) return;
    for (const MotionTrack& moved : _asset.tracks) {
      GameObject* object = moved.path.IsNullOrEmpty() ? root : root->Find(moved.path.view());
      if (object) _targets.push_back({MotionTarget(*object, moved.property), &moved.curve});
      if (object && _targets.back().target.IsFound()) continue;
      if (object) _targets.pop_back();
      Log::Warning(Format("{0}: its timeline moves \"{1}\" of \"{2}\", which is not there", root->name, moved.property,
                          moved.path));
    }
  }
  void Show(double time) override {
    bool isFirst = &clip() == &track().clips.front();  // there is nothing before it to blend with
    double clipTime = time - player().StartOf(clip());
    if (clipTime < 0 && !isFirst) return;
    float part = isFirst || clipTime >= clip().easeIn ? 1 : static_cast<float>(clipTime / clip().easeIn);
    for (auto& [target, curve] : _targets) {
      if (target.IsGone()) continue;
      MotionValue value = curve->At(static_cast<float>(std::min(clipTime, clip().duration)));
      target.Write(part < 1 ? Mix(target.Read(), value, part) : value);
    }
  }

 private:
  struct Moved {
    MotionTarget target;
    const Curve* curve;
  };
  const CurvesClipAsset& _asset;
  std::vector<Moved> _targets;
};

class ActivationBehaviour : public ClipBehaviour {
 public:
  void Start() override { _object = BoundObject(); }
  void Show(double time) override {
    auto covers = [&](const TimelineClip& other) { return player().Covers(other, time); };
    SetActive(player().BindingOf(clip()) ? covers(clip()) : std::ranges::any_of(track().clips, covers));
  }

 protected:
  void SetActive(bool isOn) {
    if (_object && _object->activeSelf() != isOn) _object->SetActive(isOn);
  }
  Ptr<GameObject> _object;
};

class ControlBehaviour : public ActivationBehaviour {
 public:
  void Start() override {
    ActivationBehaviour::Start();
    if (!_object) return;
    _timeline = _object->Get<TimelinePlayer>();
    _particles = _object->Get<ParticleSystem>();
    if (_timeline) _timeline->SetController(&player());
  }
  void Enter() override {
    SetActive(true);
    if (_timeline) _timeline->Play();
    _simulatedTo = INFINITY;
  }
  void Frame(double clipTime, float deltaTime) override {
    if (_particles) {
      bool restarts = clipTime < _simulatedTo;
      _particles->Simulate(static_cast<float>(restarts ? clipTime : clipTime - _simulatedTo),
                           restarts ? ParticleSystem::From::START : ParticleSystem::From::NOW);
      _simulatedTo = clipTime;
    }
    if (_timeline) _timeline->AdvanceTo(clipTime, deltaTime);
  }
  void Stop() override {
    if (_timeline) _timeline->SetController(nullptr);
    SetActive(false);
  }

 private:
  Ptr<TimelinePlayer> _timeline;
  Ptr<ParticleSystem> _particles;
  double _simulatedTo = 0;
};

class ShotBehaviour : public ClipBehaviour {
 public:
  void Start() override {
    GameObject *brainObject = player().BindingOf(track()), *cameraObject = player().BindingOf(clip());
    auto* brain = brainObject ? brainObject->Get<CameraBrain>() : nullptr;
    if (brain && cameraObject)
      _shot = brain->AddShot(cameraObject->Get<VirtualCamera>(), static_cast<int>(&clip() - track().clips.data()));
  }
  void Show(double time) override {
    if (_shot) _shot->weight = player().Covers(clip(), time) ? WeightAt(time) : 0;
  }
  void Stop() override { _shot = nullptr; }

 private:
  Ref<CameraShot> _shot;
};

class SignalBehaviour : public ClipBehaviour {
  void Enter() override { player().onSignal.Invoke(clip().name); }
};

}  // namespace

static bool ReadSetting(const Json& from, MotionClipAsset& to) {
  SettingReader reader(from);
  reader.Read("clip", to.path).Read("loop", to.isLoop).Read("speed", to.speed).Read("from", to.startTime);
  if (const Json* bones = reader.Take("bones")) {
    auto clip = New<MotionClip>();
    for (const MotionTrack& track : ReadCurveTracks(*bones)) {
      clip->channels.push_back(SampleCurve(track));
      clip->length = std::max(clip->length, track.curve.Length());
    }
    to.clip = clip;
  }
  return reader.Done();
}

static bool ReadSetting(const Json& from, CurvesClipAsset& to) {
  to.tracks = ReadCurveTracks(from);
  return true;
}

VELDEN_TIMELINE_CLIP("motion", MotionClipAsset)
VELDEN_TIMELINE_CLIP("curves", CurvesClipAsset)
VELDEN_TIMELINE_CLIP("activation", ActivationClipAsset)
VELDEN_TIMELINE_CLIP("control", ControlClipAsset)
VELDEN_TIMELINE_CLIP("shot", ShotClipAsset)
VELDEN_TIMELINE_CLIP("signal", SignalClipAsset)

std::unique_ptr<ClipBehaviour> MotionClipAsset::CreateBehaviour() const {
  return std::make_unique<MotionBehaviour>(*this);
}
std::unique_ptr<ClipBehaviour> CurvesClipAsset::CreateBehaviour() const {
  return std::make_unique<CurvesBehaviour>(*this);
}
std::unique_ptr<ClipBehaviour> ActivationClipAsset::CreateBehaviour() const {
  return std::make_unique<ActivationBehaviour>();
}
std::unique_ptr<ClipBehaviour> ControlClipAsset::CreateBehaviour() const {
  return std::make_unique<ControlBehaviour>();
}
std::unique_ptr<ClipBehaviour> ShotClipAsset::CreateBehaviour() const { return std::make_unique<ShotBehaviour>(); }
std::unique_ptr<ClipBehaviour> SignalClipAsset::CreateBehaviour() const { return std::make_unique<SignalBehaviour>(); }

}  // namespace velden
