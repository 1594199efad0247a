#include "players/profile/other_profile_screen.h"

#include <gtest/gtest.h>

#include "basics/utility.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

TEST(OtherProfile, TellsHowLongAgoItsPlayerWasThere) {
  Stage stage;
  constexpr std::uint64_t Now = 2'000'000'000, Hour = 3600, Day = 24 * Hour;
  Utility::SetServerTime(Now);
  const struct {
    std::uint64_t ago;
    const char* text;
  } cases[] = {{0, "24時間以内"},         {24 * Hour - 1, "24時間以内"}, {47 * Hour, "1日前"},  {2 * Day, "2日前"},
               {7 * Day - 1, "6日前"},    {7 * Day, "1週間前"},          {14 * Day, "2週間前"}, {27 * Day, "3週間前"},
               {28 * Day, "1か月以上前"}, {Now, "1か月以上前"}};
  for (auto [ago, text] : cases) EXPECT_EQ(OtherProfileScreen::LastLoginText(Now - ago), text) << ago;
  EXPECT_EQ(OtherProfileScreen::LastLoginText(Now + 1), "24時間以内") << "the servers' clock is ahead";
}

}  // namespace
}  // namespace velden
