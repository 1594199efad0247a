#include "api/tower/tower.h"

#include <set>

#include "api/box/presents.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/shared/relation.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "master/items/tickets.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_effects.h"
#include "master/rows_or_none.h"
#include "master/testing/fill_table.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"

namespace velden {
namespace {

using enum EnumTowerFloorEventType;

class TowerRules : public SandboxTest {
 protected:
  void Enter(const SandboxPlayer& who) {
    LogIn(who);
    ASSERT_TRUE(Send({TowerRequest::Towers()}));
    ASSERT_TRUE(Refresh());
  }
  bool Refresh() {
    return Send({TowerRequest::TowerResources({TowerCommon::CurrentTowerId(), true, true, true, true}),
                 RaidRequest::RaidResources({TowerCommon::CurrentTowerId(), true, true, true, true}),
                 TowerRequest::StartClimb(TowerCommon::CurrentTowerId())});
  }
  int RefusalOfWalk(std::uint32_t step) {
    auto walk = TowerRequest::EndClimb(TowerCommon::CurrentTowerId(), step);
    int refusal = RefusalOf(walk);
    told = walk.Answer();
    return refusal;
  }
  void Walk(std::uint32_t step) {
    ASSERT_EQ(RefusalOfWalk(step), 0);
    ASSERT_TRUE(Refresh());
  }
  OutputTowerTopClimber TopClimbers(const char* towerId) {
    auto climbers = TowerRequest::TopClimbers(towerId);
    EXPECT_TRUE(Send({climbers}));
    return *climbers.Answer();
  }
  Array<Ref<CommonTowerPlayerProgress>> Friends() {  // and the player
    return Answer<OutputTowerFriendProgress>(InputTowerFriendProgress{"hoshimi"})->ProgressesArray;
  }
  std::vector<EnumTowerFloorEventType> Events() const {
    std::vector<EnumTowerFloorEventType> kinds;
    for (auto& event : tower.TowerFloorEventList)
      kinds.push_back(static_cast<EnumTowerFloorEventType>(event->EventType));
    return kinds;
  }

  Ref<OutputTowerEnd> told;  // of the last walk
  TowerState& tower = *TowerCommon::state;
};

TEST_F(TowerRules, AWalkIsPaidAndItsListGoesOn) {
  Enter(SeasonedPlayer());
  EXPECT_EQ(TowerCommon::CurrentTowerId(), "hoshimi");
  EXPECT_EQ(tower.SpecialRegularTagList.Count(), 3);
  EXPECT_EQ(tower.RegularTagList.Count(), 8);
  EXPECT_EQ(tower.MaxTagNum, 3u);
  auto before = Events();
  ASSERT_GT(before.size(), 4u);
  EXPECT_EQ(before.front(), START);
  EXPECT_EQ(before.back(), GOAL);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(Events(), before) << "the same until it has been played";

  Walk(3);  // the start, and two steps
  EXPECT_EQ(Events(), std::vector(before.begin() + 3, before.end()));
  EXPECT_EQ(tower.FloorProgress, 2 * tower.ProgressPerStep);
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 80u);
  EXPECT_EQ(RefusalOfWalk(static_cast<std::uint32_t>(before.size())), 400) << "more than is left of the floor";
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 80u);
  LetPass(180 * 3 + 1);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 83u);
}

TEST_F(TowerRules, FindsAreGivenAsTheyAreTold) {
  Enter(SeasonedPlayer());
  std::uint32_t found = 0;
  while (TowerStaminaClock::TowerStaminaNow() >= 10) {
    auto event = tower.TowerFloorEventList[0]->EventType == static_cast<std::uint32_t>(START) ? 1 : 0;
    auto item = tower.TowerFloorEventList[event]->Item;
    auto type = item ? static_cast<EnumItemType>(item->ItemType) : EnumItemType::NONE;
    std::uint32_t held = item ? player.AmountOf(type, item->ItemId) : 0;
    Walk(event + 1);
    if (!item) continue;
    ++found;
    EXPECT_EQ(player.AmountOf(type, item->ItemId), held + item->Amount) << item->ItemId.view();
    auto& list = type == EnumItemType::TOWER_BLESS ? told->TowerBlessListArray : told->ProgressRewardListArray;
    ASSERT_EQ(list.Count(), 1);
    EXPECT_EQ(list[0]->ItemId, item->ItemId);
  }
  EXPECT_GT(found, 0u);
  if (Events().front() != GOAL) EXPECT_EQ(RefusalOfWalk(1), 400) << "without stamina";
}

