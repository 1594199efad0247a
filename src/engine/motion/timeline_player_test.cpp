#include "engine/motion/timeline_player.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"

namespace velden {
namespace {

TEST(TimelinePlayer, PlaysToItsEnd) {
  const struct {
    TimelineWrap wrap;
    bool isPlaying;
    double time;
    std::vector<std::string> signals;
  } cases[] = {
      {TimelineWrap::NONE, false, 1, {"begins", "ends"}},
      {TimelineWrap::HOLD, true, 1, {"begins", "ends"}},
      {TimelineWrap::LOOP, true, 0.5, {"begins", "ends", "begins"}},
  };
  for (auto& c : cases) {
    World world;
    auto* player = world.Create<TimelinePlayer>("Intro");
    player->SetAsset(TimelineAsset::Parse(R"({"tracks": [{"clips": [
        {"name": "begins", "signal": {}}, {"name": "ends", "start": 1, "signal": {}}]}]})"));
    player->wrap = c.wrap;
    std::vector<std::string> signals;
    int stops = 0;
    player->onSignal.Add([&](const String& name) { signals.push_back(name.str()); });
    player->onStopped.Add([&] { ++stops; });
    for (int i = 0; i < 3; ++i) world.Frame(0.5);
    EXPECT_EQ(player->IsPlaying(), c.isPlaying);
    EXPECT_EQ(player->time, c.time) << "the end stays to be seen";
    EXPECT_EQ(signals, c.signals);
    EXPECT_EQ(stops, !c.isPlaying);
    player->Stop();
    EXPECT_EQ(player->time, 0);
    EXPECT_EQ(stops, 1);
  }
}

TEST(TimelinePlayer, PausesAndKeepsItsOwnTime) {
  World world;
  auto* player = world.Create<TimelinePlayer>("Intro");
  player->SetAsset(TimelineAsset::Parse(R"({"duration": 10})"));
  world.timeScale = 0;
  world.Frame(1);
  EXPECT_EQ(player->time, 0);
  player->isUnscaledTime = true;
  world.Frame(1);
  player->Pause();
  world.Frame(1);
  EXPECT_FALSE(player->IsPlaying());
  player->Play();
  world.Frame(1);
  EXPECT_EQ(player->time, 2);
  player->gameObject().SetActive(false);
  EXPECT_FALSE(player->IsPlaying());
}

}  // namespace
}  // namespace velden
