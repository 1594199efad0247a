// A tree of groups whose levels add up, and snapshots of these levels. The asset "NAME.mixer.json":
//
//   { "groups": {"Master": {"Music": {}, "Effects": {"Steps": {}}}},
//     "exposed": {"Volume_Music": "Music"},                       a group's volume that code may set
//     "snapshots": {"base": {"Music": -3},                        the mixer starts with the first one
//                   "paused": {"like": "base", "Music": {"volume": -9, "treble": -24}}} }
//
// Levels are in decibels: 0 unless given, -80 is silence. "treble" muffles what lies above 5 kHz.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct AssetSource;

struct AudioLevels {
  float volume = 0, treble = 0;
};

class AudioMixerGroup {
 public:
  String name;
  struct Gains {
    float volume = 1, treble = 1;  // linear
  };
  Gains HeardGains() const;                  // multiplied with those of all groups above it
  bool IsWithin(const String& group) const;  // is it this group, or below it?

 private:
  friend class AudioMixer;
  AudioLevels BlendedLevels() const;
  AudioLevels OwnLevels() const;

  Ref<const AudioMixerGroup> _parent;
  AudioLevels _blendFrom, _blendTo;
  double _blendStart = 0, _blendTime = 0;
  std::optional<float> _volumeFromCode;
};

struct AudioMixerSnapshot {
  String name;
  std::vector<AudioLevels> levels;  // for each group
};

class AudioMixer {
 public:
  explicit AudioMixer(std::string_view json);  // throws if it is broken

  // A group and all below it, depth first.
  std::vector<Ref<const AudioMixerGroup>> GroupsWithin(const String& name) const;
  const AudioMixerSnapshot* FindSnapshot(const String& name) const;      // null: there is none
  void TransitionTo(const AudioMixerSnapshot& snapshot, float seconds);  // in real time, from the present levels

  // False or nothing: no such name is exposed.
  bool SetVolume(const String& name, float decibels);
  bool ReleaseVolume(const String& name);  // hands it back to the snapshots
  std::optional<float> VolumeOf(const String& name) const;

 private:
  struct Reader;
  AudioMixerGroup* FindExposed(const String& name) const;

  std::vector<Ref<AudioMixerGroup>> _groups;
  std::vector<AudioMixerSnapshot> _snapshots;
  std::vector<std::pair<String, AudioMixerGroup*>> _exposed;
};
void ReadAsset(const AssetSource& from, Ref<AudioMixer>& to);

}  // namespace velden
