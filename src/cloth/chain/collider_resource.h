#pragma once

#include <array>
#include <vector>

#include "cloth/chain/resource.h"
#include "cloth/math/storage.h"

namespace cloth {

struct ChainRecords {
  static constexpr uint32_t MaxNodesOfJoint = 4;
  static constexpr uint32_t MaxColliders = 8;  // not used, nor is the next one
  enum BlockId : uint32_t {
    CHAIN_PARAMETERS = 0,
    CHAIN_SETTINGS = 1,
    JOINT_NUMBERS = 2,
    COLLIDERS = 3,
    PLACED_COLLIDERS = 4,
    MOVED_JOINTS = 5,
    COPIES = 0,
    WRITTEN_BACK = 1,
  };

  // A shape that a joint carries, for the chains to collide with.
  struct Collider {
    enum ColliderFlag : uint32_t { NO_FLAG, ATTACHED };
    enum ColliderShape : uint8_t { SHAPE_SPHERE, SHAPE_CAPSULE, SHAPE_ALIGNED_BOX, SHAPE_ORIENTED_BOX };
    static constexpr uint16_t NoSecondJoint = 4095;  // not used

    uint32_t flags = NO_FLAG;
    uint16_t jointNumber = 255;
    uint16_t secondJointNumber = 255;  // the joint of a capsule's second end
    uint8_t shape = SHAPE_SPHERE;
    StoredVector3 position;
    uint32_t id = 0;
    StoredVector3 extent;  // a capsule's second end, a box's half sizes
    float radius = 0;
    StoredVector3 angles;  // of a box, in radians
  };

  // Nothing reads these yet.
  struct JointSettings {
    enum JointFlag : uint32_t { IS_CONSTRAINED = 1, IS_ATTACHED = 2, NO_ROTATION = 4 };
    enum JointShape : uint8_t { JOINT_SPHERE = 1, JOINT_CAPSULE = 2 };

    uint32_t flags = 0;
    uint16_t jointNumber = 0;
    uint8_t nodeCount = 0;
    StoredVector3 minAngles;
    float spring = 0;
    StoredVector3 maxAngles;
    float damping = 0;
    float mass = 0;
    uint8_t limitFlags = 0;
    uint8_t shape = 0;
    float radius = 0;
    float airResistance = 0;
    std::array<uint8_t, MaxNodesOfJoint> jointsOfNodes{};
    float friction = 0;
    float softness = 0;
    float bendResistance = 0;
  };
};

// The shapes on one model's joints.
class ColliderResource : public Resource {
 public:
  struct Header {
    uint32_t colliderCount = 0;
  };

  ColliderResource() = default;
  ColliderResource(Header header, std::vector<ChainRecords::Collider> colliders)
      : header(header), colliders(std::move(colliders)) {}

  // Drops the shapes; the header keeps their count.
  virtual void Clear() { colliders.clear(); }
  uint32_t GetColliderCount() const { return header.colliderCount; }
  const ChainRecords::Collider& GetCollider(uint32_t index) const { return colliders[index]; }

  Header header;
  std::vector<ChainRecords::Collider> colliders;
};

}  // namespace cloth
