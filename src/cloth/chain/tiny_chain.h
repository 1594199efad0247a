#pragma once

#include <array>
#include <vector>

#include "cloth/chain/chain_resource.h"
#include "cloth/chain/collider.h"
#include "cloth/chain/collider_resource.h"
#include "cloth/chain/constraint_group.h"

namespace Quarn {

class cChainBundle;
class rCnsTinyChainXml;

// Moves the hair and cloth of one model: groups of nodes, one node for each joint, under gravity, damping, springs,
// limits and collisions. A frame goes: UpdateTime; the model's constraints, where the first node asked for steps them
// all; move and moveAfter. Everything between the two ends runs on any one thread and touches this solver and its model
// alone.
class uCnsTinyChain final : public uCnsGroup {
 public:
  static constexpr float DefaultStepTime = 0.016666f;
  static constexpr float DeltaTimeMax = 0.05f;    // a longer frame counts as this
  static constexpr float DeltaTimeMin = 0.0001f;  // a shorter one waits: its rounding errors would pass for speed
  static constexpr uint32_t ATTR_CALC_MASK = 0xFFFF;
  static constexpr uint32_t ATTR_DISABLE_MASK = 0xFF0000;
  static constexpr uint32_t ATTR_SYSTEM_MASK = 0xF0000000;
  static constexpr uint32_t MaxWindNum = 5;

  enum ATTR : uint32_t {
    ATTR_DEFAULT = 0,
    ATTR_PASSES_IN_TURNS = 0x1,
    ATTR_FREEZE = 0x2,           // no step; the joints keep the last result
    ATTR_RIDE_MOVEMENT = 0x4,    // the nodes ride on the trans parent: on its movement,
    ATTR_RIDE_ROTATION = 0x8,    // with this on its rotation too
    ATTR_SOLVE_ALLFRAME = 0x10,  // at least one sub-step in every frame
    ATTR_VIRTUAL_GROUND = 0x20,  // a floor at the ground level
    ATTR_SCENE_WIND = 0x40,      // not used
    ATTR_USE_WORLDMAT = 0x80,    // the animated pose comes from the joints' world matrices, not their local ones
    ATTR_FOLLOW_WHILE_DISABLED = 0x100,  // while disabled, the nodes follow the joints
    ATTR_ENABLE_TIMESCALE = 0x200,       // the solver's own time scale counts
    ATTR_SCALE_EX = 0x400,               // full support for a model scaled unevenly
    ATTR_ROT_EX = 0x800,                 // not used
    ATTR_JOINT_SCALE = 0x1000,           // lengths are measured between the joints in the world
    ATTR_COLLISION_DISABLE = 0x10000,
    ATTR_COLLIDER_DISABLE = 0x20000,  // not used, nor are the next three
    ATTR_ANGLELIMIT_DISABLE = 0x40000,
    ATTR_FRICTION_DISABLE = 0x80000,
    ATTR_REFLECTION_DISABLE = 0x100000,
    ATTR_STRETCH_DISABLE = 0x200000,
    ATTR_TRANS_INTER_DISABLE = 0x400000,  // between sub-steps, the joints do not follow their root
    ATTR_CHAIN_DISABLE = 0x800000,        // the solver does nothing at all
    ATTR_ADJUST_AFTER = 0x10000000,       // the step runs in moveAfter only
  };
  enum SHAPE : uint8_t { SHAPE_NONE, SHAPE_SPHERE, SHAPE_CAPSULE, SHAPE_OBB };
  enum HIT : uint32_t {
    HIT_SELF = 1,
    HIT_OBJECT = 2,
    HIT_GROUND = 4,
    HIT_ANGLE = 8,
    HIT_SCROLL_SP = 16,
    HIT_COLLIDER = 32,
  };
  enum DEBUG_DISP : uint32_t {
    DEBUG_DISP_OBJECT = 1,
    DEBUG_DISP_SCROLL = 2,
    DEBUG_DISP_ANGLE = 4,
    DEBUG_DISP_JOINT = 8,
    DEBUG_DISP_MODEL = 16,
    DEBUG_DISP_ZTEST = 32,
    DEBUG_DISP_WIRE = 64,
    DEBUG_DISP_SELECT_GROUP_ONLY = 256,
    DEBUG_DISP_SELECT_NODE_ONLY = 512,
    DEBUG_DISP_SELECT_MDLCOLL_ONLY = 1024,
    DEBUG_DISP_ALL = 95,
    DEBUG_DISP_MASK_PARTS = 255,
    DEBUG_DISP_MASK_MODE = 65280,
  };

