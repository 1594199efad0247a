#include "cloth/unused/chain_converter.h"

#include <utility>

#include "cloth/chain/chain_group.h"
#include "cloth/chain/convert_members.h"

namespace Quarn {
namespace {

using Data = rCnsTinyChain::ChainData;
using Group = rCnsTinyChain::ChainGroup;
using Node = rCnsTinyChain::ChainNode;

constexpr ConvertMember<Data> DataMembers[] = {
    {"ChainGroupNum", &Data::ChainGroupNum},
    {"ChainNodeAllNum", &Data::ChainNodeAllNum},
    {"Attr", &Data::Attr},
    {"StepTime", &Data::StepTime},
    {"GravityScaling", &Data::GravityScaling},
    {"GlobalDamping", &Data::GlobalDamping},
    {"GlobalTransForceCoef", &Data::GlobalTransForceCoef},
    {"SpringScaling", &Data::SpringScaling},
    {"WindScaling", &Data::WindScaling},
    {"calcNum0", &Data::calcNum0},
    {"SolveStrNum", &Data::SolveStrNum},
    {"SolveAngNum", &Data::SolveAngNum},
    {"SolveMdlColNum", &Data::SolveMdlColNum},
    {"SolveSelColNum", &Data::SolveSelColNum},
    {"calcNum1", &Data::calcNum1},
    {"SolveScrColNum", &Data::SolveScrColNum},
    {"SolveChnColNum", &Data::SolveChnColNum},
};

constexpr ConvertMember<Group> GroupMembers[] = {
    {"NodeNum", &Group::NodeNum},           {"Attr", &Group::Attr},
    {"ColAttribute", &Group::ColAttribute}, {"ColGroup", &Group::ColGroup},
    {"ColType", &Group::ColType},           {"Gravity", &Group::Gravity},
    {"Damping", &Group::Damping},           {"TransForceCoef", &Group::TransForceCoef},
    {"SpringCoef", &Group::SpringCoef},     {"WindCoef", &Group::WindCoef},
    {"LimitForce", &Group::LimitForce},     {"FrictionCoef", &Group::FrictionCoef},
    {"ReflectCoef", &Group::ReflectCoef},
};

constexpr ConvertMember<Node> NodeMembers[] = {
    {"R", &Node::R},
    {"AngleAxis", &Node::AngleAxis},
    {"AngleLimit", &Node::AngleLimit},
    {"Mass", &Node::Mass},
    {"ElasticCoef", &Node::ElasticCoef},
    {"param0", &Node::param0},
    {"JointNo", &Node::JointNo},
    {"Attr", &Node::Attr},
    {"Attach", &Node::Attach},
    {"RotMode", &Node::RotMode},
    {"param1", &Node::param1},
    {"AngleMode", &Node::AngleMode},
    {"RefJntNo", &Node::RefJntNo},
    {"ShapeObject", &Node::ShapeObject},
    {"ShapeScroll", &Node::ShapeScroll},
};

constexpr ConvertMember<rConstraint> ConstraintMembers[] = {
    {"mID", &rConstraint::mID},
    {"mPri", &rConstraint::mPri},
    {"mConstraintData0", &rConstraint::mConstraintData0},
    {"mConstraintData1", &rConstraint::mConstraintData1},
};

}  // namespace

void rCnsTinyChainXml::beginConvert() {
  _convertStack.clear();
  _currentObject = {};
  _currentArrayIndex = 0;
  _isArray = false;
  initData(mData);
}

void rCnsTinyChainXml::beginArrayConvert(std::string_view /*type*/, std::string_view name, uint32_t num) {
  push({});
  if (name == "ChainNode") {
    setChainNodeAllNum(num);
    _currentObject = {Object::Nothing};
  } else if (name == "ChainGroup") {
    setChainGroupNum(num);
    _currentObject = {Object::Nothing};
  }
  _currentArrayIndex = 0;
  _isArray = true;
}

void rCnsTinyChainXml::endArrayConvert() {
  pop();
  _isArray = false;
}

void rCnsTinyChainXml::beginClassrefConvert(std::string_view type) {
  push({});
  if (type == "cChainNodeProp") _currentObject = {Object::Node, _currentArrayIndex};
  if (type == "cChainGroupProp") _currentObject = {Object::Group, _currentArrayIndex};
  if (_isArray) ++_currentArrayIndex;
}

void rCnsTinyChainXml::parameterConvert(std::string_view type, std::string_view name, const ConvertValue& value) {
  const auto [kind, index] = _currentObject;
  if (kind == Object::Group && index < mpChainGroup.size()) {
    setParam<Group>(mpChainGroup[index], GroupMembers, type, name, value);
  } else if (kind == Object::Node && index < mpChainNode.size()) {
    setParam<Node>(mpChainNode[index], NodeMembers, type, name, value);
  } else if (kind == Object::Data && !setParam<Data>(mData, DataMembers, type, name, value)) {
    setParam<rConstraint>(*this, ConstraintMembers, type, name, value);
  }
}

std::shared_ptr<cResource> rCnsTinyChainXml::convert() {
  return std::make_shared<rCnsTinyChain>(mData, mpChainGroup, mpChainNode);
}

void rCnsTinyChainXml::push(Object object) { _convertStack.push_back(std::exchange(_currentObject, object)); }

void rCnsTinyChainXml::pop() {
  if (_convertStack.empty()) return;
  _currentObject = _convertStack.back();
  _convertStack.pop_back();
}

void rCnsTinyChainXml::initData(ChainData& data) {
  data = ChainData();
  data.GlobalDamping = 1;
}

void rCnsTinyChainXml::initGroup(ChainGroup& group) {
  group = {.ColAttribute = 0xFFFFFFFF,
           .ColGroup = 1,
           .ColType = 1,
           .Gravity = {0, -980, 0},
           .Damping = 0.02f,
           .TransForceCoef = 1,
           .SpringCoef = 0.015f,
           .WindCoef = 1,
           .LimitForce = 100,
           .FrictionCoef = 0,
           .ReflectCoef = 0.1f};
}

void rCnsTinyChainXml::initNode(ChainNode& node) {
  node = ChainNode();
  node.R = 5;
  node.AngleAxis = QnMatrixEx::Identity;
  node.AngleLimit = 0.7853982f;
  node.Mass = 1;
  node.ElasticCoef = 1;
  node.AngleMode = node.ShapeObject = node.ShapeScroll = 1;
}

void rCnsTinyChainXml::setChainGroupNum(uint32_t num) {
  mpChainGroup.assign(num, {});
  for (ChainGroup& group : mpChainGroup) initGroup(group);
  mData.ChainGroupNum = num;
}

void rCnsTinyChainXml::setChainNodeAllNum(uint32_t num) {
  mpChainNode.assign(num, {});
  for (ChainNode& node : mpChainNode) initNode(node);
  mData.ChainNodeAllNum = num;
}

void rCnsTinyChainXml::copyUnitProperty(const uConstraint& pBaseUnit) {
  rConstraint::copyUnitProperty(pBaseUnit);
  const auto* chain = dynamic_cast<const uCnsTinyChain*>(&pBaseUnit);
  if (chain) chain->copyTo(*this);
}

void uCnsTinyChain::copyTo(rCnsTinyChainXml& resource) const {
  rCnsTinyChain::ChainData& data = resource.mData;
  data.Attr = mAttr;
  data.StepTime = mStepTime;
  data.GravityScaling = mGravityScaling;
  data.GlobalDamping = mGlobalDamping;
  data.GlobalTransForceCoef = mGlobalTransForceCoef;
  data.SpringScaling = mSpringScaling;
  data.WindScaling = mWindScaling;
  data.SolveStrNum = mStretchRuns;
  data.SolveAngNum = mAngleRuns;
  data.SolveMdlColNum = mModelRuns;
  data.SolveSelColNum = mSelfRuns;
  data.SolveScrColNum = mGroundRuns;
  data.SolveChnColNum = mChainRuns;

  uint32_t nodeNum = 0;
  for (uint32_t g = 0; g < getGroupNum(); ++g) nodeNum += getChainGroup(g)->getNodeNum();
  resource.setChainGroupNum(getGroupNum());
  resource.setChainNodeAllNum(nodeNum);
  auto node = resource.mpChainNode.begin();
  for (uint32_t g = 0; g < getGroupNum(); ++g) {
    cChainGroup& group = *getChainGroup(g);
    resource.mpChainGroup[g] = {.NodeNum = group.getNodeNum(),
                                .Attr = group.mAttr,
                                .ColAttribute = group.mColAttribute,
                                .ColGroup = group.mColGroup,
                                .ColType = group.mColType,
                                .Gravity = group.mGravity,
                                .Damping = group.mDamping,
                                .TransForceCoef = group.mTransForceCoef,
                                .SpringCoef = group.mSpringCoef,
                                .WindCoef = group.mWindCoef,
                                .LimitForce = group.mLimitForce,
                                .FrictionCoef = group.mFrictionCoef,
                                .ReflectCoef = group.mReflectCoef};
    for (uint32_t i = 0; i < group.getNodeNum(); ++i) group.mppNodes[i].copyTo(*node++);
  }
}

void uCnsTinyChain::cChainNode::copyTo(rCnsTinyChain::ChainNode& data) const {
  data.JointNo = static_cast<uint8_t>(mJointNo);
  data.Attr = mAttr;
  data.Attach = mAttach;
  data.RotMode = mRotMode;
  data.AngleMode = mAngleMode;
  data.RefJntNo = mRefJntNo;
  data.ShapeObject = mShapeObject;
  data.ShapeScroll = mShapeGround;
  data.R = mRadius;
  data.AngleAxis = mAngleAxis;
  data.AngleLimit = mAngleLimit;
  data.Mass = mMass;
  data.ElasticCoef = mElasticCoef;
}

}  // namespace Quarn
