#pragma once

#include <vector>

#include "cloth/chain/resource.h"

namespace cloth {

// The chains of one model (each a strand of hair or a panel of a skirt) and their nodes, one per joint. ChainSolver,
// its Chain and its ChainNode have the same fields, and explain them.
class ChainResource : public ConstraintResource {
 public:
  // A stream may also give the four bytes as one number, the lowest byte first.
  struct Settings {
    uint32_t chainCount = 0;
    uint32_t nodeCount = 0;
    uint32_t flags = 0;
    float stepTime = 0.016666f;
    float gravityScale = 1;
    float globalDamping = 0;
    float globalInertia = 1;
    float springScale = 1;
    float windScale = 1;
    union {
      uint32_t passes0 = 0x01010101;
      struct {
        uint8_t stretchPasses, anglePasses, modelCollisionPasses, selfCollisionPasses;
      };
    };
    union {
      uint32_t passes1 = 0x00000101;
      struct {
        uint8_t groundCollisionPasses, chainCollisionPasses, reserved0, reserved1;
      };
    };
  };

  struct Chain {
    uint32_t nodeCount = 0;
    uint32_t flags = 0;
    uint32_t collisionAttributes = 0;
    uint32_t collisionGroup = 0;
    uint32_t collisionType = 0;
    Vector3 gravity;
    float damping = 0;
    float inertia = 0;
    float spring = 0;
    float wind = 0;
    float maxSpeed = 0;
    float friction = 0;
    float rebound = 0;
  };

  struct Node {
    float radius = 0;
    Matrix coneFrame = Matrix::Identity;
    float coneAngle = 0;
    float mass = 0;
    float stiffness = 0;
    union {
      uint32_t bytes0 = 0;
      struct {
        uint8_t jointNumber, flags, attachment, rotationMode;
      };
    };
    union {
      uint32_t bytes1 = 0;
      struct {
        uint8_t limitMode, referenceJoint, shape, groundShape;
      };
    };
  };

  ChainResource() = default;
  ChainResource(const Settings& settings, std::vector<Chain> chains, std::vector<Node> nodes);

  Settings settings;
  std::vector<Chain> chains;
  std::vector<Node> nodes;  // chain by chain
};

}  // namespace cloth
