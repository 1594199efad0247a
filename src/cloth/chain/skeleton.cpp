#include "cloth/chain/skeleton.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "cloth/chain/constraint.h"

namespace cloth {
namespace {

constexpr std::string_view JointPrefix = "_j";
constexpr float UnitsPerMeter = 10;

Vector3 ToPhysics(const Vector3& p) { return {-UnitsPerMeter * p.x, UnitsPerMeter * p.y, UnitsPerMeter * p.z}; }
Vector3 ToEngine(const Vector3& p) { return {-0.1f * p.x, 0.1f * p.y, 0.1f * p.z}; }
Quaternion Mirrored(const Quaternion& q) { return {q.x, -q.y, -q.z, q.w}; }

Matrix FrameOf(const SkinnedMesh::Pose& pose) { return Matrix(Mirrored(pose.rotation), ToPhysics(pose.position)); }

bool IsJointName(std::string_view name) { return name.starts_with(JointPrefix); }

// The number behind the prefix, or NoJoint.
uint8_t NumberOf(std::string_view name) {
  const std::string_view digits = name.substr(JointPrefix.size());
  uint8_t number = Skeleton::NoJoint;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return error == std::errc() && end == digits.data() + digits.size() ? number : Skeleton::NoJoint;
}

}  // namespace

Joint* Joint::GetParentJoint() const { return _skeleton ? _skeleton->GetJointAt(_parentIndex) : nullptr; }

void Joint::SetLocalMatrix(const Matrix& matrix) {
  _rotation.SetFromMatrix(matrix);
  _position = matrix.Position();
}

void Joint::SetMover(JointMover* mover) {
  _mover = mover;
  if (!_skeleton || !_skeleton->IsEnabled()) return;
  _skeleton->SetConstraintsEnabled(true);
  _skeleton->MarkWayTo(*this);
}

uint32_t Joint::GetMoverCount() const {
  uint32_t count = 0;
  for (const JointMover* mover = _mover; mover; mover = mover->GetNext()) ++count;
  return count;
}

Skeleton::Skeleton() { _indexByNumber.fill(NoJoint); }
Skeleton::~Skeleton() { DropJoints(); }

void Skeleton::Update() {
  Runnable::Update();
  if (IsRunning()) MoveJoints();
}

void Skeleton::MoveJoints() { MoveJointsInOrder(_parentsFirst); }

void Skeleton::MoveJointsInOrder(std::span<const uint8_t> order) {
  if (!_mesh) return;
  ReadPoses(order);
  for (const uint8_t index : order) {
    Joint& joint = _joints[index];
    if (!joint._mover) continue;
    joint._mover->MoveJoint(joint, *this);
    WriteBack(joint);
  }
}

void Skeleton::ReadPoses() {
  Runnable::Update();
  _hasReadPoses = _mesh && IsRunning();
  if (_hasReadPoses) ReadPoses(_parentsFirst);
}

void Skeleton::ReadPoses(std::span<const uint8_t> order) {
  _worldMatrix = FrameOf(_mesh->GetWorldPose(0));
  for (const uint8_t index : order) _joints[index]._worldMatrix = FrameOf(_mesh->GetWorldPose(_joints[index]._bone));
}

void Skeleton::RunConstraints() {
  if (!_hasReadPoses) return;
  for (const uint8_t index : _parentsFirst) {
    Joint& joint = _joints[index];
    if (joint._mover) joint._mover->MoveJoint(joint, *this);
  }
}

void Skeleton::WritePoses() {
  if (!_hasReadPoses) return;
  for (const uint8_t index : _parentsFirst) {
    if (_joints[index]._mover) WriteBack(_joints[index]);
  }
}

void Skeleton::WriteBack(const Joint& joint) {
  Quaternion rotation;
  rotation.SetFromMatrix(joint._worldMatrix);
  _mesh->SetWorldPose(joint._bone, {ToEngine(joint.GetWorldPosition()), Mirrored(rotation)});
}

void Skeleton::SetMesh(SkinnedMesh* mesh) {
  if (mesh == _mesh) return;
  if (!mesh) {
    DropJoints();
    _mesh = nullptr;
    return;
  }
  const std::vector<SkinnedMesh::Bone> bones = mesh->GetBones();
  const std::vector<JointSource> sources = FindJoints(bones);
  if (sources.empty()) return;
  DropJoints();
  _mesh = mesh;
  _joints.resize(sources.size());
  const std::string root = mesh->GetRootBoneName();
  for (size_t j = 0; j < sources.size(); ++j) {
    const SkinnedMesh::Bone& bone = bones[sources[j].bone];
    Joint& joint = _joints[j];
    joint._skeleton = this;
    joint._bone = static_cast<uint16_t>(sources[j].bone);
    if (!sources[j].isSpecial) {
      joint._number = bone.name == root ? 0 : NumberOf(bone.name);
      joint._parentIndex = sources[j].parent;
    }
    joint._restPosition = joint._position = ToPhysics(bone.local.position);
    joint._rotation = Mirrored(bone.local.rotation);
    joint._length = joint._parentIndex != NoJoint ? joint._restPosition.Length() : 0;
    if (joint._number != NoJoint) _indexByNumber[joint._number] = static_cast<uint8_t>(j);
  }
  MeasureDepths();
  ReadPoses(_parentsFirst);
}

// The joint bones in the order of the list, then a special joint for every parent that is not a joint itself. A parent
// further down the list than its child is not found.
std::vector<Skeleton::JointSource> Skeleton::FindJoints(const std::vector<SkinnedMesh::Bone>& bones) {
  std::vector<JointSource> sources;
  for (int i = 0; i < static_cast<int>(bones.size()) && sources.size() < NoJoint; ++i) {
    if (bones[i].parent == SkinnedMesh::Bone::None || !IsJointName(bones[i].name)) continue;
    const auto parent = std::find_if(sources.begin(), sources.end(),
                                     [&](const JointSource& source) { return source.bone == bones[i].parent; });
    const auto index = parent == sources.end() ? NoJoint : static_cast<uint8_t>(parent - sources.begin());
    sources.push_back({.bone = i, .parent = index});
  }
  for (size_t j = 0; j < sources.size() && sources.size() < NoJoint; ++j) {
    const SkinnedMesh::Bone& bone = bones[sources[j].bone];
    if (bone.parent < 0 || bone.parentName == NullBoneName || IsJointName(bone.parentName)) continue;
    if (!sources[j].isSpecial) sources[j].parent = static_cast<uint8_t>(sources.size());
    sources.push_back({.bone = bone.parent, .isSpecial = true});
  }
  return sources;
}

void Skeleton::DropJoints() {
  for (Joint& joint : _joints) {
    while (joint._mover) {
      Constraint* constraint = joint._mover->GetConstraint();
      if (!constraint || !constraint->DetachFromJoint()) joint._mover = nullptr;
    }
  }
  _joints.clear();
  _parentsFirst.clear();
  _indexByNumber.fill(NoJoint);
}

void Skeleton::MeasureDepths() {
  for (Joint& joint : _joints) {
    joint._depth = 0;
    joint._leadsToMover = false;
    for (const Joint* parent = joint.GetParentJoint(); parent; parent = parent->GetParentJoint()) ++joint._depth;
  }
  for (Joint& joint : _joints) {
    if (joint._mover) MarkWayTo(joint);
  }
  SortByDepth();
}

void Skeleton::MarkWayTo(Joint& joint) {
  for (Joint* at = &joint; at && at->_skeleton == this; at = at->GetParentJoint()) at->_leadsToMover = true;
}

// This may swap joints of equal depth; keep the order that results.
void Skeleton::SortByDepth() {
  _parentsFirst.resize(_joints.size());
  for (size_t i = 0; i < _joints.size(); ++i) _parentsFirst[i] = static_cast<uint8_t>(i);
  for (size_t i = 0; i + 1 < _joints.size(); ++i) {
    for (size_t a = i + 1; a < _joints.size(); ++a) {
      uint8_t &first = _parentsFirst[i], &other = _parentsFirst[a];
      if (_joints[other]._depth < _joints[first]._depth) std::swap(first, other);
    }
  }
}

const Matrix& Skeleton::GetWorldMatrixOf(int number) const {
  const Joint* joint = number >= 0 ? GetJoint(static_cast<uint32_t>(number)) : nullptr;
  return joint ? joint->_worldMatrix : _worldMatrix;
}

void Skeleton::SetConstraintsEnabled(bool enable) {
  constexpr uint32_t bit = MotionFlags::RUNS_CONSTRAINTS;
  _motionFlags = enable ? _motionFlags | bit : _motionFlags & ~bit;
}

void Skeleton::UpdateWorldMatrixOf(Joint& joint) const {
  Matrix local = joint.GetLocalMatrix();
  local.rows[0] *= joint._scale.x;
  local.rows[1] *= joint._scale.y;
  local.rows[2] *= joint._scale.z;
  const Joint* parent = joint.GetParentJoint();
  joint._worldMatrix = local * (parent ? parent->_worldMatrix : _worldMatrix);
}

}  // namespace cloth
