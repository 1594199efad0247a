// A chain asset as a model's settings give it. Its strands swing about the pose that the motion gives them:
//
//   {"name": "pl_001_001_hr", "strands": [{"joints": [110, 111, 112], "spring": 0.06, "damping": 0.1}],
//    "spheres": [{"joint": 4, "at": [0, 0.27, 0], "radius": 0.3}]}
#include "cloth/chain/chain_group.h"
#include "cloth/chain/chain_node.h"
#include "engine/objects/setting_reader.h"
#include "models/chain/tiny_chain.h"

namespace velden {
namespace {

constexpr float DecimetersInMeter = 10;  // the physics counts in them, with x the other way

struct ChainStrand {
  std::vector<std::int32_t> joints;  // bone numbers; the first is held, the others swing
  float spring = 0.06f;              // the part of the way back to the pose that a step goes
  float damping = 0.1f;
  float inertia = 0.5f;  // how much it stays behind when the model moves
  float gravity = 1;     // meters a second squared; the pose has most of it already
  float radius = 0.03f;
};

struct ChainSphere {  // strands don't enter it
  std::int32_t joint = 0;
  Vector3 at;
  float radius = 0;
};

bool IsChainJoint(std::int32_t number) { return number >= 0 && number < Quarn::uModel::JOINT_NULL; }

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

void AddStrand(Quarn::rCnsTinyChain& chains, const ChainStrand& strand) {
  using Solver = Quarn::uCnsTinyChain;
  using Group = Solver::cChainGroup;
  constexpr std::uint32_t Sprung = Group::ATTR_FORCE_SPRING | Group::ATTR_SPRING_TO_POSE;
  chains.mpChainGroup.push_back({.NodeNum = static_cast<std::uint32_t>(strand.joints.size()),
                                 .Attr = Sprung | Group::ATTR_COLLISION_MODEL,
                                 .Gravity = {0, -strand.gravity * DecimetersInMeter, 0},
                                 .Damping = strand.damping,
                                 .TransForceCoef = strand.inertia,
                                 .SpringCoef = strand.spring});
  for (std::size_t i = 0; i < strand.joints.size(); ++i) {
    Quarn::rCnsTinyChain::ChainNode& node = chains.mpChainNode.emplace_back();
    node.R = strand.radius * DecimetersInMeter;
    node.Mass = node.ElasticCoef = 1;
    node.JointNo = static_cast<std::uint8_t>(strand.joints[i]);
    node.Attach = i == 0 ? Solver::cChainNode::ATTACH_JOINT : Solver::cChainNode::ATTACH_NONE;
    node.ShapeObject = Solver::SHAPE_SPHERE;
  }
  chains.mData.ChainGroupNum = static_cast<std::uint32_t>(chains.mpChainGroup.size());
  chains.mData.ChainNodeAllNum = static_cast<std::uint32_t>(chains.mpChainNode.size());
}

void AddSphere(Quarn::rChainCol& colliders, const ChainSphere& sphere) {
  Vector3 at = sphere.at * DecimetersInMeter;
  colliders.mpColInfo.push_back({.ref_joint_no = static_cast<std::uint16_t>(sphere.joint),
                                 .position = Quarn::QnVector3(-at.x, at.y, at.z),
                                 .radius = sphere.radius * DecimetersInMeter});
  colliders.mHeader.colinfo_num = static_cast<std::uint32_t>(colliders.mpColInfo.size());
}

}  // namespace

bool ReadSetting(const Json& from, TinyChainAsset& to) {
  std::vector<ChainStrand> strands;
  std::vector<ChainSphere> spheres;
  SettingReader(from).Read("name", to.name).Read("strands", strands).Read("spheres", spheres).Done();
  auto chains = std::make_shared<Quarn::rCnsTinyChain>();
  auto colliders = std::make_shared<Quarn::rChainCol>();
  chains->mData.Attr = Quarn::uCnsTinyChain::ATTR_JOINT_SCALE | Quarn::uCnsTinyChain::ATTR_USE_WORLDMAT;
  for (const ChainStrand& strand : strands) AddStrand(*chains, strand);
  for (const ChainSphere& sphere : spheres) AddSphere(*colliders, sphere);
  to.Chains = chains;
  to.ChainCol = colliders;
  return true;
}

void AddChain(GameObject& mesh, const Ref<TinyChainAsset>& asset) {
  if (asset) mesh.Add<TinyChain>()->SetChainAsset(asset);
}

}  // namespace velden
