#pragma once

#include <array>
#include <vector>

#include "cloth/chain/chain_resource.h"
#include "cloth/chain/collider_resource.h"
#include "cloth/chain/grouped_constraint.h"
#include "cloth/chain/placed_collider.h"

namespace cloth {

class ChainBundle;
class ChainConverter;

// Moves the hair and cloth of one model under gravity, damping, springs, limits and collisions.
//
// Words of this folder:
//   chain           a strand of hair or a panel of a skirt: a row of nodes, the first of which is its root
//   node            one joint of a chain, computed as a point with a mass
//   step, sub-step  moves all chains, once a frame; one of the short, equal parts of a step
//   pass            one rule applied to every node, such as the rest length; a sub-step runs several
//   collider        a sphere, capsule or box on one of the model's joints, which the nodes stay out of
//   source joint    one that the chains read and don't move
//   carrier         something that carries the whole model, such as a ship
//   bundle, lane    up to four chains that are computed side by side; one of the four
//
// A frame goes: SetFrameTime; the skeleton's constraints, where the first node that is asked steps all chains; then
// Update and LateUpdate. What lies between SetFrameTime and Update may run on any one thread, and touches only this
// solver and its skeleton.
//
// The game's chains have MEASURES_JOINTS and READS_WORLD_POSE, and models of scale 1. Passes in turns and scaled models
// work too, but are not used.
class ChainSolver final : public GroupedConstraint {
 public:
  static constexpr float DefaultStepTime = 0.016666f;
  static constexpr float LongestFrame = 0.05f;     // in seconds; a longer one counts as this
  static constexpr float ShortestFrame = 0.0001f;  // a shorter one waits, as its rounding errors would look like speed
  static constexpr uint32_t CalculationFlags = 0xFFFF;
  static constexpr uint32_t DisablingFlags = 0xFF0000;
  static constexpr uint32_t SystemFlags = 0xF0000000;
  static constexpr uint32_t MaxWinds = 5;  // not used

  enum Flag : uint32_t {
    NO_FLAGS = 0,
    PASSES_IN_TURNS = 0x1,           // see SolveSubStepInTurns
    FROZEN = 0x2,                    // no step; the joints keep the last result
    RIDES_MOVEMENT = 0x4,            // the nodes follow the carrier's movement
    RIDES_ROTATION = 0x8,            // with RIDES_MOVEMENT, they follow its rotation too
    STEPS_EVERY_FRAME = 0x10,        // at least one sub-step in every frame
    HAS_GROUND = 0x20,               // a floor at the ground level
    HAS_SCENE_WIND = 0x40,           // not used
    READS_WORLD_POSE = 0x80,         // the animated pose comes from the joints' world matrices, not their local ones
    FOLLOWS_WHILE_INACTIVE = 0x100,  // while the solver is inactive, the nodes follow the joints
    HAS_OWN_TIME_SCALE = 0x200,      // the solver's own time scale counts
    SUPPORTS_UNEVEN_SCALE = 0x400,   // for a model whose scale differs between the axes
    SUPPORTS_ROTATION = 0x800,       // not used
    MEASURES_JOINTS = 0x1000,        // lengths are measured between the joints in the world
    NO_COLLISIONS = 0x10000,
    NO_COLLIDERS = 0x20000,  // not used, nor are the next three
    NO_ANGLE_LIMIT = 0x40000,
    NO_FRICTION = 0x80000,
    NO_REBOUND = 0x100000,
    NO_STRETCH_PASS = 0x200000,
    STAYS_BETWEEN_SUB_STEPS = 0x400000,  // between sub-steps, the joints do not follow their root
    SWITCHED_OFF = 0x800000,             // the solver does nothing at all
    STEPS_IN_LATE_UPDATE = 0x10000000,   // the step runs in LateUpdate only
  };
  enum Shape : uint8_t { SHAPE_NONE, SHAPE_SPHERE, SHAPE_CAPSULE, SHAPE_ORIENTED_BOX };
  enum Hit : uint32_t {
    HIT_SELF = 1,
    HIT_OBJECT = 2,
    HIT_GROUND = 4,
    HIT_ANGLE = 8,
    HIT_SCENE = 16,
    HIT_COLLIDER = 32,
  };
  enum DebugView : uint32_t {  // not used
    SHOWS_OBJECTS = 1,
    SHOWS_SCENE = 2,
    SHOWS_ANGLES = 4,
    SHOWS_JOINTS = 8,
    SHOWS_MODEL = 16,
    SHOWS_DEPTH = 32,
    SHOWS_WIRES = 64,
    ONLY_SELECTED_CHAIN = 256,
    ONLY_SELECTED_NODE = 512,
    ONLY_SELECTED_COLLIDER = 1024,
    SHOWS_ALL = 95,
    WHAT_IS_SHOWN = 255,  // masks of the two halves
    HOW_IT_IS_SHOWN = 65280,
  };

