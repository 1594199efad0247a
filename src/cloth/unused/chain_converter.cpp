#include "cloth/unused/chain_converter.h"

#include <utility>

#include "cloth/chain/chain.h"
#include "cloth/chain/named_members.h"

namespace cloth {
namespace {

using Settings = ChainResource::Settings;
using Chain = ChainResource::Chain;
using Node = ChainResource::Node;

constexpr NamedMember<Settings> SettingsMembers[] = {
    {"ChainGroupNum", &Settings::chainCount},
    {"ChainNodeAllNum", &Settings::nodeCount},
    {"Attr", &Settings::flags},
    {"StepTime", &Settings::stepTime},
    {"GravityScaling", &Settings::gravityScale},
    {"GlobalDamping", &Settings::globalDamping},
    {"GlobalTransForceCoef", &Settings::globalInertia},
    {"SpringScaling", &Settings::springScale},
    {"WindScaling", &Settings::windScale},
    {"calcNum0", &Settings::passes0},
    {"SolveStrNum", &Settings::stretchPasses},
    {"SolveAngNum", &Settings::anglePasses},
    {"SolveMdlColNum", &Settings::modelCollisionPasses},
    {"SolveSelColNum", &Settings::selfCollisionPasses},
    {"calcNum1", &Settings::passes1},
    {"SolveScrColNum", &Settings::groundCollisionPasses},
    {"SolveChnColNum", &Settings::chainCollisionPasses},
};

constexpr NamedMember<Chain> ChainMembers[] = {
    {"NodeNum", &Chain::nodeCount},
    {"Attr", &Chain::flags},
    {"ColAttribute", &Chain::collisionAttributes},
    {"ColGroup", &Chain::collisionGroup},
    {"ColType", &Chain::collisionType},
    {"Gravity", &Chain::gravity},
    {"Damping", &Chain::damping},
    {"TransForceCoef", &Chain::inertia},
    {"SpringCoef", &Chain::spring},
    {"WindCoef", &Chain::wind},
    {"LimitForce", &Chain::maxSpeed},
    {"FrictionCoef", &Chain::friction},
    {"ReflectCoef", &Chain::rebound},
};

constexpr NamedMember<Node> NodeMembers[] = {
    {"R", &Node::radius},
    {"AngleAxis", &Node::coneFrame},
    {"AngleLimit", &Node::coneAngle},
    {"Mass", &Node::mass},
    {"ElasticCoef", &Node::stiffness},
    {"param0", &Node::bytes0},
    {"JointNo", &Node::jointNumber},
    {"Attr", &Node::flags},
    {"Attach", &Node::attachment},
    {"RotMode", &Node::rotationMode},
    {"param1", &Node::bytes1},
    {"AngleMode", &Node::limitMode},
    {"RefJntNo", &Node::referenceJoint},
    {"ShapeObject", &Node::shape},
    {"ShapeScroll", &Node::groundShape},
};

constexpr NamedMember<ConstraintResource> ConstraintMembers[] = {
    {"mID", &ConstraintResource::id},
    {"mPri", &ConstraintResource::priority},
    {"mConstraintData0", &ConstraintResource::data0},
    {"mConstraintData1", &ConstraintResource::data1},
};

}  // namespace

void ChainConverter::Begin() {
  _outerObjects.clear();
  _object = {};
  _arrayIndex = 0;
  _isInArray = false;
  ResetSettings(settings);
}

void ChainConverter::BeginArray(std::string_view /*type*/, std::string_view name, uint32_t count) {
  Push({});
  if (name == "ChainNode") {
    SetNodeCount(count);
    _object = {Object::NOTHING};
  } else if (name == "ChainGroup") {
    SetChainCount(count);
    _object = {Object::NOTHING};
  }
  _arrayIndex = 0;
  _isInArray = true;
}

void ChainConverter::EndArray() {
  Pop();
  _isInArray = false;
}

void ChainConverter::BeginObject(std::string_view type) {
  Push({});
  if (type == "cChainNodeProp") _object = {Object::NODE, _arrayIndex};
  if (type == "cChainGroupProp") _object = {Object::CHAIN, _arrayIndex};
  if (_isInArray) ++_arrayIndex;
}

void ChainConverter::ReadValue(std::string_view type, std::string_view name, const MemberValue& value) {
  const auto [kind, index] = _object;
  if (kind == Object::CHAIN && index < chains.size()) {
    SetMember<Chain>(chains[index], ChainMembers, type, name, value);
  } else if (kind == Object::NODE && index < nodes.size()) {
    SetMember<Node>(nodes[index], NodeMembers, type, name, value);
  } else if (kind == Object::SETTINGS && !SetMember<Settings>(settings, SettingsMembers, type, name, value)) {
    SetMember<ConstraintResource>(*this, ConstraintMembers, type, name, value);
  }
}

std::shared_ptr<Resource> ChainConverter::MakeResource() {
  return std::make_shared<ChainResource>(settings, chains, nodes);
}

void ChainConverter::Push(Object object) { _outerObjects.push_back(std::exchange(_object, object)); }

void ChainConverter::Pop() {
  if (_outerObjects.empty()) return;
  _object = _outerObjects.back();
  _outerObjects.pop_back();
}

void ChainConverter::ResetSettings(Settings& settings) {
  settings = Settings();
  settings.globalDamping = 1;
}

void ChainConverter::ResetChain(Chain& chain) {
  chain = {.collisionAttributes = 0xFFFFFFFF,
           .collisionGroup = 1,
           .collisionType = 1,
           .gravity = {0, -980, 0},
           .damping = 0.02f,
           .inertia = 1,
           .spring = 0.015f,
           .wind = 1,
           .maxSpeed = 100,
           .friction = 0,
           .rebound = 0.1f};
}

void ChainConverter::ResetNode(Node& node) {
  node = Node();
  node.radius = 5;
  node.coneFrame = Matrix::Identity;
  node.coneAngle = 0.7853982f;
  node.mass = 1;
  node.stiffness = 1;
  node.limitMode = node.shape = node.groundShape = 1;
}

void ChainConverter::SetChainCount(uint32_t count) {
  chains.assign(count, {});
  for (Chain& chain : chains) ResetChain(chain);
  settings.chainCount = count;
}

void ChainConverter::SetNodeCount(uint32_t count) {
  nodes.assign(count, {});
  for (Node& node : nodes) ResetNode(node);
  settings.nodeCount = count;
}

void ChainConverter::CopyFrom(const Constraint& constraint) {
  ConstraintResource::CopyFrom(constraint);
  const auto* solver = dynamic_cast<const ChainSolver*>(&constraint);
  if (solver) solver->CopyTo(*this);
}

void ChainSolver::CopyTo(ChainConverter& resource) const {
  ChainResource::Settings& settings = resource.settings;
  settings.flags = _flags;
  settings.stepTime = _stepTime;
  settings.gravityScale = _gravityScale;
  settings.globalDamping = _globalDamping;
  settings.globalInertia = _globalInertia;
  settings.springScale = _springScale;
  settings.windScale = _windScale;
  settings.stretchPasses = _stretchPasses;
  settings.anglePasses = _anglePasses;
  settings.modelCollisionPasses = _modelCollisionPasses;
  settings.selfCollisionPasses = _selfCollisionPasses;
  settings.groundCollisionPasses = _groundCollisionPasses;
  settings.chainCollisionPasses = _chainCollisionPasses;

  uint32_t nodeCount = 0;
  for (uint32_t g = 0; g < GetGroupCount(); ++g) nodeCount += GetChain(g)->GetNodeCount();
  resource.SetChainCount(GetGroupCount());
  resource.SetNodeCount(nodeCount);
  auto node = resource.nodes.begin();
  for (uint32_t g = 0; g < GetGroupCount(); ++g) {
    Chain& chain = *GetChain(g);
    resource.chains[g] = {.nodeCount = chain.GetNodeCount(),
                          .flags = chain._flags,
                          .collisionAttributes = chain._collisionAttributes,
                          .collisionGroup = chain._collisionGroup,
                          .collisionType = chain._collisionType,
                          .gravity = chain._gravity,
                          .damping = chain._damping,
                          .inertia = chain._inertia,
                          .spring = chain._spring,
                          .wind = chain._wind,
                          .maxSpeed = chain._maxSpeed,
                          .friction = chain._friction,
                          .rebound = chain._rebound};
    for (uint32_t i = 0; i < chain.GetNodeCount(); ++i) chain._nodes[i].CopyTo(*node++);
  }
}

void ChainSolver::ChainNode::CopyTo(ChainResource::Node& settings) const {
  settings.jointNumber = static_cast<uint8_t>(_jointNumber);
  settings.flags = _flags;
  settings.attachment = _attachment;
  settings.rotationMode = _rotationMode;
  settings.limitMode = _limitMode;
  settings.referenceJoint = _referenceJoint;
  settings.shape = _shape;
  settings.groundShape = _groundShape;
  settings.radius = _radius;
  settings.coneFrame = _coneFrame;
  settings.coneAngle = _coneAngle;
  settings.mass = _mass;
  settings.stiffness = _stiffness;
}

}  // namespace cloth
