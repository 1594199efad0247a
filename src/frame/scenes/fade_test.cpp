#include "frame/scenes/fade.h"

#include <gmock/gmock.h>

#include "engine/ui/input_dispatcher.h"
#include "frame/testing/game_stage.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

using TIME = FadeInOut::FADE_TIME;

class FadeTest : public testing::Test {
 protected:
  float Cover() const { return stage.Get<Image>("FadeInOutCanvas/FadeInOut").color->a; }
  GameStage stage;
  FadeInOut& fade = *FadeInOut::Instance();
};

TEST_F(FadeTest, CoversTheScreenAndShowsItAgain) {
  int covered = 0, shown = 0;
  fade.FadeOut(0, 0, 0, TIME::SHORT, false, [&] {
    EXPECT_EQ(Cover(), 1);
    ++covered;
  });
  stage.Wait(0.5);
  EXPECT_NEAR(Cover(), 0.5, 0.05);
  EXPECT_EQ(covered, 0);
  stage.Wait(2);
  EXPECT_TRUE(fade.IsCovered() && covered == 1 && !InputDispatcher::IsEnabled());

  fade.FadeIn(1, 1, 1, TIME::SUPER_SHORT, [&] { ++shown; });
  stage.Wait(0.1);
  EXPECT_FALSE(InputDispatcher::IsEnabled());
  stage.Wait(0.2);
  EXPECT_TRUE(!fade.IsFadingOrCovered() && shown == 1 && InputDispatcher::IsEnabled());
  EXPECT_FALSE(fade.gameObject().activeSelf());
}

TEST_F(FadeTest, ALongWaitBehindItIsNotJustBlack) {
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  stage.Wait(1);
  EXPECT_FALSE(stage.IsShown("読み込み中…"));
  stage.Wait(2);
  EXPECT_TRUE(stage.IsShown("読み込み中…"));
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SHORT);
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("読み込み中…"));
}

TEST_F(FadeTest, FadesThatFollowEachOtherLeaveNoLock) {
  fade.FadeOut(0, 0, 0, TIME::LONG);
  stage.Step();
  fade.FadeOut(0, 0, 0, TIME::ULTRA_SHORT, false, [&] { fade.FadeIn(0, 0, 0, TIME::ULTRA_SHORT); });
  stage.Wait(0.5);
  EXPECT_TRUE(!fade.IsFadingOrCovered() && InputDispatcher::IsEnabled());

  fade.FadeOut(0, 0, 0, TIME::LONG);
  InputLockPause question;
  fade.FadeOut(0, 0, 0, TIME::LONG);
  EXPECT_FALSE(InputDispatcher::IsEnabled());
  fade.FadeOut(0, 0, 0, TIME::ULTRA_SHORT);
  stage.Wait(0.5);
  fade.UncoverAtOnce();
  stage.Step(2);
  EXPECT_TRUE(!fade.IsFadingOrCovered() && InputDispatcher::IsEnabled());
}

TEST_F(FadeTest, WaitsUntilTheMusicIsSilent) {
  PlayToneAsMusic();
  bool isCovered = false;
  stage.world.timeScale = 3;  // the screen is quicker than the music
  fade.FadeOut(0, 0, 0, TIME::SHORT, true, [&] { isCovered = true; });
  stage.Wait(0.9);
  EXPECT_EQ(Cover(), 1);
  EXPECT_FALSE(isCovered);
  stage.Wait(0.2);
  EXPECT_TRUE(isCovered);
}

}  // namespace
}  // namespace velden