  class ChainNode;
  class Chain;

  ChainSolver();
  ~ChainSolver() override;

  void SetFrameTime(float seconds, float timeScale) {
    _frameSeconds = seconds;
    _frameTimeScale = timeScale;
  }
  void Update() override;
  void LateUpdate() override;
  // Moves all chains. The first node of a frame calls it.
  void Step(Skeleton& skeleton);
  // Whether this frame's step is still to come.
  bool IsStepDue() const { return !_isStepDone && IsActive() && !(_flags & FROZEN); }

  // Restarts the chains from the animated pose, after one frame that shows it.
  void Restart() { _restart = RESTART_REQUESTED; }
  // Call this when the model has jumped: the next step takes the chains along without changing their shape.
  void FollowJump() { _hasJumped = true; }
  // Runs them in the next step, so that the chains come to rest unseen.
  void RunSubStepsAtOnce(uint32_t count) { _subStepsAtOnce = count; }

  // Makes the chains that a chain resource describes; any other resource counts as none. False if it made none.
  bool SetResource(std::shared_ptr<const Resource> resource) override;
  std::shared_ptr<const Resource> GetResource() const override { return _resource; }
  bool SetChainResource(std::shared_ptr<const ChainResource> resource);
  const std::shared_ptr<const ChainResource>& GetChainResource() const { return _resource; }
  void SetChains(Skeleton* skeleton, std::shared_ptr<const ChainResource> resource);
  // Shapes to collide with, on the joints of a skeleton that outlives this solver.
  void SetColliders(Skeleton* skeleton, std::shared_ptr<const ColliderResource> resource);
  void SetColliderResource(std::shared_ptr<const ColliderResource> resource) {
    _colliderResource = std::move(resource);
  }
  void SetColliderSkeleton(Skeleton* skeleton);
  const std::shared_ptr<const ColliderResource>& GetColliderResource() const { return _colliderResource; }
  Skeleton* GetColliderSkeleton() const { return _colliderSkeleton; }
  uint32_t GetColliderCount() const;
  const ChainRecords::Collider& GetCollider(uint32_t index) const { return _colliderResource->GetCollider(index); }
  void ReleaseAll();

  Chain* GetChain(uint32_t index) const;
  uint32_t GetSourceJointCount() const override { return static_cast<uint32_t>(_sourceJoints.size()); }
  Joint* GetSourceJoint(uint32_t index) const override;
  void SetActive(bool isActive) override;
  void ResetChains();
  bool MayAttach() override;
  void AllAttached() override;
  std::unique_ptr<Group> CreateGroup(uint32_t index) override;
  void Shift(const Vector3& /*offset*/) {}  // does nothing, as each chain is shifted by itself

  // Sets all flags at once: those that aren't given are cleared.
  void SetFlags(uint32_t flags) { _flags = flags; }
  uint32_t GetFlags() const { return _flags; }
  void SetGravityScale(float scaling) { _gravityScale = scaling; }
  float GetGravityScale() const { return _gravityScale; }
  void SetGlobalInertia(float value) { _globalInertia = value; }
  float GetGlobalInertia() const { return _globalInertia; }
  void SetGlobalDamping(float damping) { _globalDamping = damping; }
  float GetGlobalDamping() const { return _globalDamping; }
  void SetSpringScale(float scaling) { _springScale = scaling; }
  float GetSpringScale() const { return _springScale; }
  void SetReboundScale(float scaling) { _reboundScale = scaling; }
  float GetReboundScale() const { return _reboundScale; }
  void SetTimeScale(float scale) { _timeScale = scale; }
  float GetTimeScale() const { return _timeScale; }
  void SetGroundLevel(float level) { _groundLevel = level; }
  float GetGroundLevel() const { return _groundLevel; }
  // The carrier must outlive this solver.
  void SetCarrier(Skeleton* skeleton);
  Skeleton* GetCarrier() const { return _carrier; }
  bool IsScaled() const { return _isScaled; }
  bool IsScaledUnevenly() const { return _isScaledUnevenly; }
  float GetScale() const { return _scale; }

