#include "talk/testing/talk_stage.h"

namespace velden {
namespace {
using TalkPlayerTest = TalkStage;

TEST_F(TalkPlayerTest, TypesALineAndEndsAfterATouch) {
  Play(Header() + "<talkHeader,アオイ>おはよう<touch>");
  WaitForTouch();
  EXPECT_EQ(Text(), "おはよう");
  Touch();
  WaitForEnd();
  EXPECT_EQ(ends, std::vector{TalkEnd::PLAYED});
}

}  // namespace
}  // namespace velden
