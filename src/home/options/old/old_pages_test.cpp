#include "home/options/old/old_pages.h"

#include <gmock/gmock.h>

#include "frame/testing/game_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;

TEST(OldPages, HelpShowsItsPicturesAndComesBackFromThem) {
  GameStage stage;
  OpenOldPage("UI/Option/Prefab/Help");
  EXPECT_FALSE(stage.IsShown("Button1")) << "the pictures have not come";
  stage.WaitUntil([&] { return stage.IsShown("Button4"); });
  stage.Look("old_help");
  stage.TakeSounds();
  for (bool isFirst : {true, false}) {
    stage.Tap("Button1");
    stage.Step(2);
    if (isFirst) {
      stage.PressAt({20, 20});  // beside the picture, while it opens
      stage.Release();
      stage.Step(2);
    }
    EXPECT_TRUE(stage.IsShown("TipsImage"));
    stage.Wait(1.5);
    if (isFirst) stage.Look("old_help_picture");
    stage.PressAt({20, 20});
    stage.Release();
    stage.Step(2);
    EXPECT_FALSE(stage.IsShown("TipsImage"));
    EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 1", "SeSystemRequest 2"));
  }
  stage.Tap("BackButton");
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("Button1"));
}

}  // namespace
}  // namespace velden
