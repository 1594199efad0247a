#include "sandbox/rules/missions.h"

#include <gmock/gmock.h>

#include "api/box/accessory_request.h"
#include "api/box/presents.h"
#include "api/box/tavrin_request.h"
#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "api/shop/shop_request.h"
#include "api/tutorial/tutorial_steps.h"
#include "master/accessories/accessories.h"
#include "master/missions/mission_rewards.h"
#include "master/missions/missions.h"
#include "master/rows_or_none.h"
#include "master/testing/fill_table.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"

namespace velden {
namespace {

class MissionRules : public SandboxTest {
 protected:
  using enum EnumGameMissionType;
  using Missions = Sequence<Ref<CommonGameMissionRecord>>;

  void List() { ASSERT_TRUE(Send({GameMissionRequest::Missions()})); }
  int Receive(EnumGameMissionType type, const char* id) { return RefusalOf(GameMissionRequest::Receive(type, id)); }
  static bool IsListed(const Missions& missions, const char* id) {
    return FindById(missions, &CommonGameMissionRecord::Id, id) != nullptr;
  }
  static std::uint32_t PlaceOf(const String& beginnersMission) {
    return MasterGameMissionBeginner::Instance().Get(beginnersMission)->SortNumber;
  }
  static CommonGameMissionRecord Of(const Missions& missions, const char* id) {
    return *FindById(missions, &CommonGameMissionRecord::Id, id);
  }
  const Missions &daily = state.missions->dailyMissions->MissionInfoList,
                 &weekly = state.missions->weeklyMissions->MissionInfoList;
};

TEST_F(MissionRules, TheDayAndTheWeekBeginAnewAtFive) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Receive(DAILY, "login"), 0);
  EXPECT_EQ(Receive(DAILY, "login"), 100002);
  EXPECT_EQ(Receive(DAILY, "like"), 100001);
  LogIn(SandboxPlayer(player));
  List();
  EXPECT_EQ(Of(daily, "all").ValueNow, 3u);
  EXPECT_EQ(Of(weekly, "logins").ValueNow, 1u);
  std::uint32_t quests = Of(weekly, "quests").ValueNow;

  LetPass(sandbox::Current(sandbox::Period::DAY).end + 1 - sandbox::Now());
  LogIn(SandboxPlayer(player));
  List();
  EXPECT_TRUE(IsRewardWaiting(Of(daily, "login")));
  EXPECT_EQ(Of(daily, "quests").ValueNow, 0u);
  EXPECT_EQ(Of(weekly, "quests").ValueNow, quests);
  EXPECT_EQ(Of(weekly, "logins").ValueNow, 2u);

  LetPass(6 * sandbox::Day);
  List();
  EXPECT_EQ(Of(weekly, "quests").ValueNow, 0u);
}

TEST_F(MissionRules, AClockThatWasOnceYearsAheadTakesNoDaysAway) {
  constexpr std::int64_t Ahead = 3 * 365 * sandbox::Day;
  LogIn(SeasonedPlayer());
  LetPass(Ahead);
  LogIn(SandboxPlayer(player));
  EXPECT_EQ(Receive(DAILY, "login"), 0);
  LetPass(sandbox::Day - Ahead);
  LogIn(SandboxPlayer(player));
  EXPECT_EQ(Receive(DAILY, "login"), 0);
}

TEST_F(MissionRules, EveryDayCanBeCompleted) {
  LogIn(SeasonedPlayer());
  std::uint64_t monday = sandbox::Current(sandbox::Period::WEEK).end + 1;
  for (int day = 0; day < 7; ++day) {
    LetPass(monday + day * sandbox::Day - sandbox::Now());
    List();
    EXPECT_EQ(IsListed(daily, "weekend"), day >= 5) << "its quest opens at weekends";
    EXPECT_EQ(Of(daily, "all").ValueMax, daily.Count() - 1u) << day;
  }
}

TEST_F(MissionRules, AllOthersAreAskedForOnlyWhereThereAreOthers) {
  LogIn(SeasonedPlayer());
  server.game.Change(
      [](SandboxPlayer&) { FillTable<MasterGameMissionDaily>({MasterGameMissionDaily::Instance().Get("all")}); });
  List();
  EXPECT_EQ(daily.Count(), 0);
}

