#include "api/tower/tower_request.h"

#include "api/ranking/combat_power.h"
#include "api/ranking/combat_power_calls.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "api/testing/tower_game.h"
#include "master/accessories/accessories.h"
#include "net/api_registry.h"
#include "state/modes/tower_stats.h"

namespace velden {
namespace {

class TowerRequestTest : public testing::Test, protected TowerGame {
 protected:
  using Parties = Array<Ref<CommonRaidSupportParty>>;
  using RegularTags = Array<Ref<CommonTowerRegularTag>>;

  // The offered parties in their order, the chosen one in brackets.
  std::string Offer(const Parties& parties) {
    Answer(TowerRequest::DeleteSupportParty("spire", "x"), New<OutputTowerRentalPartyDelete>(parties));
    std::string shown;
    for (auto& party : tower.SupportPartyList)
      shown += party == tower.ChosenSupportParty ? "[" + party->UserId.str() + "]" : party->UserId.str();
    return shown;
  }
};

TEST_F(TowerRequestTest, TheListNamesAKnownTowerAndItsTopFloor) {
  auto request = TowerRequest::Towers();
  EXPECT_ANY_THROW(Answer(request, New<OutputTowerList>(Array<String>{nullptr})));
  Answer(request, New<OutputTowerList>(Array<String>{"nowhere", "spire", "next"}));
  EXPECT_EQ(TowerCommon::CurrentTowerId(), "spire");
  EXPECT_EQ(TowerCommon::TopFloor(), 150u);
  Answer(request, Filled(OutputTowerList{}));
  EXPECT_EQ(TowerCommon::CurrentTowerId(), "");
  EXPECT_EQ(TowerCommon::TopFloor(), 150u);
}

TEST_F(TowerRequestTest, AResourceReplacesOnlyItsPartsAndAllOfThemOrNone) {
  auto request = TowerRequest::TowerResources({.MasterTowerId = "spire"});
  auto answer = Filled(
      OutputTowerResource{.StaminaArray = {New<CommonTowerStamina>(10u, 100u, 500u), New<CommonTowerStamina>(99u)},
                          .FloorInfoArray = {New<CommonTowerFloorInfo>(12u, 3400u, 9000u, 2u)},
                          .SupportPartiesArray = {Parties{LentParty("a")}},
                          .RegularTagArray = {RegularTags{New<CommonTowerRegularTag>("rider_aoi", "★3_homura", -5)}}});
  auto seen = [&] { return std::tuple(tower.TowerStaminaAtLastRecovery, tower.Floor, tower.RegularTagList.Count()); };
  ExpectWholeOrNothing(request, answer, seen, {".SupportPartiesArray[][].TagListArray"});

  Answer(request, answer);
  Answer(request, Filled(OutputTowerResource{}));
  EXPECT_EQ(seen(), std::tuple(10u, 12u, 1));
  EXPECT_EQ(TowerStats::ExplorationPower(), -5);
  EXPECT_EQ(tower.ChosenSupportParty->UserId, "a");
  Answer(request, Filled(OutputTowerResource{.RegularTagArray = {RegularTags::Empty()}}));
  EXPECT_EQ(tower.RegularTagList.Count(), 0);
}

// Content that has ended, or comes with the next update.
TEST_F(TowerRequestTest, WhatOthersLendIsShownWithoutWhatNoTableKnows) {
  FillTable<MasterAccessory>("Id\nscarf");
  auto partly = LentParty("a", 40), wholly = LentParty("b", 50);
  partly->TagListArray = {LentTag(), LentTag(), LentTag()};
  partly->TagListArray[0]->Rider->RiderId = wholly->TagListArray[0]->Tavrin->TavrinId = "nobody";
  partly->TagListArray[1]->AccessoryArray = {New<CommonRaidPartyAccessory>("nothing"),
                                             New<CommonRaidPartyAccessory>("scarf")};
  EXPECT_EQ(Offer({partly, wholly, LentParty("c")}), "[a]c");
  auto tags = tower.ChosenSupportParty->TagListArray;
  ASSERT_EQ(tags.Count(), 2);
  EXPECT_EQ(tags[0]->AccessoryArray[0]->AccessoryId, "なし");
  EXPECT_EQ(tags[0]->AccessoryArray[1]->AccessoryId, "scarf");

  auto end = TowerRequest::EndClimb("spire", 1);
  Answer(end, Filled(OutputTowerEnd{
                  .RaidBossListArray = {New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = "another"}),
                                        New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = "ember"})}}));
  EXPECT_EQ(end.Answer()->RaidBossListArray.Count(), 1);
}

