#include <gmock/gmock.h>

#include "basics/testing/in_time_zone.h"
#include "boot/loading_screen.h"
#include "master/system/home.h"
#include "master/testing/fill_table.h"
#include "state/home_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

std::uint64_t At(int day, int hour) { return Utility::ToUnixTime(DateTime::At(2026, 9, day, hour)); }

TEST(HomeBannersTest, AllOfTheGamesDayAreKeptFromTheMorningOn) {
  InTimeZone japan("JST-9");
  Game game;
  game.SetServerTime(At(21, 10));
  String rows = "Id | SortNo | LinkTo | ResourcePath | StartDate | EndDate\n";
  auto add = [&](const char* id, int order, std::uint64_t start, std::uint64_t end) {
    rows += Format("{0} | {1} | Gacha | picture | {2} | {3}\n", id, order, start, end);
  };
  add("evening", 5, At(21, 18), At(21, 22));
  add("night", 4, At(22, 3), At(22, 12));
  add("dawn", 3, At(20, 5), At(21, 5));
  add("always", 2, 0, 0);
  add("tomorrow", 9, At(22, 5), At(23, 5));
  add("yesterday", 9, At(20, 5), At(21, 5) - 1);
  FillTable<MasterHomeBannerNotice>(rows.str());

  LoadingScreen::RefreshHomeBanners();
  std::vector<std::string> kept;
  for (auto& banner : game.state.home->homeBanners) kept.push_back(banner->Id.str());
  EXPECT_THAT(kept, testing::ElementsAre("evening", "night", "dawn", "always"));
}

}  // namespace
}  // namespace velden
