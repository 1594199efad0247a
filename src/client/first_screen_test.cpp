#include "client/first_screen.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"

namespace velden {
namespace {

TEST(FirstScreen, AnswersTouches) {
  Stage stage;
  stage.world.LoadScene("FirstScreen");
  stage.Step();
  EXPECT_THAT(stage.Texts(), testing::IsSupersetOf({"はじめの画面", "まだ押されていません"}));
  stage.Tap("_countButton");
  stage.Tap("_countButton");
  EXPECT_EQ(stage.TextOf("_countText"), "2回押されました");
}

}  // namespace
}  // namespace velden
