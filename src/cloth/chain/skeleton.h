#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "cloth/chain/motion_flags.h"
#include "cloth/chain/runnable.h"
#include "cloth/chain/skinned_mesh.h"
#include "cloth/math/matrix.h"
#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace cloth {

class Constraint;
class Skeleton;
class Joint;

// Something that runs and has a place in the world. The physics counts in decimeters, and its x axis is opposite to the
// engine's.
class Placed : public Runnable {
 public:
  enum RotationOrder : uint16_t { ORDER_XYZ, ORDER_XZY, ORDER_YXZ, ORDER_YZX, ORDER_ZXY, ORDER_ZYX };
  enum ParentFlag : uint16_t { PARENT_AXIS, PARENT_ANGLE, PARENT_SCALE, PARENT_ALL };

  virtual const Matrix& GetWorldMatrix() const { return _worldMatrix; }
  const Vector3& GetScale() const { return _scale; }
  Placed* GetParent() const { return nullptr; }

 protected:
  int _parentNumber = -1;
  uint16_t _rotationOrder = ORDER_ZXY;
  uint16_t _parentFlags = PARENT_ALL;
  Vector3 _position;
  Quaternion _rotation = Quaternion::Identity;
  Vector3 _scale{1, 1, 1};
  Matrix _localMatrix;
  Matrix _worldMatrix;
};

// Something that can hang on a joint and move it. Those of one joint form a list, whose head the joint holds.
class JointMover {
 public:
  virtual ~JointMover() = default;
  virtual void MoveJoint(Joint& /*joint*/, Skeleton& /*skeleton*/) {}
  virtual uint32_t GetSourceJointCount() const { return 0; }
  virtual Joint* GetSourceJoint(uint32_t /*index*/) const { return nullptr; }
  virtual Constraint* GetConstraint() const { return nullptr; }
  virtual JointMover* GetNext() const { return nullptr; }
  virtual JointMover* GetPrevious() const { return nullptr; }
};

class Joint {
 public:
  enum JointFlag : uint32_t {  // not used
    NO_MOTION = 1,
    CORRECTS_REACH = 2,
    STARTS_REACH = 4,
    INVERSE_ROTATION = 8,
    MOVES_SKIN = 16,
    KEEPS_WORLD_MATRIX = 32,
    NO_INTERPOLATION = 64,
  };

  const Matrix& GetWorldMatrix() const { return _worldMatrix; }
  void SetWorldMatrix(const Matrix& matrix) { _worldMatrix = matrix; }
  Vector3 GetWorldPosition() const { return _worldMatrix.Position(); }
  Matrix GetLocalMatrix() const { return Matrix(_rotation, _position); }
  void SetLocalMatrix(const Matrix& matrix);

  const Quaternion& GetRotation() const { return _rotation; }
  const Vector3& GetScale() const { return _scale; }
  const Vector3& GetPosition() const { return _position; }
  const Vector3& GetRestPosition() const { return _restPosition; }
  void SetRestPosition(const Vector3& position) { _restPosition = position; }
  float GetLength() const { return _length; }
  void SetLength(float length) { _length = length; }
  uint8_t GetNumber() const { return _number; }
  void SetNumber(uint8_t number) { _number = number; }
  uint8_t GetParentIndex() const { return _parentIndex; }
  void SetParentIndex(uint8_t index) { _parentIndex = index; }
  Joint* GetParentJoint() const;
  Skeleton* GetSkeleton() const { return _skeleton; }
  // Whether this joint, or one below it, has a constraint.
  bool LeadsToMover() const { return _leadsToMover; }
  void SetLeadsToMover(bool leads) { _leadsToMover = leads; }

  JointMover* GetMover() const { return _mover; }
  void SetMover(JointMover* mover);
  uint32_t GetMoverCount() const;

  // These do nothing, as a joint takes its pose only from the mesh and its constraints.
  void SetRotation(const Quaternion&) {}
  void SetScale(const Vector3&) {}
  void SetPosition(const Vector3&) {}
  void SetWorldPosition(const Vector3&) {}
  void SetLocalFromWorld(Skeleton*, bool) {}

