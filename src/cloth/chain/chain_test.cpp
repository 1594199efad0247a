#include <gtest/gtest.h>

#include <vector>

#include "cloth/chain/hair_rig.h"

namespace Quarn {
namespace {

using Chain = uCnsTinyChain;
using Group = Chain::cChainGroup;
using Node = Chain::cChainNode;

constexpr uint32_t Limited = Group::ATTR_ANGLE_LIMIT;
constexpr uint32_t Sprung = Group::ATTR_FORCE_SPRING;
constexpr uint32_t Colliding = Group::ATTR_COLLISION_MODEL;
constexpr float Millimeter = 0.01f;  // of library space

bool isFinite(HairRig& rig) {
  for (uint32_t g = 0; g < rig.chain.getGroupNum(); ++g) {
    for (uint32_t i = 0; i < rig.group(g).getNodeNum(); ++i) {
      const QnMatrixEx& mat = rig.node(i, g).getMatrix();
      for (int k = 0; k < 16; ++k) {
        if (!std::isfinite(mat[k])) return false;
      }
    }
  }
  return true;
}

float distanceToAxis(const QnVector3& pos, const QnVector3& from, const QnVector3& to) {
  float t;
  return std::sqrt(QnCollision::sqrDistance(QnLineSegment(from, to), pos, t));
}

TEST(TinyChain, HangsStillAtRest) {
  for (const uint32_t attr : {0u, Limited, Sprung, Limited | Sprung | Colliding}) {
    HairRig rig(3, 6, attr);
    rig.start();
    for (int i = 0; i < 600; ++i) rig.frame();
    std::vector<QnVector3> before;
    for (uint32_t i = 0; i < 6; ++i) before.push_back(rig.position(i));
    for (int i = 0; i < 60; ++i) rig.frame();
    for (uint32_t i = 0; i < 6; ++i) {
      EXPECT_LT((rig.position(i) - before[i]).length(), 0.1f * Millimeter) << "attr " << attr << " node " << i;
      EXPECT_NEAR(rig.position(i).x, rig.position(0).x, Millimeter);
    }
    EXPECT_LT(rig.position(5).y, rig.position(0).y - 5 * 10 * HairMesh::Segment * 0.9f);
  }
}

// A sphere of hair round a capsule that shakes through it: nothing may stay inside.
TEST(TinyChain, StaysOutOfColliders) {
  HairRig rig(12, 8, Colliding | Limited);
  const QnVector3 from(0, 0.5f, 0), to(0, -4, 0);
  rig.addCapsule(from, to, 1.3f);
  rig.start();
  for (int frame = 0; frame < 600; ++frame) {
    rig.mesh.move = {0.2f * std::sin(frame * 0.1f), 0, 0.2f * std::cos(frame * 0.07f)};
    rig.frame();
    const QnVector3 head = rig.model.getJointFromNo(0)->getWorldPos();
    if (frame < 30) continue;  // the first strands begin inside
    for (uint32_t strand = 0; strand < 12; ++strand) {
      for (uint32_t i = 1; i < 8; ++i) {
        ASSERT_GT(distanceToAxis(rig.position(i, strand), head + from, head + to), 1.4f - 3 * Millimeter)
            << "frame " << frame << " strand " << strand << " node " << i;
      }
    }
  }
}

TEST(TinyChain, SurvivesWhatTimeAndPlaceDo) {
  struct {
    const char* name;
    float time, timeScale;
    QnVector3 move;
  } const cases[] = {
      {"no time", 0, 1, {}},
      {"a long pause", 1000, 1, {}},
      {"a stopped clock", 1 / 60.0f, 0, {}},
      {"a racing clock", 1 / 60.0f, 100, {}},
      {"hardly any time", 1e-30f, 1, {}},
      {"far away", 1 / 60.0f, 1, {1000, -500, 2000}},
  };
  for (const auto& c : cases) {
    for (const uint32_t attr : {0u, uint32_t{Chain::ATTR_SOLVE_ALLFRAME}}) {
      HairRig rig(3, 6, Limited | Sprung | Colliding);
      rig.addCapsule({0, 0, 0}, {0, -3, 0}, 0.9f);
      rig.resource->mData.Attr |= attr;
      rig.start();
      for (int i = 0; i < 20; ++i) rig.frame();
      rig.mesh.move = c.move;
      for (int i = 0; i < 20; ++i) rig.frame(c.time, c.timeScale);
      EXPECT_TRUE(isFinite(rig)) << c.name;
      for (int i = 0; i < 600; ++i) rig.frame();
      EXPECT_TRUE(isFinite(rig)) << c.name;
      EXPECT_LT((rig.position(5) - rig.position(0)).length(), 3.0f) << c.name;
    }
  }
}

TEST(TinyChain, ADegenerateChainStaysFinite) {
  HairRig rig(1, 5, Limited | Sprung | Colliding | Group::ATTR_COLLISION_SELF);
  rig.resource->mData.StepTime = 0;
  rig.start();
  for (int i = 0; i < 5; ++i) rig.frame();
  EXPECT_TRUE(isFinite(rig)) << "no step time";

  HairRig folded(1, 5, Limited);
  folded.start();
  for (uint32_t i = 1; i < 5; ++i) folded.node(i).setTargetPos(folded.position(0));  // every node in one place
  for (int i = 0; i < 30; ++i) folded.frame();
  EXPECT_TRUE(isFinite(folded)) << "no length";

  const QnVector3 root = folded.position(0);
  for (uint32_t i = 1; i < 5; ++i) folded.node(i).setTargetPos(root + QnVector3(0, 0.5f * i, 0));
  folded.chain.setGravityScaling(0);
  for (int i = 0; i < 30; ++i) folded.frame();
  EXPECT_TRUE(isFinite(folded)) << "folded straight back";
}

TEST(TinyChain, ADampedFallKeepsItsShareOfSpeed) {
  HairRig rig(1, 3);
  rig.resource->mData.Attr |= Chain::ATTR_STRETCH_DISABLE;
  rig.resource->mpChainGroup[0].Damping = 0.25f;
  rig.start();
  const float step = Chain::DefaultStepTime, gravity = 98 * step * step;
  float height = rig.position(2).y, speed = 0;
  for (int i = 0; i < 10; ++i) {
    rig.frame(step * 1.0001f);
    const float moved = height - rig.position(2).y;
    height = rig.position(2).y;
    EXPECT_NEAR(moved, i == 0 ? gravity : speed * 0.75f + gravity, 2e-5f);
    speed = moved;
  }
}

TEST(TinyChain, StepsTimeInEqualParts) {
  struct {
    float time, timeScale;
    uint32_t attr;
    std::vector<float> steps;  // in each frame
  } const cases[] = {
      {0.2f, 1, 0, {3, 3, 3}},  // no more than 0.05 s count
      {0.04f, 2, 0, {0, 1, 0}},
      {0.01f, 1, 0, {0, 1, 0, 1, 1}},
      {0.01f, 1, Chain::ATTR_SOLVE_ALLFRAME, {0.6f, 0.6f, 0.6f}},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 3);
    rig.resource->mData.Attr |= c.attr | Chain::ATTR_STRETCH_DISABLE;
    rig.resource->mpChainGroup[0].Gravity = {};
    rig.resource->mpChainGroup[0].Damping = 0;
    rig.start();
    rig.frame(Chain::DefaultStepTime * 1.0001f);
    rig.node(2).setOldPos(rig.position(2) + QnVector3(1, 0, 0));  // one unit in every sub-step
    for (const float steps : c.steps) {
      const float before = rig.position(2).x;
      rig.frame(c.time, c.timeScale);
      EXPECT_NEAR(before - rig.position(2).x, steps, 0.01f) << c.time;
    }
  }
}

TEST(TinyChain, StabilizesAtOnce) {
  HairRig rig(1, 6), slow(1, 6);
  rig.start();
  slow.start();
  rig.chain.setSubStepsAtOnce(50);
  rig.frame();
  for (int i = 0; i < 50; ++i) slow.frame(Chain::DefaultStepTime * 1.00001f);
  EXPECT_LT((rig.position(5) - slow.position(5)).length(), Millimeter);
  const QnVector3 after = rig.position(5);
  rig.frame(0.001f);
  EXPECT_EQ(rig.position(5), after) << "no time may be left over";
}

// Whoever swings beside a chain has no say in how it swings.
TEST(TinyChain, MovesAloneAsInCompany) {
  const uint32_t attr = Limited | Sprung | Colliding;
  HairRig many(7, 6, attr);
  many.addCapsule({0, 0, 0}, {0, -3, 0}, 1.1f);
  many.start();
  std::vector<std::unique_ptr<HairRig>> single;
  for (uint32_t strand = 0; strand < 7; ++strand) {
    auto& rig = *single.emplace_back(std::make_unique<HairRig>(7, 6, attr));
    rig.addCapsule({0, 0, 0}, {0, -3, 0}, 1.1f);
    for (uint32_t other = 0; other < 7; ++other) {
      if (other != strand) rig.resource->mpChainGroup[other].Attr |= Group::ATTR_NO_FORCE;  // of another kind
    }
    rig.start();
  }
  for (int frame = 0; frame < 200; ++frame) {
    const QnVector3 move(0.1f * std::sin(frame * 0.2f), 0, 0);
    many.mesh.move = move;
    many.frame();
    for (uint32_t strand = 0; strand < 7; ++strand) {
      single[strand]->mesh.move = move;
      single[strand]->frame();
      ASSERT_EQ(many.position(5, strand), single[strand]->position(5, strand)) << frame << " " << strand;
    }
  }
}

TEST(TinyChain, WarpKeepsTheShape) {
  HairRig rig(1, 6);
  rig.start();
  for (int i = 0; i < 300; ++i) rig.frame();
  const QnVector3 before = rig.position(5) - rig.position(0);
  rig.mesh.move = {50, 0, 0};
  rig.chain.warpChain();
  rig.frame();
  EXPECT_LT((rig.position(5) - rig.position(0) - before).length(), Millimeter);
  rig.mesh.move = {};
  rig.frame();
  EXPECT_GT((rig.position(5) - rig.position(0) - before).length(), 1) << "without it, the tip stays behind";
}

TEST(TinyChain, RestartShowsTheAnimationForOneFrame) {
  HairRig rig(1, 6);
  rig.start();
  for (int i = 0; i < 5; ++i) rig.frame();
  rig.mesh.move = {0.1f, 0, 0};
  rig.frame();
  const int tip = 7;  // bones: root, head, six nodes
  const auto isAnimated = [&] {
    const float gap = (rig.mesh.getShownPose(tip).position - rig.mesh.getWorldPose(tip).position).length();
    return gap < 1e-4f;
  };
  ASSERT_FALSE(isAnimated());
  rig.chain.restart();
  rig.frame();
  EXPECT_FALSE(isAnimated());
  rig.frame();
  EXPECT_TRUE(isAnimated());
  EXPECT_FALSE(rig.node(5).getMatrix() == QnMatrixEx::Identity);
  rig.frame();
  EXPECT_TRUE(rig.chain.getEnable());
  EXPECT_FALSE(isAnimated());
}

TEST(TinyChain, TheSwitchesHoldTheJoints) {
  struct {
    const char* name;
    uint32_t attr;
    bool moves, shows;  // the nodes go on; the joints follow them
  } const cases[] = {
      {"none", 0, true, true},
      {"frozen", Chain::ATTR_FREEZE, false, true},
      {"disabled", Chain::ATTR_CHAIN_DISABLE, false, false},
      {"after", Chain::ATTR_ADJUST_AFTER, true, true},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 4);
    rig.start();
    rig.frame();
    rig.chain.setAttr(Chain::ATTR_JOINT_SCALE | c.attr);
    const QnVector3 before = rig.position(3);
    for (int i = 0; i < 3; ++i) rig.frame();
    EXPECT_EQ(rig.position(3) != before, c.moves) << c.name;
    const QnVector3 shown = rig.model.getJointFromNo(4)->getWorldPos();
    EXPECT_EQ(shown == rig.position(3), c.shows) << c.name;
  }
}

