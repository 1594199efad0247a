#pragma once

#include <cmath>
#include <string>

#include "cloth/chain/chain.h"
#include "cloth/chain/chain_solver.h"

namespace cloth {

// For tests and measurements: a head with strands of hair all round, hanging down. The mesh has the same pose in every
// frame, wherever its head is.
class HairMesh : public SkinnedMesh {
 public:
  static constexpr float SegmentLength = 0.05f;  // in meters, as the engine counts
  static constexpr Vector3 Head{0, 1.6f, 0};

  HairMesh(int strands, int nodes) {
    _bones.push_back({.name = "root"});
    Add("_j0", "root", 0, Head, Head);
    for (int strand = 0; strand < strands; ++strand) {
      const float angle = Math::TwoPi * static_cast<float>(strand) / static_cast<float>(strands);
      const Vector3 start{0.1f * std::cos(angle), 0, 0.1f * std::sin(angle)};
      for (int i = 0; i < nodes; ++i) {
        const int bone = static_cast<int>(_bones.size());
        const int parent = i == 0 ? 1 : bone - 1;
        const Vector3 way = i == 0 ? start : Vector3(0, -SegmentLength, 0);
        Add("_j" + std::to_string(bone - 1), _bones[parent].name, parent, way, _poses[parent].position + way);
      }
    }
    _shownPoses = _poses;
  }

  std::vector<Bone> GetBones() const override { return _bones; }
  std::string GetRootBoneName() const override { return "_j0"; }
  Pose GetWorldPose(int bone) const override { return {_poses[bone].position + offset, _poses[bone].rotation}; }
  void SetWorldPose(int bone, const Pose& pose) override { _shownPoses[bone] = pose; }
  const Pose& GetShownPose(int bone) const { return _shownPoses[bone]; }

  Vector3 offset;  // of the whole mesh

 private:
  void Add(std::string name, std::string parentName, int parent, const Vector3& local, const Vector3& world) {
    _bones.push_back({std::move(name), std::move(parentName), parent, {local, Quaternion::Identity}});
    _poses.push_back({world, Quaternion::Identity});
  }

  std::vector<Bone> _bones;
  std::vector<Pose> _poses{{Vector3::Zero, Quaternion::Identity}};
  std::vector<Pose> _shownPoses;
};

// The mesh with its skeleton and solver. The strands are held at their first node.
struct HairRig {
  explicit HairRig(int strands = 1, int nodes = 5, uint32_t flags = 0) : mesh(strands, nodes) {
    resource->settings.chainCount = strands;
    resource->settings.flags = ChainSolver::MEASURES_JOINTS;
    for (int strand = 0; strand < strands; ++strand) {
      resource->chains.push_back({.nodeCount = static_cast<uint32_t>(nodes),
                                  .flags = flags,
                                  .gravity = {0, -98, 0},
                                  .damping = 0.02f,
                                  .inertia = 1,
                                  .spring = 0.015f,
                                  .wind = 1,
                                  .maxSpeed = 100,
                                  .rebound = 0.1f});
      for (int i = 0; i < nodes; ++i) {
        ChainResource::Node node;
        node.radius = 0.1f;
        node.coneFrame.SetRotationZ(-Math::Pi / 2);  // limits are measured from the way down
        node.coneAngle = Math::Pi / 2;
        node.mass = node.stiffness = 1;
        node.jointNumber = static_cast<uint8_t>(1 + strand * nodes + i);
        node.attachment = i == 0 ? ChainSolver::ChainNode::ON_JOINT : ChainSolver::ChainNode::FREE;
        node.limitMode = ChainSolver::ChainNode::CONE;
        node.shape = node.groundShape = ChainSolver::SHAPE_SPHERE;
        resource->nodes.push_back(node);
      }
    }
    skeleton.SetMesh(&mesh);
  }

  // Positions are in the physics' space, from the head.
  void AddCapsule(const Vector3& from, const Vector3& to, float radius) {
    colliderResource->colliders.push_back({.jointNumber = 0,
                                           .secondJointNumber = 0,
                                           .shape = ChainRecords::Collider::SHAPE_CAPSULE,
                                           .position = from,
                                           .extent = to,
                                           .radius = radius});
    colliderResource->header.colliderCount = static_cast<uint32_t>(colliderResource->colliders.size());
  }

  // Makes the chains from the present resources. They move from the second frame on.
  void Start() {
    solver.SetResourceAtNextUpdate(resource);
    solver.SetSkeleton(&skeleton);
    solver.SetColliders(&skeleton, colliderResource);
    RunFrame();
  }

  void RunFrame(float time = 1 / 60.0f, float timeScale = 1) {
    solver.SetFrameTime(time, timeScale);
    skeleton.Update();
    solver.Update();
    solver.LateUpdate();
  }

  ChainSolver::Chain& ChainOf(uint32_t strand = 0) { return *solver.GetChain(strand); }
  ChainSolver::ChainNode& NodeOf(uint32_t i, uint32_t strand = 0) { return *ChainOf(strand).GetNode(i); }
  Vector3 PositionOf(uint32_t i, uint32_t strand = 0) { return NodeOf(i, strand).GetMatrix().Position(); }

  HairMesh mesh;
  std::shared_ptr<ChainResource> resource = std::make_shared<ChainResource>();
  std::shared_ptr<ColliderResource> colliderResource = std::make_shared<ColliderResource>();
  Skeleton skeleton;
  ChainSolver solver;
};

}  // namespace cloth
