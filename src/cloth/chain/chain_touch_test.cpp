#include <gtest/gtest.h>

#include <random>

#include "cloth/chain/hair_rig.h"

namespace Quarn {
namespace {

using Node = uCnsTinyChain::cChainNode;

nChain::ColInfo colliderOf(uint8_t shape) {
  return {.ref_joint_no = 0,
          .pair_joint_no = 0,
          .shape = shape,
          .position = {0.1f, -0.2f, 0.3f},
          .extent = {0.6f, 0.9f, 0.4f},
          .radius = 0.5f,
          .angle = {0.3f, 0.4f, 0.5f}};
}

// Where the passes go side by side, each node must still be pushed as the queries say, one collider after the other.
TEST(ChainTouch, PushesAsTheQueriesSay) {
  std::mt19937 random(1);
  const auto anywhere = [&] { return QnVector3(random() % 2001, random() % 2001, random() % 2001) * 0.001f - 1.0f; };
  using Info = nChain::ColInfo;
  for (const uint8_t nodeShape : {uCnsTinyChain::SHAPE_SPHERE, uCnsTinyChain::SHAPE_CAPSULE}) {
    for (const uint8_t shape : {Info::SHAPE_SPHERE, Info::SHAPE_CAPSULE, Info::SHAPE_OBB, Info::SHAPE_AABB}) {
      HairRig rig(3, 3, uCnsTinyChain::cChainGroup::ATTR_COLLISION_MODEL);
      rig.colliders->mpColInfo = {colliderOf(shape)};
      rig.colliders->mHeader.colinfo_num = 1;
      rig.start();
      rig.frame();
      rig.chain.setGravityScaling(0);
      const auto& data = rig.colliders->mpColInfo[0];
      const QnVector3 head = rig.model.getJointFromNo(0)->getWorldPos();
      int touched = 0;
      for (int round = 0; round < 200; ++round) {
        struct {
          QnVector3 pos, expected;
          bool hit;
        } nodes[3];
        for (uint32_t strand = 0; strand < 3; ++strand) {
          auto& [pos, expected, hit] = nodes[strand];
          Node& node = rig.node(1, strand);
          node.setShapeObject(nodeShape);
          node.setRadius(0.2f);
          node.resetHitFlg();
          rig.node(2, strand).setShapeObject(uCnsTinyChain::SHAPE_NONE);
          pos = expected = head + anywhere();
          node.setTargetPos(pos);
          rig.node(2, strand).setTargetPos(pos + QnVector3(0, -0.5f, 0));
          QnContact contact;
          const auto query = [&](const auto& own) {
            if (shape == Info::SHAPE_SPHERE)
              return QnCollision::closest(own, rig.chain.getSphere(data), &contact, nullptr);
            if (shape == Info::SHAPE_CAPSULE)
              return QnCollision::closest(own, rig.chain.getCapsule(data), &contact, nullptr);
            return shape == Info::SHAPE_OBB && QnCollision::closest(own, rig.chain.getOBB(data), &contact, nullptr);
          };
          if (nodeShape == uCnsTinyChain::SHAPE_SPHERE) {
            hit = query(QnSphere(pos, 0.2f));
            if (hit) expected += contact.normal * contact.distance;
          } else {
            hit = query(QnCapsule(pos, pos + QnVector3(0, -0.5f, 0), 0.2f));
          }
          touched += hit;
        }
        rig.group(0).solveModelCollision();
        rig.group(1).solveModelCollision();
        rig.group(2).solveModelCollision();
        for (uint32_t strand = 0; strand < 3; ++strand) {
          const auto& [pos, expected, hit] = nodes[strand];
          ASSERT_EQ(rig.node(1, strand).getHit() != 0, hit) << int{nodeShape} << " on " << int{shape};
          if (nodeShape == uCnsTinyChain::SHAPE_SPHERE) {
            ASSERT_LT((rig.position(1, strand) - expected).length(), 1e-4f) << int{shape};
          }
        }
      }
      EXPECT_EQ(touched > 50, shape != Info::SHAPE_AABB) << touched;
    }
  }
}

TEST(ChainTouch, FrictionHoldsWhatSlides) {
  float moved[2];
  for (const bool rough : {false, true}) {
    HairRig rig(1, 3, uCnsTinyChain::cChainGroup::ATTR_COLLISION_MODEL);
    rig.addCapsule({-50, -3, 0}, {50, -3, 0}, 2);
    rig.resource->mData.Attr |= uCnsTinyChain::ATTR_STRETCH_DISABLE;
    rig.resource->mpChainGroup[0].FrictionCoef = rough ? 0.5f : 0;
    rig.start();
    rig.frame();
    const QnVector3 start = rig.model.getJointFromNo(0)->getWorldPos() + QnVector3(0, -0.95f, 0);
    rig.node(2).setTargetPos(start);
    rig.node(2).setOldPos(start - QnVector3(0.5f, 0, 0));
    for (int i = 0; i < 20; ++i) rig.frame();
    moved[rough] = rig.position(2).x - start.x;
  }
  EXPECT_GT(moved[false], 5);
  EXPECT_LT(moved[true], moved[false] * 0.8f);
  EXPECT_GT(moved[true], 0);
}

TEST(ChainTouch, SurvivesALeftOverCount) {
  HairRig rig(1, 3, uCnsTinyChain::cChainGroup::ATTR_COLLISION_MODEL);
  rig.addCapsule({0, 0, 0}, {0, -3, 0}, 1);
  rig.start();
  rig.colliders->clear();
  EXPECT_EQ(rig.colliders->getColInfoNum(), 1u);
  rig.frame();
  EXPECT_EQ(rig.node(1).getHit(), 0u);
}

}  // namespace
}  // namespace Quarn
