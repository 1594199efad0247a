#include "economy/pass/special_pass_sale.h"

#include <gtest/gtest.h>

#include "frame/input/input_locks.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

TEST(SpecialPassSaleTest, OpensOneModalAlsoAfterACreationWasCutOff) {
  GameStage stage;
  int closed = 0;
  auto open = [&] {
    return EventSystemManager::Instance()->StartTask(OpenSpecialPassSale({}, [&](bool) { ++closed; }));
  };
  Started cutOff = open();
  ASSERT_TRUE(TouchInvalidController::IsShow());
  cutOff.Stop();
  EXPECT_FALSE(TouchInvalidController::IsShow());

  Started first = open();
  EXPECT_TRUE(open().IsOver());
  stage.WaitUntil([&] { return first.IsOver(); });
  stage.Wait(1);
  EXPECT_FALSE(TouchInvalidController::IsShow());
  stage.Tap("閉じる");
  stage.Wait(1);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(stage.IsShown("特派パス"));
}

}  // namespace
}  // namespace velden