TEST_F(MissionRules, ALimitedTermBeginsAnewWithEveryMonth) {
  auto& terms = state.missions->limitedMissions->LimitedMissionInfoList;
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Receive(LIMITED, "nest_login"), 0);
  EXPECT_EQ(Receive(LIMITED, "nest_login"), 100002);
  List();
  EXPECT_TRUE(Of(terms[0]->GameMissionListArray, "journey_quests").IsClear);
  std::uint64_t end = terms[0]->End;
  ASSERT_LE(end - terms[0]->Start, 31 * sandbox::Day);

  LetPass(end + 1 - sandbox::Now());
  LogIn(SandboxPlayer(player));
  List();
  EXPECT_EQ(terms[0]->Start, end + 1);
  EXPECT_EQ(Of(terms[0]->GameMissionListArray, "journey_quests").ValueNow, 0u);
  EXPECT_EQ(Receive(LIMITED, "nest_login"), 0);
}

// The week's mission asks for 5 of them, the campaign for new players for 7 in its month.
TEST_F(MissionRules, LoginsAreAskedForOnlyWhereThereAreDaysEnoughSinceThePlayersFirst) {
  auto& terms = state.missions->limitedMissions->LimitedMissionInfoList;
  LetPass(2 * sandbox::Day);
  for (bool hasDays : {true, false}) {  // Wednesday, the 23rd, and Friday, the 25th
    LogIn(SeasonedPlayer());
    List();
    EXPECT_EQ(IsListed(weekly, "logins"), hasDays);
    EXPECT_EQ(Of(weekly, "all").ValueMax, weekly.Count() - 1u);
    EXPECT_EQ(IsListed(terms[0]->GameMissionListArray, "journey_logins"), hasDays);
    EXPECT_EQ(Receive(LIMITED, "journey_quests"), 0);
    LetPass(2 * sandbox::Day);
  }
  LetPass(terms[0]->End + 1 - sandbox::Now());
  LogIn(SandboxPlayer(player));
  server.game.Change([](SandboxPlayer& who) { sandbox::NoteDeed(who, sandbox::Deed::QUEST_CLEAR, 5); });
  List();
  EXPECT_TRUE(IsListed(terms[0]->GameMissionListArray, "journey_logins"));
  EXPECT_EQ(Receive(LIMITED, "journey_quests"), 0) << "paid in each month, as for everybody";
}

TEST_F(MissionRules, AllOfATermAreReceivedAtOnce) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    sandbox::RunRule<OutputGameMissionReceiveAll>(
        who, InputGameMissionReceiveAll{.GameMissionType = sandbox::Number(LIMITED), .TermId = "journey"});
  });
  EXPECT_EQ(Receive(LIMITED, "journey_quests"), 100002);
  EXPECT_EQ(Receive(LIMITED, "journey_logins"), 100001);
  EXPECT_EQ(Receive(LIMITED, "nest_login"), 0);
}

TEST_F(MissionRules, AMissionWaitsForTheOneBeforeIt) {
  LogIn(SeasonedPlayer());
  EXPECT_EQ(Receive(REGULAR, "chapter_2"), 100003);
  EXPECT_EQ(Receive(REGULAR, "chapter_1"), 0);
  EXPECT_EQ(Receive(REGULAR, "chapter_2"), 0);

  EXPECT_EQ(state.missions->summary->OpenBeginnerMissionsArray.Count(), 0);
  server.game.Change([](SandboxPlayer& who) { sandbox::SetBeginnerMissionsReceived(who, 0); });
  EXPECT_EQ(Receive(BEGINNER, "初心者用ミッション1"), 0);
  Reload();
  auto open = state.missions->summary->OpenBeginnerMissionsArray;
  ASSERT_EQ(open.Count(), 1);
  EXPECT_FALSE(Of(open, "初心者用ミッション2").IsClear);
}

TEST_F(MissionRules, BeginnersAreLedThroughTheModes) {
  LogIn(SeasonedPlayer());
  auto receive = [&](int number) {
    String id = Format("初心者用ミッション{0}", number);
    server.game.Change([&](SandboxPlayer& who) { sandbox::SetBeginnerMissionsReceived(who, PlaceOf(id) - 1); });
    return Receive(BEGINNER, id.str().c_str());
  };
  EXPECT_EQ(receive(19), 0) << "he has a city's blessing";
  for (int number : {27, 33, 35, 36}) EXPECT_EQ(receive(number), 100001) << number;
  server.game.Change([](SandboxPlayer& who) {
    for (sandbox::Deed deed : {sandbox::Deed::BATTLE_ARENA_PLAY, sandbox::Deed::TOWER_FLOOR_CLEAR})
      sandbox::NoteDeed(who, deed);
  });
  for (int number : {27, 35}) EXPECT_EQ(receive(number), 0) << number;

  LogIn(PlayerAtTutorialStep(sandbox::Number(EnumTutorialStep::TUTORIAL_COMPLETE)));
  EXPECT_EQ(receive(19), 100001) << "he can't choose his first city's blessing yet";
}

