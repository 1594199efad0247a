#include <gmock/gmock.h>

#include "engine/draw/draw_list.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/templates.h"
#include "engine/space/particle_system.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

ParticleSystem& Emitter(const std::string& settings, const std::string& children = "") {
  std::string text = R"({"components": {"ParticleSystem": {)" + settings + R"(}}, "children": {)" + children + "}}";
  return *Templates::Create<ParticleSystem>(Templates::Parse("Emitter", text));
}

TEST(Particles, ComeByRateAndBurstsWhateverTheFrameRate) {
  for (int frames : {1, 7, 150}) {
    Stage stage;
    auto& steady = Emitter(R"("rate": 10, "duration": 1.95, "lifetime": 9)");
    auto& loop = Emitter(R"("bursts": [[0, 3], [0.6, 1]], "isLooping": true, "delay": 0.1, "lifetime": 9)");
    stage.Step(frames, 2.5 / frames);
    EXPECT_EQ(steady.Particles().size(), 20u) << frames;
    EXPECT_FALSE(steady.IsEmitting());
    EXPECT_EQ(loop.Particles().size(), 3 * 3 + 2u) << frames;
  }
}

TEST(Particles, ComeAsOftenAfterDays) {
  Stage stage;
  auto& system = Emitter(R"("rate": 10, "isLooping": true, "lifetime": 0.5)");
  using From = ParticleSystem::From;
  system.isEmissionEnabled = false;
  for (int minute = 0; minute < 5 * 24 * 60; ++minute) system.Simulate(60, From::NOW);
  system.isEmissionEnabled = true;
  system.Play();
  stage.Wait(2);
  EXPECT_NEAR(system.Particles().size(), 5, 1);
}

TEST(Particles, LiveOnAfterAStopAndGoWithTheirObject) {
  Stage stage;
  auto& root =
      Emitter(R"("duration": 0.1, "tint": "#ff0000")",
              R"("Child": {"components": {"ParticleSystem": {"rate": 20, "isLooping": true, "lifetime": 0.5}}})");
  auto& child = stage.Get<ParticleSystem>("Child");
  stage.Wait(1);
  EXPECT_TRUE(root.IsStopped() && root.IsAlive());
  EXPECT_EQ(child.ColorOf(child.Particles().at(0)), (Color{1, 0, 0}));

  root.Stop();
  stage.Wait(0.3);
  EXPECT_TRUE(child.IsPlaying() && !child.IsEmitting());
  stage.Wait(0.3);
  EXPECT_FALSE(root.IsAlive());

  root.Play();
  stage.Wait(0.3);
  root.gameObject().SetActive(false);
  EXPECT_TRUE(child.Particles().empty());
}

TEST(Particles, ASeedGivesTheSameAgainAndTheWorldsChancesStayUntouched) {
  Stage stage;
  auto chances = stage.world.random.state;
  auto& system = Emitter(R"("seed": 7, "bursts": [[0, 5]], "speed": [1, 3], "gravity": 2, "lifetime": 2)");
  system.Simulate(1);
  Vector3 first = system.Particles().at(4).position;
  stage.Wait(0.5);
  EXPECT_EQ(system.Particles().at(4).position, first) << "paused";
  system.Simulate(1);
  EXPECT_EQ(system.Particles().at(4).position, first);
  system.Play();
  stage.Step();
  EXPECT_EQ(system.Particles().size(), 5u);
  EXPECT_NE(system.Particles().at(4).position, first);
  EXPECT_EQ(stage.world.random.state, chances);
}

TEST(Particles, AreShownInTheInterface) {
  Stage stage;
  Templates::Create(Templates::Parse("Sparkle", R"({"components": {
    "ParticleSystem": {"bursts": [[0, 3]], "size": 40, "drift": [0, 200, 0]},
    "ParticleImage": {"sprite": "Effect/Common/Atlas/twinkle"}}})"),
                    stage.canvas);
  stage.Wait(0.5);
  DrawList list;
  Vector2 screen = Interface::ScreenSize();
  Interface::Draw(list, static_cast<int>(screen.x), static_cast<int>(screen.y));
  ASSERT_EQ(list.Vertices().size(), 3 * 4u);
  EXPECT_NEAR(list.Vertices()[0].y, screen.y / 2 + 100 - 20, 5);
}

TEST(Particles, GoByTheTimeOfTheirControlClip) {
  Stage stage;
  auto& player = *Templates::Create<TimelinePlayer>(Templates::Parse("Skill", R"({
    "components": {"TimelinePlayer": {"speed": 2, "timeline": {"tracks": [
      {"name": "Effect", "object": "Effect", "clips": [{"start": 1, "duration": 5, "control": {}}]}]}}},
    "children": {"Effect": {"components": {"ParticleSystem": {"bursts": [[0, 1]], "lifetime": 9}}}}})"));
  stage.Wait(1);
  EXPECT_NEAR(stage.Get<ParticleSystem>("Effect").Time(), player.time - 1, 0.001);
  EXPECT_EQ(stage.Get<ParticleSystem>("Effect").Particles().size(), 1u);
}

TEST(Particles, AbsurdSettingsEndAllTheSame) {
  Stage stage;
  auto& system =
      Emitter(R"("rate": 1e30, "bursts": [[0, 2000000000]], "isLooping": true, "duration": 0, "lifetime": -1)");
  system.Simulate(1e9f);
  EXPECT_LE(system.Particles().size(), 1000u);
}

}  // namespace
}  // namespace velden
