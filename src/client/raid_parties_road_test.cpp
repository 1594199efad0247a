// The parties for a raid: the player's own with its editor, and those that others lend.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "client/testing/party_ways.h"
#include "frame/input/input_locks.h"
#include "frame/screens/sub_screen.h"
#include "modes/raid/parties/follow_bonus_modal.h"
#include "modes/raid/parties/support_carousel.h"
#include "modes/raid/parties/support_list.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/roster.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class RaidPartiesRoad : public PartyWays {
 protected:
  static constexpr auto Change = "_supportPartyChangeButton", Edit = "_raidPartyEditButton";

  // With this many lent parties. The first has only two tags, and the second lender has markup in his name.
  void StartAtTheParties(int lent) {
    StartAs([=] {
      SandboxPlayer who = PlayerInTower(12);
      auto& lenders = who.towers[0]->supporters;
      lenders.Clear();
      for (std::uint32_t who : {12u, sandbox::odd::NameWithMarkup, 307u, 314u, 321u, 328u})
        if (lenders.Count() < lent) lenders.Add(who);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
    WaitUntil([this] { return IsTouchable("_raidPartyButton"); });
    Touch("_raidPartyButton");
    WaitFor(Edit);
  }
  void OpenList() {
    Touch(Change);
    WaitUntil([this] { return IsTouchable("_verticalViewController/_informationButton"); });
  }
  GameObject& Entry(int index, const char* element) const {
    auto& list = app->stage.Get<SupportPartyChoiceList>("_verticalViewController");
    for (auto* plate : list.gameObject().GetInChildren<RaidPartyPlate>())
      if (plate->IsActive() && plate->gameObject().Get<ListCell>()->_dataIndex == index)
        return *plate->gameObject().FindDeep(element);
    Stage::Fail(std::source_location::current(), Format("entry {0} is out of view", index));
  }
  void Focus(int index) { app->stage.Tap(Entry(index, "_typeController0")); }
  static String LenderAt(int index) { return TowerCommon::state->SupportPartyList[index]->UserId; }
  static String Chosen() {
    auto party = RaidParties::GetRaidSupportParty();
    return party ? party->UserId : "";
  }
  int LentOnServer() { return app->server.game.player.towers[0]->supporters.Count(); }
  void ExpectNothingHeld() const { EXPECT_FALSE(TouchCover::IsUp()); }
};

TEST_F(RaidPartiesRoad, AnotherPartySupportsOrNone) {
  StartAtTheParties(6);
  Look("raid_party");
  String strongest = LenderAt(0), power = app->stage.TextOf("_infoController/_combatPowerText");
  EXPECT_EQ(Chosen(), strongest);
  OpenList();
  Look("raid_support_list");
  EXPECT_FALSE(IsTouchable("_decideButton"));
  Focus(1);
  EXPECT_TRUE(app->stage.IsShown("変更前"));
  Focus(0);
  EXPECT_FALSE(IsTouchable("_decideButton")) << "that is the one in use";
  Focus(1);
  Touch("_decideButton");
  WaitFor(Change);
  EXPECT_EQ(Chosen(), LenderAt(1));
  EXPECT_NE(app->stage.TextOf("_infoController/_combatPowerText"), power);

  OpenList();
  Focus(1);  // unselects it
  Look("raid_support_list_none");
  Touch("_decideButton");
  WaitFor(Change);
  EXPECT_EQ(Chosen(), "");
  EXPECT_TRUE(app->stage.IsShown("サポートパーティが選択されていません"));
  EXPECT_FALSE(IsTouchable("_supportPartyController/_informationButton"));
  Look("raid_party_alone");
  app->stage.PressBack();
  WaitUntil([this] { return IsTouchable("_crossingButton"); });
  Touch("_raidPartyButton");
  WaitFor(Change);
  EXPECT_EQ(Chosen(), "") << "the player's own wish";
}

TEST_F(RaidPartiesRoad, WhatIsMarkedStaysSoWhileAPartyIsSentAway) {
  StartAtTheParties(3);
  OpenList();
  Focus(0);  // unselects it
  app->stage.Tap(Entry(1, "_deleteButton"));
  Touch("はい");
  WaitUntil([this] { return LentOnServer() == 2 && IsTouchable("_verticalViewController/_deleteButton"); });
  Touch("_decideButton");
  WaitFor(Change);
  EXPECT_EQ(Chosen(), "");
}

TEST_F(RaidPartiesRoad, APartyIsSentAwayOnceTheServersHaveDoneIt) {
  StartAtTheParties(3);
  String strongest = LenderAt(0), second = LenderAt(1);
  OpenList();
  BreakCall("tower/rental_party/delete");
  app->stage.Tap(Entry(0, "_deleteButton"));
  Touch("いいえ");
  WaitUntil([this] { return IsTouchable("_verticalViewController/_deleteButton"); });
  EXPECT_EQ(CountCalls("api/tower/rental_party/delete"), 0);
  app->stage.Tap(Entry(0, "_deleteButton"));
  WaitFor("はい");
  Look("raid_support_goodbye");
  Touch("はい");
  Touch("OK");
  WaitUntil([this] { return IsTouchable("_verticalViewController/_deleteButton"); });
  EXPECT_EQ(LentOnServer(), 3);
  EXPECT_EQ(LenderAt(0), strongest);

  MendCall("tower/rental_party/delete");
  app->stage.Tap(Entry(0, "_deleteButton"));
  LoseAnswerAndCancel("tower/rental_party/delete", [this] { Touch("はい"); });  // it is gone all the same
  WaitUntil([&] { return LenderAt(0) == second && IsTouchable("_verticalViewController/_deleteButton"); });
  EXPECT_EQ(LentOnServer(), 2);
  EXPECT_EQ(Chosen(), second) << "the strongest of the others";
  EXPECT_FALSE(IsTouchable("_decideButton"));
  app->stage.Tap(Entry(0, "_deleteButton"));
  Touch("はい");
  WaitUntil([&] { return LentOnServer() == 1 && IsTouchable("_verticalViewController/_deleteButton"); });
  app->stage.Tap(Entry(0, "_deleteButton"));
  Touch("はい");
  WaitUntil([&] { return LentOnServer() == 0 && !IsTouchable("_verticalViewController/_deleteButton"); });
  Look("raid_support_list_empty");
  app->stage.PressBack();
  WaitFor(Edit);
  EXPECT_FALSE(IsTouchable(Change));
  EXPECT_TRUE(app->stage.IsShown("サポートパーティにまだ出会っていません"));
  ExpectNothingHeld();
}

TEST_F(RaidPartiesRoad, ALentPartyIsReadInDetail) {
  StartAtTheParties(1);
  OpenList();
  auto party = RaidParties::GetRaidSupportParty();
  app->stage.Tap(Entry(0, "_informationButton"));
  WaitFor("_dispChangeButton");
  Look("raid_support_detail");
  EXPECT_TRUE(app->stage.IsShown("タッグ3：未設定"));
  Touch("_controllers0/_skillEditButton");
  WaitUntil([this] { return app->stage.IsShown("_tagInfoWindowCtrl"); });
  Look("raid_support_skills");
  app->stage.PressBack();
  WaitFor("_dispChangeButton");

  Touch("_dispChangeButton");
  app->stage.Wait(0.5);
  Look("raid_support_detail_stats");
  auto stats = TowerStats::SupportTagStats(TowerCommon::CurrentTowerId(), party->TagListArray[0]);
  EXPECT_EQ(app->stage.TextOf("_controllers0/_cpText/value"), ToText(UnitStats::GetCombatPower(*stats)));
  Touch("_controllers1/_passiveSkillButton");
  WaitFor("_buttonClose");
  Look("raid_support_passives");
  Touch("_buttonClose");
  WaitFor("_dispChangeButton");

  Touch("_dispChangeButton");
  app->stage.Wait(0.5);
  Look("raid_support_detail_accessories");
  Touch("_controllers0/_accessoryTotalEffectButton");
  WaitFor("_buttonClose");
  Touch("_buttonClose");
  WaitFor("_dispChangeButton");
  Touch("_dispChangeButton");
  EXPECT_TRUE(app->stage.IsShown("_controllers0/_skillEditButton"));
  app->stage.PressBack();
  WaitUntil([this] { return IsTouchable("_verticalViewController/_informationButton"); });
  ExpectNothingHeld();
}

// ---- the editor

TEST_F(RaidPartiesRoad, TheStrongestExplorersFillTheParty) {
  StartAtTheParties(1);
  auto riders = [this] {
    std::vector<std::string> ids;
    for (auto& party : app->server.game.player.parties)
      if (party->type == static_cast<std::uint32_t>(EnumPartyType::TOWER))
        for (auto& tag : party->tags) ids.push_back(tag->rider.str());
    return ids;
  };
  app->server.game.Change([](SandboxPlayer& who) {
    for (auto& party : who.parties)
      if (party->type == static_cast<std::uint32_t>(EnumPartyType::TOWER)) std::swap(party->tags[0], party->tags[2]);
  });
  auto before = riders();
  Touch(Edit);
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  Look("raid_party_editor");
  auto fill = [this] {
    Touch("_autoEditButton");
    Touch("はい");
  };
  for (const char* call : {"tower/resource", "party/set/bulk"}) {
    SCOPED_TRACE(call);
    BreakCall(call);
    fill();
    Touch("OK");
    WaitFor("_autoEditButton");
    EXPECT_EQ(riders(), before);
    MendCall(call);
  }
  BreakCall("box/accessory/set");  // the party has changed all the same
  fill();
  Touch("OK");
  WaitUntil([&] { return riders() != before && IsTouchable("_autoEditButton"); });
  auto explorers = List<Ref<CommonTowerRegularTag>>(TowerCommon::state->RegularTagList.ToArray());
  explorers.AddRange(TowerCommon::state->SpecialRegularTagList);
  explorers.Sort([](auto& a, auto& b) { return a->CombatPower > b->CombatPower; });
  EXPECT_EQ(riders()[0], explorers[0]->RiderId.str());
  EXPECT_EQ(RaidParties::GetRaidParty()->TagListArray[0]->Rider->RiderId, explorers[0]->RiderId);
  ExpectNothingHeld();

  app->stage.PressBack();
  WaitForScene("Tower");
  WaitFor(Edit);  // the parties open again
  EXPECT_TRUE(app->stage.IsShown("_myPartyController"));
}

TEST_F(RaidPartiesRoad, TheWayToBuildUpsLeadsBackToTheParties) {
  StartAtTheParties(1);
  Touch(Edit);
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  Touch("_controllers0/_accessoryEquipmentButtonPage1");
  WaitForScene("Buildup");
  WaitFor("_partyButton");
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  Touch("_controllers0/_skillEditButton");
  Touch("自由技枠２/_lockIconObj");
  Touch("_moveBuildupButton");
  WaitForScene("Buildup");
  WaitFor("_backButton");
  app->stage.Wait(1);
  app->server.game.Change([](SandboxPlayer& who) { sandbox::RiderOf(who, "rider_mio").level = 1; });
  app->stage.PressBack();
  WaitForScene("TowerParty");
  WaitFor("_skillSlotButtonList/タッグ技");  // as it was left
  EXPECT_NE(TowerCommon::state->RegularTagList[0]->RiderId, "rider_mio") << "the party has the explorers' bonus";
  app->stage.PressBack();
  WaitFor("_autoEditButton");
  app->stage.PressBack();
  WaitForScene("Tower");
  WaitFor(Edit);
  ExpectNothingHeld();
}

TEST_F(RaidPartiesRoad, ATavrinOfThePartyStaysWithItsRidersOtherEdition) {
  StartAtTheParties(1);
  constexpr auto Quest = static_cast<std::uint32_t>(EnumPartyType::QUEST);
  app->server.game.Change([](SandboxPlayer& who) {  // only the raid's party has her
    who.Give({{EnumItemType::RIDER, "rider_aoi_5"}});
    for (auto& party : who.parties)
      for (auto& tag : party->tags)
        if (party->type == Quest && tag->rider == "rider_aoi") *tag = {};
    who.favoriteRider = "ren";
    who.favoriteTavrin = FindById(who.tavrins, &sandbox::Tavrin::owner, String("ren"))->id;
  });
  Stop();
  Start();
  ArriveAtHome();
  Touch("_towerRaidButtonForHome");
  WaitUntil([this] { return IsTouchable("_raidPartyButton"); });
  Touch("_raidPartyButton");
  Touch(Edit);
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  Touch("_controllers0/_riderLongPressButton");
  TouchRider("rider_aoi_5");
  Touch("PartyRiderList/_okButton");
  Touch("_stableButton");
  TouchTavrinSlot(0);
  EXPECT_FALSE(IsTouchable("_sendButton")) << "the tag would be gone";
}

TEST_F(RaidPartiesRoad, WithoutExplorersThePartyStays) {
  StartAtTheParties(1);
  Touch(Edit);
  WaitForScene("TowerParty");
  WaitFor("_autoEditButton");
  auto none = Array<Ref<CommonTowerRegularTag>>::Empty();
  auto answer = Filled(OutputTowerResource{.RegularTagArray = {none}, .SpecialRegularTagArray = {none}});
  app->server.On("api/tower/resource", {.body = Encode(answer)});
  Touch("_autoEditButton");
  Touch("はい");
  WaitUntil([this] { return app->stage.IsShown("探索隊にタッグがいないため、\n自動編成できません。"); });
  Look("raid_party_editor_refuses");
  Touch("閉じる");
  WaitFor("_autoEditButton");
  EXPECT_EQ(CountCalls("api/party/set/bulk"), 0);
}

// Nothing in the game opens these two screens.
TEST_F(RaidPartiesRoad, TheCarouselChoosesThePartyShown) {
  for (int lent : {6, 2, 0}) {
    SCOPED_TRACE(lent);
    StartAtTheParties(lent);
    std::optional<SubScreen<SupportPartyCarouselScreen>> carousel(SupportPartyCarouselScreen::PREFAB);
    (*carousel)->Open();
    if (!lent) {
      WaitFor("_howToButton");
      Look("raid_support_carousel_empty");
      EXPECT_FALSE(IsTouchable("_selectButton"));
    } else {
      WaitFor("_scrollView/RightButton");
      WaitFor("_selectButton");
      EXPECT_EQ(app->stage.TextOf("_selectButton"), "はずす");
      Look(lent == 6 ? "raid_support_carousel" : "raid_support_carousel_of_two");
      Touch("_dispChangeButton");
      Touch("_scrollView/RightButton");
      WaitUntil([this] { return app->stage.TextOf("_selectButton") == "設定する"; });
      app->stage.Wait(1);
      Touch("_selectButton");
      WaitUntil([&] { return Chosen() == LenderAt(1); });
    }
    carousel.reset();
    Stop();
  }
}

TEST_F(RaidPartiesRoad, AFollowsBonusIsTold) {
  StartAtTheParties(1);
  SubScreen<FollowBonusModal> modal(FollowBonusModal::PREFAB);
  modal->Open();
  WaitFor("_buttonClose");
  Look("raid_follow_bonus");
  Touch("_buttonClose");
  WaitFor(Edit);
}

TEST_F(RaidPartiesRoad, WithoutItsDataTheEditorLeadsBack) {
  StartAtTheParties(1);
  BreakCall("party/list");
  Touch(Edit);
  WaitUntil([this] { return IsTouchable("OK"); });
  MendCall("party/list");
  Touch("OK");
  WaitForScene("Tower");
  WaitFor(Edit);
  ExpectNothingHeld();
}

}  // namespace
}  // namespace velden
