#include "economy/pass/special_pass_sale.h"

#include <gtest/gtest.h>

#include "frame/input/input_locks.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

TEST(SpecialPassSaleTest, LastsAsLongAsItsWindow) {
  GameStage stage;
  auto open = [] { return LastingInputLocks::Instance()->StartTask(OpenSpecialPassSale()); };
  StartedTask cutOff = open();
  ASSERT_TRUE(TouchCover::IsUp());
  cutOff.Stop();
  stage.Step(2);
  EXPECT_FALSE(TouchCover::IsUp() || stage.IsShown("特派パス"));

  StartedTask sale = open();
  stage.Wait(1);
  EXPECT_FALSE(sale.IsOver() || TouchCover::IsUp());
  stage.Tap("閉じる");
  stage.Wait(1);
  EXPECT_TRUE(sale.IsOver());
  EXPECT_FALSE(stage.IsShown("特派パス"));
}

}  // namespace
}  // namespace velden