TEST_F(TowerRules, AClearedFloorPaysAndLeadsToTheNext) {
  Enter(PlayerInTower(10, 10000));
  EXPECT_EQ(Events(), std::vector{GOAL});
  Walk(1);
  EXPECT_EQ(told->BeforeFloorInfo->Floor, 10u);
  EXPECT_EQ(told->AfterFloorInfo->Floor, 11u);
  auto listed = TowerFloors::RewardsAt("hoshimi", 10);
  auto& paid = told->FloorClearRewardInfo->RewardListArray;
  ASSERT_EQ(paid.Count(), listed.Count());
  for (int i = 0; i < paid.Count(); ++i) EXPECT_EQ(paid[i]->ItemId, listed[i]->ItemId);
  EXPECT_EQ(tower.Floor, 11u);
  EXPECT_EQ(tower.FloorProgress, 0u);
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 100u) << "the goal is no step";
  EXPECT_EQ(tower.MaxTagNum, 4u) << "the reward has an armband";
  EXPECT_EQ(Events().front(), START);
}

// As the disaster's list of places promises. The player reads it among a floor's rewards.
TEST_F(TowerRules, EachFloorListsTheCertificatesOfADisasterThatNamesItsTower) {
  sandbox::ServerSide side;
  for (auto& spire : MasterTower::Instance().Records())
    for (const sandbox::Disaster& disaster : sandbox::Disasters()) {
      bool isNamed = RowsOrNone<MasterEventDragonHeavenDisasterReferenceQuestInfo>(disaster.id).Any([&](auto& place) {
        return place->TowerId == spire.Id;
      });
      for (auto& floors : TowerFloors::GetTowerFloorRewards(spire.Id)) {
        auto rewards = TowerFloors::RewardsAt(spire.Id, floors->UnderFloor);
        EXPECT_EQ(rewards.Any([&](auto& reward) { return reward->ItemId == disaster.certificateId; }), isNamed)
            << spire.Id.view() << " " << floors->UnderFloor << ", " << disaster.id.view();
      }
    }
}

TEST_F(TowerRules, AFloorsDragonStaysUntilItIsBeaten) {
  Enter(PlayerInTower(30, 10000));
  for (int times = 0; times < 2; ++times) {
    EXPECT_EQ(Events(), std::vector{FLOOR_BOSS});
    Walk(1);
    EXPECT_EQ(tower.Floor, 30u);
    ASSERT_EQ(tower.SoloRaidBosses.Count(), 1);
    EXPECT_EQ(tower.SoloRaidBosses[0]->MasterRaidBossId, "ember_guardian");
  }
  server.game.Change([](SandboxPlayer& me) { sandbox::FallFromFloorBoss(*me.towers[0]); });
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.FloorProgress, 9500u);
  EXPECT_EQ(Events().front(), FALL_DOWN);
  Walk(1);
  EXPECT_NE(Events().front(), FALL_DOWN);
  EXPECT_EQ(tower.SoloRaidBosses.Count(), 0);
}

// The app may have been open since the last one.
TEST_F(TowerRules, ANewTowerHasItsOwnDragons) {
  SandboxPlayer climber = PlayerInTower(20);
  {
    sandbox::ServerSide side;
    MeetGroupBoss(climber, *climber.towers[0]);
  }
  Enter(climber);
  ASSERT_TRUE(tower.CurrentRaidBoss && tower.ShowsRaidButton);
  LetPass(MasterTower::Instance().Get("tsukikage")->Start + sandbox::Day - sandbox::Now());
  ASSERT_TRUE(Send({TowerRequest::Towers()}));
  ASSERT_EQ(TowerCommon::CurrentTowerId(), "tsukikage");
  ASSERT_TRUE(Refresh());
  EXPECT_FALSE(tower.CurrentRaidBoss);
  EXPECT_FALSE(tower.ShowsRaidButton);
}

