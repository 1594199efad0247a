// Keyed motions of bones, as a model file holds them.
#pragma once
#include <array>
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct AssetSource;

enum class BoneProperty : std::uint8_t { POSITION, ROTATION, SCALE };
using BoneValue = std::array<float, 4>;  // x, y, z, and for rotations w; relative to the bone's parent

struct MotionChannel {
  String bone;  // by name, at any depth below the model; empty: the model's root
  BoneProperty property = BoneProperty::POSITION;
  bool isStep = false;            // a value holds until the next key, instead of moving towards it
  std::vector<float> times;       // seconds, ascending; at least one
  std::vector<BoneValue> values;  // one for each time

  BoneValue At(float time) const;
};

struct MotionClip {
  String name;
  float length = 0;  // seconds
  std::vector<MotionChannel> channels;

  // `path` is a file and one of its clips: "Monster/mo_0001/Motion/mo_0001_motions#wait". If there is none, gives null
  // and logs that.
  static Ref<const MotionClip> Load(const String& path);
};

// The clips of one file.
struct MotionClips {
  std::vector<MotionClip> clips;
};
void ReadAsset(const AssetSource& from, Ref<const MotionClips>& to);

}  // namespace velden
