#include "api/box/accessories.h"
#include "api/box/riders.h"
#include "api/shared/word_check.h"
#include "api/user/profile.h"
#include "engine/platform/platform.h"
#include "master/loading.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/content_release.h"
#include "state/holdings.h"
#include "state/home/notification_manager.h"
#include "state/missions_state.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/stamina.h"

namespace velden {
namespace {

using UserRules = SandboxTest;

TEST_F(UserRules, TheSeasonedPlayerArrivesWhole) {
  LogIn(SeasonedPlayer());
  EXPECT_FALSE(*MasterLoading::hasErrors);
  EXPECT_EQ(state.level, 30u);
  EXPECT_EQ(QuestStamina::Now().amount, state.questStaminaMax);
  EXPECT_EQ(Holdings::PaidOrbs(), 5000u);
  EXPECT_GT(state.roster->eggList.Count(), 0);
  EXPECT_GT(state.roster->accessoryList[0]->CombatPower, 0u);
  EXPECT_EQ(state.missions->newPresentCount, 6u);
  EXPECT_TRUE(ContentRelease::IsBlessingOpen("city_minamo"));
  EXPECT_EQ(ContentRelease::FirstAtStage(0), "");

  auto rider = Owned::Rider("rider_aoi");
  auto best = PartyRecords::CreatePartyTagInfo(1, rider, Owned::Tavrin("aoi", rider->CombatPower->BestTavrin));
  EXPECT_EQ(rider->CombatPower->BestTagCombatPower, UnitStats::GetTagCombatPower(best));
  EXPECT_GT(state.maxTotalCombatPower, UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray));
}

TEST_F(UserRules, AnAccountThatHasMovedAwayAnnouncesNothingMore) {
  LogIn(SeasonedPlayer());
  NotificationManager::Instance()->ScheduleReminders(true);
  auto& push = Platform::Current().push;
  ASSERT_GT(push.notices.size(), 3u);
  player.password = "of the other device";
  TaskResult<RunOutcome> login(screen, AccountRequest::LogIn(/*showsErrors=*/false));
  stage.WaitUntil([&] { return login.IsOver(); });
  EXPECT_FALSE(*login);
  state.onNotices.Invoke();
  EXPECT_EQ(push.notices.size(), 0u);
}

TEST_F(UserRules, StaminaComesQuicklyUpToTheMaximumAndSlowlyAbove) {
  LogIn(NewPlayer());
  LetPass(500);  // towards a point above the maximum, which doesn't count below it
  server.game.Change([](SandboxPlayer& held) { held.TakeStamina(10); });
  const struct {
    int seconds;
    std::uint32_t stamina;
  } steps[] = {{170, 50}, {20, 51}, {9 * 180, 60}, {500, 60}, {100, 61}, {999 * 600, 999}};
  for (auto [seconds, stamina] : steps) {
    LetPass(seconds);
    Reload();
    EXPECT_EQ(QuestStamina::Now().amount, stamina) << seconds;
  }
}

TEST_F(UserRules, APaymentKeepsTheTimeTowardsTheNextPoint) {
  LogIn(NewPlayer());
  for (int seconds : {170, 20}) {
    server.game.Change([](SandboxPlayer& held) { held.TakeStamina(10); });
    LetPass(seconds);
  }
  Reload();
  EXPECT_EQ(QuestStamina::Now().amount, 41u);
}

TEST_F(UserRules, EachNewLevelBringsItsStamina) {
  LogIn(NewPlayer());
  server.game.Change([](SandboxPlayer& held) {
    held.exp = 0;
    held.GiveExp(40 + 50);
  });
  Reload();
  EXPECT_EQ(state.level, 3u);
  EXPECT_EQ(QuestStamina::Now().amount, 60u + 61 + 62);
}

TEST_F(UserRules, StaminaIsPaidWithFreeOrbsFirstOrWithItems) {
  LogIn(NewPlayer());
  server.game.Change([](SandboxPlayer& held) {
    held.Give({sandbox::Orbs(10), {EnumItemType::ORB, "2", 40}, {EnumItemType::STAMINA, "stamina_bread", 2}});
    held.items.Add(New<sandbox::Item>(EnumItemType::ORB, "2--1", 20u));  // from the other platform
  });
  EXPECT_EQ(RefusalOf(UserRequest::BuyStaminaWithOrbs(2)), 400);  // the first of the two is undone too
  EXPECT_EQ(RefusalOf(UserRequest::UseStaminaItem("stamina_bread", 3)), 400);
  ASSERT_TRUE(Send({UserRequest::BuyStaminaWithOrbs(1), UserRequest::UseStaminaItem("stamina_bread", 2)}));
  EXPECT_EQ(state.questStaminaAtLastRecovery, 60u + 60 + 2 * 30);
  Reload();
  EXPECT_EQ(Holdings::FreeOrbs(), 0u);
  EXPECT_EQ(Holdings::PaidOrbs(), 20u);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::STAMINA, "stamina_bread"), 0u);
}

