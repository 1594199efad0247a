#include "engine/audio/audio_mixer.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/objects/world.h"

namespace velden {

AudioLevels AudioMixerGroup::BlendedLevels() const {
  if (_blendTime <= 0) return _blendTo;
  auto share = static_cast<float>(std::min((World::Current().unscaledTime - _blendStart) / _blendTime, 1.0));
  return {std::lerp(_blendFrom.volume, _blendTo.volume, share), std::lerp(_blendFrom.treble, _blendTo.treble, share)};
}

AudioLevels AudioMixerGroup::OwnLevels() const {
  AudioLevels levels = BlendedLevels();
  return {_volumeFromCode.value_or(levels.volume), levels.treble};
}

AudioMixerGroup::Gains AudioMixerGroup::HeardGains() const {
  constexpr float Silence = -80;
  AudioLevels sum;
  for (const AudioMixerGroup* group = this; group; group = group->_parent.get()) {
    AudioLevels own = group->OwnLevels();
    if (own.volume <= Silence) return {.volume = 0};
    sum = {sum.volume + own.volume, sum.treble + own.treble};
  }
  auto linear = [](float decibels) { return decibels == 0 ? 1 : std::pow(10.f, decibels / 20); };
  return {linear(sum.volume), linear(sum.treble)};
}

bool AudioMixerGroup::IsWithin(const String& other) const {
  return name == other || (_parent && _parent->IsWithin(other));
}

struct AudioMixer::Reader {
  AudioMixer& mixer;

  void ReadGroups(const Json& groups, const Ref<AudioMixerGroup>& parent) {
    for (auto& [name, children] : groups.items()) {
      auto group = New<AudioMixerGroup>();
      group->name = name;
      group->_parent = parent;
      mixer._groups.push_back(group);
      ReadGroups(children, group);
    }
  }

  std::size_t IndexOf(const std::string& name) const {
    for (std::size_t i = 0; i < mixer._groups.size(); ++i)
      if (mixer._groups[i]->name.view() == name) return i;
    throw std::invalid_argument("there is no group \"" + name + "\"");
  }

  void ReadSnapshot(const std::string& name, const Json& settings) {
    std::vector<AudioLevels> levels(mixer._groups.size());
    for (auto& [key, value] : settings.items()) {
      if (key == "like") {
        const AudioMixerSnapshot* model = mixer.FindSnapshot(value.get<std::string>());
        if (!model) throw std::invalid_argument(name + " is like no snapshot before it");
        levels = model->levels;
      } else if (value.is_object()) {
        levels[IndexOf(key)] = {value.value("volume", 0.f), value.value("treble", 0.f)};
      } else {
        levels[IndexOf(key)] = {.volume = value.get<float>()};
      }
    }
    mixer._snapshots.push_back({name, std::move(levels)});
  }
};

AudioMixer::AudioMixer(std::string_view json) {
  Ref<const Json> root = ParseJson(json);
  Reader reader{*this};
  reader.ReadGroups(root->at("groups"), nullptr);
  for (auto& [name, group] : root->at("exposed").items())
    _exposed.emplace_back(name, _groups[reader.IndexOf(group.get<std::string>())].get());
  for (auto& [name, levels] : root->at("snapshots").items()) reader.ReadSnapshot(name, levels);
  if (_snapshots.empty()) return;
  for (std::size_t i = 0; i < _groups.size(); ++i) _groups[i]->_blendTo = _snapshots.front().levels[i];
}

void ReadAsset(const AssetSource& from, Ref<AudioMixer>& to) {
  if (from.kind == "mixer") to = New<AudioMixer>(from.bytes);
}

std::vector<Ref<const AudioMixerGroup>> AudioMixer::GroupsWithin(const String& name) const {
  std::vector<Ref<const AudioMixerGroup>> found;
  for (auto& group : _groups)
    if (group->IsWithin(name)) found.push_back(group);
  return found;
}

const AudioMixerSnapshot* AudioMixer::FindSnapshot(const String& name) const {
  auto found = std::ranges::find(_snapshots, name, &AudioMixerSnapshot::name);
  return found == _snapshots.end() ? nullptr : &*found;
}

void AudioMixer::TransitionTo(const AudioMixerSnapshot& snapshot, float seconds) {
  for (std::size_t i = 0; i < _groups.size(); ++i) {
    AudioMixerGroup& group = *_groups[i];
    group._blendFrom = group.BlendedLevels();
    group._blendTo = snapshot.levels.at(i);
    group._blendStart = World::Current().unscaledTime;
    group._blendTime = seconds;
  }
}

AudioMixerGroup* AudioMixer::FindExposed(const String& name) const {
  for (auto& [exposedAs, group] : _exposed)
    if (exposedAs == name) return group;
  return nullptr;
}

bool AudioMixer::SetVolume(const String& name, float decibels) {
  AudioMixerGroup* group = FindExposed(name);
  if (group) group->_volumeFromCode = decibels;
  return group;
}

bool AudioMixer::ReleaseVolume(const String& name) {
  AudioMixerGroup* group = FindExposed(name);
  if (group) group->_volumeFromCode.reset();
  return group;
}

std::optional<float> AudioMixer::VolumeOf(const String& name) const {
  AudioMixerGroup* group = FindExposed(name);
  return group ? std::optional(group->OwnLevels().volume) : std::nullopt;
}

}  // namespace velden
