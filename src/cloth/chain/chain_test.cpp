#include <gtest/gtest.h>

#include <vector>

#include "cloth/chain/hair_rig.h"

namespace cloth {
namespace {

using Solver = ChainSolver;
using Chain = Solver::Chain;
using Node = Solver::ChainNode;

constexpr uint32_t Limited = Chain::LIMITS_ANGLES;
constexpr uint32_t Sprung = Chain::HAS_SPRINGS;
constexpr uint32_t Colliding = Chain::COLLIDES_WITH_MODEL;
constexpr float Millimeter = 0.01f;  // in the physics' space

bool IsFinite(HairRig& rig) {
  for (uint32_t g = 0; g < rig.solver.GetGroupCount(); ++g) {
    for (uint32_t i = 0; i < rig.ChainOf(g).GetNodeCount(); ++i) {
      const Matrix& matrix = rig.NodeOf(i, g).GetMatrix();
      for (int k = 0; k < 16; ++k) {
        if (!std::isfinite(matrix[k])) return false;
      }
    }
  }
  return true;
}

float DistanceToAxis(const Vector3& position, const Vector3& from, const Vector3& to) {
  float t;
  return std::sqrt(Collision::SquaredDistance(LineSegment(from, to), position, t));
}

TEST(ChainSolver, HangsStillAtRest) {
  for (const uint32_t flags : {0u, Limited, Sprung, Limited | Sprung | Colliding}) {
    HairRig rig(3, 6, flags);
    rig.Start();
    for (int i = 0; i < 600; ++i) rig.RunFrame();
    std::vector<Vector3> before;
    for (uint32_t i = 0; i < 6; ++i) before.push_back(rig.PositionOf(i));
    for (int i = 0; i < 60; ++i) rig.RunFrame();
    for (uint32_t i = 0; i < 6; ++i) {
      EXPECT_LT((rig.PositionOf(i) - before[i]).Length(), 0.1f * Millimeter) << "flags " << flags << " node " << i;
      EXPECT_NEAR(rig.PositionOf(i).x, rig.PositionOf(0).x, Millimeter);
    }
    EXPECT_LT(rig.PositionOf(5).y, rig.PositionOf(0).y - 5 * 10 * HairMesh::SegmentLength * 0.9f);
  }
}

// A sphere of hair round a capsule that shakes through it: nothing may stay inside.
TEST(ChainSolver, StaysOutOfColliders) {
  HairRig rig(12, 8, Colliding | Limited);
  const Vector3 from(0, 0.5f, 0), to(0, -4, 0);
  rig.AddCapsule(from, to, 1.3f);
  rig.Start();
  for (int frame = 0; frame < 600; ++frame) {
    rig.mesh.offset = {0.2f * std::sin(frame * 0.1f), 0, 0.2f * std::cos(frame * 0.07f)};
    rig.RunFrame();
    const Vector3 head = rig.skeleton.GetJoint(0)->GetWorldPosition();
    if (frame < 30) continue;  // the first strands begin inside
    for (uint32_t strand = 0; strand < 12; ++strand) {
      for (uint32_t i = 1; i < 8; ++i) {
        ASSERT_GT(DistanceToAxis(rig.PositionOf(i, strand), head + from, head + to), 1.4f - 3 * Millimeter)
            << "frame " << frame << " strand " << strand << " node " << i;
      }
    }
  }
}

TEST(ChainSolver, SurvivesWhatTimeAndPlaceDo) {
  struct {
    const char* name;
    float time, timeScale;
    Vector3 move;
  } const cases[] = {
      {"no time", 0, 1, {}},
      {"a long pause", 1000, 1, {}},
      {"a stopped clock", 1 / 60.0f, 0, {}},
      {"a racing clock", 1 / 60.0f, 100, {}},
      {"hardly any time", 1e-30f, 1, {}},
      {"far away", 1 / 60.0f, 1, {1000, -500, 2000}},
  };
  for (const auto& c : cases) {
    for (const uint32_t flags : {0u, uint32_t{Solver::STEPS_EVERY_FRAME}}) {
      HairRig rig(3, 6, Limited | Sprung | Colliding);
      rig.AddCapsule({0, 0, 0}, {0, -3, 0}, 0.9f);
      rig.resource->settings.flags |= flags;
      rig.Start();
      for (int i = 0; i < 20; ++i) rig.RunFrame();
      rig.mesh.offset = c.move;
      for (int i = 0; i < 20; ++i) rig.RunFrame(c.time, c.timeScale);
      EXPECT_TRUE(IsFinite(rig)) << c.name;
      for (int i = 0; i < 600; ++i) rig.RunFrame();
      EXPECT_TRUE(IsFinite(rig)) << c.name;
      EXPECT_LT((rig.PositionOf(5) - rig.PositionOf(0)).Length(), 3.0f) << c.name;
    }
  }
}

TEST(ChainSolver, ADegenerateChainStaysFinite) {
  HairRig rig(1, 5, Limited | Sprung | Colliding | Chain::COLLIDES_WITH_ITSELF);
  rig.resource->settings.stepTime = 0;
  rig.Start();
  for (int i = 0; i < 5; ++i) rig.RunFrame();
  EXPECT_TRUE(IsFinite(rig)) << "no step time";

  HairRig folded(1, 5, Limited);
  folded.Start();
  for (uint32_t i = 1; i < 5; ++i) folded.NodeOf(i).SetPosition(folded.PositionOf(0));  // every node in one place
  for (int i = 0; i < 30; ++i) folded.RunFrame();
  EXPECT_TRUE(IsFinite(folded)) << "no length";

  const Vector3 root = folded.PositionOf(0);
  for (uint32_t i = 1; i < 5; ++i) folded.NodeOf(i).SetPosition(root + Vector3(0, 0.5f * i, 0));
  folded.solver.SetGravityScale(0);
  for (int i = 0; i < 30; ++i) folded.RunFrame();
  EXPECT_TRUE(IsFinite(folded)) << "folded straight back";
}

TEST(ChainSolver, ADampedFallKeepsItsShareOfSpeed) {
  HairRig rig(1, 3);
  rig.resource->settings.flags |= Solver::NO_STRETCH_PASS;
  rig.resource->chains[0].damping = 0.25f;
  rig.Start();
  const float step = Solver::DefaultStepTime, gravity = 98 * step * step;
  float height = rig.PositionOf(2).y, speed = 0;
  for (int i = 0; i < 10; ++i) {
    rig.RunFrame(step * 1.0001f);
    const float moved = height - rig.PositionOf(2).y;
    height = rig.PositionOf(2).y;
    EXPECT_NEAR(moved, i == 0 ? gravity : speed * 0.75f + gravity, 2e-5f);
    speed = moved;
  }
}

TEST(ChainSolver, StepsTimeInEqualParts) {
  struct {
    float time, timeScale;
    uint32_t flags;
    std::vector<float> steps;  // in each frame
  } const cases[] = {
      {0.2f, 1, 0, {3, 3, 3}},  // no more than 0.05 s count
      {0.04f, 2, 0, {0, 1, 0}},
      {0.01f, 1, 0, {0, 1, 0, 1, 1}},
      {0.01f, 1, Solver::STEPS_EVERY_FRAME, {0.6f, 0.6f, 0.6f}},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 3);
    rig.resource->settings.flags |= c.flags | Solver::NO_STRETCH_PASS;
    rig.resource->chains[0].gravity = {};
    rig.resource->chains[0].damping = 0;
    rig.Start();
    rig.RunFrame(Solver::DefaultStepTime * 1.0001f);
    rig.NodeOf(2).SetOldPosition(rig.PositionOf(2) + Vector3(1, 0, 0));  // one unit in every sub-step
    for (const float steps : c.steps) {
      const float before = rig.PositionOf(2).x;
      rig.RunFrame(c.time, c.timeScale);
      EXPECT_NEAR(before - rig.PositionOf(2).x, steps, 0.01f) << c.time;
    }
  }
}

TEST(ChainSolver, StabilizesAtOnce) {
  HairRig rig(1, 6), slow(1, 6);
  rig.Start();
  slow.Start();
  rig.solver.RunSubStepsAtOnce(50);
  rig.RunFrame();
  for (int i = 0; i < 50; ++i) slow.RunFrame(Solver::DefaultStepTime * 1.00001f);
  EXPECT_LT((rig.PositionOf(5) - slow.PositionOf(5)).Length(), Millimeter);
  const Vector3 after = rig.PositionOf(5);
  rig.RunFrame(0.001f);
  EXPECT_EQ(rig.PositionOf(5), after) << "no time may be left over";
}

// The other chains of a bundle don't change how a chain swings.
TEST(ChainSolver, MovesAloneAsInCompany) {
  const uint32_t flags = Limited | Sprung | Colliding;
  HairRig many(7, 6, flags);
  many.AddCapsule({0, 0, 0}, {0, -3, 0}, 1.1f);
  many.Start();
  std::vector<std::unique_ptr<HairRig>> single;
  for (uint32_t strand = 0; strand < 7; ++strand) {
    auto& rig = *single.emplace_back(std::make_unique<HairRig>(7, 6, flags));
    rig.AddCapsule({0, 0, 0}, {0, -3, 0}, 1.1f);
    for (uint32_t other = 0; other < 7; ++other) {
      if (other != strand) rig.resource->chains[other].flags |= Chain::NO_FORCES;  // of another kind
    }
    rig.Start();
  }
  for (int frame = 0; frame < 200; ++frame) {
    const Vector3 move(0.1f * std::sin(frame * 0.2f), 0, 0);
    many.mesh.offset = move;
    many.RunFrame();
    for (uint32_t strand = 0; strand < 7; ++strand) {
      single[strand]->mesh.offset = move;
      single[strand]->RunFrame();
      ASSERT_EQ(many.PositionOf(5, strand), single[strand]->PositionOf(5, strand)) << frame << " " << strand;
    }
  }
}

TEST(ChainSolver, AJumpKeepsTheShape) {
  HairRig rig(1, 6);
  rig.Start();
  for (int i = 0; i < 300; ++i) rig.RunFrame();
  const Vector3 before = rig.PositionOf(5) - rig.PositionOf(0);
  rig.mesh.offset = {50, 0, 0};
  rig.solver.FollowJump();
  rig.RunFrame();
  EXPECT_LT((rig.PositionOf(5) - rig.PositionOf(0) - before).Length(), Millimeter);
  rig.mesh.offset = {};
  rig.RunFrame();
  EXPECT_GT((rig.PositionOf(5) - rig.PositionOf(0) - before).Length(), 1) << "without it, the tip stays behind";
}

TEST(ChainSolver, RestartShowsTheAnimationForOneFrame) {
  HairRig rig(1, 6);
  rig.Start();
  for (int i = 0; i < 5; ++i) rig.RunFrame();
  rig.mesh.offset = {0.1f, 0, 0};
  rig.RunFrame();
  const int tip = 7;  // bones: root, head, six nodes
  const auto isAnimated = [&] {
    const float gap = (rig.mesh.GetShownPose(tip).position - rig.mesh.GetWorldPose(tip).position).Length();
    return gap < 1e-4f;
  };
  ASSERT_FALSE(isAnimated());
  rig.solver.Restart();
  rig.RunFrame();
  EXPECT_FALSE(isAnimated());
  rig.RunFrame();
  EXPECT_TRUE(isAnimated());
  EXPECT_FALSE(rig.NodeOf(5).GetMatrix() == Matrix::Identity);
  rig.RunFrame();
  EXPECT_TRUE(rig.solver.IsActive());
  EXPECT_FALSE(isAnimated());
}

TEST(ChainSolver, TheSwitchesHoldTheJoints) {
  struct {
    const char* name;
    uint32_t flags;
    bool moves, shows;  // the nodes go on; the joints follow them
  } const cases[] = {
      {"none", 0, true, true},
      {"frozen", Solver::FROZEN, false, true},
      {"disabled", Solver::SWITCHED_OFF, false, false},
      {"after", Solver::STEPS_IN_LATE_UPDATE, true, true},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 4);
    rig.Start();
    rig.RunFrame();
    rig.solver.SetFlags(Solver::MEASURES_JOINTS | c.flags);
    const Vector3 before = rig.PositionOf(3);
    for (int i = 0; i < 3; ++i) rig.RunFrame();
    EXPECT_EQ(rig.PositionOf(3) != before, c.moves) << c.name;
    const Vector3 shown = rig.skeleton.GetJoint(4)->GetWorldPosition();
    EXPECT_EQ(shown == rig.PositionOf(3), c.shows) << c.name;
  }
}

