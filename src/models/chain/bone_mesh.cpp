#include "models/chain/bone_mesh.h"

#include <algorithm>

#include "engine/objects/game_object.h"

namespace velden {
namespace {

cloth::SkinnedMesh::Pose PoseOf(Vector3 position, Quaternion rotation) {
  return {{position.x, position.y, position.z}, {rotation.x, rotation.y, rotation.z, rotation.w}};
}

}  // namespace

std::vector<cloth::SkinnedMesh::Bone> BoneMesh::GetBones() const {
  std::vector<Bone> bones(_bones.size());
  for (std::size_t i = 0; i < bones.size(); ++i) {
    GameObject* bone = _bones[i].get();
    if (!bone) continue;
    bones[i].name = bone->name.str();
    bones[i].local = PoseOf(bone->transform.Position(), bone->transform.rotation);
    if (!bone->parent()) continue;
    auto parent = std::find(_bones.begin(), _bones.end(), bone->parent());
    bones[i].parentName = bone->parent()->name.str();
    bones[i].parent = parent == _bones.end() ? Bone::Outside : static_cast<int>(parent - _bones.begin());
  }
  return bones;
}

std::string BoneMesh::GetRootBoneName() const { return renderer->rootBone ? renderer->rootBone->name.str() : ""; }

cloth::SkinnedMesh::Pose BoneMesh::GetWorldPose(int bone) const {
  GameObject* object = _bones[static_cast<std::size_t>(bone)].get();
  return object ? PoseOf(object->transform.WorldPosition(), object->transform.WorldRotation())
                : PoseOf(Vector3{}, Quaternion{});
}

void BoneMesh::SetWorldPose(int bone, const Pose& pose) {
  GameObject* object = _bones[static_cast<std::size_t>(bone)].get();
  if (!object) return;
  // The error some thousand meters away, where command views and stories are filmed.
  constexpr float Rounding = 0.001f;
  Vector3 before = object->transform.Position();
  object->transform.SetWorldPosition({pose.position.x, pose.position.y, pose.position.z});
  // No motion would correct the error: the bone that a chain hangs on would drift away, frame by frame.
  if ((object->transform.Position() - before).Length() < Rounding) object->transform.SetPosition(before);
  object->transform.SetWorldRotation({pose.rotation.x, pose.rotation.y, pose.rotation.z, pose.rotation.w});
}

}  // namespace velden