// Earlier missions, or the quests that they ask for, have already brought what he needs for it.
TEST_F(MissionRules, ABeginnerCanDoWhatComesNext) {
  using enum EnumItemType;
  LogIn(PlayerAtTutorialStep(sandbox::Number(EnumTutorialStep::TUTORIAL_COMPLETE)));
  server.game.Change([](SandboxPlayer& who) {
    sandbox::SettleWin(who, *QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest("第2章_バトルクエスト_1_N"), {});
  });
  std::uint32_t paid = 0;
  auto reach = [&](int number) {
    String id = Format("初心者用ミッション{0}", number);
    server.game.Change([&](SandboxPlayer& who) {
      for (auto& mission : MasterGameMissionBeginner::Instance().Records())
        if (paid < mission.SortNumber && mission.SortNumber < PlaceOf(id))
          for (auto& reward : RowsOrNone<MasterGameMissionRewardBeginner>(mission.RewardId))
            who.Give({sandbox::ItemOf(*reward)});
      paid = PlaceOf(id) - 1;
      sandbox::SetBeginnerMissionsReceived(who, static_cast<int>(paid));
    });
    return id;
  };

  String mission = reach(21);
  bool hasChanged = player.accessories.Any([&](auto& accessory) {
    String elixir = Format("elixir_{0}", MasterAccessory::Instance().Get(accessory->masterId)->Rarity);
    auto one = New<CommonAllItem>(sandbox::Number(ACCESSORY_PASSIVE_CHANGE), elixir, 1u);
    return RefusalOf(AccessoryRequest::ChangeSkill(accessory->id, {"attack_1"}, one)) == 0;
  });
  EXPECT_TRUE(hasChanged);
  EXPECT_EQ(Receive(BEGINNER, mission.str().c_str()), 0);

  mission = reach(32);
  EXPECT_EQ(RefusalOf(TavrinRequest::Transfer("aoi", "★4_kagari", "dan")), 0);
  EXPECT_EQ(Receive(BEGINNER, mission.str().c_str()), 0);

  mission = reach(33);
  bool hasGems = player.items.Any([&](auto& item) {
    bool isGem = item->type == RIDER_GEM || item->type == TAVRIN_GEM;
    return isGem && RefusalOf(ShopRequest::ExchangeGems(item->type, item->id, 1)) == 0;
  });
  EXPECT_TRUE(hasGems);
  EXPECT_EQ(Receive(BEGINNER, mission.str().c_str()), 0);
}

// From the next week on, since the mission for all the others may already be done.
TEST_F(MissionRules, OrdersAreAskedForOnceTheyAreOpen) {
  LogIn(SeasonedPlayer());
  auto areAskedFor = [this] {
    List();
    EXPECT_EQ(Of(weekly, "all").ValueMax, weekly.Count() - 1u);
    return IsListed(weekly, "orders");
  };
  for (int received : {22, 23}) {
    server.game.Change([&](SandboxPlayer& who) { sandbox::SetBeginnerMissionsReceived(who, received); });
    EXPECT_FALSE(areAskedFor());
  }
  LetPass(7 * sandbox::Day);
  EXPECT_TRUE(areAskedFor());
}

TEST_F(MissionRules, WhatIsStillLockedIsNotAskedFor) {
  LogIn(PlayerAtTutorialStep(sandbox::Number(EnumTutorialStep::TUTORIAL_COMPLETE)));
  auto play = [this](const char* quest) {
    server.game.Change([&](SandboxPlayer& who) {
      sandbox::SettleWin(who, *QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest(quest), {});
    });
    List();
  };
  auto terms = [this] {
    std::vector<std::string> ids;
    for (auto& term : state.missions->limitedMissions->LimitedMissionInfoList) ids.push_back(term->Id.str());
    return ids;
  };
  using testing::ElementsAre;
  List();
  EXPECT_FALSE(IsListed(daily, "training"));
  EXPECT_THAT(terms(), ElementsAre("journey", "nest"));

  play("第1章_バトルクエスト_3_N");  // opens the daily quests
  EXPECT_FALSE(IsListed(daily, "training")) << "all others may have been done before";
  LetPass(sandbox::Day);
  LogIn(SandboxPlayer(player));
  play("第2章_シナリオクエスト_第一話");  // the events
  EXPECT_TRUE(IsListed(daily, "training"));
  EXPECT_EQ(Of(daily, "all").ValueMax, daily.Count() - 1u);
  EXPECT_FALSE(IsListed(weekly, "festival"));
  EXPECT_THAT(terms(), ElementsAre("journey", "kazami", "nest")) << "the second festival opens a chapter later";
  play("第2章_バトルクエスト_1_N");  // the arena
  EXPECT_THAT(terms(), ElementsAre("journey", "kazami", "nest", "arena"));
  LetPass(7 * sandbox::Day);
  List();
  EXPECT_TRUE(IsListed(weekly, "festival"));
  EXPECT_TRUE(IsListed(weekly, "arena")) << "the next tournament begins in this week";
  EXPECT_THAT(terms(), ElementsAre("journey", "kazami", "nest")) << "the tournament is over";
}