TEST_F(TowerRequestTest, TheStrongestSupportGoesAlongUnlessThePlayerHasChosen) {
  EXPECT_EQ(Offer({LentParty("a", 5), LentParty("b", 30), LentParty("c", 5)}), "[b]ac");
  EXPECT_EQ(Offer({LentParty("b", 30), LentParty("d", 50)}), "[d]b");
  tower.ChosenSupportParty = tower.SupportPartyList[1];
  tower.IsSupportPartyChosen = true;
  EXPECT_EQ(Offer({LentParty("b", 30), LentParty("d", 50)}), "d[b]");
  EXPECT_EQ(Offer({LentParty("a", 5), LentParty("d", 50)}), "[d]a");
  EXPECT_FALSE(tower.IsSupportPartyChosen);
  auto bare = LentParty("e");
  bare->TagListArray = nullptr;
  EXPECT_EQ(Offer({bare, LentParty("a", 5)}), "[a]e");
  EXPECT_EQ(tower.SupportPartyList[1]->TagListArray.Count(), 0) << "its screens go through them";
  EXPECT_EQ(Offer(Parties::Empty()), "");
  EXPECT_FALSE(tower.ChosenSupportParty);
}

TEST_F(TowerRequestTest, StaminaIsBoughtAndLikedBeyondItsMaximum) {
  TowerCommon::SetTowerStamina({90, 100, 1});
  Answer(TowerRequest::UseStaminaItem(1, "spire", "tea"), New<OutputTowerStaminaUse>(50u, 2u));
  auto likes = TowerRequest::SpendLikes("spire");
  auto spent = New<OutputTowerSupportExecute>(3u, 70u, 80u);
  Configure({{EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED, 5}});
  EXPECT_ANY_THROW(Answer(likes, spent));
  Configure({{EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED, 5}, {EnumConfig::RAID_STAMINA_RECOVER_FOR_LIKED, 2}});
  Answer(likes, spent);
  EXPECT_EQ(std::tuple(tower.TowerStaminaAtLastRecovery, tower.TowerStaminaMax, tower.TowerStaminaLastRecoverTime),
            std::tuple(155u, 100u, 70u));
  EXPECT_EQ(std::pair(tower.RaidStaminaAtLastRecovery, tower.RaidStaminaLastRecoverTime),
            std::pair(6u, std::uint64_t{80}));
}

TEST_F(TowerRequestTest, ABrokenClimbOrLogChangesNothing) {
  auto start = TowerRequest::StartClimb("spire");
  EXPECT_EQ(start->body, "\x92\xA5spire\x90");
  Answer(start, New<OutputTowerStart>(Array<Ref<CommonTowerFloorEvent>>{New<CommonTowerFloorEvent>(8u)}, 250u));
  EXPECT_ANY_THROW(
      Answer(start, New<OutputTowerStart>(Array<Ref<CommonTowerFloorEvent>>{New<CommonTowerFloorEvent>(9u)})));
  EXPECT_EQ(tower.ProgressPerStep, 250u);

  auto end = TowerRequest::EndClimb("spire", 3);
  ExpectWholeOrNothing(end, Filled(OutputTowerEnd{}), [&] { return bool(end.Answer()); }, {".EncounterCounts"});

  auto logs = TowerRequest::FetchUserLogs("spire");
  auto lines = Filled(OutputTowerUserLogList{{New<CommonTowerUserLog>()}});
  Answer(logs, lines);
  ExpectWholeOrNothing(logs, lines, [&] { return tower.UserLogList.Count(); });
  EXPECT_EQ(tower.UserLogList.Count(), 1);
}

TEST(TowerCallsTest, EveryCallButTheSimulatorHasItsWireForm) {
  auto count = [](std::string_view prefix) {
    return std::ranges::count_if(AllApiCalls(), [&](auto* call) { return call->endpoint.starts_with(prefix); });
  };
  EXPECT_EQ(count("tower/"), 15 + 21);
  EXPECT_EQ(count("raid/"), 10 + 6);
  EXPECT_EQ(count("combat_power/"), 4 + 3);
  EXPECT_FALSE(FindApiCall("tower/debug/event_lottery_simulator"));
}

TEST(CombatPowerListTest, ThePlayersPageComesFromACheckedIndex) {
  OutputCombatPowerList page =
      *Filled(OutputCombatPowerList{.MyIndex = 100, .LastRank = 101, .HighestUnrankedPower = 50});
  *page.OwnEntry = {.MaxTotalCombatPower = 51, .Rank = 101};
  *page.PageInfo = {.Count = 101, .PerPage = 100};
  page.Check();
  EXPECT_EQ(page.MyPage(), 2u);
  EXPECT_FALSE(page.IsUnranked(*page.OwnEntry));
  EXPECT_TRUE(page.IsUnranked({.MaxTotalCombatPower = 50, .Rank = 1}));
  for (CommonAllPageInfo broken : {CommonAllPageInfo{.Count = 100, .PerPage = 100}, {.Count = 101, .PerPage = 0}}) {
    *page.PageInfo = broken;
    EXPECT_THROW(page.Check(), BrokenData);
  }
}

}  // namespace
}  // namespace velden
