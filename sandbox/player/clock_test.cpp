#include "sandbox/player/clock.h"

#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "api/quest/quest_list.h"
#include "api/ranking/combat_power.h"
#include "api/ranking/combat_power_calls.h"
#include "basics/date_time.h"
#include "basics/testing/in_time_zone.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/rules/login_bonuses.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/economy/special_pass_common.h"
#include "state/home/login_bonus_info.h"
#include "state/missions_state.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"

namespace velden::sandbox {
namespace {

// In a time zone where clocks go back on Sunday, October 25. It is the Monday before.
class WhenTheClocksChange : public SandboxTest {
 protected:
  WhenTheClocksChange() {
    LetPass(28 * Day);
    LogIn(SeasonedPlayer());
  }
  static bool IsDawn(std::uint64_t time) { return GameDay::Of(time).Dawn() == time; }

  InTimeZone summer{"CET-1CEST,M3.5.0,M10.5.0/3"};
};

TEST_F(WhenTheClocksChange, AnAnnouncedDisasterComesWithWhatWasEarnedForIt) {
  auto announced = std::ranges::find_if(
      Disasters(), [](auto& disaster) { return DatesOf(disaster).announced == Current(Period::WEEK).start; });
  ASSERT_NE(announced, Disasters().end());
  std::uint32_t requests = player.AmountOf(EnumItemType::SUBJUGATION_REQUEST, announced->requestId);
  ASSERT_GT(requests, 0u);
  LetPass(7 * Day);
  Reload();
  EXPECT_EQ(player.AmountOf(EnumItemType::SUBJUGATION_REQUEST, announced->requestId), requests);
  EXPECT_EQ(DatesOf(*announced).open, Current(Period::WEEK));
}

TEST_F(WhenTheClocksChange, TermsStillBeginAndEndInTheMorning) {
  StartShopLoginBonus(player, "orb_delivery");
  ASSERT_EQ(RefusalOf(SpecialPassRequest::BuyPass("kazami")), 0);
  for (auto& list : {state.quests->dailyQuestList, state.quests->eventQuestList, state.quests->challengeQuestList})
    for (auto& entry : list)
      for (auto& node : entry->NodeList) {
        const CommonQuestNode& days = *node->NodeInfo;
        if (!days.IsAlwaysListed) continue;  // the others aren't bound to days of the week
        for (std::uint64_t date : {days.StartDate, days.EndDate + 1}) {
          int hour = DateTime{static_cast<std::int64_t>(date)}.Local().hour;
          EXPECT_TRUE(hour == 5 || hour == 11 || hour == 12) << days.Id.str() << " " << hour;
        }
      }
  EXPECT_TRUE(IsDawn(TournamentMonthsAgo(0).open.end + 1));
  EXPECT_TRUE(IsDawn(TournamentMonthsAgo(0).resultsUntil + 1));

  LetPass(7 * Day);
  ASSERT_TRUE(Send({LoginBonusRequest::Receive(), SpecialPassRequest::Passes()}));
  auto bonus = FindById(state.missions->loginBonusInfoList, &LoginBonusInfo::Id, "orb_delivery");
  ASSERT_TRUE(bonus) << "its last day";
  EXPECT_TRUE(IsDawn(bonus->StartDate));
  EXPECT_EQ(bonus->EndDate, GameDay::Today().end);
  auto pass = SpecialPassCommon::FindActive("kazami");
  ASSERT_TRUE(pass);
  EXPECT_TRUE(IsDawn(pass->End + 1));
}

TEST_F(WhenTheClocksChange, LastWeeksGroupIsStillRanked) {
  auto joined = Answer<OutputCombatPowerJoinGroup>(InputCombatPowerJoinGroup{});
  LetPass(7 * Day);
  auto last = Answer<OutputCombatPowerListGroup>(InputCombatPowerListGroup{.OfPreviousPeriod = true});
  EXPECT_EQ(last->Start, joined->Start);
  EXPECT_EQ(last->OwnEntry->Rank, joined->OwnEntry->Rank);
}

}  // namespace
}  // namespace velden::sandbox
