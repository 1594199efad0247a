#include <gmock/gmock.h>

#include "frame/popups/popup.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

TEST(PopupGalleryTest, EverySampleCanBeOpenedAndLeft) {
  GameStage stage;
  Templates::ProvideScenes(stage.world);
  stage.world.LoadScene("PopupGallery");
  stage.Step();
  std::vector<std::string> samples;
  for (auto& button : stage.Find("Buttons").children()) samples.push_back(button->name.str());
  EXPECT_GT(samples.size(), 10u);
  int number = 0;
  for (const std::string& sample : samples) {
    SCOPED_TRACE(sample);
    stage.Tap(String("PopupGallery/Buttons/" + sample));
    stage.Wait(2.5);
    stage.Look(Format("popup_{0:D2}", ++number).str());
    for (const char* way : {"_button1", "_buttonClose"})
      if (stage.IsShown(way)) stage.Tap(way);
    stage.Wait(0.5);
    EXPECT_FALSE(Popup::IsAnyOpen());
  }
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown() && LoadingIndicators::IsCenterLoadingShown());
}

}  // namespace
}  // namespace velden