TEST(TinyChain, FollowsItsRootBetweenSubSteps) {
  HairRig rig(1, 4);
  rig.start();
  rig.frame();
  const QnVector3 tip = rig.position(3);
  rig.mesh.move = {0.01f, 0, 0};
  rig.frame(0.001f);
  EXPECT_EQ(rig.position(3), tip);
  const QnVector3 shown = rig.model.getJointFromNo(4)->getWorldPos();
  EXPECT_LT((shown - (tip + QnVector3(-0.1f, 0, 0))).length(), 0.01f * Millimeter);
}

TEST(TinyChain, BlendsFromTheAnimation) {
  HairRig rig(1, 4);
  rig.start();
  rig.frame();
  rig.mesh.move = {0.1f, 0, 0};
  for (const float weight : {0.0f, 0.001f, 0.999f, 1.0f}) {
    rig.chain.setBlendWeight(weight);
    rig.frame();
    const QnVector3 shown = rig.model.getJointFromNo(4)->getWorldPos();
    const QnVector3 animated = QnVector3(-10, 10, 10) * rig.mesh.getWorldPose(5).position;
    EXPECT_LT((shown - (weight < 0.5f ? animated : rig.position(3))).length(), 2 * Millimeter) << weight;
  }
}

TEST(TinyChain, AnglesStayInsideTheirCone) {
  HairRig rig(1, 5, Limited);
  for (auto& node : rig.resource->mpChainNode) node.AngleLimit = QnMath::PI / 3;
  rig.resource->mData.SolveAngNum = 4;
  rig.resource->mpChainGroup[0].Gravity = {98, 0, 0};  // sideways
  rig.start();
  for (int i = 0; i < 300; ++i) rig.frame();
  QnVector3 rest(0, -1, 0);
  for (uint32_t i = 0; i + 1 < 5; ++i) {
    const QnVector3 way = (rig.position(i + 1) - rig.position(i)).normalize();
    EXPECT_GT(way.innerProduct(rest), std::cos(QnMath::PI / 6) - 0.03f) << i;
    EXPECT_GT(way.x, 0.3f) << i;
    rest = way;
  }
  EXPECT_TRUE(rig.node(0).getHit() & Chain::HIT_ANGLE);
}

