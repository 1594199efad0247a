#pragma once

#include <bitset>
#include <span>

#include "cloth/chain/chain_node.h"

namespace Quarn {

// One chain: a strand of hair, a panel of a skirt. Node 0 is its root.
class uCnsTinyChain::cChainGroup final : public uCnsGroup::cGroupOf<cChainNode> {
 public:
  static constexpr uint32_t ATTR_DEFAULT = 0;
  static constexpr uint32_t ATTR_COLLISION_MASK = 0xFF;
  static constexpr uint32_t ATTR_FORCE_MASK = 0xFFFF00;
  enum COL_ATTR : uint32_t {
    ATTR_COLLISION_SELF = 0x1,
    ATTR_COLLISION_CHAIN = 0x2,  // with the other groups that have it
    ATTR_COLLISION_MODEL = 0x4,
    ATTR_COLLISION_GROUND = 0x8,
    ATTR_COLLISION_COLLIDER = 0x10,  // not used, nor are the next two
    ATTR_ENTRY_COLLIDER = 0x20,
    ATTR_SCROLL_TRAVERSE = 0x40,
  };
  enum ATTR : uint32_t {
    ATTR_ANGLE_LIMIT = 0x100,
    ATTR_FORCE_SPRING = 0x200,
    ATTR_NO_ELASTIC = 0x400,
    ATTR_NO_FORCE = 0x800,
    ATTR_OUTER_ONLY = 0x1000,
    ATTR_FORCE_LIMIT = 0x2000,
    ATTR_SYMMETRY = 0x4000,  // the root frame is mirrored
    ATTR_REACT = 0x8000,     // not used
    ATTR_SPRING_TO_POSE = 0x10000,
    ATTR_STRETCH_REVERSE = 0x20000,  // from the tip to the root
    ATTR_SHRIVEL = 0x40000,          // segments may be too short
  };
  enum AXIS : uint32_t { AXIS_NONE, AXIS_X, AXIS_Y, AXIS_Z };

  explicit cChainGroup(uCnsTinyChain& pCnsChain) : cGroupOf(pCnsChain), mpCnsChain(pCnsChain) {}

  void adjust(uint32_t idx, uModel::Joint& pJnt, uModel& pMod) override;
  uint32_t getDependentJointNum(uint32_t idx) const override {
    return idx == 0 ? mpCnsChain.getDependentJointNum() : 0;
  }
  void init() override;
  void reset() override { mpCnsChain.reset(); }
  void resetParam();

  // Passes of a step, in the order in which they run; the others are those of cChainBundle.
  void calcOffset();
  void prepareNodes();
  void solveStretch();
  void solveSelfCollision();
  void solveModelCollision();
  void solveGroundCollision();
  void solveChainCollision(cChainGroup& pColList);

  cChainNode* getChainNode(uint32_t idx) { return getNode(idx); }
  void addForce(const QnVector3& force, uint32_t idx) { mppNodes[idx].addForce(force); }
  void applyWorldOffset(const QnVector3& offset);
  float getChainLength() const;

  void setAttr(uint32_t attr) { mAttr = attr; }
  uint32_t getAttr() const { return mAttr; }
  void setAttrForce(uint32_t attr) { mAttr = (mAttr & ~ATTR_FORCE_MASK) | (attr & ATTR_FORCE_MASK); }
  uint32_t getAttrForce() const { return mAttr & ATTR_FORCE_MASK; }
  void setAttrCollision(uint32_t attr) { mAttr = (mAttr & ~ATTR_COLLISION_MASK) | (attr & ATTR_COLLISION_MASK); }
  uint32_t getAttrCollision() const { return mAttr & ATTR_COLLISION_MASK; }
  float getStepTime() const { return mpCnsChain.mSubStepTime; }
  float getBaseStepTime() const { return mpCnsChain.mStepTime; }
  float getScale() const { return mpCnsChain.mScale; }
  bool isScale() const { return mpCnsChain.mIsScale; }
  bool isScaledUnevenly() const { return mpCnsChain.mIsScaledUnevenly; }
  bool isScaleEx() const { return mpCnsChain.mIsScaledUnevenly && mpCnsChain.attr(uCnsTinyChain::ATTR_SCALE_EX); }
  bool isJointScale() const { return mpCnsChain.attr(uCnsTinyChain::ATTR_JOINT_SCALE); }

 protected:
  void createNode(uint32_t idx) override;

 private:
  friend class uCnsTinyChain;
  friend class cChainBundle;
  friend class cChainNode;

  bool attr(uint32_t bit) const { return mAttr & bit; }
  uModel::Joint* getJoint(const cChainNode& node) const { return getModel()->getJointFromNo(node.getJointNo()); }
  void bind(const rCnsTinyChain::ChainGroup& data, std::span<const rCnsTinyChain::ChainNode> nodes);
  float measure(uint32_t i, const uModel::Joint& joint) const;
  void findSprings();
  void markAnimated();
  void addDependentJoints(std::bitset<uModel::MAX_JOINT>& depends) const;
  const QnMatrixEx& getParentFrame(const uModel::Joint& joint) const;
  void warp(const QnMatrixEx& before, const QnMatrixEx& way, const QnMatrixEx& after);
  void followCarrier();
  QnMatrixEx updateRoot();
  float getStretch(uint32_t idx, const uModel::Joint& joint) const;
  QnMatrixEx getBlended(uint32_t idx, const uModel::Joint& joint) const;

  // Collisions of one node with a row of nodes or with the model, and the pushes that they end in.
  void pushSpheresApart(cChainNode& node, cChainGroup& other, uint32_t startIdx);
  void pushCapsulesApart(uint32_t idx, cChainGroup& other, uint32_t startIdx);
  void pushSphereOut(uint32_t idx, const QnSphere& sphere, const cCollider& collider);
  void pushCapsuleOut(uint32_t idx, const QnCapsule& capsule, const cCollider& collider);
  void push(cChainNode& node, const QnVector3& drag);
  void pushWithFriction(cChainNode& node, const QnVector3& drag);
  void pushEnds(cChainNode& node0, cChainNode& node1, float rsq, const QnVector3& drag, const QnVector3& contactPos);
  void pushEndsWithFriction(cChainNode& node0, cChainNode& node1, float rsq, const QnVector3& drag,
                            const QnVector3& contactPos);
  void solveFriction(const QnVector3& pos, QnVector3& old, const QnVector3& v) const;

  uCnsTinyChain& mpCnsChain;
  uint32_t mAttr = ATTR_DEFAULT;
  uint32_t mColAttribute = 0xFFFFFFFF;  // these three are kept for the resource; no pass reads them
  uint32_t mColGroup = 1;
  uint32_t mColType = 1;
  QnVector3 mGravity{0, -980, 0};
  float mDamping = 0.02f;
  float mTransForceCoef = 1;  // how much the free nodes resist the movement of their root
  float mSpringCoef = 0.015f;
  float mWindCoef = 1;
  float mFrictionCoef = 0;
  float mReflectCoef = 0.1f;  // how much of a push by the angle limit stays as speed
  float mLimitForce = 100;    // largest speed, with ATTR_FORCE_LIMIT
  QnMatrixEx mRootMat = QnMatrixEx::Identity;
  QnVector4 mOffset = QnVector4::Identity;  // of the root since the last sub-step; the joints add it while w is 0
  bool mSpringsFound = false;               // since the nodes last changed
};

}  // namespace Quarn
