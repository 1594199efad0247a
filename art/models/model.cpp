#include "model.h"

#include <algorithm>
#include <stdexcept>

namespace figures {

vec3 Looks::operator[](const std::string& color) const {
  if (!texts.contains(color)) throw std::runtime_error("the color \"" + color + "\" is missing");
  return Hex(std::stoul(texts.at(color), nullptr, 16));
}

float Looks::Number(const std::string& name, float otherwise) const {
  return numbers.contains(name) ? numbers.at(name) : otherwise;
}

int Model::AddBone(const std::string& name, int parent, vec3 at) {
  bones.push_back({name, parent, at});
  return bones.size() - 1;
}

int Model::AddChain(int first, int parent, const std::vector<vec3>& places) {
  int start = bones.size();
  for (vec3 at : places) parent = AddBone("_j" + std::to_string(1000 + first++).substr(1), parent, at);
  return start;
}

int Model::Find(const std::string& bone) const {
  auto found = std::ranges::find(bones, bone, &Bone::name);
  return found == bones.end() ? -1 : found - bones.begin();
}

void Model::Resize(float factor) {
  size *= factor;
  for (Bone& bone : bones) bone.at *= factor;
  for (Part& part : parts) part.mesh = part.mesh.Placed({}, {}, factor);
}

BonePlacements Model::Rest() const {
  BonePlacements placements;
  for (const Bone& bone : bones)
    placements.push_back(
        {.at = bone.parent < 0 ? bone.at : bone.at - bones[bone.parent].at, .scale = vec3(bone.restScale)});
  return placements;
}

std::vector<mat4> Model::Matrices(const BonePlacements& placements) const {
  std::vector<mat4> matrices;
  for (size_t i = 0; i < bones.size(); ++i) {
    mat4 local = scale(translate(mat4(1), placements[i].at) * mat4_cast(placements[i].turn), placements[i].scale);
    matrices.push_back(bones[i].parent < 0 ? local : matrices[bones[i].parent] * local);
  }
  return matrices;
}

}  // namespace figures