TEST(ChainSolver, FollowsItsRootBetweenSubSteps) {
  HairRig rig(1, 4);
  rig.Start();
  rig.RunFrame();
  const Vector3 tip = rig.PositionOf(3);
  rig.mesh.offset = {0.01f, 0, 0};
  rig.RunFrame(0.001f);
  EXPECT_EQ(rig.PositionOf(3), tip);
  const Vector3 shown = rig.skeleton.GetJoint(4)->GetWorldPosition();
  EXPECT_LT((shown - (tip + Vector3(-0.1f, 0, 0))).Length(), 0.01f * Millimeter);
}

TEST(ChainSolver, BlendsFromTheAnimation) {
  HairRig rig(1, 4);
  rig.Start();
  rig.RunFrame();
  rig.mesh.offset = {0.1f, 0, 0};
  for (const float weight : {0.0f, 0.001f, 0.999f, 1.0f}) {
    rig.solver.SetWeight(weight);
    rig.RunFrame();
    const Vector3 shown = rig.skeleton.GetJoint(4)->GetWorldPosition();
    const Vector3 animated = Vector3(-10, 10, 10) * rig.mesh.GetWorldPose(5).position;
    EXPECT_LT((shown - (weight < 0.5f ? animated : rig.PositionOf(3))).Length(), 2 * Millimeter) << weight;
  }
}

