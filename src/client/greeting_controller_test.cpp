#include <gmock/gmock.h>

#include "engine/testing/stage.h"

namespace velden {
namespace {

TEST(GreetingController, AnswersTouches) {
  Stage stage;
  stage.world.LoadScene("Greeting");
  stage.Step();
  EXPECT_EQ(stage.TextOf("_titleText"), "はじめの画面");
  stage.Tap("_okButton");
  stage.Tap("_okButton");
  EXPECT_EQ(stage.TextOf("_titleText"), "やあ！ (2回目)");
  stage.Look("greeting");
}

}  // namespace
}  // namespace velden
