#pragma once
#include "cloth/chain/skinned_mesh.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

// The bones of a mesh, as the chain physics reads and moves them. A bone that has gone stands at the origin.
class BoneMesh final : public cloth::SkinnedMesh {
 public:
  explicit BoneMesh(Ptr<SkinnedMeshRenderer> renderer) : renderer(renderer), _bones(renderer->bones) {}
  const Ptr<SkinnedMeshRenderer> renderer;

  std::vector<Bone> GetBones() const override;
  std::string GetRootBoneName() const override;
  Pose GetWorldPose(int bone) const override;
  void SetWorldPose(int bone, const Pose& pose) override;

 private:
  std::vector<Ptr<GameObject>> _bones;
};

}  // namespace velden