  class cChainNode;
  class cChainGroup;

  uCnsTinyChain();
  ~uCnsTinyChain() override;

  // A frame.
  void UpdateTime(float deltaTime, float timeScale) {
    mFrameDeltaTime = deltaTime;
    mFrameTimeScale = timeScale;
  }
  void move() override;
  void moveAfter() override;
  void chainMove() { moveAfter(); }
  // The step itself; the first node of the frame asks for it.
  void adjustChain(uModel& pmod);
  // Whether this frame's step is still to come.
  bool isStepDue() const { return !mIsStepDone && getEnable() && !(mAttr & ATTR_FREEZE); }

  // Starts again from the animated pose, after one frame that shows it.
  void restart() { mRestart = RestartRequested; }
  // The model has jumped: the next step takes the chains along in the shape that they have.
  void warpChain() { mHasJumped = true; }
  // The next step runs this many sub-steps at once.
  void setSubStepsAtOnce(uint32_t num) { mSubStepsAtOnce = num; }

  // Binds a chain resource; anything else counts as none. False when nothing was set up.
  bool setResource(std::shared_ptr<const cResource> pRes) override;
  std::shared_ptr<const cResource> getResource() const override { return mpResource; }
  bool setCnsTinyChainRes(std::shared_ptr<const rCnsTinyChain> pRes);
  const std::shared_ptr<const rCnsTinyChain>& getCnsTinyChainRes() const { return mpResource; }
  void setTinyChain(uModel* pModel, std::shared_ptr<const rCnsTinyChain> pRes);
  // Shapes to collide with, on the joints of a model that outlives this solver.
  void setTinyChainModelCollision(uModel* pModel, std::shared_ptr<const rChainCol> pRes);
  void setModelColRes(std::shared_ptr<const rChainCol> pres) { mpModelColRes = std::move(pres); }
  void setModelCol(uModel* pModel);
  const std::shared_ptr<const rChainCol>& getModelColRes() const { return mpModelColRes; }
  uModel* getModelCol() const { return mpModelCol; }
  uint32_t getModelColNum() const;
  const nChain::ColInfo& getModelColData(uint32_t idx) const { return mpModelColRes->getColInfo(idx); }
  void releaseChain();

  cChainGroup* getChainGroup(uint32_t idx) const;
  uint32_t getDependentJointNum() const override { return static_cast<uint32_t>(mpDependJoints.size()); }
  uModel::Joint* getDependentJoint(uint32_t idx) const override;
  void setConstraintEnable(bool flg) override;
  void resetChainParam();
  bool mayAttach() override;
  void reset() override;
  std::unique_ptr<cGroup> createGroup(uint32_t idx) override;
  void applyWorldOffset(const QnVector3& /*offset*/) {}  // the groups' own does it

  // A caller that sets one bit clears all others.
  void setAttr(uint32_t attr) { mAttr = attr; }
  uint32_t getAttr() const { return mAttr; }
  void setGravityScaling(float scaling) { mGravityScaling = scaling; }
  float getGravityScaling() const { return mGravityScaling; }
  void setGlobalTransForceCoef(float coef) { mGlobalTransForceCoef = coef; }
  float getGlobalTransForceCoef() const { return mGlobalTransForceCoef; }
  void setGlobalDamping(float damping) { mGlobalDamping = damping; }
  float getGlobalDamping() const { return mGlobalDamping; }
  void setSpringScaling(float scaling) { mSpringScaling = scaling; }
  float getSpringScaling() const { return mSpringScaling; }
  void setReflectScaling(float scaling) { mReflectScaling = scaling; }
  float getReflectScaling() const { return mReflectScaling; }
  void setTimeScale(float scale) { mTimeScale = scale; }
  float getTimeScale() const { return mTimeScale; }
  void setGroundLevel(float level) { mGroundLevel = level; }
  float getGroundLevel() const { return mGroundLevel; }
  // Something that carries the whole model, a ship for one; it outlives this solver.
  void setCarrier(uModel* pModel);
  uModel* getCarrier() const { return mpCarrier; }
  bool isScale() const { return mIsScale; }
  bool isScaledUnevenly() const { return mIsScaledUnevenly; }
  float getScale() const { return mScale; }