TEST_F(TowerRules, FriendsOnTheWayLendTheirParties) {
  SandboxPlayer climber = PlayerInTower(5);
  climber.towers[0]->steps.Add(New<sandbox::TowerStep>(static_cast<std::uint32_t>(FRIEND), 1234u));
  Enter(climber);
  EXPECT_EQ(tower.SupportPartyList.Count(), 6);
  EXPECT_FALSE(tower.TowerFloorEventList[1]->RiderCategoryId.IsNullOrEmpty());
  Walk(2);
  ASSERT_EQ(told->MetPartyListArray.Count(), 1);
  String lender = told->MetPartyListArray[0]->UserId;
  auto isOffered = [&] { return tower.SupportPartyList.Any([&](auto& party) { return party->UserId == lender; }); };
  EXPECT_TRUE(isOffered());
  EXPECT_EQ(tower.SupportPartyList.Count(), 7);
  ASSERT_TRUE(Send({TowerRequest::DeleteSupportParty("hoshimi", lender)}));
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(RefusalOf(TowerRequest::DeleteSupportParty("hoshimi", lender)), 400);
}

TEST_F(TowerRules, TheStrongestLenderStaysWhenTooManyAreMet) {
  SandboxPlayer climber = PlayerInTower(5);
  climber.towers[0]->steps.Add(New<sandbox::TowerStep>(static_cast<std::uint32_t>(FRIEND), 1234u));
  auto& lenders = climber.towers[0]->supporters;
  lenders = {100, 200, 300, 400, 500, 600, 700, sandbox::odd::WithUnknownRider};
  {
    sandbox::ServerSide side;
    lenders.Sort([](auto one, auto other) {  // the strongest has been there longest
      return sandbox::SupportPowerOf("hoshimi", one) > sandbox::SupportPowerOf("hoshimi", other);
    });
  }
  Enter(climber);
  String strongest = tower.SupportPartyList[0]->UserId;
  Walk(2);
  EXPECT_EQ(tower.SupportPartyList.Count(), 8);
  for (const String& lender : {strongest, told->MetPartyListArray[0]->UserId})
    EXPECT_TRUE(tower.SupportPartyList.Any([&](auto& party) { return party->UserId == lender; })) << lender.view();
}

// An event's effect for a city only counts in quests, so the team's marks don't show it either.
TEST_F(TowerRules, CitiesHastenNoClimb) {
  Enter(PlayerInTower(60));
  std::uint32_t usual = 0;
  String explorer = Format("RIDER | {0}", tower.SpecialRegularTagList[0]->RiderId);
  for (const String& holder :
       std::initializer_list<String>{"RIDER | nobody", "CITY | city_kazeno", "CITY | city_minamo", explorer}) {
    {
      sandbox::ServerSide side;
      FillTable<MasterEventSpecialEffectLinkCharacterList>(
          Format("Id | LinkCharacterType:EnumEventTargetTypeRiderOrTavrin | SelectId\nhayate | {0}", holder).view());
    }
    ASSERT_TRUE(Refresh());
    if (!usual) usual = tower.ProgressPerStep;
    EXPECT_EQ(tower.ProgressPerStep, usual + (holder == explorer ? 125 : 0)) << holder.view();
  }
}

TEST_F(TowerRules, ABlessingHastensAlsoAStrongTeam) {
  SandboxPlayer climber = PlayerInTower(1);
  climber.items.RemoveAll([](auto& item) { return item->type == EnumItemType::TOWER_BLESS; });
  for (auto& rider : climber.riders) rider->level = rider->maxLevel = 80;
  Enter(climber);
  std::uint32_t fastest = ConstantOf(EnumConfig::TOWER_UPPER_PROGRESS_PER_STEP), usual = tower.ProgressPerStep;
  ASSERT_GE(usual, fastest);
  server.game.Change([](SandboxPlayer& who) { who.Give({{EnumItemType::TOWER_BLESS, "bless_compass"}}); });
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.ProgressPerStep, usual + fastest / 10);
}

