#include "basics/utility.h"

#include <gmock/gmock.h>

#include <fstream>
#include <numeric>

#include "basics/define.h"
#include "basics/display_text.h"
#include "basics/time_window.h"
#include "engine/platform/platform.h"
#include "engine/testing/temporary_home.h"

namespace velden {

VELDEN_ENUM(Reach, SHORT, LONG)
VELDEN_TEXTS(Reach, {SHORT, "近距離"}, {LONG, "遠距離"})

namespace {

namespace fs = std::filesystem;

class UtilityTest : public testing::Test {
 protected:
  void SetNow(DateTime now) { world.startedAt = now.unixSeconds * 1000; }
  World world;
  TemporaryHome home;
};

TEST_F(UtilityTest, TheServersTimeGoesOnWithTheDevicesButNeverBack) {
  SetNow({1000});
  Utility::SetServerTime(5000);
  SetNow({1060});
  EXPECT_EQ(Utility::GetServerTimeNow(), 5060u);
  EXPECT_TRUE((TimeWindow{5060, 5060}.IsOpen()));
  EXPECT_FALSE((TimeWindow{5061, 6000}.IsOpen()) || (TimeWindow{0, 5059}.IsOpen()));
  SetNow({10});
  EXPECT_EQ(Utility::GetServerTimeNow(), 5000u);
}

TEST_F(UtilityTest, TheGamesDayBeginsAtFive) {
  const struct {
    DateTime before, now;
    bool isNewDay;
  } cases[] = {
      {DateTime::At(2024, 3, 1, 4, 30), DateTime::At(2024, 3, 1, 5), true},
      {DateTime::At(2024, 3, 1, 4, 30), DateTime::At(2024, 3, 1, 4, 59, 59), false},
      {DateTime::At(2024, 3, 1, 5), DateTime::At(2024, 3, 2, 4), false},
      {DateTime::At(2024, 2, 29, 23), DateTime::At(2024, 3, 1, 5), true},
      {DateTime::At(2024, 2, 28, 10), DateTime::At(2024, 3, 1, 4), true},   // a whole day has passed in between
      {DateTime::At(2024, 3, 2, 10), DateTime::At(2024, 3, 1, 10), false},  // the clock was set back
  };
  for (auto& c : cases) {
    SetNow(c.now);
    EXPECT_EQ(Utility::HasNewDayBegun("Home", c.before), c.isNewDay) << c.now.ToString("MM/dd HH:mm").view();
    EXPECT_FALSE(Utility::HasNewDayBegun("Title", c.before));
  }
  EXPECT_EQ(DateTime::At(2024, 3, 1, 9, 5, 7).ToString(Utility::DateTimeWithSecondsFormat), "2024/03/01 09:05:07");
  EXPECT_EQ(DateTime::At(2024, 3, 1, 9, 5).ToString("M月d日 H:mm"), "3月1日 9:05");
}

TEST_F(UtilityTest, VersionsAreComparedByTheirFirstTwoNumbers) {
  using CHECK = VersionComparison;
  auto compare = [](const char* app, const char* other) {
    Platform::Current().appVersion = app;
    std::string held;
    for (CHECK check : {CHECK::EQUAL, CHECK::AT_LEAST, CHECK::AT_MOST, CHECK::OVER, CHECK::UNDER})
      held += Utility::IsAppVersion(check, other) ? "1" : "0";
    return held;
  };
  EXPECT_EQ(compare("1.5.3", "1.5.0"), "11100");
  EXPECT_EQ(compare("1.4.9", "1.5.0"), "00101");
  EXPECT_EQ(compare("1.10.0", "1.9.0"), "01010");
  EXPECT_EQ(compare("2.0.0", "1.10.0"), "01010");
  EXPECT_FALSE(Utility::IsAppVersion(CHECK::NONE, "1.5"));
}

TEST_F(UtilityTest, Numbers) {
  EXPECT_EQ(Utility::RankPerTenThousand(0, 50), 10u);
  EXPECT_EQ(Utility::RankPerTenThousand(5, 0), 10u);
  EXPECT_EQ(Utility::RankPerTenThousand(1, 3), 3340u);
  EXPECT_EQ(Utility::RankPerTenThousand(50, 50), 10000u);
  EXPECT_EQ(Utility::RankPerTenThousand(1'000'000, 2'000'000), 5000u);
  EXPECT_EQ(Utility::ValueAtLevel(5, 1, 10, 100, 50), 78);
  const Color red{1, 0, 0, 1};
  EXPECT_EQ(Utility::ColorFromRgb(0x00FF0000), red);
  EXPECT_EQ(Utility::ColorFromRgb(0xFF0000FF), red);
  EXPECT_EQ(Utility::ColorFromRgb(0xFF000000).a, 0);
  EXPECT_EQ(Utility::ListFromJson<std::int32_t>("[3, 4]")[1], 4);
  EXPECT_EQ(Utility::ListFromJson<std::int32_t>("[]").Count(), 0);
  EXPECT_THROW(Utility::ListFromJson<std::int32_t>("[3, \"x\"]"), std::exception);
  EXPECT_TRUE(Utility::IsMemberOf<WeaponKind>(6));
  EXPECT_FALSE(Utility::IsMemberOf<WeaponKind>(5));
  EXPECT_EQ(Utility::GetEnumDescription(Reach::SHORT), "近距離");
  EXPECT_EQ(Utility::GetEnumDescription(static_cast<Reach>(99)), "");
  EXPECT_EQ(Utility::GetEnumDescription(WeaponKind::BOW), "");
}

TEST_F(UtilityTest, AShuffledListKeepsItsItems) {
  std::vector<int> order(100);
  std::iota(order.begin(), order.end(), 0);
  List<int> list{std::vector(order)};
  Utility::Shuffle(list);
  std::vector<int> shuffled(list.begin(), list.end());
  EXPECT_NE(shuffled, order);
  EXPECT_THAT(shuffled, testing::UnorderedElementsAreArray(order));
  EXPECT_EQ(Utility::Shuffle(List<int>::Empty()).Count(), 0);
}

TEST_F(UtilityTest, EmptiesAFolderOrTakesItAway) {
  fs::path folder = home.folder() / "things";
  fs::create_directories(folder / "inner");
  std::ofstream(folder / "inner" / "file") << "x";
  std::ofstream(folder / "file") << "x";
  Utility::DeleteContents(folder.string());
  EXPECT_TRUE(fs::is_empty(folder));
  Utility::DeleteContents(folder.string(), /*itselfToo=*/true);
  Utility::DeleteContents(folder.string(), /*itselfToo=*/true);
  EXPECT_FALSE(fs::exists(folder));
}

}  // namespace
}  // namespace velden
