#include "frame/screens/staging.h"

#include <gtest/gtest.h>

#include "frame/testing/game_stage.h"

namespace velden {
namespace {

class StagingTest : public testing::Test {
 protected:
  StagingTest() {
    animator->SetAnimation(New<Animation>(Animation::Read(
        R"({"start": "Wait", "states": {"Wait": {}, "In": {"tracks": {"": {"scale": {"0": 0, "5": 2}}}}}})")));
    staging->Begin();
  }
  GameStage stage;
  Ptr<Animator> animator = stage.world.Create<Animator>("Show");
  Ptr<Component> screen = stage.world.Create<Component>("Screen");
  Ptr<Staging> staging = Templates::Create<Staging>("UI/Kit/Staging", stage.canvas);
};

TEST_F(StagingTest, ATapEndsEveryStepInItsLastState) {
  Ptr<GameObject> piece = stage.world.New("Piece");
  StartedTask show = screen->StartTask(staging->Play(animator));
  stage.Wait(1);
  EXPECT_FALSE(show.IsOver());
  stage.Tap(*staging);
  stage.Step();
  EXPECT_TRUE(show.IsOver());
  EXPECT_EQ(animator->transform().scale.x, 2);

  Staging::Conceal({piece});
  EXPECT_TRUE(screen->StartTask(staging->Reveal({piece})).IsOver());
  EXPECT_EQ(piece->transform.scale.x, 1);
  EXPECT_TRUE(screen->StartTask(staging->Wait(9)).IsOver());
  EXPECT_FALSE(screen->StartTask(staging->WaitForTap()).IsOver());  // the old tap doesn't count
}

TEST_F(StagingTest, AMissingAnimationCountsAsOver) {
  EXPECT_TRUE(screen->StartTask(staging->Play(nullptr)).IsOver());
  EXPECT_TRUE(screen->StartTask(staging->Play(animator, "Unknown")).IsOver());

  staging->BeginUnskippable();
  StartedTask show = screen->StartTask(staging->Play(animator));
  stage.Tap(*staging);
  stage.Step();
  EXPECT_FALSE(show.IsOver());
  animator->gameObject().Destroy();
  stage.Step(2);
  EXPECT_TRUE(show.IsOver());
}

}  // namespace
}  // namespace velden
