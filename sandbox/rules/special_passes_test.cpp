#include "api/box/presents.h"
#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "api/quest/battle_rewards.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/economy/special_pass_common.h"

namespace velden::sandbox {
namespace {

class PassRules : public SandboxTest {
 protected:
  int Buy(const char* id) { return RefusalOf(SpecialPassRequest::BuyPass(id)); }
  std::uint64_t EndOf(const char* id) {  // 0: it doesn't run
    EXPECT_TRUE(Send({SpecialPassRequest::Passes()}));
    auto held = SpecialPassCommon::FindActive(id);
    return held ? held->End : 0;
  }
  int PresentsOfPasses() const {
    return static_cast<int>(std::count_if(player.presents.data(), player.presents.dataEnd(),
                                          [](auto& present) { return present->Message.StartsWith("特派パス"); }));
  }
  int PresentsOfALogin() {
    int before = PresentsOfPasses();
    EXPECT_TRUE(Send({LoginBonusRequest::Receive()}));
    return PresentsOfPasses() - before;
  }
};

TEST_F(PassRules, APassEndsWhenTheScreenHasPromisedAndIsExtendedOnlyInItsLastWeek) {
  LogIn(SeasonedPlayer());
  LetPass(Current(Period::DAY).end - 3600 - Now());  // 03:59 is still the day before
  std::uint64_t promised = SpecialPassCommon::EndOfTerm(Now(), 0, 14);
  EXPECT_EQ(SpecialPassCommon::UntilText(promised), "2026/10/05 04:59 まで");
  EXPECT_EQ(Buy("kazami"), 0);
  EXPECT_EQ(EndOf("kazami"), promised);
  LetPass(6 * Day);
  EXPECT_NE(Buy("kazami"), 0);
  EXPECT_EQ(PresentsOfALogin(), 4);
  LetPass(Day);
  EXPECT_EQ(Buy("kazami"), 0);
  EXPECT_EQ(EndOf("kazami"), promised + 14 * Day);
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), 5000u - 2 * 900);
  LetPass(21 * Day);
  EXPECT_EQ(EndOf("kazami"), 0u);
  EXPECT_EQ(PresentsOfALogin(), 0);
}

TEST_F(PassRules, WhoCanBuyAgainOnlyNextMonthIsToldOfThatMonthsSale) {
  LogIn(SeasonedPlayer());
  auto expectSale = [&](std::uint32_t stock, std::uint32_t daysToWait, std::uint64_t end) {
    EXPECT_TRUE(Send({SpecialPassRequest::Passes()}));
    auto sale = FindById(SpecialPassCommon::state->onSaleSpecialPassesList, &CommonSpecialPassOnSale::SpecialPassId,
                         String("kazami"));
    EXPECT_EQ(sale->Stock, stock);
    EXPECT_EQ(sale->DaysUntilBuyable, daysToWait);
    EXPECT_EQ(sale->EndAt, end);
  };
  std::uint64_t end = Current(Period::MONTH).end;
  LetPass(end - 5 * 3600 - Now());
  EXPECT_EQ(Buy("kazami"), 0);
  expectSale(2, 7, GameDay::Of(end + 1).Month().end);
  player.AddCount("pass/kazami", Period::MONTH);
  expectSale(0, 0, end);  // sold out
}

TEST_F(PassRules, APassBoughtBeforeTheDaysFirstLoginBringsItsPresentsOnce) {
  LogIn(SeasonedPlayer());
  LetPass(Day);  // the app has stayed open
  int before = PresentsOfPasses();
  EXPECT_EQ(Buy("kazami"), 0);
  EXPECT_EQ(PresentsOfPasses() - before, 4);
  EXPECT_EQ(PresentsOfALogin(), 0);
  LetPass(Day);
  EXPECT_EQ(PresentsOfALogin(), 4);
}

TEST_F(PassRules, LimitedPointsLieInTheirSeasonsPoolAndExpireAMonthAfterIt) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Buy("kazami"), 0);
  auto* points = player.presents.Find([](auto& present) { return present->ItemId == "season_2026_3"; });
  ASSERT_TRUE(points);
  player.Give({{EnumItemType::ZUVE_POINT, (*points)->ItemId, 30}});
  // From September 21 to October 30, and to November 1: then the clock may still be wrong.
  for (auto [days, left] : {std::pair{39, 30u}, {2, 30u}, {1, 0u}}) {
    LetPass(days * Day);
    PresentsOfALogin();
    EXPECT_EQ(player.AmountOf(EnumItemType::ZUVE_POINT, "season_2026_3"), left);
  }
}

TEST_F(PassRules, AClockThatIsAheadEndsNoPass) {
  constexpr std::int64_t Ahead = 60 * SecondsOfADay;
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Buy("kazami"), 0);
  std::uint64_t promised = EndOf("kazami");
  LetPass(Ahead);
  EXPECT_EQ(EndOf("kazami"), 0u);
  EXPECT_EQ(Buy("traveler"), 0);
  LetPass(-Ahead);
  EXPECT_EQ(EndOf("kazami"), promised);

  LetPass(Ahead);
  EXPECT_EQ(Buy("kazami"), 0);
  EXPECT_EQ(EndOf("kazami"), SpecialPassCommon::EndOfTerm(Now(), 0, 14)) << "a new one";
  EXPECT_EQ(player.passes.Count(), 2);
  for (int day : {1, 40}) {
    LetPass(day * SecondsOfADay);
    PresentsOfALogin();
  }
  EXPECT_EQ(player.passes.Count(), 2) << "the clock may be wrong today";
  LetPass(SecondsOfADay);
  PresentsOfALogin();
  EXPECT_EQ(player.passes.Count(), 0);
}

// Most drops are single items. If each were rounded up, a tenth more would double them.
TEST_F(PassRules, APassAddsItsShareOfTheDropsPlayByPlayOrInOneSkip) {
  LogIn(SeasonedPlayer());
  Append(player.passes, {"traveler", Now() + Day});
  auto quest = QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest("第1章_バトルクエスト_1_N");
  for (std::uint32_t times : {1, 100}) {
    double drawn = 0, added = 0;
    server.game.Change([&](SandboxPlayer& who) {
      for (int left = 2000; left > 0; left -= static_cast<int>(times)) {
        auto rewards = SettleWin(who, *quest, {.times = times})->RewardInfo;
        for (auto& drop : rewards->RewardRandomListArray) drawn += drop->Amount;
        for (auto& drop : rewards->SpecialPassRewardRandomListArray) added += drop->Amount;
      }
    });
    EXPECT_NEAR(added / drawn, 0.1, 0.02) << times;
  }
}

TEST_F(PassRules, PaidOrbsAreSpentOldestFirstAndTheRestExpires) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Buy("kazami"), 0);  // three batches, and 60 of the fourth's 1,200
  LetPass(PaidOrbsLifetime - 41 * Day);
  PresentsOfALogin();
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), 4100u);
  for (std::uint32_t gone : {0, 1140}) {  // on the second day on which he plays, as the clock may be wrong on the first
    LetPass(2 * Day);
    PresentsOfALogin();
    EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "2"), 4100u - gone);
  }
}

}  // namespace
}  // namespace velden::sandbox
