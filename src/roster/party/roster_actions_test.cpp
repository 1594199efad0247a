// Tags as records, and their way to the server.
#include "roster/party/roster_actions.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/box/egg_calls.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/rider_calls.h"
#include "api/box/riders.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/party/party_calls.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/resource.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "frame/scenes/scene_history.h"
#include "master/testing/links.h"
#include "net/connection.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Aoi rides Homura in the one party and has Shizuku too; Ren stands there alone.
class RosterActionsTest : public testing::Test {
 protected:
  RosterActionsTest() {
    FillAllFromContent();
    Connection::state->apiHost = server.Url();
    state.tutorialStep = TutorialComplete;
    state.roster->riderList.AddRange(List<Ref<RiderInfo>>{aoi = Rider("aoi"), ren = Rider("ren")});
    state.roster->tavrinsByPerson["aoi"] = {homura = Tavrin("homura"), shizuku = Tavrin("shizuku")};
    state.roster->partyList.Add(Party(homura));
    server.OnOthers([](const FakeCall&) { return FakeAnswer{.body = "\x90"}; });
  }

  static Ref<RiderInfo> Rider(const String& category) {
    return RiderInfo::Create(New<CommonBoxRider>(category, 3u, "rider_" + category, 1u, 30u));
  }
  static Ref<TavrinInfo> Tavrin(const String& category) {
    return TavrinInfo::Create(New<CommonBoxTavrin>(1u, "", "aoi", category, 3u, "★3_" + category, 1u, 30u));
  }
  Ref<CommonPartyInfo> Party(const Ref<TavrinInfo>& tavrin) const {
    Array<Ref<CommonPartyTag>> tags{PartyRecords::CreatePartyTagInfo(1, aoi, tavrin),
                                    PartyRecords::CreatePartyTagInfo(2, ren, nullptr)};
    return New<CommonPartyInfo>(1u, 1u, "", tags);
  }
  static std::string Names(const List<String>& ids) { return String::Join(" ", ids.ToArray()).str(); }

  std::vector<std::string> Sent(Task action) {
    server.calls.clear();
    StartedTask run = screen->StartTask(std::move(action));
    stage.WaitUntil([&] { return run.IsOver(); });
    std::vector<std::string> paths;
    for (auto& call : server.calls) paths.push_back(call.path);
    return paths;
  }
  std::vector<std::string> ChangeTag(std::uint32_t setNo, std::uint32_t order, String riderId, String tavrinId) {
    return Sent(RosterActions::ChangeTag(EnumPartyType::QUEST, setNo, order, riderId, tavrinId));
  }
  template <class Output>
  void AnswerWith(const char* endpoint, const Output& answer) {
    server.On(endpoint, {.body = Encode(Filled(answer))});
  }

  Stage stage;
  FakeServer server;
  VeldenState& state = *VeldenManager::state;
  Component* screen = stage.world.Create<Component>("Screen");
  Ref<RiderInfo> aoi, ren;
  Ref<TavrinInfo> homura, shizuku;
};

TEST_F(RosterActionsTest, ANewTagHasTheFirstSkillsAndEmptyPlacesSaySo) {
  auto& tags = state.roster->partyList[0]->TagListArray;
  EXPECT_EQ(tags[0]->Rider->SelectedActiveSkill, "aoi_flame_slash");
  EXPECT_EQ(tags[0]->Tavrin->SelectedActiveSkill1, "homura_fireball");
  EXPECT_EQ(tags[0]->TagActiveSkill, "homura_tag");
  EXPECT_EQ(Encode(tags[1]->Tavrin), Encode(New<CommonPartyTavrin>("", "なし", 1u, "なし", 1u, 1u, "なし", "なし")));
  EXPECT_FALSE(PartyRecords::CreatePartyTagInfo(1, nullptr, homura));
  EXPECT_EQ(PartyRecords::TagRequestOf(1, 2)->RiderId, "rider_ren");
  tags[1]->CityBless = "kazeno";
  EXPECT_EQ(PartyRecords::BlessingRequestOf(1, 2)->CityBless, "kazeno");
}

TEST_F(RosterActionsTest, TellsWhoStandsInAParty) {
  state.roster->partyList.Add(Party(homura));
  EXPECT_EQ(Names(PartyRecords::RidersInParties()), "rider_aoi rider_ren");
  EXPECT_EQ(Names(PartyRecords::TavrinsInParties("aoi")), "★3_homura");
  EXPECT_EQ(Names(PartyRecords::TavrinsInParties("ren")), "");
  EXPECT_EQ(Names(PartyRecords::SpeciesInParties(true)), "homura なし");
  EXPECT_TRUE(PartyRecords::IsInAnyParty(aoi, {shizuku, homura}));
  EXPECT_FALSE(PartyRecords::IsInAnyParty(aoi, {shizuku}));
  EXPECT_FALSE(PartyRecords::IsInAnyParty(ren, {homura}));
}

