// A chain asset as a model's settings give it. Its strands swing about the pose that the motion gives them:
//
//   {"name": "pl_001_001_hr", "strands": [{"joints": [110, 111, 112], "spring": 0.06, "damping": 0.1}],
//    "spheres": [{"joint": 4, "at": [0, 0.27, 0], "radius": 0.3}]}
#include "cloth/chain/chain.h"
#include "cloth/chain/chain_node.h"
#include "engine/objects/setting_reader.h"
#include "models/chain/swinging_chain.h"

namespace velden {
namespace {

constexpr float DecimetersInMeter = 10;  // the physics counts in decimeters, with x the other way

struct ChainStrand {
  std::vector<std::int32_t> joints;  // bone numbers; the first is held, the others swing
  float spring = 0.06f;              // how much of the way back to the pose each step goes
  float damping = 0.1f;
  float inertia = 0.5f;  // how much it stays behind when the model moves
  float gravity = 1;     // meters a second squared; the pose has most of it already
  float radius = 0.03f;
};

struct ChainSphere {  // strands stay out of it
  std::int32_t joint = 0;
  Vector3 at;
  float radius = 0;
};

bool IsChainJoint(std::int32_t number) { return number >= 0 && number < cloth::Skeleton::NoJoint; }

bool ReadSetting(const Json& from, ChainStrand& to) {
  SettingReader(from)
      .Read("joints", to.joints)
      .Read("spring", to.spring)
      .Read("damping", to.damping)
      .Read("inertia", to.inertia)
      .Read("gravity", to.gravity)
      .Read("radius", to.radius)
      .Done();
  return to.joints.size() >= 2 && std::ranges::all_of(to.joints, IsChainJoint);
}

bool ReadSetting(const Json& from, ChainSphere& to) {
  SettingReader(from).Read("joint", to.joint).Read("at", to.at).Read("radius", to.radius).Done();
  return IsChainJoint(to.joint);
}

void AddStrand(cloth::ChainResource& chainResource, const ChainStrand& strand) {
  using Solver = cloth::ChainSolver;
  using Chain = Solver::Chain;
  constexpr std::uint32_t Sprung = Chain::HAS_SPRINGS | Chain::SPRINGS_TO_POSE;
  chainResource.chains.push_back({.nodeCount = static_cast<std::uint32_t>(strand.joints.size()),
                                  .flags = Sprung | Chain::COLLIDES_WITH_MODEL,
                                  .gravity = {0, -strand.gravity * DecimetersInMeter, 0},
                                  .damping = strand.damping,
                                  .inertia = strand.inertia,
                                  .spring = strand.spring});
  for (std::size_t i = 0; i < strand.joints.size(); ++i) {
    cloth::ChainResource::Node& node = chainResource.nodes.emplace_back();
    node.radius = strand.radius * DecimetersInMeter;
    node.mass = node.stiffness = 1;
    node.jointNumber = static_cast<std::uint8_t>(strand.joints[i]);
    node.attachment = i == 0 ? Solver::ChainNode::ON_JOINT : Solver::ChainNode::FREE;
    node.shape = Solver::SHAPE_SPHERE;
  }
  chainResource.settings.chainCount = static_cast<std::uint32_t>(chainResource.chains.size());
  chainResource.settings.nodeCount = static_cast<std::uint32_t>(chainResource.nodes.size());
}

void AddSphere(cloth::ColliderResource& colliderResource, const ChainSphere& sphere) {
  Vector3 at = sphere.at * DecimetersInMeter;
  colliderResource.colliders.push_back({.jointNumber = static_cast<std::uint16_t>(sphere.joint),
                                        .position = cloth::Vector3(-at.x, at.y, at.z),
                                        .radius = sphere.radius * DecimetersInMeter});
  colliderResource.header.colliderCount = static_cast<std::uint32_t>(colliderResource.colliders.size());
}

}  // namespace

bool ReadSetting(const Json& from, SwingingChainAsset& to) {
  std::vector<ChainStrand> strands;
  std::vector<ChainSphere> spheres;
  SettingReader(from).Read("name", to.name).Read("strands", strands).Read("spheres", spheres).Done();
  auto chainResource = std::make_shared<cloth::ChainResource>();
  auto colliderResource = std::make_shared<cloth::ColliderResource>();
  chainResource->settings.flags = cloth::ChainSolver::MEASURES_JOINTS | cloth::ChainSolver::READS_WORLD_POSE;
  for (const ChainStrand& strand : strands) AddStrand(*chainResource, strand);
  for (const ChainSphere& sphere : spheres) AddSphere(*colliderResource, sphere);
  to.chainResource = chainResource;
  to.colliderResource = colliderResource;
  return true;
}

void AddChain(GameObject& mesh, const Ref<SwingingChainAsset>& asset) {
  if (asset) mesh.Add<SwingingChain>()->SetChainAsset(asset);
}

}  // namespace velden
