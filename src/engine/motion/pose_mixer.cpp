#include "engine/motion/pose_mixer.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(PoseMixer)

namespace {

struct RunningMixers {
  std::vector<PoseMixer*> all;
  RunningMixers() {
    World::Current().afterAnimate.push_back([this] {
      for (PoseMixer* mixer : all) mixer->WritePose();
    });
  }
};
constinit Global<RunningMixers> runningMixers;

// Finds only the model's own bones. Weapons and riders hang in its skeleton too, and have bones with the same names.
GameObject* FindOwnBone(const GameObject& parent, std::string_view name) {
  for (auto& child : parent.children()) {
    if (child->name.view() == name) return child.get();
    if (child->Get<Animator>() || child->Get<PoseMixer>()) continue;
    if (GameObject* found = FindOwnBone(*child, name)) return found;
  }
  return nullptr;
}

BoneValue ReadBone(const Transform& bone, BoneProperty property) {
  if (property == BoneProperty::ROTATION) return {bone.rotation.x, bone.rotation.y, bone.rotation.z, bone.rotation.w};
  Vector3 value = property == BoneProperty::POSITION ? bone.Position() : bone.scale;
  return {value.x, value.y, value.z, 0};
}

void WriteBone(Transform& bone, BoneProperty property, const BoneValue& value) {
  auto [x, y, z, w] = value;
  if (property == BoneProperty::POSITION) {
    bone.SetPosition({x, y, z});
  } else if (property == BoneProperty::SCALE) {
    bone.scale = {x, y, z};
  } else if (float length = std::sqrt(x * x + y * y + z * z + w * w); length > 0) {
    bone.rotation = {x / length, y / length, z / length, w / length};
  }
}

void AddWeighted(BoneValue& sum, BoneProperty property, const BoneValue& value, float weight) {
  float dot = sum[0] * value[0] + sum[1] * value[1] + sum[2] * value[2] + sum[3] * value[3];
  // A quaternion and its negative are the same rotation. This adds the one that is nearer to the sum.
  if (property == BoneProperty::ROTATION && dot < 0) weight = -weight;
  for (std::size_t i = 0; i < sum.size(); ++i) sum[i] += value[i] * weight;
}

}  // namespace

Ref<PoseLayer> PoseMixer::AddLayer(GameObject& model, const Ref<const MotionClip>& clip, int rank) {
  PoseMixer& mixer = *model.GetOrAdd<PoseMixer>();
  std::erase_if(mixer._layers, [](const Layer& layer) { return layer.shared.block()->count == 1; });
  auto shared = New<PoseLayer>();
  mixer._layers.insert(std::ranges::upper_bound(mixer._layers, rank, {}, &Layer::rank),
                       {shared, mixer.Bind(clip), rank});
  return shared;
}

std::size_t PoseMixer::Bind(const Ref<const MotionClip>& clip) {
  for (std::size_t i = 0; i < _bindings.size(); ++i)
    if (_bindings[i].clip == clip) return i;
  Binding& binding = _bindings.emplace_back(Binding{clip, {}});
  for (const MotionChannel& channel : clip->channels) binding.targets.push_back(TargetOf(channel));
  return _bindings.size() - 1;
}

int PoseMixer::TargetOf(const MotionChannel& channel) {
  GameObject* bone = channel.bone.IsNullOrEmpty() ? &gameObject() : FindOwnBone(gameObject(), channel.bone.view());
  if (!bone || channel.times.empty() || channel.values.size() != channel.times.size()) return -1;
  for (std::size_t i = 0; i < _targets.size(); ++i)
    if (_targets[i].bone == bone && _targets[i].property == channel.property) return static_cast<int>(i);
  _targets.push_back({bone, channel.property, ReadBone(bone->transform, channel.property)});
  return static_cast<int>(_targets.size()) - 1;
}

// Called from the top layer down, so that clips that are completely covered aren't evaluated.
void PoseMixer::Gather(const Layer& layer) {
  const Binding& binding = _bindings[layer.binding];
  const std::vector<MotionChannel>& channels = binding.clip->channels;
  float time = layer.shared->time, weight = std::min(layer.shared->weight, 1.0f);
  for (std::size_t i = 0; i < channels.size(); ++i) {
    if (binding.targets[i] < 0) continue;
    Target& target = _targets[binding.targets[i]];
    if (target.uncovered == 0) continue;
    AddWeighted(target.sum, target.property, channels[i].At(time), target.uncovered * weight);
    target.uncovered *= 1 - weight;
  }
}

void PoseMixer::WritePose() {
  bool isPlaying = false;
  for (auto layer = _layers.rbegin(); layer != _layers.rend(); ++layer) {
    if (layer->shared.block()->count == 1) continue;  // its maker has let go
    isPlaying = true;
    if (layer->shared->weight > 0) Gather(*layer);
  }
  if (!isPlaying) return;  // the last pose stays
  for (Target& target : _targets) {
    bool isMoved = target.uncovered < 1;
    if ((isMoved || target.wasMoved) && target.bone) {  // a bone that no clip moves any more returns to rest, once
      AddWeighted(target.sum, target.property, target.rest, target.uncovered);
      WriteBone(target.bone->transform, target.property, target.sum);
    }
    target.wasMoved = isMoved;
    target.sum = {};
    target.uncovered = 1;
  }
}

void PoseMixer::Enabled() { runningMixers->all.push_back(this); }
void PoseMixer::Disabled() { std::erase(runningMixers->all, this); }

}  // namespace velden
