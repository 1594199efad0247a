#pragma once

#include <memory>

#include "cloth/chain/resource.h"
#include "cloth/chain/skeleton.h"

namespace cloth {

// Something that moves a joint of a skeleton. Of the constraints of one joint, those with lower priority numbers run
// first.
class Constraint : public Runnable {
 public:
  enum Direction : uint32_t { X, Y, Z, MINUS_X, MINUS_Y, MINUS_Z };  // not used, nor is the next one
  enum AxisFlag : uint32_t {
    ALONG_X = 1,
    ALONG_Y = 2,
    ALONG_Z = 3,
    WHICH_AXIS = 3,  // the bits that tell the axis
    BACKWARDS = 4,
    AGAINST_X = ALONG_X | BACKWARDS,
    AGAINST_Y = ALONG_Y | BACKWARDS,
    AGAINST_Z = ALONG_Z | BACKWARDS,
  };
  static constexpr uint32_t DefaultPriority = ConstraintResource::DefaultPriority;

  // The joint holds this while the constraint is its first. It runs the whole list.
  class ListHead : public JointMover {
   public:
    explicit ListHead(Constraint& owner) : _owner(owner) {}
    void MoveJoint(Joint& joint, Skeleton& skeleton) override;
    uint32_t GetSourceJointCount() const override { return _owner.GetSourceJointCount(); }
    Joint* GetSourceJoint(uint32_t index) const override { return _owner.GetSourceJoint(index); }
    Constraint* GetConstraint() const override { return &_owner; }
    JointMover* GetNext() const override;
    JointMover* GetPrevious() const override;

   private:
    Constraint& _owner;
  };

  ~Constraint() override { DetachFromJoint(); }

  void Update() override {}  // the run state of a constraint never changes by itself
  virtual void SetActive(bool isActive) { _isActive = isActive; }
  virtual uint32_t GetSourceJointCount() const { return 0; }
  virtual Joint* GetSourceJoint(uint32_t /*index*/) const { return nullptr; }
  virtual void SetPriority(uint32_t priority);
  // The work of one frame on one joint.
  virtual void MoveJoint(Joint& /*joint*/, Skeleton& /*skeleton*/) {}
  // Attaches to the skeleton's joints, or detaches from them. The derived constraint knows which joints.
  virtual void Attach() {}
  virtual void Detach() {}
  virtual bool SetResource(std::shared_ptr<const Resource> resource);
  virtual std::shared_ptr<const Resource> GetResource() const { return nullptr; }
  virtual Skeleton* GetSkeleton() const { return _skeleton; }
  virtual void SetSkeleton(Skeleton* skeleton);
  virtual void AttachTo(Skeleton* skeleton);  // sets the skeleton and attaches
  virtual void JointsChanged(Joint* /*joints*/, uint32_t /*count*/) {}

  // Attaches to one joint, after leaving any other. If it returns false, the constraint is detached.
  bool AttachToJoint(Skeleton* skeleton, uint32_t jointNumber);
  bool AttachToJoint(Joint* joint);
  bool DetachFromJoint();
  void SortByPriority();
  // Frames from two directions. These are not computed: each function only clears the matrix.
  static void SetFrameXY(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrameXZ(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrameYX(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrameYZ(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrameZX(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrameZY(Matrix& matrix, const auto&...) { matrix = {}; }
  static void SetFrame(Matrix& matrix, const auto&...) { matrix = {}; }
  static bool IsJointNumber(const Skeleton* skeleton, uint32_t jointNumber);

  uint32_t GetId() const { return _id; }
  uint32_t GetPriority() const { return _priority; }
  int GetPlace() const { return _place; }  // in the joint's list; -1 without a joint
  Joint* GetJoint() const { return _joint; }
  bool IsActive() const { return _isActive; }
  // Nothing moves the weight to its target: SetWeight sets both.
  void SetTargetWeight(float weight, float speed) {
    _targetWeight = weight;
    _weightSpeed = speed;
  }
  float GetTargetWeight() const { return _targetWeight; }
  float GetWeightSpeed() const { return _weightSpeed; }
  // How much of the constraint's pose a joint takes: 0 leaves it as it is, 1 takes all.
  void SetWeight(float weight) { _targetWeight = _weight = weight; }
  float GetWeight() const { return _weight; }
  void SetIgnoresRate(bool ignores) { _ignoresRate = ignores; }

 protected:
  uint32_t _priority = DefaultPriority;
  uint32_t _id = 0;

 private:
  void Link(Constraint* previous, int place);

  ListHead _listHead{*this};
  Constraint* _previous = nullptr;
  Constraint* _next = nullptr;
  Joint* _joint = nullptr;
  int _place = -1;
  Skeleton* _skeleton = nullptr;
  float _weight = 1;
  float _weightSpeed = 0.02f;
  float _targetWeight = 1;
  bool _ignoresRate = false;
  bool _isActive = true;
};

}  // namespace cloth
