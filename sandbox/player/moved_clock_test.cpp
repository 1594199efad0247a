// A player loses nothing if his machine travels to another time zone, or if its clock was wrong for a while.
#include "api/arena/season_pass_calls.h"
#include "api/box/presents.h"
#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/home/home_requests.h"
#include "api/quest/arena_battle.h"
#include "api/ranking/combat_power.h"
#include "api/ranking/combat_power_calls.h"
#include "basics/date_time.h"
#include "basics/testing/in_time_zone.h"
#include "master/passes/season_passes.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden::sandbox {
namespace {

class MovedClock : public SandboxTest {
 protected:
  void ComeBack() {
    LogIn(SandboxPlayer(player));
    ASSERT_TRUE(Send({LoginBonusRequest::Receive()}));
  }
  std::map<std::string, std::uint64_t> WhatIsRunning() {
    std::map<std::string, std::uint64_t> running;
    for (auto& item : player.items)
      if (item->type == EnumItemType::SUBJUGATION_REQUEST || item->type == EnumItemType::EVENT_POINT)
        running[item->id.str()] = item->amount;
    running["the tower's points"] = player.towers[0]->defeatPoints;
    running["place in the group"] = Answer<OutputCombatPowerListGroup>(InputCombatPowerListGroup{})->OwnEntry->Rank;
    running["premium pass"] = Answer<OutputSeasonPassInfo>(InputSeasonPassInfo{seasonPass})->IsPremium;
    ServerSide side;
    running["the arena's scores"] = ArenaRunIn(player, TournamentOf(tournament)).bests.Count();
    return running;
  }
  String seasonPass, tournament;
};

TEST_F(MovedClock, AnotherTimeZoneEndsNothingAndSellsNothingAgain) {
  InTimeZone japan("JST-9");
  for (std::int64_t days : {0, 10}) {  // late on a Monday, and on the first of October
    LetPass(days * Day);
    LogIn(SeasonedPlayer());
    server.game.Change([&](Player& who) {
      who.Give({{EnumItemType::ORB, "2", 5000}, {EnumItemType::EVENT_POINT, "dragon_scale", 700}});
      tournament = TournamentMonthsAgo(0).node;
      seasonPass = SeasonPassOf(TournamentMonthsAgo(0))->Id;
      Append(FindOrAddRun(who, TournamentMonthsAgo(0)).bests, {"arena_beginner_1", New<CommonBattleArenaScoreInfo>()});
      FindOrAddRun(who, CurrentTower()->Id).defeatPoints = 700;
    });
    if (!days) Answer<OutputCombatPowerJoinGroup>(InputCombatPowerJoinGroup{});
    ASSERT_EQ(RefusalOfInput(InputSeasonPassPremiumBuy{seasonPass}), 0);
    auto running = WhatIsRunning();
    for (const char* zone : {"UTC0", "HST10", "<+14>-14"}) {
      InTimeZone there(zone);
      ComeBack();
      LetPass(2 * 3600);  // at six in the morning on Hawaii, whose week and month have begun by now
      ComeBack();
      EXPECT_EQ(WhatIsRunning(), running) << zone;
      EXPECT_NE(RefusalOfInput(InputSeasonPassPremiumBuy{seasonPass}), 0) << zone;
      LetPass(-2 * 3600);
    }
  }
}

TEST_F(MovedClock, HomesSeasonsBeginByTheCalendarOfEachZone) {
  LogIn(SeasonedPlayer());
  for (const char* zone : {"JST-9", "UTC0", "HST10"})
    for (auto [month, background] : {std::pair{2, "valley"}, {8, "harbour"}, {11, ""}}) {
      InTimeZone here(zone);
      stage.world.startedAt = DateTime::At(2027, month, 1, 12).unixSeconds * 1000;
      auto seasons = Answer<OutputHomeBackgroundSchedule>(InputHomeBackgroundSchedule{})->ScheduleArray;
      auto* now =
          seasons.Find([](auto& season) { return TimeWindow{season->StartDate, season->EndDate}.Contains(Now()); });
      EXPECT_EQ(now ? (*now)->MasterResourceHomeBackgroundId : "", background) << zone << " " << month;
    }
}

TEST_F(MovedClock, AClockThatWasOnceYearsAheadTakesNothing) {
  constexpr std::int64_t Ahead = 150 * 7 * Day;
  LogIn(SeasonedPlayer());
  server.game.Change([](Player& who) {
    who.SendPresent({Orbs(77)}, "");
    who.Give({{EnumItemType::ZUVE_POINT, "season_2026_3", 30}});
  });
  std::uint32_t paidOrbs = player.AmountOf(EnumItemType::ORB, "2");
  LetPass(Ahead);
  ComeBack();
  LetPass(Day - Ahead);
  ComeBack();
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), paidOrbs);
  EXPECT_EQ(player.AmountOf(EnumItemType::ZUVE_POINT, "season_2026_3"), 30u);
  EXPECT_TRUE(Answer<OutputBoxPresentList>(InputBoxPresentList{})->ReceivablesArray.Any([](auto& present) {
    return present->Amount == 77;
  }));
}

}  // namespace
}  // namespace velden::sandbox