TEST(TinyChain, SpringsHoldTheRestPose) {
  for (const uint32_t attr : {Sprung, Sprung | Group::ATTR_SPRING_TO_POSE}) {
    HairRig rig(1, 5, attr);
    rig.resource->mpChainGroup[0].Gravity = {30, 0, 0};  // sideways
    rig.resource->mpChainGroup[0].SpringCoef = 0.1f;
    rig.resource->mpChainGroup[0].Damping = 0.3f;
    rig.start();
    for (int i = 0; i < 300; ++i) rig.frame();
    EXPECT_LT(rig.position(4).x - rig.position(0).x, 1) << attr;
    EXPECT_LT(rig.position(4).y - rig.position(0).y, -1.5f) << attr;
  }
}

TEST(TinyChain, TurnsItsJointsAlongTheStrand) {
  HairRig rig(1, 4);
  rig.resource->mpChainGroup[0].Gravity = {98, 0, 0};
  rig.start();
  for (int i = 0; i < 300; ++i) rig.frame();
  for (uint32_t i = 0; i < 4; ++i) {
    const QnVector3 down = QnVector3(0, -1, 0).transformNormal(rig.node(i).getMatrix());
    EXPECT_GT(down.x, 0.95f) << i;
    EXPECT_NEAR(down.length(), 1, 1e-4f);
  }
  const QnVector3 shown = QnVector3(0, -1, 0).transformNormal(QnMatrixEx(rig.mesh.getShownPose(3).rotation));
  EXPECT_LT(shown.x, -0.95f) << "the engine's x axis is mirrored";
}