  // The shape of a collider in the world.
  Sphere GetSphere(const ChainRecords::Collider& collider) const;
  Capsule GetCapsule(const ChainRecords::Collider& collider) const;
  OrientedBox GetOrientedBox(const ChainRecords::Collider& collider) const;

 private:
  friend class ChainConverter;
  friend class ChainBundle;
  enum RestartState : uint8_t { NO_RESTART, RESTART_REQUESTED, SHOWS_ANIMATION };

  bool Has(uint32_t flag) const { return _flags & flag; }
  void SolveSubStep();
  // Runs each pass as often as its number says, spread over the runs of the most frequent one.
  void SolveSubStepInTurns();
  // Runs a pass this many times on the chains that have the flag.
  void SolveCollisions(int count, uint32_t flag, void (Chain::*pass)());
  void SolveChainCollisions();
  void ForEachChain(void (Chain::*pass)());
  void CarryOver(const Matrix& before, const Matrix& after);
  void PlanTurns();
  float TurnInterval(uint8_t runs) const;
  static bool TakeTurn(float& waited, float interval);
  void GatherBundles();
  void PlaceColliders();
  Vector3 PlaceCollider(const StoredVector3& position, uint16_t jointNumber) const;
  void CopyTo(ChainConverter& resource) const;
  const Skeleton* GetColliderSkeletonOrOwn() const { return _colliderSkeleton ? _colliderSkeleton : GetSkeleton(); }
  float GetColliderScale() const { return _colliderSkeleton ? _colliderScale : _scale; }

  // What the resource sets.
  uint32_t _flags = NO_FLAGS;
  float _stepTime = DefaultStepTime;
  float _gravityScale = 1;  // these six act on top of what each chain has
  float _globalInertia = 1;
  float _globalDamping = 0;
  float _springScale = 1;
  float _windScale = 1;
  float _reboundScale = 1;
  uint8_t _stretchPasses = 1;  // how often a sub-step runs each pass
  uint8_t _anglePasses = 1;
  uint8_t _modelCollisionPasses = 1;
  uint8_t _selfCollisionPasses = 1;
  uint8_t _groundCollisionPasses = 1;
  uint8_t _chainCollisionPasses = 1;
  std::shared_ptr<const ChainResource> _resource;

  // Colliders and ground.
  std::shared_ptr<const ColliderResource> _colliderResource;
  Skeleton* _colliderSkeleton = nullptr;
  float _colliderScale = 1;
  std::vector<PlacedCollider> _colliders;  // as they stand in this step
  float _groundLevel = 0;
  std::vector<uint8_t> _sourceJoints;  // joint indices, ascending

  // The carrier, in this step and in the one before.
  Skeleton* _carrier = nullptr;
  Matrix _carrierMatrix = Matrix::Identity;
  Matrix _oldCarrierMatrix = Matrix::Identity;
  float _carrierWeight = 1;

  Vector3 _localWind;  // the only wind there is; still air so far

  // Time.
  float _frameSeconds = 1;
  float _frameTimeScale = 1;
  float _timeScale = 1;
  float _timeToStep = 0;
  float _subStepTime = 0;
  float _oldSubStepTime = 1;
  uint32_t _subStepsDone = 0;  // sub-steps of this step so far
  uint32_t _subStepsAtOnce = 0;

  // For passes in turns: the number of turns, and after how many of them each pass runs again.
  uint32_t _mostPasses = 0;
  float _stretchInterval = 0;
  float _angleInterval = 0;
  float _modelInterval = 0;
  float _selfInterval = 0;
  float _groundInterval = 0;
  float _chainInterval = 0;

  Matrix _oldWorldMatrix = Matrix::Identity;  // of the skeleton, at the last step

  // The skeleton's scale, when the chains were attached.
  float _scale = 1;  // along its longest axis
  bool _isScaled = false;
  bool _isScaledUnevenly = false;

  RestartState _restart = NO_RESTART;
  bool _hasJumped = false;
  bool _isInLateUpdate = false;
  std::vector<ChainBundle> _bundles;
};

}  // namespace cloth
