// The rules behind the home screen: the rider's talks, the disaster gauge's band, the beginner missions' turn.
#include <gtest/gtest.h>

#include "api/mission/missions.h"
#include "api/quest/events.h"
#include "basics/testing/in_time_zone.h"
#include "basics/utility.h"
#include "engine/objects/world.h"
#include "home/screen/home_screen.h"
#include "home/screen/talk_choice.h"
#include "master/missions/missions.h"
#include "master/riders/rider_talk.h"
#include "master/system/constants.h"
#include "master/testing/fill_table.h"
#include "modes/disaster/disaster_band.h"
#include "state/testing/game.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

namespace {

std::uint64_t Noon(int year, int month, int day) { return DateTime::At(year, month, day, 12).unixSeconds; }

TEST(HomeTalk, ASeasonComesBackEveryYear) {
  const struct {
    std::uint64_t start, end, now;
    bool isIn;
  } cases[] = {
      {Noon(2024, 12, 24), Noon(2024, 12, 25), Noon(2027, 12, 25), true},
      {Noon(2024, 12, 24), Noon(2024, 12, 25), Noon(2027, 12, 25) + 1, false},
      {Noon(2024, 12, 24), Noon(2024, 12, 25), Noon(2023, 12, 24), false},
      {Noon(2024, 12, 31), Noon(2025, 1, 2), Noon(2024, 1, 1), false},
      {Noon(2024, 12, 31), Noon(2025, 1, 2), Noon(2027, 1, 1), true},
      {Noon(2024, 12, 31), Noon(2025, 1, 2), Noon(2027, 12, 31), true},
      {Noon(2024, 12, 31), Noon(2025, 1, 2), Noon(2027, 1, 3), false},
      {Noon(2025, 2, 27), Noon(2025, 2, 28), Noon(2028, 2, 29), true},
  };
  for (auto& [start, end, now, isIn] : cases)
    EXPECT_EQ(IsInSeason(start, end, now), isIn) << Utility::ToDateTime(now).ToString("yyyy/M/d").str();
}

TEST(HomeTalk, LimitedTalksComeFirstAndTrustChoosesTheRest) {
  Game game;
  FillTable<MasterRiderTalk>(R"(Id | RiderCategoryId | TrustLv | Voice | GreetFlag
      a | aoi | 0 | always | 0
      b | aoi | 1 | outgrown | 0
      c | aoi | 3 | close | 0
      d | aoi | 5 | too_close | 0
      e | aoi | 1 | hello | 1
      f | ren | 0 | other | 0)");
  FillTable<MasterRiderTalkLimitedTalk>(R"(Id | RiderCategoryId | Voice | GreetFlag | StartDate | EndDate
      a | aoi | first | 1 | 2000-01-01 00:00 | 2000-12-31 23:59:59
      b | aoi | second | 1 | 2000-01-01 00:00 | 2000-12-31 23:59:59
      c | aoi | feast | 0 | 2000-01-01 00:00 | 2000-12-31 23:59:59
      d | aoi | future | 0 | 2099-01-01 00:00 | 2099-12-31 23:59:59)");
  game.world.startedAt = static_cast<std::int64_t>(Noon(2026, 6, 1)) * 1000;
  EXPECT_FALSE(RiderTalkChoice("aoi", 4, /*shallGreet=*/false).FirstGreeting());

  RiderTalkChoice choice("aoi", 4, /*shallGreet=*/true);
  EXPECT_EQ(choice.FirstGreeting().value().LinesId, "first");
  EXPECT_EQ(choice.TakeNextGreeting().value().LinesId, "second");
  EXPECT_FALSE(choice.TakeNextGreeting());
  EXPECT_EQ(choice.FirstGreeting().value().LinesId, "hello");
  EXPECT_EQ(choice.DrawTalk().value().LinesId, "feast");
  String last = choice.DrawTalk().value().LinesId;
  for (int i = 0; i < 10; ++i) {
    String next = choice.DrawTalk().value().LinesId;
    EXPECT_EQ(next, last == "always" ? "close" : "always");
    last = next;
  }
}

TEST(HomeTalk, TheNewYearIsGreetedWhenItBeginsHere) {
  for (const char* zone : {"JST-9", "UTC0", "HST10"}) {
    InTimeZone here(zone);
    Game game;
    FillFromContent<MasterRiderTalk, MasterRiderTalkLimitedTalk>();
    for (auto [date, isGreeted] : {std::pair{Noon(2026, 12, 31), false}, {Noon(2027, 1, 1), true}}) {
      game.world.startedAt = static_cast<std::int64_t>(date) * 1000;
      String greeting = RiderTalkChoice("aoi", 5, /*shallGreet=*/true).FirstGreeting().value().LinesId;
      EXPECT_EQ(greeting == "aoi_new_year", isGreeted) << zone;
    }
  }
}

TEST(HomeDisasterBand, RunsFromOneRewardToTheNext) {
  using enum DisasterBand::Reward;
  const struct {
    std::uint32_t points, gain, loopStep;
    DisasterBand band;
  } cases[] = {
      {40, 0, 50, {0, 100, 40, 40, false, STAR, 0x0098FF}},
      {100, 0, 50, {100, 300, 0, 0, false, SUBJUGATION_REQUEST, 0x0098FF}},
      {100, 60, 50, {0, 100, 40, 100, true, STAR, 0x0098FF}},
      {350, 300, 50, {0, 100, 50, 350, true, STAR, 0x0098FF}},
      {200, 90, 50, {100, 300, 10, 100, false, SUBJUGATION_REQUEST, 0x00EE80}},
      {420, 0, 50, {400, 450, 20, 20, false, LOOP, 0xFF99C7}},
      {410, 30, 50, {350, 400, 30, 60, true, LOOP, 0xFF99C7}},
      {4'000'000'000, 0, 1, {4'000'000'000, 4'000'000'001, 0, 0, false, LOOP, 0xFF99C7}},
      {420, 10, 0, {300, 300, 110, 120, false, LOOP, 0xFF99C7}},
  };
  auto fields = [](const DisasterBand& band) {
    return std::tuple(band.lower, band.upper, band.start, band.end, band.isReached, band.reward, band.color);
  };
  for (auto& [points, gain, loopStep, band] : cases) {
    CommonEventDisasterInfo event{
        .PointLimitThresholdArray = {150u, 300u},
        .AccumulatePointRewardListArray = {New<CommonEventAccumulatePointRewardContent>(100u),
                                           New<CommonEventAccumulatePointRewardContent>(300u)},
        .LoopPointRewardInfo = New<CommonEventLoopPointRewardContent>(loopStep)};
    EXPECT_EQ(fields(DisasterBand::Of(event, points, gain)), fields(band)) << points;
    if (points >= 300 && !gain) EXPECT_EQ(fields(DisasterBand::WholeTrack(event, points)), fields(band)) << points;
  }
}

TEST(HomeBeginnerMissions, OpenByThemselvesOnceAnInterval) {
  using enum HomeScreen::BEGINNER_MISSION_NOTICE;
  Game game;
  FillTable<MasterGameMissionBeginner>("Id | SortNumber\n初心者用ミッション1 | 1\nfifth | 5\nsixth | 6");
  FillTable<MasterConfig>("ConstName | Value\n50 | 5\n51 | 24\n52 | 72");
  EXPECT_EQ(HomeScreen::NoticeDueFor({.Id = "初心者用ミッション1"}), ASK_FIRST);

  SaveLocal(BeginnerMissionLocalData{Utility::GetServerTimeNow() - 24 * 3600, "初心者用ミッション1"});
  EXPECT_EQ(HomeScreen::NoticeDueFor({.Id = "初心者用ミッション1"}), OPEN_AT_ONCE);
  EXPECT_EQ(HomeScreen::NoticeDueFor({.Id = "fifth"}), OPEN_AT_ONCE);
  EXPECT_EQ(HomeScreen::NoticeDueFor({.Id = "sixth"}), NONE);
  EXPECT_EQ(HomeScreen::NoticeDueFor({.Id = "sixth", .IsClear = true}), OPEN_AT_ONCE);
}

}  // namespace

}  // namespace velden
