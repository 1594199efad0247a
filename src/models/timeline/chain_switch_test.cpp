#include "models/timeline/chain_switch.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "models/assembly/rider_model.h"
#include "models/chain/sample_hair.h"

namespace velden {
namespace {

using Type = ChainSwitchAsset::Type;

class TinyChainOnOffTest : public testing::Test {
 protected:
  TinyChainOnOffTest() {
    body.asset->name = "pl_001_bd";
    rider.Add<RiderModel>()->Init();
    rider.Get<RiderModel>()->SetSwingsOnlyWhenSeen(false);
    player.playsWhenEnabled = false;
  }
  // Clips begin at 1, 2, 3 ... seconds.
  void Play(std::initializer_list<std::pair<bool, Type>> clips) {
    auto asset =
        New<TimelineAsset>(TimelineAsset{.duration = 10, .tracks = {{.name = "Camera"}, {.name = "TinyChainOnOff"}}});
    std::vector<TimelineClip>& track = asset->tracks[1].clips;
    for (auto [isOn, type] : clips) {
      auto data = New<ChainSwitchAsset>();
      data->IsOn = isOn;
      data->ChainType = type;
      track.push_back({.start = static_cast<double>(track.size() + 1), .duration = 0.5, .asset = data});
    }
    track.push_back({.start = 9});
    player.SetAsset(asset);
    setting.Setup(&rider);
  }
  // Which chains are on when the timeline is at this time: "hair body".
  std::string OnAt(double time) {
    player.time = time;
    world.Frame(1 / 60.0);
    return std::string(hair.chain.enabled() ? "hair " : "") + (body.chain.enabled() ? "body" : "");
  }

  World world;
  GameObject& rider = *world.New("Rider");
  SampleHair hair{*rider.NewChild("Hair"), 2, 4}, body{*rider.NewChild("Body"), 2, 4};
  GameObject& timeline = *world.New("Timeline");
  TimelinePlayer& player = *timeline.NewChild("mot_Timeline")->Add<TimelinePlayer>();
  ChainSwitchFollower& setting = *timeline.Add<ChainSwitchFollower>();
};

TEST_F(TinyChainOnOffTest, TheLastClipThatBeganHolds) {
  Play({{false, Type::HAIR}, {false, Type::BODY}, {true, Type::BOTH}, {false, Type::BOTH}});
  EXPECT_EQ(OnAt(0.5), "hair body");
  EXPECT_EQ(OnAt(1.2), "body");
  EXPECT_EQ(OnAt(1.9), "body");
  EXPECT_EQ(OnAt(2.1), "");
  EXPECT_EQ(OnAt(3.1), "hair body");
  EXPECT_EQ(OnAt(4.1), "");
  setting.SetEnabled(false);
  EXPECT_EQ(OnAt(4.2), "hair body");
}

TEST_F(TinyChainOnOffTest, AChainStaysStillWhileItIsOffAndIsTheSameAfterwards) {
  Play({{false, Type::HAIR}, {true, Type::HAIR}});
  OnAt(0.5);
  auto attributes = hair.chain.Solver().GetFlags();
  rider.transform.SetPosition({0.3f, 0, 0});
  OnAt(0.6);  // it swings
  OnAt(1.1);
  auto still = hair.Positions();
  OnAt(1.2);
  EXPECT_EQ(hair.Positions(), still) << "it was off already";
  OnAt(2.1);
  EXPECT_TRUE(hair.chain.enabled());
  EXPECT_EQ(hair.chain.Solver().GetFlags(), attributes);
}

}  // namespace
}  // namespace velden
