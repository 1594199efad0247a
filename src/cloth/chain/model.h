#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "cloth/chain/model_flags.h"
#include "cloth/chain/skinned_mesh.h"
#include "cloth/chain/unit.h"
#include "cloth/math/matrix.h"
#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace Quarn {

class uConstraint;
class uModel;
class uModel_Joint;

// A unit with a place in the world. Library space is the engine's with x negated and every length times ten.
class uCoord : public cUnit {
 public:
  enum ORDER : uint16_t { ORDER_XYZ, ORDER_XZY, ORDER_YXZ, ORDER_YZX, ORDER_ZXY, ORDER_ZYX };
  enum PARENT_FLAG : uint16_t { PARENT_AXIS, PARENT_ANGLE, PARENT_SCALE, PARENT_ALL };

  virtual const QnMatrixEx& getWorldNullMatrix() const { return mWmat; }
  const QnVector3& getScale() const { return mScale; }
  uCoord* getParent() const { return nullptr; }

  int mParentNo = -1;
  uint16_t mOrder = ORDER_ZXY;
  uint16_t mParentFlags = PARENT_ALL;
  QnVector3 mPos;
  QnQuaternion mQuat = QnQuaternion::Identity;
  QnVector3 mScale{1, 1, 1};
  QnMatrixEx mLmat;
  QnMatrixEx mWmat;
};

// What can hang on a joint and move it.
class uModel_Constraint {
 public:
  virtual ~uModel_Constraint() = default;
  virtual void adjust(uModel_Joint& /*pjnt*/, uModel& /*pmod*/) {}
  virtual uint32_t getDependentJointNum() const { return 0; }
  virtual uModel_Joint* getDependentJoint(uint32_t /*idx*/) const { return nullptr; }
  virtual uConstraint* getUConstraint() const { return nullptr; }
  virtual uModel_Constraint* getNextConstraint() const { return nullptr; }
  virtual uModel_Constraint* getPrevConstraint() const { return nullptr; }
};

class uModel_Joint {
 public:
  enum ATTRIBUTE : uint32_t {
    A_DISABLE_MOTION = 1,
    A_IK_CORRECT = 2,
    A_IK_TRIGGER = 4,
    A_INVERSE_ROTATE = 8,
    A_SKIN = 16,
    A_DISABLE_CALC_WMAT = 32,
    A_DISABLE_INTERPOLATE = 64,
  };

  const QnMatrixEx& getWorldMat() const { return mWmat; }
  void setWorldMat(const QnMatrixEx& mat) { mWmat = mat; }
  QnVector3 getWorldPos() const { return mWmat.pos(); }
  QnMatrixEx getLocalMat() const { return QnMatrixEx(mQuat, mTrans); }
  void setLocalMat(const QnMatrixEx& mat);

  const QnQuaternion& getQuat() const { return mQuat; }
  const QnVector3& getScale() const { return mScale; }
  const QnVector3& getPos() const { return mTrans; }
  const QnVector3& getOffset() const { return mOffset; }
  void setOffset(const QnVector3& offset) { mOffset = offset; }
  float getLength() const { return mLength; }
  void setLength(float length) { mLength = length; }
  uint8_t getNo() const { return mNo; }
  void setNo(uint8_t no) { mNo = no; }
  uint8_t getParentIndex() const { return mParentIndex; }
  void setParentIndex(uint8_t index) { mParentIndex = index; }
  uModel_Joint* getParentJoint() const;
  uModel* getModel() const { return mpModel; }
  bool isPreUpdate() const { return mPreUpdate; }
  void setPreUpdate(bool update) { mPreUpdate = update; }

  uModel_Constraint* getConstraint() const { return mpConstraint; }
  void setConstraint(uModel_Constraint* pc);
  uint32_t getConstraintNum() const;

  // A joint takes its pose from the mesh and its constraints alone: these change nothing.
  void setQuat(const QnQuaternion&) {}
  void setScale(const QnVector3&) {}
  void setPos(const QnVector3&) {}
  void setWorldPos(const QnVector3&) {}
  void inverseCalcLMat(uModel*, bool) {}

 private:
  friend class uModel;

