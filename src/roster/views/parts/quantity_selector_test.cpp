#include "roster/views/parts/quantity_selector.h"

#include <gmock/gmock.h>

#include "api/shop/shop.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

TEST(QuantitySelectorTest, CountsUpToWhatIsAvailableAndTellsEachStepOnce) {
  GameStage stage;
  auto counts = List<std::uint32_t>::Empty();
  auto* selector = Templates::Create<QuantitySelector>("UI/Parts/Prefab/QuantitySelector", stage.canvas);
  selector->transform().SetSize({900, 200});
  auto note = [counts](std::uint32_t count) { counts.Add(count); };
  selector->Set(1, 5, 3, note, EnumShopResetTiming::WEEK_MONDAY);
  EXPECT_THAT(stage.Texts(), testing::IsSupersetOf({"1", "3", "（今週あと5個）"}));

  for (int i = 0; i < 3; ++i) stage.Tap("_plusButton");
  EXPECT_FALSE(stage.Get<Button>("_plusButton").interactable);
  stage.Get<Slider>("_sliderController").SetValue(1);
  EXPECT_FALSE(stage.Get<Button>("_minusButton").interactable);
  selector->SetCount(7, 9, /*isMinusEnabled=*/true, /*isPlusEnabled=*/true);
  stage.Tap("_minusButton");
  EXPECT_THAT(std::vector(counts.begin(), counts.end()), testing::ElementsAre(2, 3, 3, 1, 6));

  selector->Set(1, 0, 0, note);
  EXPECT_FALSE(stage.IsShown("_sliderController")) << "there is nothing to choose";
  EXPECT_FALSE(stage.IsShown("_blockText"));
}

}  // namespace
}  // namespace velden