// One pass on a segment twice as long as it should be.
TEST(TinyChain, StretchesByItsAttributes) {
  struct {
    const char* name;
    uint32_t attr;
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
      {"simplex", Group::ATTR_OUTER_ONLY, 1, 1, false, false, 0, 1.2f},
      {"no elastic", Group::ATTR_NO_ELASTIC, 1, 1, false, false, 0, 1.2f},
      {"no elastic from the tip", Group::ATTR_NO_ELASTIC | Group::ATTR_STRETCH_REVERSE, 1, 1, false, false, 0, 0},
      {"shrivelled", Group::ATTR_SHRIVEL, 1, 1, false, false, 0.6f, 0.6f},
  };
  for (const auto& c : cases) {
    HairRig rig(1, 3, c.attr);
    rig.start();
    rig.node(0).setElasticCoef(0);  // the first segment stays out of it
    rig.node(1).setLen(1);
    rig.node(1).setMass(c.mass);
    rig.node(2).setMass(c.otherMass);
    if (c.parentHeld) rig.node(1).setAttach(Node::ATTACH_TARGET);
    if (c.childHeld) rig.node(2).setAttach(Node::ATTACH_TARGET);
    rig.node(1).setTargetPos({0, 0, 0});
    rig.node(2).setTargetPos({2, 0, 0});
    rig.group().solveStretch();
    EXPECT_NEAR(rig.position(1).x, c.parentWay, 1e-5f) << c.name;
    EXPECT_NEAR(rig.position(2).x, 2 - c.childWay, 1e-5f) << c.name;
  }
}

