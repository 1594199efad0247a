#include "models/chain/sample_hair.h"

#include "cloth/chain/hair_rig.h"
#include "engine/objects/game_object.h"

namespace velden {
namespace {

SkinnedMeshRenderer& GrowBones(GameObject& object, const cloth::HairMesh& hair) {
  auto& mesh = *object.Add<SkinnedMeshRenderer>();
  for (const auto& bone : hair.GetBones()) {
    GameObject* parent = bone.parent < 0 ? &object : mesh.bones[static_cast<std::size_t>(bone.parent)].get();
    GameObject* grown = parent->NewChild(bone.name);
    const cloth::Vector3& place = bone.local.position;
    grown->transform.SetPosition({place.x, place.y, place.z});
    mesh.bones.push_back(grown);
    if (bone.name == hair.GetRootBoneName()) mesh.rootBone = grown;
  }
  return mesh;
}

// The hair enters neither the head nor the neck below it. Colliders use the physics' units: decimeters from the head.
Ref<SwingingChainAsset> MakeAsset(int strands, int nodes) {
  using Chain = cloth::ChainSolver::Chain;
  constexpr std::uint32_t Limited = Chain::LIMITS_ANGLES, Sprung = Chain::HAS_SPRINGS;
  cloth::HairRig rig(strands, nodes, Limited | Sprung | Chain::COLLIDES_WITH_MODEL);
  rig.AddCapsule({0, 0, 0}, {0, -6, 0}, SampleHair::HeadRadius * 10 - SampleHair::StrandRadius * 10);
  for (auto& node : rig.resource->nodes) node.coneAngle = 0.5f;
  return New<SwingingChainAsset>("sample_hr", rig.resource, rig.colliderResource);
}

}  // namespace

SampleHair::SampleHair(GameObject& object, int strands, int nodes)
    : strands(strands),
      nodes(nodes),
      object(object),
      mesh(GrowBones(object, cloth::HairMesh(strands, nodes))),
      asset(MakeAsset(strands, nodes)),
      chain(*object.Add<SwingingChain>()) {
  chain.SetChainAsset(asset);
}

Vector3 SampleHair::HeadPosition() const { return mesh.rootBone->transform.WorldPosition(); }
Vector3 SampleHair::PositionOf(int strand, int node) const {
  return mesh.bones[static_cast<std::size_t>(2 + strand * nodes + node)]->transform.WorldPosition();
}
std::vector<Vector3> SampleHair::Positions() const {
  std::vector<Vector3> positions;
  for (int strand = 0; strand < strands; ++strand)
    for (int node = 0; node < nodes; ++node) positions.push_back(PositionOf(strand, node));
  return positions;
}

}  // namespace velden