TEST(ChainSolver, AnglesStayInsideTheirCone) {
  HairRig rig(1, 5, Limited);
  for (auto& node : rig.resource->nodes) node.coneAngle = Math::Pi / 3;
  rig.resource->settings.anglePasses = 4;
  rig.resource->chains[0].gravity = {98, 0, 0};  // sideways
  rig.Start();
  for (int i = 0; i < 300; ++i) rig.RunFrame();
  Vector3 rest(0, -1, 0);
  for (uint32_t i = 0; i + 1 < 5; ++i) {
    const Vector3 way = (rig.PositionOf(i + 1) - rig.PositionOf(i)).Normalized();
    EXPECT_GT(way.Dot(rest), std::cos(Math::Pi / 6) - 0.03f) << i;
    EXPECT_GT(way.x, 0.3f) << i;
    rest = way;
  }
  EXPECT_TRUE(rig.NodeOf(0).GetHits() & Solver::HIT_ANGLE);
}

TEST(ChainSolver, SpringsHoldTheRestPose) {
  for (const uint32_t flags : {Sprung, Sprung | Chain::SPRINGS_TO_POSE}) {
    HairRig rig(1, 5, flags);
    rig.resource->chains[0].gravity = {30, 0, 0};  // sideways
    rig.resource->chains[0].spring = 0.1f;
    rig.resource->chains[0].damping = 0.3f;
    rig.Start();
    for (int i = 0; i < 300; ++i) rig.RunFrame();
    EXPECT_LT(rig.PositionOf(4).x - rig.PositionOf(0).x, 1) << flags;
    EXPECT_LT(rig.PositionOf(4).y - rig.PositionOf(0).y, -1.5f) << flags;
  }
}

