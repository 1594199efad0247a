#include "models/chain/swinging_chain.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "models/chain/sample_hair.h"
#include "models/chain/swinging_chain_manager.h"

namespace velden {
namespace {

constexpr float Millimeter = 0.001f;

class TinyChainTest : public testing::Test {
 protected:
  TinyChainTest() { Platform::Current().device.processorCount = 8; }
  SampleHair Grow(int strands = 6, int nodes = 6) { return SampleHair(*world.New("Hair"), strands, nodes); }
  void Step(int frames, double seconds = 1 / 60.0) {
    for (int i = 0; i < frames; ++i) world.Frame(seconds);
  }
  static float Farthest(const std::vector<Vector3>& from, const std::vector<Vector3>& to) {
    float farthest = 0;
    for (std::size_t i = 0; i < from.size(); ++i) farthest = std::max(farthest, (from[i] - to[i]).Length());
    return farthest;
  }
  // NaN counts as farther than anything.
  static float LongestStrand(const SampleHair& hair) {
    float longest = 0;
    for (Vector3 position : hair.Positions()) {
      float length = (position - hair.HeadPosition()).Length();
      if (!(length <= longest)) longest = length;
    }
    return longest;
  }
  World world;
};

TEST_F(TinyChainTest, HangsStillAtRest) {
  auto hair = Grow();
  Step(600);
  auto before = hair.Positions();
  Step(120);
  EXPECT_LT(Farthest(before, hair.Positions()), 0.1f * Millimeter);
  EXPECT_LT(hair.PositionOf(0, 5).y, hair.PositionOf(0, 0).y - 0.2f);
}

TEST_F(TinyChainTest, SwingsAndStaysOutOfTheHead) {
  auto hair = Grow(12, 8);
  float swing = 0;
  for (int frame = 0; frame < 600; ++frame) {
    hair.object.transform.SetPosition({0.2f * std::sin(frame * 0.1f), 0, 0.2f * std::cos(frame * 0.07f)});
    Step(1);
    if (frame < 30) continue;
    for (int strand = 0; strand < 12; ++strand)
      for (int node = 1; node < 8; ++node) {
        Vector3 away = hair.PositionOf(strand, node) - hair.HeadPosition();
        swing = std::max(swing, Vector2{away.x, away.z}.Length());
        ASSERT_GT((Vector2{away.x, away.z}).Length(), SampleHair::HeadRadius - Millimeter)
            << "frame " << frame << " strand " << strand << " node " << node;
      }
  }
  EXPECT_GT(swing, 0.15f);
}

TEST_F(TinyChainTest, SurvivesWhatTimeAndPlaceDo) {
  struct {
    const char* name;
    double seconds;
    float timeScale;
    Vector3 place;
  } const cases[] = {{"no time", 0, 1, {}},
                     {"a long pause", 1000, 1, {}},
                     {"a stopped clock", 1 / 60.0, 0, {}},
                     {"far away", 1 / 60.0, 1, {100, -50, 200}}};
  auto hair = Grow();
  Step(20);
  for (auto& [name, seconds, timeScale, place] : cases) {
    hair.object.transform.SetPosition(place);
    if (place != Vector3{}) hair.chain.Solver().FollowJump();
    world.timeScale = timeScale;
    Step(10, seconds);
    world.timeScale = 1;
    EXPECT_LT(LongestStrand(hair), 0.5f) << name;
    Step(300);
    EXPECT_LT(LongestStrand(hair), 0.4f) << name;
  }
}

TEST_F(TinyChainTest, WithoutAMeshItHangsNowhere) {
  auto hair = Grow();
  Step(5);
  hair.object.Destroy();
  auto* bald = world.Create<SwingingChain>("Bald");
  bald->SetChainAsset(hair.asset);
  Step(5);
  EXPECT_FALSE(bald->MeshRenderer());
  EXPECT_FALSE(bald->Skeleton().HasReadPoses());
}

TEST_F(TinyChainTest, ThreadsChangeNothingButTheTime) {
  SwingingChainManager& manager = *SwingingChainManager::Instance();
  std::vector<Vector3> results[2];
  for (int workers : {2, 1}) {
    std::vector<std::unique_ptr<SampleHair>> hairs;
    for (int i = 0; i < 6; ++i) hairs.push_back(std::make_unique<SampleHair>(*world.New("Hair"), 35 + i, 6));
    manager.SetProcessorCount(workers);
    for (int frame = 0; frame < 100; ++frame) {
      for (auto& hair : hairs) hair->object.transform.SetPosition({0.1f * std::sin(frame * 0.2f), 0, 0});
      Step(1);
    }
    EXPECT_EQ(manager.SolvesInParallel(), workers > 1);
    for (auto& hair : hairs) {
      for (Vector3 position : hair->Positions()) results[workers - 1].push_back(position);
      hair->object.Destroy();
    }
    Step(1);
    EXPECT_EQ(manager.ChainCount(), 0);
  }
  EXPECT_EQ(results[0], results[1]);
}

TEST(TinyChainThreadsTest, AChainWithoutAManagerSwingsAllTheSame) {
  std::vector<Vector3> results[2];
  for (bool isManaged : {false, true}) {
    World world;
    if (!isManaged) SwingingChainManager::Instance()->gameObject().Destroy();
    world.Frame(0);
    SampleHair hair(*world.New("Hair"), 3, 6);
    EXPECT_EQ(hair.chain.IsManaged(), isManaged);
    for (int frame = 0; frame < 46; ++frame) {
      hair.object.transform.SetPosition({0.1f * std::sin(frame * 0.2f), 0, 0});
      world.Frame(1 / 60.0);
    }
    results[isManaged] = hair.Positions();
    EXPECT_GT(hair.PositionOf(0, 5).x - hair.PositionOf(0, 0).x, 0.1f);
  }
  EXPECT_EQ(results[0], results[1]);
}

TEST(TinyChainThreadsTest, TheManagerOutlivesTheScenes) {
  World world;
  for (const char* scene : {"Home", "Battle"}) {
    SampleHair hair(*world.New("Hair"), 2, 4);
    world.LoadScene(scene);
    world.Frame(1 / 60.0);
    EXPECT_EQ(SwingingChainManager::Instance()->ChainCount(), 0);
  }
}

TEST(TinyChainThreadsTest, SmallDevicesHaveNoWorkers) {
  for (auto [processors, workers] : {std::pair(1, 1), {3, 1}, {4, 2}, {64, 2}}) {
    World world;
    Platform::Current().device.processorCount = processors;
    SwingingChainManager& manager = *SwingingChainManager::Instance();
    manager.SetProcessorCount(5);
    manager.SetProcessorCount(0);
    EXPECT_EQ(manager.ProcessorCount(), workers) << processors;
  }
}

// Chains come and go while the workers are busy.
TEST(TinyChainThreadsTest, StartStepAndStopAgainAndAgain) {
  for (int round = 0; round < 12; ++round) {
    World world;
    Platform::Current().device.processorCount = 4;
    std::vector<std::unique_ptr<SampleHair>> hairs;
    for (int i = 0; i < 6; ++i) hairs.push_back(std::make_unique<SampleHair>(*world.New("Hair"), 60, 4));
    for (int frame = 0; frame < 5; ++frame) world.Frame(1 / 60.0);
    SwingingChainManager& manager = *SwingingChainManager::Instance();
    manager.BeginUpdate();
    ASSERT_TRUE(manager.SolvesInParallel());
    hairs[1]->chain.SetEnabled(false);
    manager.BeginUpdate();
    hairs[1]->chain.SetEnabled(true);
    manager.BeginUpdate();
    hairs[2]->object.Destroy();
    world.Frame(1 / 60.0);
    EXPECT_EQ(manager.ChainCount(), 5);
    if (round % 2) manager.BeginUpdate();  // the world ends in the middle of a frame
  }
}

}  // namespace
}  // namespace velden