  // The shape of a collider in the world.
  QnSphere getSphere(const nChain::ColInfo& data) const;
  QnCapsule getCapsule(const nChain::ColInfo& data) const;
  QnOBB getOBB(const nChain::ColInfo& data) const;

 private:
  friend class rCnsTinyChainXml;
  friend class cChainBundle;
  enum RestartState : uint8_t { RestartIdle, RestartRequested, RestartDisabled };

  bool attr(uint32_t bit) const { return mAttr & bit; }
  void solve();
  void solveInTurns();
  void solveCollision(int num, uint32_t kind, void (cChainGroup::*pass)());
  void solveChainCollision();
  void forEachGroup(void (cChainGroup::*pass)());
  void warp(const QnMatrixEx& before, const QnMatrixEx& after);
  void planTurns();
  float turnInterval(uint8_t solveNum) const;
  static bool takeTurn(float& waited, float interval);
  void gatherBundles();
  void placeColliders();
  QnVector3 placeCollider(const QnFloat3& pos, uint16_t joint_no) const;
  void copyTo(rCnsTinyChainXml& resource) const;
  const uModel* getColliderModel() const { return mpModelCol ? mpModelCol : getModel(); }
  float getColliderScale() const { return mpModelCol ? mModelColScale : mScale; }

  // What the resource sets.
  uint32_t mAttr = ATTR_DEFAULT;
  float mStepTime = DefaultStepTime;
  float mGravityScaling = 1;  // these six are factors on what the groups have
  float mGlobalTransForceCoef = 1;
  float mGlobalDamping = 0;
  float mSpringScaling = 1;
  float mWindScaling = 1;
  float mReflectScaling = 1;
  uint8_t mStretchRuns = 1;
  uint8_t mAngleRuns = 1;
  uint8_t mModelRuns = 1;
  uint8_t mSelfRuns = 1;
  uint8_t mGroundRuns = 1;
  uint8_t mChainRuns = 1;
  std::shared_ptr<const rCnsTinyChain> mpResource;

  // Colliders and ground.
  std::shared_ptr<const rChainCol> mpModelColRes;
  uModel* mpModelCol = nullptr;
  float mModelColScale = 1;
  std::vector<cCollider> mColliders;  // as they stand in this step
  float mGroundLevel = 0;
  std::vector<uint8_t> mpDependJoints;  // joint indices that the chains read, ascending

  // The trans parent, in this step and in the one before.
  uModel* mpCarrier = nullptr;
  QnMatrixEx mCarrierMat = QnMatrixEx::Identity;
  QnMatrixEx mCarrierMatOld = QnMatrixEx::Identity;
  float mCarrierBlend = 1;

  QnVector3 mLocalWind;  // the only wind there is; still air so far

  // Time.
  float mFrameDeltaTime = 1;
  float mFrameTimeScale = 1;
  float mTimeScale = 1;
  float mTimeToStep = 0;
  float mSubStepTime = 0;
  float mSubStepTimeOld = 1;
  uint32_t mCalcCounter = 0;  // sub-steps of this step so far
  uint32_t mSubStepsAtOnce = 0;

  // How often each pass takes its turn, when they take turns.
  uint32_t mSolveMaxNum = 0;
  float mStretchInterval = 0;
  float mAngleInterval = 0;
  float mModelInterval = 0;
  float mSelfInterval = 0;
  float mGroundInterval = 0;
  float mChainInterval = 0;

  // The model, when it was last looked at.
  QnMatrixEx mPrevModelNullMat = QnMatrixEx::Identity;
  float mScale = 1;  // along its longest axis
  bool mIsScale = false;
  bool mIsScaledUnevenly = false;

  RestartState mRestart = RestartIdle;
  bool mHasJumped = false;
  bool mAfterEnable = false;  // moveAfter is running
  std::vector<cChainBundle> mBundles;
};

}  // namespace Quarn