TEST(ChainSolver, TurnsItsJointsAlongTheStrand) {
  HairRig rig(1, 4);
  rig.resource->chains[0].gravity = {98, 0, 0};
  rig.Start();
  for (int i = 0; i < 300; ++i) rig.RunFrame();
  for (uint32_t i = 0; i < 4; ++i) {
    const Vector3 down = Vector3(0, -1, 0).TransformedDirection(rig.NodeOf(i).GetMatrix());
    EXPECT_GT(down.x, 0.95f) << i;
    EXPECT_NEAR(down.Length(), 1, 1e-4f);
  }
  const Vector3 shown = Vector3(0, -1, 0).TransformedDirection(Matrix(rig.mesh.GetShownPose(3).rotation));
  EXPECT_LT(shown.x, -0.95f) << "the engine's x axis is mirrored";
}

// One pass on a segment twice as long as it should be.
TEST(ChainSolver, StretchesByItsFlags) {
  struct {
    const char* name;
    uint32_t flags;
    float mass, otherMass;
    bool parentHeld, childHeld;
    float parentWay, childWay;  // towards each other
  } const cases[] = {
      {"free", 0, 1, 1, false, false, 0.6f, 0.6f},
      {"massless", 0, 0, 0, false, false, 0.6f, 0.6f},
      {"heavy child", 0, 1, 3, false, false, 0.9f, 0.3f},
      {"parent held", 0, 1, 1, true, false, 0, 1.2f},
      {"child held", 0, 1, 1, false, true, 1.2f, 0},
      {"both held", 0, 1, 1, true, true, 0, 0},
      {"simplex", Chain::ONLY_OUTER_NODE_YIELDS, 1, 1, false, false, 0, 1.2f},
      {"no elastic", Chain::INELASTIC, 1, 1, false, false, 0, 1.2f},
      {"no elastic from the tip", Chain::INELASTIC | Chain::STRETCHES_FROM_TIP, 1, 1, false, false, 0, 0},
      {"shrivelled", Chain::MAY_SHRINK, 1, 1, false, false, 0.6f, 0.6f},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 3, c.flags);
    rig.Start();
    rig.NodeOf(0).SetStiffness(0);  // keeps the first segment out of it
    rig.NodeOf(1).SetLength(1);
    rig.NodeOf(1).SetMass(c.mass);
    rig.NodeOf(2).SetMass(c.otherMass);
    if (c.parentHeld) rig.NodeOf(1).SetAttachment(Node::ON_TARGET);
    if (c.childHeld) rig.NodeOf(2).SetAttachment(Node::ON_TARGET);
    rig.NodeOf(1).SetPosition({0, 0, 0});
    rig.NodeOf(2).SetPosition({2, 0, 0});
    rig.ChainOf().SolveStretch();
    EXPECT_NEAR(rig.PositionOf(1).x, c.parentWay, 1e-5f) << c.name;
    EXPECT_NEAR(rig.PositionOf(2).x, 2 - c.childWay, 1e-5f) << c.name;
  }
}