TEST_F(TowerRules, StaminaIsBoughtDrunkAndLikedIntoBeing) {
  Enter(PlayerInTower(5));
  LetPass(60);  // a third of the next point has come
  std::uint32_t teas = player.AmountOf(EnumItemType::TOWER_STAMINA, "climbers_tea");
  ASSERT_TRUE(Send({TowerRequest::UseStaminaItem(5, "hoshimi", "climbers_tea")}));
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 350u);
  EXPECT_EQ(player.AmountOf(EnumItemType::TOWER_STAMINA, "climbers_tea"), teas - 5);
  std::uint32_t orbs = player.AmountOf(EnumItemType::ORB, "1"),
                points = player.AmountOf(EnumItemType::ZUVE_POINT, "通常");
  ASSERT_TRUE(Send({TowerRequest::BuyStaminaWithOrbs(1, "hoshimi")}));
  EXPECT_EQ(player.AmountOf(EnumItemType::ORB, "1"), orbs - 50);
  EXPECT_GT(player.AmountOf(EnumItemType::ZUVE_POINT, "通常"), points) << "as the window promises";
  {
    sandbox::ServerSide side;
    EXPECT_THROW(player.Take({sandbox::Orbs(1)}), sandbox::Refusal) << "without the points";
  }
  EXPECT_EQ(RefusalOf(TowerRequest::BuyStaminaWithOrbs(0, "hoshimi")), 400);
  EXPECT_EQ(RefusalOf(TowerRequest::UseStaminaItem(999, "hoshimi", "climbers_tea")), 400);
  {
    sandbox::ServerSide side;
    MasterItemTowerStamina::Instance().Get("climbers_tea")->End = static_cast<std::uint32_t>(sandbox::Now() - 1);
  }
  EXPECT_EQ(RefusalOf(TowerRequest::UseStaminaItem(1, "hoshimi", "climbers_tea")), 400);

  server.game.Change([](SandboxPlayer& me) {
    me.likes.Clear();
    for (std::uint32_t who = 1; who <= 12; ++who) me.likes.Add(New<sandbox::Like>(who, sandbox::Now()));
  });
  for (std::uint32_t usable : {10u, 0u}) {
    auto likes = TowerRequest::Likes("hoshimi");
    ASSERT_TRUE(Send({likes}));
    EXPECT_EQ(likes.Answer()->LikesToday, 10u) << "more don't count";
    EXPECT_EQ(likes.Answer()->UsableLikes, usable);
    EXPECT_EQ(RefusalOf(TowerRequest::SpendLikes("hoshimi")), usable ? 0 : 400);
  }
  std::uint32_t now = TowerStaminaClock::TowerStaminaNow();
  EXPECT_EQ(now, 500u);
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 150u);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), now) << "the client has counted as the servers do";
}

TEST_F(TowerRules, TheFirstAtTheTopArePaidOnceAndThePointsOfEachMonth) {
  constexpr std::uint32_t Best = 400'000, OfTop = 500, OfPoints = 300;
  SandboxPlayer climber = PlayerInTower(101);
  climber.towers[0]->defeatPoints = Best;
  Enter(climber);
  auto sent = [&] {
    std::uint32_t orbs = 0;
    for (auto& present : player.presents)
      if (present->Message.Contains("ランキング報酬") && present->ExpireAt >= sandbox::Now())
        orbs += present->ItemId == "1" ? present->Amount : 0;
    return orbs;
  };
  EXPECT_EQ(sent(), OfTop);
  LetPass(31 * sandbox::Day);  // by then a present has expired
  for (std::uint32_t points : {0u, Best / 2}) {
    server.game.Change([&](SandboxPlayer& me) { me.towers[0]->defeatPoints += points; });
    ASSERT_TRUE(Refresh());
    EXPECT_EQ(sent(), OfPoints);
    auto rank = Answer<OutputTowerRankingDefeatMyRank>(InputTowerRankingDefeatMyRank{"hoshimi"});
    EXPECT_EQ(rank->Score, points) << "the new month's";
    EXPECT_EQ(rank->Rank > 0, points > 0);
  }
  LetPass(31 * sandbox::Day);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(sent(), OfPoints);
}