 private:
  friend class Skeleton;

  JointMover* _mover = nullptr;
  float _length = 0;
  uint32_t _depth = 0;  // how many joints are above it
  Matrix _worldMatrix;
  Vector3 _restPosition;  // the bone's local pose when the joint was built
  Vector3 _position;
  Quaternion _rotation;
  Vector3 _scale{1, 1, 1};
  uint8_t _parentIndex = 255;
  uint8_t _number = 255;
  bool _leadsToMover = false;
  uint16_t _bone = 0;  // place in the mesh's list of bones
  Skeleton* _skeleton = nullptr;
};

// The bones of one skinned mesh as a flat list of joints. Each frame the poses are read from the mesh, the constraints
// move their joints, and those joints are written back.
class Skeleton : public Placed {
 public:
  static constexpr uint8_t NoJoint = 255;  // as an index and as a number
  static constexpr int MaxJoints = 256;
  static constexpr int MaxMotions = 16;
  static constexpr std::string_view NullBoneName = "null";  // a joint below it has no parent

  enum Status : uint32_t { JOINTS_ARE_READY = 1 };  // not used, nor is the next one
  enum UpdateMode : uint32_t {
    UPDATE_ALL = 0,
    UPDATE_BEFORE = 1,
    UPDATE_WITHOUT_CONSTRAINTS = 2,
    UPDATE_ROOT = 4,
    UPDATE_SCALE = 0,
  };

  Skeleton();
  ~Skeleton() override;

  // One frame on one thread: reads the poses, runs the constraints and writes back, joint by joint.
  void Update() override;
  virtual void MoveJoints();
  void MoveJointsInOrder(std::span<const uint8_t> order);  // only these, by index
  // The same in three steps: the first and last on the main thread, the middle one on any.
  void ReadPoses();
  void RunConstraints();
  void WritePoses();
  // Whether the last ReadPoses found a mesh.
  bool HasReadPoses() const { return _hasReadPoses; }

  // Builds the joints from the bones named "_j" and a number. A mesh without such bones changes nothing; null takes the
  // joints away.
  virtual void SetMesh(SkinnedMesh* mesh);
  SkinnedMesh* GetMesh() const { return _mesh; }

  // The matrix of the joint with this number, or of the skeleton itself if there is none.
  virtual const Matrix& GetWorldMatrixOf(int number) const;
  uint32_t GetJointCount() const { return static_cast<uint32_t>(_joints.size()); }
  Joint* GetJointAt(uint32_t index) { return index < _joints.size() ? &_joints[index] : nullptr; }
  uint8_t GetJointIndex(uint32_t number) const { return _indexByNumber[number & 0xFF]; }
  Joint* GetJoint(uint32_t number) { return GetJointAt(GetJointIndex(number)); }
  const Joint* GetJoint(uint32_t number) const { return const_cast<Skeleton*>(this)->GetJoint(number); }

  void SetConstraintsEnabled(bool enable);
  bool AreConstraintsEnabled() const { return _motionFlags & MotionFlags::RUNS_CONSTRAINTS; }
  // A joint's world matrix from its own local pose and its parent's.
  void UpdateWorldMatrixOf(Joint& joint) const;

 private:
  friend class Joint;

  void MarkWayTo(Joint& joint);
  // The bone of a joint to be built.
  struct JointSource {
    int bone;
    bool isSpecial = false;  // stands for a bone that is not a joint
    uint8_t parent = NoJoint;
  };
  static std::vector<JointSource> FindJoints(const std::vector<SkinnedMesh::Bone>& bones);
  void DropJoints();
  void MeasureDepths();
  void SortByDepth();
  void ReadPoses(std::span<const uint8_t> order);
  void WriteBack(const Joint& joint);

  std::vector<Joint> _joints;
  std::array<uint8_t, 256> _indexByNumber;
  std::vector<uint8_t> _parentsFirst;  // joint indices
  uint32_t _motionFlags = 0;
  SkinnedMesh* _mesh = nullptr;
  bool _hasReadPoses = false;
};

}  // namespace cloth