TEST(TinyChain, HangsDownHoweverItIsSolved) {
  struct {
    uint32_t chain, group;
    uint8_t angleMode;
  } const cases[] = {
      {Chain::ATTR_PASSES_IN_TURNS, Limited | Sprung, Node::LIMIT_MODE_3D},
      {Chain::ATTR_USE_WORLDMAT, Sprung | Group::ATTR_SPRING_TO_POSE, Node::LIMIT_MODE_3D},
      {Chain::ATTR_ENABLE_TIMESCALE, Limited, Node::LIMIT_MODE_3D},
      {0, Limited | Group::ATTR_OUTER_ONLY, Node::LIMIT_MODE_2D},
      {0, Limited | Group::ATTR_NO_ELASTIC, Node::LIMIT_MODE_2D},
      {0, Limited | Group::ATTR_STRETCH_REVERSE | Group::ATTR_FORCE_LIMIT, Node::LIMIT_MODE_3D},
      {0, Limited | Group::ATTR_SYMMETRY, Node::LIMIT_MODE_3D},
  };
  for (const auto& c : cases) {
    HairRig rig(5, 5, c.group);
    rig.resource->mData.Attr |= c.chain;
    rig.resource->mData.SolveStrNum = 4;
    rig.resource->mData.SolveAngNum = 2;
    for (auto& node : rig.resource->mpChainNode) node.AngleMode = c.angleMode;
    rig.start();
    for (int i = 0; i < 600; ++i) {
      rig.mesh.move = {i < 100 ? 0.2f * std::sin(i * 0.2f) : 0, 0, 0};
      rig.frame();
    }
    for (uint32_t strand = 0; strand < 5; ++strand) {
      const QnVector3 way = rig.position(4, strand) - rig.position(0, strand);
      EXPECT_LT((way - QnVector3(0, -2, 0)).length(), 0.15f) << std::hex << c.chain << " " << c.group;
    }
  }
}

TEST(TinyChain, RidesOnItsTransParent) {
  HairMesh ground(1, 2);
  uModel ship;
  ship.setModel(&ground);
  ship.move();
  float behind[2];
  for (const bool rides : {false, true}) {
    ground.move = {};
    ship.move();
    HairRig rig(1, 5);
    rig.resource->mData.Attr |= rides ? Chain::ATTR_RIDE_MOVEMENT | Chain::ATTR_RIDE_ROTATION : 0;
    rig.start();
    for (int i = 0; i < 300; ++i) rig.frame();
    rig.chain.setCarrier(&ship);
    ground.move = rig.mesh.move = {0.2f, 0, 0};
    ship.move();
    rig.frame();
    behind[rides] = std::abs(rig.position(4).x - rig.position(0).x);
  }
  EXPECT_GT(behind[false], 1);
  EXPECT_LT(behind[true], Millimeter);
}

TEST(TinyChain, PushesNodesApart) {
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
    HairRig rig(1, 4, Group::ATTR_COLLISION_SELF);
    rig.start();
    for (uint32_t i : {0u, 2u}) rig.node(i).setRadius(0);
    rig.node(1).setRadius(1);
    rig.node(3).setRadius(1);
    rig.node(1).setMass(c.mass);
    rig.node(3).setMass(c.otherMass);
    if (c.held) rig.node(3).setAttach(Node::ATTACH_TARGET);
    rig.node(1).setTargetPos({0, 0, 0});
    rig.node(3).setTargetPos({1.5f, 0, 0});
    rig.group().solveSelfCollision();
    EXPECT_NEAR(rig.position(1).x, -c.way, 1e-4f) << c.name;
    EXPECT_NEAR(rig.position(3).x, 1.5f + c.otherWay, 1e-4f) << c.name;
    EXPECT_EQ(rig.node(3).getHit(), Chain::HIT_SELF) << c.name;
  }
}

TEST(TinyChain, RestsOnTheGround) {
  HairRig rig(2, 6, Group::ATTR_COLLISION_GROUND | Group::ATTR_COLLISION_CHAIN);
  rig.resource->mData.Attr |= Chain::ATTR_VIRTUAL_GROUND;
  rig.resource->mpChainGroup[0].FrictionCoef = 0.5f;
  rig.start();
  const float ground = rig.position(0).y - 1;
  rig.chain.setGroundLevel(ground);
  for (int i = 0; i < 200; ++i) rig.frame();
  for (uint32_t strand = 0; strand < 2; ++strand) {
    EXPECT_NEAR(rig.position(5, strand).y, ground + 0.1f, Millimeter);
    EXPECT_TRUE(rig.node(5, strand).getHit() & Chain::HIT_GROUND);
  }
}

}  // namespace
}  // namespace Quarn