TEST(ChainSolver, HangsDownHoweverItIsSolved) {
  struct {
    uint32_t ofSolver, ofChain;  // flags
    uint8_t limitMode;
  } const cases[] = {
      {Solver::PASSES_IN_TURNS, Limited | Sprung, Node::CONE},
      {Solver::READS_WORLD_POSE, Sprung | Chain::SPRINGS_TO_POSE, Node::CONE},
      {Solver::HAS_OWN_TIME_SCALE, Limited, Node::CONE},
      {0, Limited | Chain::ONLY_OUTER_NODE_YIELDS, Node::FLAT_CONE},
      {0, Limited | Chain::INELASTIC, Node::FLAT_CONE},
      {0, Limited | Chain::STRETCHES_FROM_TIP | Chain::LIMITS_SPEED, Node::CONE},
      {0, Limited | Chain::MIRRORED_ROOT, Node::CONE},
  };
  for (const auto& c : cases) {
    HairRig rig(5, 5, c.ofChain);
    rig.resource->settings.flags |= c.ofSolver;
    rig.resource->settings.stretchPasses = 4;
    rig.resource->settings.anglePasses = 2;
    for (auto& node : rig.resource->nodes) node.limitMode = c.limitMode;
    rig.Start();
    for (int i = 0; i < 600; ++i) {
      rig.mesh.offset = {i < 100 ? 0.2f * std::sin(i * 0.2f) : 0, 0, 0};
      rig.RunFrame();
    }
    for (uint32_t strand = 0; strand < 5; ++strand) {
      const Vector3 way = rig.PositionOf(4, strand) - rig.PositionOf(0, strand);
      EXPECT_LT((way - Vector3(0, -2, 0)).Length(), 0.15f) << std::hex << c.ofSolver << " " << c.ofChain;
    }
  }
}

