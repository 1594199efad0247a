#pragma once

#include <cmath>
#include <string>

#include "cloth/chain/chain_group.h"
#include "cloth/chain/tiny_chain.h"

namespace Quarn {

// For tests and measurements: a head with strands of hair all round, hanging down. The mesh shows the same pose in
// every frame, wherever its head has gone.
class HairMesh : public SkinnedMesh {
 public:
  static constexpr float Segment = 0.05f;  // in meters, as the engine counts
  static constexpr QnVector3 Head{0, 1.6f, 0};

  HairMesh(int strands, int nodes) {
    mBones.push_back({.name = "root"});
    add("_j0", "root", 0, Head, Head);
    for (int strand = 0; strand < strands; ++strand) {
      const float angle = QnMath::TwoPi * static_cast<float>(strand) / static_cast<float>(strands);
      const QnVector3 start{0.1f * std::cos(angle), 0, 0.1f * std::sin(angle)};
      for (int i = 0; i < nodes; ++i) {
        const int bone = static_cast<int>(mBones.size());
        const int parent = i == 0 ? 1 : bone - 1;
        const QnVector3 way = i == 0 ? start : QnVector3(0, -Segment, 0);
        add("_j" + std::to_string(bone - 1), mBones[parent].name, parent, way, mPose[parent].position + way);
      }
    }
    mShown = mPose;
  }

  std::vector<Bone> getBones() const override { return mBones; }
  std::string getRootBoneName() const override { return "_j0"; }
  Pose getWorldPose(int bone) const override { return {mPose[bone].position + move, mPose[bone].rotation}; }
  void setWorldPose(int bone, const Pose& pose) override { mShown[bone] = pose; }
  const Pose& getShownPose(int bone) const { return mShown[bone]; }

  QnVector3 move;  // of the whole mesh

 private:
  void add(std::string name, std::string parentName, int parent, const QnVector3& local, const QnVector3& world) {
    mBones.push_back({std::move(name), std::move(parentName), parent, {local, QnQuaternion::Identity}});
    mPose.push_back({world, QnQuaternion::Identity});
  }

  std::vector<Bone> mBones;
  std::vector<Pose> mPose{{QnVector3::Zero, QnQuaternion::Identity}};
  std::vector<Pose> mShown;
};

// The mesh with its model and solver; the strands are free from their second node on.
struct HairRig {
  explicit HairRig(int strands = 1, int nodes = 5, uint32_t attr = 0) : mesh(strands, nodes) {
    resource->mData.ChainGroupNum = strands;
    resource->mData.Attr = uCnsTinyChain::ATTR_JOINT_SCALE;
    for (int strand = 0; strand < strands; ++strand) {
      resource->mpChainGroup.push_back({.NodeNum = static_cast<uint32_t>(nodes),
                                        .Attr = attr,
                                        .Gravity = {0, -98, 0},
                                        .Damping = 0.02f,
                                        .TransForceCoef = 1,
                                        .SpringCoef = 0.015f,
                                        .WindCoef = 1,
                                        .LimitForce = 100,
                                        .ReflectCoef = 0.1f});
      for (int i = 0; i < nodes; ++i) {
        rCnsTinyChain::ChainNode node;
        node.R = 0.1f;
        node.AngleAxis.setRotateZ(-QnMath::PI / 2);  // limits are about the way down
        node.AngleLimit = QnMath::PI / 2;
        node.Mass = node.ElasticCoef = 1;
        node.JointNo = static_cast<uint8_t>(1 + strand * nodes + i);
        node.Attach = i == 0 ? uCnsTinyChain::cChainNode::ATTACH_JOINT : uCnsTinyChain::cChainNode::ATTACH_NONE;
        node.AngleMode = uCnsTinyChain::cChainNode::LIMIT_MODE_3D;
        node.ShapeObject = node.ShapeScroll = uCnsTinyChain::SHAPE_SPHERE;
        resource->mpChainNode.push_back(node);
      }
    }
    model.setModel(&mesh);
  }

  // Positions are in library space, relative to the head.
  void addCapsule(const QnVector3& from, const QnVector3& to, float radius) {
    colliders->mpColInfo.push_back({.ref_joint_no = 0,
                                    .pair_joint_no = 0,
                                    .shape = nChain::ColInfo::SHAPE_CAPSULE,
                                    .position = from,
                                    .extent = to,
                                    .radius = radius});
    colliders->mHeader.colinfo_num = static_cast<uint32_t>(colliders->mpColInfo.size());
  }

  // Binds the resources as they are now; the chains run from the second frame on.
  void start() {
    chain.setResourceNextMove(resource);
    chain.setModel(&model);
    chain.setTinyChainModelCollision(&model, colliders);
    frame();
  }

  void frame(float time = 1 / 60.0f, float timeScale = 1) {
    chain.UpdateTime(time, timeScale);
    model.move();
    chain.move();
    chain.moveAfter();
  }

  uCnsTinyChain::cChainGroup& group(uint32_t strand = 0) { return *chain.getChainGroup(strand); }
  uCnsTinyChain::cChainNode& node(uint32_t i, uint32_t strand = 0) { return *group(strand).getNode(i); }
  QnVector3 position(uint32_t i, uint32_t strand = 0) { return node(i, strand).getMatrix().pos(); }

  HairMesh mesh;
  std::shared_ptr<rCnsTinyChain> resource = std::make_shared<rCnsTinyChain>();
  std::shared_ptr<rChainCol> colliders = std::make_shared<rChainCol>();
  uModel model;
  uCnsTinyChain chain;
};

}  // namespace Quarn
