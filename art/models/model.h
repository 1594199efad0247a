// A model in the making: bones, meshes, how its bones answer to a pose, and its clips.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "picture.h"

namespace figures {

// One line of cast.json.
struct Looks {
  std::map<std::string, std::string> texts;
  std::map<std::string, float> numbers;

  vec3 operator[](const std::string& color) const;
  std::string Text(const std::string& name) const { return texts.contains(name) ? texts.at(name) : ""; }
  float Number(const std::string& name, float otherwise) const;
  // Whether "with" contains the word.
  bool Has(const std::string& word) const { return (" " + Text("with") + " ").find(" " + word + " ") != word.npos; }
};

struct Bone {
  std::string name;
  int parent;  // -1: the skeleton's root object
  vec3 at;     // in the model. No bone is turned at rest, so that one clip fits every build.
  float restScale = 1;
};

struct Part {
  std::string object, material;
  Mesh mesh;
  std::shared_ptr<const Picture> picture{};

  // Toon shaded and outlined, unlike decals and parts with baked light.
  bool IsToonShaded() const { return material == "body" || material == "head"; }
};

// A bone that is turned by a channel of the pose.
struct Joint {
  std::string channel;
  int bone;
  float side = 1;  // -1 mirrors the channel
  float lag = 0;   // seconds by which it follows the body
  float drag = 0;  // degrees that it trails behind, for each meter per second of the body
};

// An arm or a leg: three bones in a row, the last of which reaches for the place that a channel gives.
struct ReachingLimb {
  std::string channel, turnChannel;
  int upper;
  float side;
  vec3 bendsTowards;
  bool isArm = false;  // an arm reaches from its shoulder, a leg from where it stands on the ground
};

// A bone relative to its parent.
struct Placement {
  vec3 at{};
  quat turn{1, 0, 0, 0};
  vec3 scale{1};
};
using BonePlacements = std::vector<Placement>;

struct Clip {
  std::string name;
  float seconds;
  std::vector<BonePlacements> frames;  // evenly spread, the last one at the clip's end
};

struct Model {
  std::vector<Bone> bones;  // the hips first, parents before their children
  std::vector<Part> parts;
  std::vector<Joint> joints;
  std::vector<ReachingLimb> reachingLimbs;
  std::vector<Clip> clips;
  float size = 1;       // how long a pose's meter is
  float clearance = 0;  // how far the hips sink until the belly lies on the ground

  int AddBone(const std::string& name, int parent, vec3 at);
  // Adds bones numbered from `first` on, each the child of the one before. Returns the first one's index.
  int AddChain(int first, int parent, const std::vector<vec3>& places);
  int Find(const std::string& bone) const;  // -1 if there is none
  void Resize(float factor);
  BonePlacements Rest() const;
  // Where the bones are in the model.
  std::vector<mat4> Matrices(const BonePlacements& placements) const;
};

// The model as binary glTF 2.0.
std::string Glb(const Model& model);

}  // namespace figures