  uModel_Constraint* mpConstraint = nullptr;
  float mLength = 0;
  uint32_t mDepth = 0;  // links up to a joint without parent
  QnMatrixEx mWmat;
  QnVector3 mOffset;  // the bone's local pose when the joint was built
  QnVector3 mTrans;
  QnQuaternion mQuat;
  QnVector3 mScale{1, 1, 1};
  uint8_t mParentIndex = 255;
  uint8_t mNo = 255;
  bool mPreUpdate = false;  // it has a constraint, or a descendant has
  uint16_t BoneNo = 0;
  uModel* mpModel = nullptr;
};

// The bones of one skinned mesh as a flat list of joints. Each frame the poses are gathered from the mesh, the
// constraints move their joints, and those joints are written back.
class uModel : public uCoord {
 public:
  static constexpr uint8_t JOINT_NULL = 255;  // no joint, as an index and as a number
  static constexpr int MAX_JOINT = 256;
  static constexpr int MAX_MOTIONLIST = 16;
  static constexpr std::string_view NullBoneName = "null";

  enum MODEL_STATUS : uint32_t { S_JOINT_READY = 1 };
  enum UPDATE_WORLD_MATRIX_MODE : uint32_t {
    UPDWM_DEFAULT = 0,
    UPDWM_PRE_UPDATE = 1,
    UPDWM_DISABLE_CONSTRAINT = 2,
    UPDWM_null_MATRIX = 4,
    UPDWM_ENABLE_SCALE = 0,
  };
  using Motion = uModel_Motion;
  using Constraint = uModel_Constraint;
  using Joint = uModel_Joint;

  uModel();
  ~uModel() override;

  // One frame on one thread: gather, constrain, write back.
  void move() override;
  virtual void updateWorldMatrix();
  void updateJointWorldMatrix(std::span<const uint8_t> jointTable);  // for these joints, in this order
  // The same in three steps: the first and last on the main thread, the middle one on any.
  void readPoses();
  void runConstraints();
  void writePoses();
  // Whether the last gather found a mesh to read.
  bool hasReadPoses() const { return mUpdate; }

  // Builds the joints from the bones named "_j" and a number. A mesh without any changes nothing; none empties the
  // model.
  virtual void setModel(SkinnedMesh* pmod);
  SkinnedMesh* getMesh() const { return mpModel; }

  virtual const QnMatrixEx& getWorldMatrix(int parent_no) const;
  uint32_t getJointNum() const { return static_cast<uint32_t>(mJoint.size()); }
  Joint* getJointFromIndex(uint32_t index) { return index < mJoint.size() ? &mJoint[index] : nullptr; }
  uint8_t getJointIndexFromNo(uint32_t no) const { return mJointTable[no & 0xFF]; }
  Joint* getJointFromNo(uint32_t no) { return getJointFromIndex(getJointIndexFromNo(no)); }
  const Joint* getJointFromNo(uint32_t no) const { return const_cast<uModel*>(this)->getJointFromNo(no); }

  void setEnableConstraint(bool enable);
  bool isEnableConstraint() const { return mMotionCalcFlag & Motion::A_MODE_CONSTRAINT; }
  // A joint's world matrix from its own local pose and its parent's.
  void calcWMat(Joint& joint) const;

 private:
  friend class uModel_Joint;

  void setPreUpdate(Joint& joint);
  // The bone of a joint to be built.
  struct JointSource {
    int bone;
    bool isSpecial = false;  // stands for a bone that is no joint
    uint8_t parent = JOINT_NULL;
  };
  static std::vector<JointSource> buildJoint(const std::vector<SkinnedMesh::Bone>& bones);
  void dropJoints();
  void calcJointDepth();
  void sortJointByDepth();
  void readPoses(std::span<const uint8_t> jointTable);
  void writeBack(const Joint& joint);

  std::vector<Joint> mJoint;
  std::array<uint8_t, 256> mJointTable;   // joint number to index
  std::vector<uint8_t> mJointDepthTable;  // joint indices, parents first
  uint32_t mMotionCalcFlag = 0;
  SkinnedMesh* mpModel = nullptr;
  bool mUpdate = false;
};

}  // namespace Quarn
