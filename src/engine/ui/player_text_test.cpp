#include "engine/ui/player_text.h"

#include <gtest/gtest.h>

#include "engine/draw/text_tags.h"

namespace velden {
namespace {

TEST(PlayerText, IsShownAsWrittenAlsoBetweenTags) {
  for (const char* written : {"<size=999>", "<b>風</b>", "</color><color=red>", "<<i>>a</i>", "風"}) {
    String sentence = Format("<color=blue><size=40>{0}</size></color>", PlainText(written));
    StyledText shown = ReadTags(sentence.view(), {});
    EXPECT_EQ(shown.chars, AsPlainText(written, {}).chars) << written;
    EXPECT_EQ(shown.styles.size(), 1u) << written;
    EXPECT_EQ(AsWritten(PlainText(written)), written);
  }
}

}  // namespace
}  // namespace velden
