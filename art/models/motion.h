// Motions as keyed poses: how they are read from text, and how they become clips for one skeleton.
#pragma once

#include <filesystem>

#include "model.h"

namespace figures {

// Three numbers for each channel; a missing channel is zero.
using Pose = std::map<std::string, vec3>;
vec3 ValueOf(const Pose& pose, const std::string& name);

struct Motion {
  enum class Ease { SMOOTH, IN, OUT, OVERSHOOT, EVEN };
  struct Key {
    float time;
    Ease ease;  // on the way to this key
    Pose pose;
  };
  // A wave that is added to a channel.
  struct Sway {
    std::string channel;
    vec3 amplitude;
    float cycles, phase, from, to;
  };

  float seconds = 0;
  bool loops = false;
  std::vector<Key> keys;
  std::vector<Sway> sways;
  std::vector<float> blinks;

  Pose At(float time) const;
};

// The poses and clips from some files in motions/. If a later file uses a name again, it replaces the earlier entry.
class MotionScript {
 public:
  void Read(const std::filesystem::path& file);
  Motion MotionOf(const std::string& clip) const;
  Pose PoseOf(const std::string& name) const;
  std::vector<Clip> Bake(const Model& model) const;

 private:
  using Words = std::vector<std::string>;
  // Takes one change of a pose from the words, and moves `at` past it.
  void TakeChange(Pose& pose, const Words& words, size_t& at) const;

  std::map<std::string, Words> _poses, _clips;
};

// Where a model's bones are now. `poseBefore` returns the pose of so many seconds ago, since hair, ears and tails
// follow the body late.
BonePlacements PlaceBones(const Model& model, const std::function<Pose(float ago)>& poseBefore);

}  // namespace figures
