#include "frame/popups/loading_holds.h"

#include <gmock/gmock.h>

#include "engine/objects/templates.h"
#include "frame/testing/game_stage.h"
#include "frame/tips/tips_loading_screen.h"

namespace velden {
namespace {

class LoadingTest : public testing::Test {
 protected:
  GameStage stage;
  LoadingIndicatorsState& state = *LoadingIndicators::state;
};

TEST_F(LoadingTest, AQuestionIsAskedWhileNobodyIsSeenToWait) {
  LoadingHold loading;
  {
    LoadingPause question;
    EXPECT_FALSE(stage.IsShown("LoadImage") || TouchCover::IsUp());
  }
  EXPECT_TRUE(stage.IsShown("LoadImage") && TouchCover::IsUp());
}

TEST_F(LoadingTest, AHoldBlocksTouchesUnderAnIndicatorThatLetsThemThrough) {
  LoadingHold indicator(/*blocksTouches=*/false);
  {
    LoadingHold loading;
    EXPECT_TRUE(TouchCover::IsUp());
  }
  EXPECT_FALSE(TouchCover::IsUp());
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown());
}

TEST_F(LoadingTest, TheIndicatorStaysUntilTheLastHoldEnds) {
  std::optional<LoadingHold> first(std::in_place), second(std::in_place);
  first.reset();
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown() && TouchCover::IsUp());
  second.reset();
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown() || TouchCover::IsUp());
}

TEST_F(LoadingTest, TheEggTakesAFifthOfASecondForEachFrame) {
  LoadingHold indicator;
  stage.world.timeScale = 0;
  auto& image = stage.Get<Image>("LoadImage");
  std::vector<float> places;
  for (int i = 0; i < 13; ++i) {
    places.push_back(image.sprite->uv.x);
    stage.Step(1, 0.1);
    EXPECT_EQ(image.sprite->uv.x, places.back());
    stage.Step(1, 0.11);
  }
  for (int i = 1; i < 12; ++i) EXPECT_NEAR(places[i] - places[i - 1], image.sprite->uv.width, 0.0001);
  EXPECT_EQ(places[12], places[0]);
}

TEST_F(LoadingTest, WithoutTipsTheEggComesAndGoesAlone) {
  {
    TipsHold loading;
    stage.Step();
    EXPECT_TRUE(stage.IsShown("LoadImage"));
  }
  stage.Step();
  EXPECT_FALSE(stage.IsShown("LoadImage"));
}

TEST_F(LoadingTest, TipsComeWithTheEgg) {
  LoadingIndicators::InstallTips({"tips", ParseJson(R"({"rect": "stretch"})")});
  Ptr<TipsLoadingScreen> tips = state._tipsLoading;
  LoadingIndicators::InstallTips({"others", ParseJson("{}")});
  EXPECT_TRUE(state._tipsLoading == tips && !tips->gameObject().activeSelf());
  std::optional<TipsHold> loading(std::in_place);
  stage.Step();
  EXPECT_TRUE(tips->gameObject().activeSelf() && stage.IsShown("LoadImage"));
  loading.reset();
  stage.Step();
  EXPECT_FALSE(tips->gameObject().activeSelf() || stage.IsShown("LoadImage"));
  LoadingIndicators::DestroyTipsAndTables();
  EXPECT_TRUE(tips && !state._tipsLoading);
}

}  // namespace
}  // namespace velden
