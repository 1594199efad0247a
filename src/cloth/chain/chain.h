#pragma once

#include <bitset>
#include <span>

#include "cloth/chain/chain_node.h"

namespace cloth {

// Node 0 is its root.
class ChainSolver::Chain final : public GroupedConstraint::GroupOf<ChainNode> {
 public:
  static constexpr uint32_t CollisionFlags = 0xFF;
  static constexpr uint32_t ForceFlags = 0xFFFF00;
  enum CollisionFlag : uint32_t {
    COLLIDES_WITH_ITSELF = 0x1,
    COLLIDES_WITH_CHAINS = 0x2,  // with the other chains that have this flag
    COLLIDES_WITH_MODEL = 0x4,
    COLLIDES_WITH_GROUND = 0x8,
    COLLIDES_WITH_COLLIDERS = 0x10,  // not used, nor are the next two
    IS_A_COLLIDER = 0x20,
    TRAVERSES_SCENE = 0x40,
  };
  enum Flag : uint32_t {
    LIMITS_ANGLES = 0x100,
    HAS_SPRINGS = 0x200,
    INELASTIC = 0x400,
    NO_FORCES = 0x800,
    ONLY_OUTER_NODE_YIELDS = 0x1000,
    LIMITS_SPEED = 0x2000,
    MIRRORED_ROOT = 0x4000,
    REACTS = 0x8000,  // not used
    SPRINGS_TO_POSE = 0x10000,
    STRETCHES_FROM_TIP = 0x20000,  // otherwise from the root
    MAY_SHRINK = 0x40000,          // two neighbors may be closer than at rest
  };
  enum Axis : uint32_t { AXIS_NONE, AXIS_X, AXIS_Y, AXIS_Z };

  explicit Chain(ChainSolver& solver) : GroupOf(solver), _solver(solver) {}

  void MoveJoint(uint32_t index, Joint& joint, Skeleton& skeleton) override;
  uint32_t GetSourceJointCount(uint32_t index) const override { return index == 0 ? _solver.GetSourceJointCount() : 0; }
  void Attached() override;
  void AllAttached() override { _solver.AllAttached(); }
  void ResetNodes();

  // Passes of a step, in the order in which they run. ChainBundle has the others.
  void MeasureRootShift();
  void PrepareNodes();
  void SolveStretch();
  void SolveSelfCollisions();
  void SolveModelCollisions();
  void SolveGroundCollisions();
  void SolveChainCollisions(Chain& other);

  void AddForce(const Vector3& force, uint32_t index) { _nodes[index].AddForce(force); }
  void Shift(const Vector3& way);
  float GetChainLength() const;

  void SetFlags(uint32_t flags) { _flags = flags; }
  uint32_t GetFlags() const { return _flags; }
  void SetForceFlags(uint32_t flags) { _flags = (_flags & ~ForceFlags) | (flags & ForceFlags); }
  uint32_t GetForceFlags() const { return _flags & ForceFlags; }
  void SetCollisionFlags(uint32_t flags) { _flags = (_flags & ~CollisionFlags) | (flags & CollisionFlags); }
  uint32_t GetCollisionFlags() const { return _flags & CollisionFlags; }
  float GetSubStepTime() const { return _solver._subStepTime; }
  float GetStepTime() const { return _solver._stepTime; }
  float GetScale() const { return _solver._scale; }
  bool IsScaled() const { return _solver._isScaled; }
  bool IsScaledUnevenly() const { return _solver._isScaledUnevenly; }
  bool NeedsUnevenScale() const { return _solver._isScaledUnevenly && _solver.Has(ChainSolver::SUPPORTS_UNEVEN_SCALE); }
  bool MeasuresJoints() const { return _solver.Has(ChainSolver::MEASURES_JOINTS); }

 protected:
  void CreateNode(uint32_t index) override;

 private:
  friend class ChainSolver;
  friend class ChainBundle;
  friend class ChainNode;

  bool Has(uint32_t flag) const { return _flags & flag; }
  Joint* GetJointOf(const ChainNode& node) const { return GetSkeleton()->GetJoint(node.GetJointNumber()); }
  void Bind(const ChainResource::Chain& settings, std::span<const ChainResource::Node> nodes);
  float MeasureSegment(uint32_t i, const Joint& joint) const;
  void FindSprings();
  void MarkAnimated();
  void AddSourceJoints(std::bitset<Skeleton::MaxJoints>& sources) const;
  const Matrix& GetParentFrame(const Joint& joint) const;
  void CarryOver(const Matrix& before, const Matrix& turn, const Matrix& after);
  void FollowCarrier();
  Matrix UpdateRoot();
  float GetStretch(uint32_t index, const Joint& joint) const;
  Matrix GetBlended(uint32_t index, const Joint& joint) const;

  // Collisions of a node, or of the capsule between it and the next, with other nodes or a collider; and the pushes
  // that result.
  void PushSpheresApart(ChainNode& node, Chain& other, uint32_t startIndex);
  void PushCapsulesApart(uint32_t index, Chain& other, uint32_t startIndex);
  void PushSphereOut(uint32_t index, const Sphere& sphere, const PlacedCollider& collider);
  void PushCapsuleOut(uint32_t index, const Capsule& capsule, const PlacedCollider& collider);
  void Push(ChainNode& node, const Vector3& way);
  void PushWithFriction(ChainNode& node, const Vector3& way);
  void PushEnds(ChainNode& node0, ChainNode& node1, float squaredRadius, const Vector3& way,
                const Vector3& contactPoint);
  void PushEndsWithFriction(ChainNode& node0, ChainNode& node1, float squaredRadius, const Vector3& way,
                            const Vector3& contactPoint);
  void SolveFriction(const Vector3& position, Vector3& oldPosition, const Vector3& push) const;

  ChainSolver& _solver;
  uint32_t _flags = 0;
  uint32_t _collisionAttributes = 0xFFFFFFFF;  // these three are kept for the resource; no pass reads them
  uint32_t _collisionGroup = 1;
  uint32_t _collisionType = 1;
  Vector3 _gravity{0, -980, 0};
  float _damping = 0.02f;
  float _inertia = 1;  // how much the free nodes resist the movement of their root
  float _spring = 0.015f;
  float _wind = 1;
  float _friction = 0;
  float _rebound = 0.1f;  // the share of an angle limit's push that stays as speed
  float _maxSpeed = 100;  // largest speed, with LIMITS_SPEED
  Matrix _rootMatrix = Matrix::Identity;
  Vector4 _rootShift = Vector4::Identity;  // since the last sub-step; joints add it while w is 0
  bool _hasFoundSprings = false;
};

}  // namespace cloth