TEST_F(RosterActionsTest, AsksForThePartyAgainstDragonsOnceThePlayerCanSeeIt) {
  AnswerWith("party/get", OutputPartyGet{Party(shizuku)});
  auto isIn = [&](const Ref<TavrinInfo>& tavrin) {
    server.calls.clear();
    TaskResult<std::optional<bool>> asked(screen, RosterActions::FetchIsInParty(aoi, {tavrin}));
    stage.WaitUntil([&] { return asked.IsOver(); });
    return asked->value();
  };
  EXPECT_FALSE(isIn(shizuku)) << "the tower is closed";
  EXPECT_THAT(server.calls, IsEmpty());
  state.contentRelease["vude"] = 1;
  EXPECT_TRUE(isIn(shizuku));
  EXPECT_TRUE(isIn(homura)) << "on quests";
  EXPECT_THAT(server.calls, IsEmpty());
}

TEST_F(RosterActionsTest, SendsNothingThatCannotBeOrAlreadyIs) {
  EXPECT_THAT(ChangeTag(1, 1, "rider_aoi", "★3_homura"), IsEmpty());
  EXPECT_THAT(ChangeTag(1, 1, "なし", "★3_homura"), IsEmpty());
  EXPECT_THAT(ChangeTag(1, 1, "rider_mio", "なし"), IsEmpty());
  EXPECT_THAT(ChangeTag(1, 2, "rider_ren", "★3_homura"), IsEmpty());
  for (auto [setNo, order] : {std::pair(0u, 1u), {2u, 1u}, {1u, 0u}, {1u, 3u}})
    EXPECT_THAT(ChangeTag(setNo, order, "なし", "なし"), IsEmpty());
  EXPECT_THAT(Sent(RosterActions::ChangeCityBless(EnumPartyType::QUEST, 1, 1, "なし")), IsEmpty());
  EXPECT_THAT(Sent(RosterActions::SendToStable("aoi", nullptr).IgnoringResult()), IsEmpty());
  EXPECT_THAT(Sent(RosterActions::FetchFromStable("mio", "★3_homura", 1).IgnoringResult()), IsEmpty());
  EXPECT_THAT(Sent(RosterActions::HatchEgg("mio", "★3_homura", 1).IgnoringResult()), IsEmpty());
}

TEST_F(RosterActionsTest, ChangesATagThroughTheTutorialWhileThatLasts) {
  AnswerWith("party/set/tag", OutputPartySetTag{Party(shizuku)});
  EXPECT_THAT(ChangeTag(1, 1, "rider_aoi", "★3_shizuku"), ElementsAre("party/set/tag"));
  EXPECT_EQ(state.roster->partyList[0]->TagListArray[0]->Tavrin->CategoryId, "shizuku");

  state.tutorialStep = 10800;
  AnswerWith("tutorial/party/set/tag", OutputTutorialPartySetTag{Party(homura), 10900});
  EXPECT_THAT(ChangeTag(1, 1, "なし", "なし"), ElementsAre("tutorial/party/set/tag"));
  EXPECT_EQ(state.tutorialStep, 10900u);
}

TEST_F(RosterActionsTest, WhatAMoveChangesBesidesIsAskedForAfterIt) {
  auto stock = New<CommonBoxTavrinsOfRider>("aoi");
  AnswerWith("box/rider/tavrin/send_stable", OutputBoxRiderTavrinSendStable{stock});
  AnswerWith("box/egg/hatch", OutputBoxEggHatch{stock});
  AnswerWith("box/rider/info_by_categories", OutputBoxRiderInfoByCategories{});
  AnswerWith("party/list", OutputPartyList{});
  AnswerWith("user/resource", OutputUserResource{});
  AnswerWith("tower/resource", OutputTowerResource{});
  EXPECT_THAT(
      Sent(RosterActions::SendToStable("aoi", {1u}, "tower").IgnoringResult()),
      ElementsAre("box/rider/tavrin/send_stable", "box/rider/info_by_categories", "party/list", "tower/resource"));
  state.roster->raidPartyList.Add(Party(shizuku));
  EXPECT_THAT(Sent(RosterActions::SendToStable("aoi", {1u}).IgnoringResult()),
              ElementsAre("box/rider/tavrin/send_stable", "box/rider/info_by_categories", "party/list", "party/list"));

  for (auto [before, location] : {std::pair("Home", 3u), {"QuestStorySelect", 5u}, {"BattleArena", 6u}}) {
    SceneHistory::state->previousScene = before;
    EXPECT_THAT(Sent(RosterActions::HatchEgg("aoi", "★3_homura", 1).IgnoringResult()),
                ElementsAre("box/egg/hatch", "box/rider/info_by_categories", "user/resource"));
    EXPECT_EQ(Decode<InputBoxEggHatch>(server.calls[0].body)->Location, location);
  }
}

}  // namespace
}  // namespace velden
