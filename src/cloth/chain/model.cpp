#include "cloth/chain/model.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "cloth/chain/constraint.h"

namespace Quarn {
namespace {

constexpr std::string_view JointPrefix = "_j";
constexpr float Unit = 10;

QnVector3 toLibrary(const QnVector3& p) { return {-Unit * p.x, Unit * p.y, Unit * p.z}; }
QnVector3 toEngine(const QnVector3& p) { return {-0.1f * p.x, 0.1f * p.y, 0.1f * p.z}; }
QnQuaternion mirrored(const QnQuaternion& q) { return {q.x, -q.y, -q.z, q.w}; }

QnMatrixEx frameOf(const SkinnedMesh::Pose& pose) {
  return QnMatrixEx(mirrored(pose.rotation), toLibrary(pose.position));
}

bool isJointName(std::string_view name) { return name.starts_with(JointPrefix); }

// The number behind the prefix, or JOINT_NULL.
uint8_t numberOf(std::string_view name) {
  const std::string_view digits = name.substr(JointPrefix.size());
  uint8_t number = uModel::JOINT_NULL;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return error == std::errc() && end == digits.data() + digits.size() ? number : uModel::JOINT_NULL;
}

}  // namespace

uModel_Joint* uModel_Joint::getParentJoint() const {
  return mpModel ? mpModel->getJointFromIndex(mParentIndex) : nullptr;
}

void uModel_Joint::setLocalMat(const QnMatrixEx& mat) {
  mQuat.setRotationMatrix(mat);
  mTrans = mat.pos();
}

void uModel_Joint::setConstraint(uModel_Constraint* pc) {
  mpConstraint = pc;
  if (!mpModel || !mpModel->isEnabled()) return;
  mpModel->setEnableConstraint(true);
  mpModel->setPreUpdate(*this);
}

uint32_t uModel_Joint::getConstraintNum() const {
  uint32_t num = 0;
  for (const uModel_Constraint* cns = mpConstraint; cns; cns = cns->getNextConstraint()) ++num;
  return num;
}

uModel::uModel() { mJointTable.fill(JOINT_NULL); }
uModel::~uModel() { dropJoints(); }

void uModel::move() {
  cUnit::move();
  if (isMove()) updateWorldMatrix();
}

void uModel::updateWorldMatrix() { updateJointWorldMatrix(mJointDepthTable); }

void uModel::updateJointWorldMatrix(std::span<const uint8_t> jointTable) {
  if (!mpModel) return;
  readPoses(jointTable);
  for (const uint8_t index : jointTable) {
    Joint& joint = mJoint[index];
    if (!joint.mpConstraint) continue;
    joint.mpConstraint->adjust(joint, *this);
    writeBack(joint);
  }
}

void uModel::readPoses() {
  cUnit::move();
  mUpdate = mpModel && isMove();
  if (mUpdate) readPoses(mJointDepthTable);
}

void uModel::readPoses(std::span<const uint8_t> jointTable) {
  mWmat = frameOf(mpModel->getWorldPose(0));
  for (const uint8_t index : jointTable) mJoint[index].mWmat = frameOf(mpModel->getWorldPose(mJoint[index].BoneNo));
}

void uModel::runConstraints() {
  if (!mUpdate) return;
  for (const uint8_t index : mJointDepthTable) {
    Joint& joint = mJoint[index];
    if (joint.mpConstraint) joint.mpConstraint->adjust(joint, *this);
  }
}

void uModel::writePoses() {
  if (!mUpdate) return;
  for (const uint8_t index : mJointDepthTable) {
    if (mJoint[index].mpConstraint) writeBack(mJoint[index]);
  }
}

void uModel::writeBack(const Joint& joint) {
  QnQuaternion rotation;
  rotation.setRotationMatrix(joint.mWmat);
  mpModel->setWorldPose(joint.BoneNo, {toEngine(joint.getWorldPos()), mirrored(rotation)});
}

void uModel::setModel(SkinnedMesh* pmod) {
  if (pmod == mpModel) return;
  if (!pmod) {
    dropJoints();
    mpModel = nullptr;
    return;
  }
  const std::vector<SkinnedMesh::Bone> bones = pmod->getBones();
  const std::vector<JointSource> sources = buildJoint(bones);
  if (sources.empty()) return;
  dropJoints();
  mpModel = pmod;
  mJoint.resize(sources.size());
  const std::string root = pmod->getRootBoneName();
  for (size_t j = 0; j < sources.size(); ++j) {
    const SkinnedMesh::Bone& bone = bones[sources[j].bone];
    Joint& joint = mJoint[j];
    joint.mpModel = this;
    joint.BoneNo = static_cast<uint16_t>(sources[j].bone);
    if (!sources[j].isSpecial) {
      joint.mNo = bone.name == root ? 0 : numberOf(bone.name);
      joint.mParentIndex = sources[j].parent;
    }
    joint.mOffset = joint.mTrans = toLibrary(bone.local.position);
    joint.mQuat = mirrored(bone.local.rotation);
    joint.mLength = joint.mParentIndex != JOINT_NULL ? joint.mOffset.length() : 0;
    if (joint.mNo != JOINT_NULL) mJointTable[joint.mNo] = static_cast<uint8_t>(j);
  }
  calcJointDepth();
  readPoses(mJointDepthTable);
}

// The joint bones in the order of the list, then a special joint for every parent that is none itself. A parent further
// down the list than its child is not seen.
std::vector<uModel::JointSource> uModel::buildJoint(const std::vector<SkinnedMesh::Bone>& bones) {
  std::vector<JointSource> sources;
  for (int i = 0; i < static_cast<int>(bones.size()) && sources.size() < JOINT_NULL; ++i) {
    if (bones[i].parent == SkinnedMesh::Bone::None || !isJointName(bones[i].name)) continue;
    const auto parent = std::find_if(sources.begin(), sources.end(),
                                     [&](const JointSource& source) { return source.bone == bones[i].parent; });
    const auto index = parent == sources.end() ? JOINT_NULL : static_cast<uint8_t>(parent - sources.begin());
    sources.push_back({.bone = i, .parent = index});
  }
  for (size_t j = 0; j < sources.size() && sources.size() < JOINT_NULL; ++j) {
    const SkinnedMesh::Bone& bone = bones[sources[j].bone];
    if (bone.parent < 0 || bone.parentName == NullBoneName || isJointName(bone.parentName)) continue;
    if (!sources[j].isSpecial) sources[j].parent = static_cast<uint8_t>(sources.size());
    sources.push_back({.bone = bone.parent, .isSpecial = true});
  }
  return sources;
}

void uModel::dropJoints() {
  for (Joint& joint : mJoint) {
    while (joint.mpConstraint) {
      uConstraint* cns = joint.mpConstraint->getUConstraint();
      if (!cns || !cns->removeConstraint()) joint.mpConstraint = nullptr;
    }
  }
  mJoint.clear();
  mJointDepthTable.clear();
  mJointTable.fill(JOINT_NULL);
}

void uModel::calcJointDepth() {
  for (Joint& joint : mJoint) {
    joint.mDepth = 0;
    joint.mPreUpdate = false;
    for (const Joint* parent = joint.getParentJoint(); parent; parent = parent->getParentJoint()) ++joint.mDepth;
  }
  for (Joint& joint : mJoint) {
    if (joint.mpConstraint) setPreUpdate(joint);
  }
  sortJointByDepth();
}

void uModel::setPreUpdate(Joint& joint) {
  for (Joint* at = &joint; at && at->mpModel == this; at = at->getParentJoint()) at->mPreUpdate = true;
}

// Joints of one depth may change places here; the order that this gives is the one to keep.
void uModel::sortJointByDepth() {
  mJointDepthTable.resize(mJoint.size());
  for (size_t i = 0; i < mJoint.size(); ++i) mJointDepthTable[i] = static_cast<uint8_t>(i);
  for (size_t i = 0; i + 1 < mJoint.size(); ++i) {
    for (size_t a = i + 1; a < mJoint.size(); ++a) {
      uint8_t &first = mJointDepthTable[i], &other = mJointDepthTable[a];
      if (mJoint[other].mDepth < mJoint[first].mDepth) std::swap(first, other);
    }
  }
}

const QnMatrixEx& uModel::getWorldMatrix(int parent_no) const {
  const Joint* joint = parent_no >= 0 ? getJointFromNo(static_cast<uint32_t>(parent_no)) : nullptr;
  return joint ? joint->mWmat : mWmat;
}

void uModel::setEnableConstraint(bool enable) {
  constexpr uint32_t bit = Motion::A_MODE_CONSTRAINT;
  mMotionCalcFlag = enable ? mMotionCalcFlag | bit : mMotionCalcFlag & ~bit;
}

void uModel::calcWMat(Joint& joint) const {
  QnMatrixEx local = joint.getLocalMat();
  local.m[0] *= joint.mScale.x;
  local.m[1] *= joint.mScale.y;
  local.m[2] *= joint.mScale.z;
  const Joint* parent = joint.getParentJoint();
  joint.mWmat = local * (parent ? parent->mWmat : mWmat);
}

}  // namespace Quarn