// Whoever is listed there stands above the top floor.
TEST_F(TowerRules, TheFirstClimbersAreAtTheTop) {
  Enter(SeasonedPlayer());
  auto first = TopClimbers("hoshimi").RankingListArray;
  ASSERT_GT(first.Count(), 10);
  server.game.Change([&](SandboxPlayer& me) {
    me.relations.Clear();
    for (auto& climber : first)
      sandbox::SetRelation(me, sandbox::PlayerByUserId(me, climber->UserId), EnumRelation::FOLLOW);
  });
  auto friends = Answer<OutputTowerFriendProgress>(InputTowerFriendProgress{"hoshimi"});
  for (auto& climber : friends->ProgressesArray)
    if (climber->UserId != player.id) EXPECT_GT(climber->Floor, 100u) << climber->UserId.view();
}

TEST_F(TowerRules, LoansArePaidOnceADay) {
  Enter(PlayerInTower(5));
  auto kurel = [&] { return player.AmountOf(EnumItemType::CURRENCY, "クレル"); };
  std::uint32_t before = kurel();
  for (int day = 0; day < 2; ++day) {
    auto loans = TowerRequest::LoanRewards("hoshimi");
    for (int times = 0; times < 2; ++times) ASSERT_TRUE(Send({loans}));
    const OutputTowerRentalPartyReward& reward = *loans.Answer();
    EXPECT_GT(reward.TimesLentYesterday, 0);
    ASSERT_EQ(reward.RewardListArray.Count(), 1);
    EXPECT_EQ(kurel(), before += reward.RewardListArray[0]->Amount);
    LetPass(sandbox::Day);
  }
}

TEST_F(TowerRules, OthersClimbToo) {
  Enter(PlayerInTower(100));
  auto& group = *tower.RaidGroups[0];
  EXPECT_EQ(group.MembersArray.Count(), 10);
  EXPECT_FALSE(TowerSchedule::HasGroupExpired());
  ASSERT_TRUE(Send({TowerRequest::FetchUserLogs("hoshimi")}));
  EXPECT_EQ(tower.UserLogList.Count(), 20);
  for (auto& line : tower.UserLogList) EXPECT_FALSE(line->Log.Contains("<")) << line->Log.view();

  EXPECT_EQ(TopClimbers("hoshimi").RankingListArray.Count(), 37);
  EXPECT_EQ(TopClimbers("hoshimi").OwnEntryArray.Count(), 0);
  server.game.Change([](SandboxPlayer& me) { sandbox::MoveTo(*me.towers[0], 101, 10000); });
  ASSERT_TRUE(Refresh());
  Walk(1);
  EXPECT_TRUE(TowerCommon::IsPastTop());
  EXPECT_EQ(TopClimbers("hoshimi").RankingListArray.Count(), 38);
  EXPECT_EQ(TopClimbers("hoshimi").OwnEntryArray[0]->Rank, 38u);

  auto friends = Friends();
  EXPECT_EQ(friends.Count(), 13);
  std::set<int> bands;
  std::set<std::uint32_t> floors;
  for (auto& climber : friends) {
    bands.insert(TowerFloors::BandIndexAt("hoshimi", climber->Floor));
    floors.insert(climber->Floor);
  }
  EXPECT_EQ(bands, (std::set{0, 1, 2, 3}));
  EXPECT_LT(floors.size(), 13u) << "two share a floor";
  server.game.Change([](SandboxPlayer& me) { me.relations.Clear(); });
  EXPECT_EQ(Friends().Count(), 0) << "a notice says so";
}

TEST_F(TowerRules, FriendsAreListedWhereOneOfThemIsPassed) {
  Enter(PlayerInTower(1));
  std::set<std::uint32_t> floors;
  for (auto& climber : Friends())
    if (climber->UserId != player.id) floors.insert(climber->Floor);
  int lists = 0;
  for (std::uint32_t floor = 1; floor <= 105; ++floor) {
    server.game.Change([=](SandboxPlayer& me) { sandbox::MoveTo(*me.towers[0], floor, 10000); });
    ASSERT_TRUE(Refresh());
    if (Events() != std::vector{GOAL}) continue;  // a dragon guards its end
    Walk(1);
    bool isPassed = floor < 100 && floors.contains(floor);
    EXPECT_EQ(told->TowerSummaryListArray.Count(), isPassed ? 13 : 0) << floor;
    lists += isPassed;
  }
  EXPECT_GT(lists, 0);
}