TEST_F(MissionRules, TheArenasEndWithTheTournament) {
  LogIn(SeasonedPlayer());
  List();
  auto& terms = state.missions->limitedMissions->LimitedMissionInfoList;
  auto last = terms[terms.Count() - 1];
  EXPECT_EQ(last->Id, "arena");
  EXPECT_EQ(last->End, sandbox::TournamentMonthsAgo(0).open.end);
  EXPECT_TRUE(IsListed(weekly, "arena"));
  LetPass(6 * sandbox::Day);  // a Sunday: the next one begins in another week
  List();
  EXPECT_FALSE(FindById(terms, &CommonGameMissionTerm::Id, "arena"));
  EXPECT_FALSE(IsListed(weekly, "arena"));
  EXPECT_EQ(Of(weekly, "all").ValueMax, weekly.Count() - 1u);
  server.game.Change([](SandboxPlayer& who) { sandbox::NoteDeed(who, sandbox::Deed::BATTLE_ARENA_PLAY, 5); });
  List();
  EXPECT_TRUE(IsRewardWaiting(Of(weekly, "arena"))) << "it was done in time";
}

TEST_F(MissionRules, AWinCountsWhereItsPlaceAndItsCompanionsMatch) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    auto quest = QuestFamily::Of(EnumQuestCategory::EVENT_QUEST).GetQuest("kazami_hunt_maniac");
    for (const char* rider : {"rider_suzu", "rider_aoi_5"}) {
      auto party = New<sandbox::Party>();
      party->tags.Add(New<sandbox::Tag>(rider));
      sandbox::NoteWin(who, *quest, party, 1);
    }
  });
  List();
  auto& terms = state.missions->limitedMissions->LimitedMissionInfoList;
  for (auto [id, count] : {std::pair{"kazami_suzu", 1u},
                           {"kazami_locals", 2u},
                           {"kazami_hunt_locals", 2u},
                           {"kazami_emblem", 1u},
                           {"kazami_aoi", 0u},
                           {"kazami_wings", 0u}})
    EXPECT_EQ(Of(terms[1]->GameMissionListArray, id).ValueNow, count) << id;
  EXPECT_EQ(Of(daily, "training").ValueNow, 0u);
}

// What counts again in a new month is rewarded again.
TEST_F(MissionRules, ALevelIsPaidInOneMonthOnly) {
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) { sandbox::NoteDeed(who, sandbox::Deed::QUEST_CLEAR, 5); });
  for (int refusal : {0, 100002}) {
    EXPECT_EQ(Receive(LIMITED, "journey_level"), refusal);
    LetPass(31 * sandbox::Day);
    server.game.Change([](SandboxPlayer& who) { sandbox::NoteDeed(who, sandbox::Deed::QUEST_CLEAR, 5); });
    EXPECT_EQ(Receive(LIMITED, "journey_quests"), 0);
  }
}

TEST_F(MissionRules, WhatIsAboveALimitGoesToThePresentBox) {
  using enum EnumItemType;
  LogIn(SeasonedPlayer());
  server.game.Change([](SandboxPlayer& who) {
    who.presents.Clear();
    who.Give({{STAMINA, "stamina_bread", 1000}, {ACCESSORY, "red_scarf", 200}});
  });
  EXPECT_EQ(player.AmountOf(STAMINA, "stamina_bread"), 999u);
  EXPECT_EQ(player.accessories.Count(), 100);
  ASSERT_EQ(player.presents.Count(), 2);
  EXPECT_EQ(player.presents[0]->Amount, 21u);

  auto login = GameMissionRequest::Receive(DAILY, "login");
  ASSERT_TRUE(Send({login}));
  EXPECT_EQ(login.Answer()->RewardListArray[0]->AddedAmount, 0u);
  EXPECT_EQ(player.presents.Count(), 3);
}

}  // namespace
}  // namespace velden