TEST_F(UserRules, AnItemThatWouldAddNoStaminaIsKept) {
  constexpr auto Stew = "stamina_stew";  // of 60
  LogIn(NewPlayer());
  server.game.Change([](SandboxPlayer& held) {
    held.GiveStamina(950 - held.Stamina().amount);
    held.Give({{EnumItemType::STAMINA, Stew, 3}});
  });
  ASSERT_TRUE(Send({UserRequest::UseStaminaItem(Stew, 3)}));
  EXPECT_EQ(state.questStaminaAtLastRecovery, 999u);
  EXPECT_EQ(player.AmountOf(EnumItemType::STAMINA, Stew), 2u);
  EXPECT_EQ(RefusalOf(UserRequest::UseStaminaItem(Stew, 1)), 400);
}

TEST_F(UserRules, ANewRiderBringsItsTavrinAndAnOwnedOneBecomesGems) {
  LogIn(NewPlayer());
  std::uint32_t power = state.maxTotalCombatPower;
  server.game.Change([](SandboxPlayer& held) { held.Give({{EnumItemType::RIDER, "rider_mio", 2}}); });
  Reload();
  EXPECT_EQ(state.roster->riderList.Count(), 3);
  EXPECT_TRUE(Owned::Tavrin("mio", "★5_hikari"));
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::RIDER_GEM, "rider_mio"), 10u);
  EXPECT_GT(state.maxTotalCombatPower, power);
}

TEST_F(UserRules, TheProfileKeepsCheckedWordsAndOnlyWhatIsOwned) {
  LogIn(NewPlayer());
  UserRequest user;
  auto rename = UserRequest::Rename("<b>ハル");
  auto profile = UserRequest::Profile();
  ASSERT_TRUE(Send({rename, profile}));
  EXPECT_EQ(profile.Answer()->PlayerName, "*b*ハル");
  EXPECT_EQ(rename.Answer()->CheckResult->ErrorsArray.Count(), 1);
  EXPECT_EQ(RefusalOf(UserRequest::Rename("ながすぎるなまえですよ")), 400);
  EXPECT_EQ(RefusalOf(UserRequest::Rename("　\uFE0F")), 400) << "nobody would see it";
  EXPECT_EQ(RefusalOf(user.SetFavoriteTag("dan", "★3_homura")), 400);
  ASSERT_TRUE(Send({user.SetFavoriteTag("dan", "★3_kodama"), user.FavoriteTag()}));
  EXPECT_EQ(state.favoriteTag->TavrinId, "★3_kodama");
  auto aside = New<sandbox::Tavrin>(sandbox::Tavrin{.owner = "dan", .id = "★3_homura"});
  player.tavrins.Add(aside);  // in the stable
  EXPECT_EQ(RefusalOf(user.SetFavoriteTag("dan", "★3_homura")), 400);
}

}  // namespace
}  // namespace velden
