#include "engine/motion/timeline_player.h"

#include <gmock/gmock.h>

#include "engine/motion/clip_behaviour.h"
#include "engine/objects/templates.h"
#include "engine/space/particle_system.h"
#include "engine/testing/stage.h"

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

// Records the calls that a clip gets: "a+" enters, "a0.5" is a frame, "a-" leaves; "[" and "]" are start and stop.
std::string clipDiary;
struct DiaryClip : ClipAsset {
  struct Behaviour : ClipBehaviour {
    void Start() override { clipDiary += "[ "; }
    void Enter() override { clipDiary += clip().name.str() + "+ "; }
    void Frame(double time, float) override { clipDiary += Format("{0}{1:F2} ", clip().name, time).str(); }
    void Leave() override { clipDiary += clip().name.str() + "- "; }
    void Stop() override { clipDiary += "] "; }
  };
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override { return std::make_unique<Behaviour>(); }
};
VELDEN_TIMELINE_CLIP("diary", DiaryClip)

class TimelineClipsTest : public testing::Test {
 protected:
  TimelinePlayer& Make(const char* json) {
    clipDiary.clear();
    root = Templates::Create(Templates::Parse("Root", json));
    return *root->Get<TimelinePlayer>();
  }
  std::string HeardIn(double seconds) {
    stage.Step(1, seconds);
    return std::exchange(clipDiary, "");
  }
  Stage stage;
  GameObject* root = nullptr;
};

TEST_F(TimelineClipsTest, AClipHearsItsTimeAlsoWhenAFramePassesOverIt) {
  TimelinePlayer& player = Make(R"({"components": {"TimelinePlayer": {"wrap": "LOOP", "timeline": {"duration": 4,
      "tracks": [{"clips": [{"name": "a", "start": 1, "duration": 1, "diary": {}}]}]}}}})");
  EXPECT_EQ(HeardIn(0.5), "[ ");
  EXPECT_EQ(HeardIn(0.75), "a+ a0.25 ");
  player.HoldNextFrame();
  EXPECT_EQ(HeardIn(0.5), "a0.25 ");
  EXPECT_EQ(HeardIn(1), "a1.00 a- ");
  EXPECT_EQ(HeardIn(4), "a+ a1.00 a- ") << "round the end, and over the whole clip";
  player.time = 0;
  EXPECT_EQ(HeardIn(0.25), "");
  player.time = 3;
  EXPECT_EQ(HeardIn(0.25), "") << "a jump passes over nothing";

  const TimelineTrack& track = player.asset()->tracks[0];
  player.MoveStart(track.clips[0], 3.25);
  player.speed = 0.5f;
  EXPECT_EQ(HeardIn(0.5), "a+ a0.25 ");
  player.Mute(track, true);
  EXPECT_EQ(HeardIn(0.1), "a- ] ");
  player.Mute(track, false);
  player.Evaluate();
  root->Destroy();
  player.Pause();
  EXPECT_EQ(HeardIn(0.1), "[ a+ a0.30 a- ] ");
}

TEST_F(TimelineClipsTest, ASignalMayStopOrReplaceItsOwnTimeline) {
  TimelinePlayer& player = Make(R"({"components": {"TimelinePlayer": {"timeline": {"duration": 1, "tracks": [{"clips": [
      {"name": "one", "start": 0.1, "signal": {}}, {"name": "two", "start": 0.2, "signal": {}}]}]}}}})");
  std::string heard;
  player.onSignal.Add([&](const String& name) {
    heard += name.str();
    player.SetAsset(TimelineAsset::Parse(R"({"duration": 5})"));
  });
  stage.Step(2, 0.5);
  EXPECT_EQ(heard, "one");
  EXPECT_EQ(player.time, 0.5);
}

TEST_F(TimelineClipsTest, AControlledTimelineAndItsParticlesGoByTheClipsTime) {
  TimelinePlayer& player = Make(R"({"components": {"TimelinePlayer": {"wrap": "HOLD", "timeline": {"duration": 5,
        "tracks": [{"object": "Inner", "clips": [{"start": 1, "duration": 2, "control": {}}]},
                   {"object": ".", "clips": [{"duration": 2, "curves": {"": {"position": {"0": [0], "2": [8]}}}}]}]}}},
      "children": {
        "Inner": {"components": {"TimelinePlayer": {"timeline": {"duration": 2, "tracks": [
          {"object": "../Sparks", "clips": [{"start": 0.5, "duration": 1, "control": {}}]},
          {"clips": [{"name": "m", "diary": {}}]}]}}}},
        "Sparks": {"components": {"ParticleSystem": {"duration": 9}}}}})");
  auto* inner = root->Find("Inner")->Get<TimelinePlayer>();
  auto* sparks = root->Find("Sparks")->Get<ParticleSystem>();
  HeardIn(0.5);
  EXPECT_FALSE(inner->IsActive());
  EXPECT_EQ(HeardIn(0.75), "[ m+ m0.00 m- ");
  EXPECT_EQ(inner->time, 0.25);
  EXPECT_FALSE(sparks->IsActive());
  EXPECT_EQ(HeardIn(0.5), "");
  EXPECT_NEAR(sparks->Time(), 0.25, 1e-4);
  player.HoldNextFrame();
  HeardIn(0.5);
  EXPECT_NEAR(sparks->Time(), 0.25, 1e-4);
  HeardIn(2);
  EXPECT_FALSE(inner->IsActive() || sparks->IsActive());
  EXPECT_EQ(root->transform.Position().x, 8) << "a curve keeps its last value";
}

TEST_F(TimelineClipsTest, AMistakeIsNamedAndTheTimelineEndsAtOnce) {
  const std::pair<const char*, const char*> cases[] = {
      {R"("no/such/timeline")", "no/such/timeline"},
      {R"({"tracks": [{"name": "Hero", "clips": [{"dance": {}}]}]})", R"(Hero: clips: "dance" is unknown here)"},
      {R"({"tracks": [{"clips": [{"start": -1}]}]})", "between 0 and an hour"},
      {R"({"tracks": [{"clips": [{"motion": {"bones": {"a": {"color": 1}}}}]}]})", R"(a bone has no "color")"},
      {R"({"tracks": 3})", "tracks: a value of another type"},
  };
  for (auto [timeline, complaint] : cases) {
    TimelinePlayer& player =
        Make((std::string(R"({"components": {"TimelinePlayer": {"timeline": )") + timeline + "}}}").c_str());
    stage.ExpectLog(LogKind::ERROR, complaint);
    stage.Step();
    EXPECT_FALSE(player.IsPlaying()) << timeline;
  }
}

}  // namespace
}  // namespace velden
