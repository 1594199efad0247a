#include <gtest/gtest.h>

#include <random>

#include "cloth/chain/hair_rig.h"

namespace cloth {
namespace {

using Node = ChainSolver::ChainNode;

ChainRecords::Collider ColliderOf(uint8_t shape) {
  return {.jointNumber = 0,
          .secondJointNumber = 0,
          .shape = shape,
          .position = {0.1f, -0.2f, 0.3f},
          .extent = {0.6f, 0.9f, 0.4f},
          .radius = 0.5f,
          .angles = {0.3f, 0.4f, 0.5f}};
}

// Chains are computed side by side, and yet each node must be pushed as Collision says for it alone.
TEST(ChainTouch, PushesAsTheQueriesSay) {
  std::mt19937 random(1);
  const auto anywhere = [&] { return Vector3(random() % 2001, random() % 2001, random() % 2001) * 0.001f - 1.0f; };
  using Collider = ChainRecords::Collider;
  for (const uint8_t nodeShape : {ChainSolver::SHAPE_SPHERE, ChainSolver::SHAPE_CAPSULE}) {
    for (const uint8_t shape :
         {Collider::SHAPE_SPHERE, Collider::SHAPE_CAPSULE, Collider::SHAPE_ORIENTED_BOX, Collider::SHAPE_ALIGNED_BOX}) {
      HairRig rig(3, 3, ChainSolver::Chain::COLLIDES_WITH_MODEL);
      rig.colliderResource->colliders = {ColliderOf(shape)};
      rig.colliderResource->header.colliderCount = 1;
      rig.Start();
      rig.RunFrame();
      rig.solver.SetGravityScale(0);
      const auto& collider = rig.colliderResource->colliders[0];
      const Vector3 head = rig.skeleton.GetJoint(0)->GetWorldPosition();
      int touched = 0;
      for (int round = 0; round < 200; ++round) {
        struct {
          Vector3 position, expected;
          bool hit;
        } nodes[3];
        for (uint32_t strand = 0; strand < 3; ++strand) {
          auto& [position, expected, hit] = nodes[strand];
          Node& node = rig.NodeOf(1, strand);
          node.SetShape(nodeShape);
          node.SetRadius(0.2f);
          node.ClearHits();
          rig.NodeOf(2, strand).SetShape(ChainSolver::SHAPE_NONE);
          position = expected = head + anywhere();
          node.SetPosition(position);
          rig.NodeOf(2, strand).SetPosition(position + Vector3(0, -0.5f, 0));
          Contact contact;
          const auto query = [&](const auto& own) {
            if (shape == Collider::SHAPE_SPHERE)
              return Collision::FindContact(own, rig.solver.GetSphere(collider), &contact, nullptr);
            if (shape == Collider::SHAPE_CAPSULE)
              return Collision::FindContact(own, rig.solver.GetCapsule(collider), &contact, nullptr);
            return shape == Collider::SHAPE_ORIENTED_BOX &&
                   Collision::FindContact(own, rig.solver.GetOrientedBox(collider), &contact, nullptr);
          };
          if (nodeShape == ChainSolver::SHAPE_SPHERE) {
            hit = query(Sphere(position, 0.2f));
            if (hit) expected += contact.normal * contact.distance;
          } else {
            hit = query(Capsule(position, position + Vector3(0, -0.5f, 0), 0.2f));
          }
          touched += hit;
        }
        rig.ChainOf(0).SolveModelCollisions();
        rig.ChainOf(1).SolveModelCollisions();
        rig.ChainOf(2).SolveModelCollisions();
        for (uint32_t strand = 0; strand < 3; ++strand) {
          const auto& [position, expected, hit] = nodes[strand];
          ASSERT_EQ(rig.NodeOf(1, strand).GetHits() != 0, hit) << int{nodeShape} << " on " << int{shape};
          if (nodeShape == ChainSolver::SHAPE_SPHERE) {
            ASSERT_LT((rig.PositionOf(1, strand) - expected).Length(), 1e-4f) << int{shape};
          }
        }
      }
      EXPECT_EQ(touched > 50, shape != Collider::SHAPE_ALIGNED_BOX) << touched;
    }
  }
}

TEST(ChainTouch, FrictionHoldsWhatSlides) {
  float moved[2];
  for (const bool rough : {false, true}) {
    HairRig rig(1, 3, ChainSolver::Chain::COLLIDES_WITH_MODEL);
    rig.AddCapsule({-50, -3, 0}, {50, -3, 0}, 2);
    rig.resource->settings.flags |= ChainSolver::NO_STRETCH_PASS;
    rig.resource->chains[0].friction = rough ? 0.5f : 0;
    rig.Start();
    rig.RunFrame();
    const Vector3 start = rig.skeleton.GetJoint(0)->GetWorldPosition() + Vector3(0, -0.95f, 0);
    rig.NodeOf(2).SetPosition(start);
    rig.NodeOf(2).SetOldPosition(start - Vector3(0.5f, 0, 0));
    for (int i = 0; i < 20; ++i) rig.RunFrame();
    moved[rough] = rig.PositionOf(2).x - start.x;
  }
  EXPECT_GT(moved[false], 5);
  EXPECT_LT(moved[true], moved[false] * 0.8f);
  EXPECT_GT(moved[true], 0);
}

TEST(ChainTouch, SurvivesALeftOverCount) {
  HairRig rig(1, 3, ChainSolver::Chain::COLLIDES_WITH_MODEL);
  rig.AddCapsule({0, 0, 0}, {0, -3, 0}, 1);
  rig.Start();
  rig.colliderResource->Clear();
  EXPECT_EQ(rig.colliderResource->GetColliderCount(), 1u);
  rig.RunFrame();
  EXPECT_EQ(rig.NodeOf(1).GetHits(), 0u);
}

}  // namespace
}  // namespace cloth
