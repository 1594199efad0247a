#include "sandbox/rules/login_bonuses.h"

#include "api/home/home_requests.h"
#include "sandbox/player/deeds.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/home/login_bonus_info.h"
#include "state/missions_state.h"

namespace velden {
namespace {

class LoginBonusRules : public SandboxTest {
 protected:
  // The step that a calendar reaches with a login this many days later; 0: none.
  std::uint32_t StepAfter(std::int64_t days, const char* id) {
    LetPass(days * SecondsOfADay);
    state.missions->loginBonusInfoList.Clear();  // as if they had been shown
    state.missions->expiredLoginBonusInfoList.Clear();
    EXPECT_TRUE(Send({LoginBonusRequest::Receive()}));
    auto bonus = FindById(state.missions->loginBonusInfoList, &LoginBonusInfo::Id, id);
    return bonus ? bonus->Day : 0;
  }
};

TEST_F(LoginBonusRules, CalendarsStepOnceADayAndOnlyInTheirTime) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(StepAfter(1, "beginner"), 1u);
  int presents = player.presents.Count();
  EXPECT_EQ(StepAfter(0, "beginner"), 0u);
  EXPECT_EQ(player.presents.Count(), presents);
  EXPECT_EQ(StepAfter(3, "beginner"), 2u);
  EXPECT_EQ(StepAfter(10, "beginner"), 0u);
  EXPECT_EQ(StepAfter(1, "come_back"), 0u);
  EXPECT_EQ(StepAfter(14, "come_back"), 1u);
  EXPECT_EQ(StepAfter(1, "come_back"), 2u);
  EXPECT_EQ(StepAfter(31, "monthly"), 1u);
}

TEST_F(LoginBonusRules, WhoBrokeOffInTheTutorialComesBackToo) {
  LogIn(NewPlayer());
  EXPECT_EQ(StepAfter(20, "come_back"), 1u);
  EXPECT_EQ(StepAfter(1, "come_back"), 2u);
}

TEST_F(LoginBonusRules, ADayThatBeganAfterTheLoginCountsAsALoginToo) {
  LogIn(SeasonedPlayer());
  StepAfter(1, "monthly");
  server.game.Change([](SandboxPlayer& who) {
    EXPECT_EQ(DeedCount(who, sandbox::Deed::LOGIN_COUNT, NoId, sandbox::Period::DAY), 1u);
    EXPECT_EQ(DeedCount(who, sandbox::Deed::LOGIN_COUNT, NoId, sandbox::Period::EVER), 2u);
  });
}

TEST_F(LoginBonusRules, APackThatRunsOutIsReportedOnce) {
  LogIn(SeasonedPlayer());
  sandbox::StartShopLoginBonus(player, "orb_delivery");
  EXPECT_EQ(StepAfter(1, "orb_delivery"), 1u);
  EXPECT_EQ(StepAfter(6, "orb_delivery"), 2u);
  EXPECT_EQ(StepAfter(1, "orb_delivery"), 0u);
  EXPECT_EQ(state.missions->expiredLoginBonusInfoList.Count(), 1);
  EXPECT_EQ(StepAfter(1, "orb_delivery"), 0u);
  EXPECT_EQ(state.missions->expiredLoginBonusInfoList.Count(), 0);
}

}  // namespace
}  // namespace velden