TEST(ChainSolver, RidesOnItsCarrier) {
  HairMesh ground(1, 2);
  Skeleton ship;
  ship.SetMesh(&ground);
  ship.Update();
  float behind[2];
  for (const bool rides : {false, true}) {
    ground.offset = {};
    ship.Update();
    HairRig rig(1, 5);
    rig.resource->settings.flags |= rides ? Solver::RIDES_MOVEMENT | Solver::RIDES_ROTATION : 0;
    rig.Start();
    for (int i = 0; i < 300; ++i) rig.RunFrame();
    rig.solver.SetCarrier(&ship);
    ground.offset = rig.mesh.offset = {0.2f, 0, 0};
    ship.Update();
    rig.RunFrame();
    behind[rides] = std::abs(rig.PositionOf(4).x - rig.PositionOf(0).x);
  }
  EXPECT_GT(behind[false], 1);
  EXPECT_LT(behind[true], Millimeter);
}

TEST(ChainSolver, PushesNodesApart) {
  struct {
    const char* name;
    float mass, otherMass;
    bool held;
    float way, otherWay;
  } const cases[] = {
      {"equal", 1, 1, false, 0.25f, 0.25f},
      {"heavy", 3, 1, false, 0.125f, 0.375f},
      {"massless", 0, 0, false, 0.25f, 0.25f},
      {"held", 1, 1, true, 0.25f, 0},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 4, Chain::COLLIDES_WITH_ITSELF);
    rig.Start();
    for (uint32_t i : {0u, 2u}) rig.NodeOf(i).SetRadius(0);
    rig.NodeOf(1).SetRadius(1);
    rig.NodeOf(3).SetRadius(1);
    rig.NodeOf(1).SetMass(c.mass);
    rig.NodeOf(3).SetMass(c.otherMass);
    if (c.held) rig.NodeOf(3).SetAttachment(Node::ON_TARGET);
    rig.NodeOf(1).SetPosition({0, 0, 0});
    rig.NodeOf(3).SetPosition({1.5f, 0, 0});
    rig.ChainOf().SolveSelfCollisions();
    EXPECT_NEAR(rig.PositionOf(1).x, -c.way, 1e-4f) << c.name;
    EXPECT_NEAR(rig.PositionOf(3).x, 1.5f + c.otherWay, 1e-4f) << c.name;
    EXPECT_EQ(rig.NodeOf(3).GetHits(), Solver::HIT_SELF) << c.name;
  }
}

TEST(ChainSolver, RestsOnTheGround) {
  HairRig rig(2, 6, Chain::COLLIDES_WITH_GROUND | Chain::COLLIDES_WITH_CHAINS);
  rig.resource->settings.flags |= Solver::HAS_GROUND;
  rig.resource->chains[0].friction = 0.5f;
  rig.Start();
  const float ground = rig.PositionOf(0).y - 1;
  rig.solver.SetGroundLevel(ground);
  for (int i = 0; i < 200; ++i) rig.RunFrame();
  for (uint32_t strand = 0; strand < 2; ++strand) {
    EXPECT_NEAR(rig.PositionOf(5, strand).y, ground + 0.1f, Millimeter);
    EXPECT_TRUE(rig.NodeOf(5, strand).GetHits() & Solver::HIT_GROUND);
  }
}

}  // namespace
}  // namespace cloth