TEST_F(TowerRules, ThoseOfTheGroupDefeatDragonsDayByDay) {
  Enter(PlayerInTower(20));
  auto most = [this] {  // of the others
    std::pair<std::uint32_t, std::uint32_t> all;
    EXPECT_TRUE(Refresh());
    for (auto& member : tower.RaidGroups[0]->MembersArray)
      if (member->UserId != player.id)
        all = {std::max(all.first, member->DefeatNum), std::max(all.second, member->DefeatPoint)};
    return all;
  };
  LetPass(11 * sandbox::Day);  // points begin anew with the month
  auto atFirst = most();
  LetPass(20 * sandbox::Day);
  auto later = most();
  EXPECT_GT(later.first, atFirst.first + 20);
  EXPECT_GT(later.second, atFirst.second);
}

TEST_F(TowerRules, OnlyWhoHasDefeatedDragonsIsRanked) {
  Enter(PlayerInTower(5));
  std::uint32_t last = UINT32_MAX;
  for (std::uint32_t points : {0u, 1u, 20'000u, 1'000'000u}) {
    server.game.Change([&](SandboxPlayer& me) { me.towers[0]->defeatPoints = points; });
    auto mine = RaidRequest::DefeatRank("hoshimi");
    ASSERT_TRUE(Send({mine}));
    const OutputTowerRankingDefeatMyRank& ranking = *mine.Answer();
    EXPECT_EQ(ranking.Score, points);
    if (!points) {
      EXPECT_EQ(ranking.Rank, 0u);
      continue;
    }
    EXPECT_LT(ranking.Rank, last);
    EXPECT_GT(ranking.Rank, 0u);
    last = ranking.Rank;
  }
  EXPECT_EQ(last, 1u);
}

// The second tower is open from 2031-03-03 to 03-24, and shows its results for another week.
TEST_F(TowerRules, TheLatestTowerIsOpenUntilItsResultsHaveBeenShown) {
  constexpr std::int64_t Opening = 1'930'248'000, Week = 7 * sandbox::Day;
  Enter(PlayerInTower(50));
  auto towerAt = [&](std::int64_t time) {
    stage.world.startedAt = time * 1000;
    EXPECT_TRUE(Send({TowerRequest::Towers()}));
    return TowerCommon::CurrentTowerId();
  };
  EXPECT_EQ(towerAt(Opening - 60), "hoshimi");
  EXPECT_EQ(towerAt(Opening + 60), "tsukikage");
  EXPECT_EQ(TowerSchedule::CurrentTowerEventState(), TowerSchedule::EventState::OPEN);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.Floor, 1u);
  EXPECT_EQ(TopClimbers("tsukikage").RankingListArray.Count(), 0);
  server.game.Change([](SandboxPlayer& me) { sandbox::MoveTo(*me.towers[1], 4); });
  towerAt(Opening + Week);
  EXPECT_EQ(TopClimbers("tsukikage").RankingListArray.Count(), 38);
  EXPECT_EQ(TopClimbers("tsukikage").OwnEntryArray[0]->Rank, 1u) << "whoever comes later";

  EXPECT_EQ(towerAt(Opening + 3 * Week + 60), "tsukikage");
  EXPECT_EQ(TowerSchedule::CurrentTowerEventState(), TowerSchedule::EventState::COUNTING);
  EXPECT_EQ(RefusalOfWalk(2), 0) << "a walk is still settled";
  EXPECT_EQ(RefusalOf(TowerRequest::BuyStaminaWithOrbs(1, "tsukikage")), 400) << "stamina is of no use";
  EXPECT_EQ(RefusalOf(RaidRequest::BuyStaminaWithOrbs(1, "tsukikage")), 400);
  EXPECT_EQ(towerAt(Opening + 3 * Week + 3600), "tsukikage");
  EXPECT_EQ(TowerSchedule::CurrentTowerEventState(), TowerSchedule::EventState::FINAL_RANKING);
  EXPECT_EQ(RefusalOfWalk(1), 400);

  EXPECT_EQ(towerAt(Opening + 4 * Week + 60), "hoshimi");
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.Floor, 50u);
}

}  // namespace
}  // namespace velden
