// Observation teams: their tags are picked, they are sent and hurried, called back, and their finds are collected.
#include <gmock/gmock.h>

#include "api/observation/observation_calls.h"
#include "api/shared/content_release.h"
#include "client/testing/belongings.h"
#include "client/testing/party_ways.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "modes/observation/observation_screen.h"
#include "modes/observation/team_screen.h"
#include "sound/audio_access.h"
#include "state/holdings.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using enum EnumObservationState;
using testing::Contains;
using testing::HasSubstr;

class ObservationRoad : public PartyWays {
 protected:
  static constexpr std::uint32_t Minute = 60, Hour = 3600;
  enum Place { MEADOW, FOREST, SPRING, NEST, RUINS, PEAK, LIGHTHOUSE };
  static constexpr const char* Ids[] = {"area_meadow", "area_forest", "area_spring",    "area_nest",
                                        "area_ruins",  "area_peak",   "area_lighthouse"};

  // In the order of the places, the seasoned player has a team that is ready, one that is back, one with a single tag,
  // and one that is away.
  void OpenTop(const std::function<void(SandboxPlayer&)>& change = {}) {
    TouchEntry(change);
    WaitForTop();
  }
  void TouchEntry(const std::function<void(SandboxPlayer&)>& change) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    Touch("_buildupButton");
    Touch("_observationButton");
  }
  void SpoilAnswers(const std::string& call, const FakeAnswer& spoiled) {  // the servers do it all the same
    app->server.On("api/observation/" + call, [this, spoiled](const FakeCall& sent) {
      app->server.Answer(sent);
      return spoiled;
    });
  }
  static void WithoutTeams(SandboxPlayer& player) { player.observations.Clear(); }
  void WaitForTop() {
    WaitFor("ObservationTop/_helpButton");
    app->stage.Wait(0.3);
  }

  DestinationBanner& Banner(Place place) {
    auto banners = app->stage.Get<ObservationScreen>("ObservationTop").gameObject().GetInChildren<DestinationBanner>();
    return *banners.at(place);
  }
  void ScrollTo(Place place) {
    auto& scroll = app->stage.Get<ScrollRect>("ObservationTop/List");
    scroll.SetVerticalNormalizedPosition(1 - static_cast<float>(place) / 6.0f);
    app->stage.Wait(0.2);
  }
  void OpenPlace(Place place) {
    ScrollTo(place);
    app->stage.Tap(Banner(place));
    WaitForMenu();
  }
  void WaitForMenu() {
    WaitUntil([this] { return app->stage.IsShown("ObservationList/_tagInfoText") && !TouchCover::IsUp(); });
    app->stage.Wait(0.3);
  }
  void PickTag(int slot, const char* rider) {
    Touch(Format("_tagBannerList{0}", slot).str().c_str());
    TouchRider(rider);
    Touch("PartyRiderList/_okButton");
    auto& tavrins = VeldenManager::state->roster->tavrinsByPerson[Owned::Rider(rider)->MasterRiderCategoryId];
    if (tavrins.Count() > 1) TouchTavrinSlot(0);  // a single one is chosen already
    Touch("PartyTavrinList/_okButton");
    WaitForMenu();
  }

  void Pass(std::uint32_t seconds) {
    app->stage.world.startedAt += std::int64_t{seconds} * 1000;
    app->stage.Step(2);
  }
  CommonObservationTeam& TeamOnServer(Place place) {
    return *FindById(app->server.game.player.observations, &CommonObservationTeam::MasterObservationId, Ids[place]);
  }
  void BringBackOnServer(Place place) {  // before the client's clock says so
    app->server.game.Change([place](SandboxPlayer& player) {
      FindById(player.observations, &CommonObservationTeam::MasterObservationId, Ids[place])->EndAt = 1;
    });
  }
  static EnumObservationState StateOf(Place place) {
    return ObservationManager::Instance()->Teams.At(place)->CurrentState;
  }
  static bool IsNoticeDueAt(std::uint64_t moment) {
    return std::ranges::any_of(Platform::Current().push.notices,
                               [&](auto& sent) { return sent.notice.fireTime == static_cast<std::int64_t>(moment); });
  }
  std::uint32_t AmountHeld(EnumItemType type, const char* id) {
    EXPECT_EQ(Holdings::GetItemAmount(type, id), app->server.game.player.AmountOf(type, id)) << id;
    return Holdings::GetItemAmount(type, id);
  }
  std::uint32_t Kurel() { return AmountHeld(EnumItemType::CURRENCY, "クレル"); }
  std::uint32_t Tickets() { return AmountHeld(EnumItemType::MISC, "observation_ticket"); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  void CloseNotice(const char* part) {  // closes a popup with this text
    WaitUntil(
        [&] { return std::ranges::any_of(Texts(), [&](auto& text) { return text.find(part) != std::string::npos; }); });
    Touch("OK");
    app->stage.Wait(0.5);
  }
  std::string Teams() {  // as client and servers know them, with what they cost
    std::string all = Format("{0} {1}", Kurel(), Tickets()).str();
    for (auto& team : app->server.game.player.observations) {
      all += Format(" | {0} {1}", team->State, team->EndAt).str();
      for (auto& tag : team->PartyArray) all += " " + tag->MasterRiderId.str();
    }
    ObservationManager::ForEachMember([&](int team, int slot, const Ref<ObservationMember>& member) {
      all += Format(" {0}/{1}:{2}", team, slot, member->RiderId).str();
    });
    for (int place = MEADOW; place <= LIGHTHOUSE; ++place)
      all += " " + std::to_string(static_cast<int>(StateOf(Place(place))));
    return all;
  }
  void CloseRewards() {
    Touch("ObservationRewardModal/_buttonClose");
    WaitUntil([this] { return !app->stage.IsShown("ObservationRewardModal"); });
    app->stage.Wait(0.3);
  }
  void SkipShow() {
    WaitUntil([this] { return app->stage.IsShown("ObservationReturn/_staging"); });
    app->stage.Wait(0.2);
    Touch("ObservationReturn/_staging");
  }
  void BackToHome() {
    while (app->stage.world.activeScene().name != "Home") {
      app->stage.Wait(0.5);
      app->stage.PressBack();
    }
  }
};

TEST_F(ObservationRoad, ATeamIsPickedAndSentAndComesHomeWithItsFinds) {
  OpenTop(WithoutTeams);
  Look("observation_top_new");
  EXPECT_FALSE(IsTouchable("_btnAllStart"));
  EXPECT_FALSE(IsTouchable("_btnAllEnd"));
  OpenPlace(NEST);
  Look("observation_edit_empty");
  EXPECT_FALSE(IsTouchable("_observeButton"));
  PickTag(0, "rider_aoi");
  PickTag(1, "rider_gaku");
  PickTag(2, "rider_mio");
  Look("observation_edit_ready");

  std::uint32_t before = Kurel();
  Touch("_observeButton");
  WaitForTop();
  EXPECT_EQ(Kurel(), before - 600);
  EXPECT_EQ(StateOf(NEST), STARTED);
  EXPECT_EQ(TeamOnServer(NEST).EndAt, ObservationManager::Instance()->Teams.At(NEST)->Record->EndAt);
  EXPECT_THAT(Texts(), Contains(HasSubstr("3:59:")));

  OpenPlace(MEADOW);
  Touch("_tagBannerList0");
  TouchRider("rider_gaku");
  EXPECT_FALSE(IsTouchable("PartyRiderList/_okButton")) << "he is away";
  EXPECT_THAT(Texts(), Contains("観測隊設定中"));
  app->stage.PressBack();
  WaitForMenu();
  app->stage.PressBack();
  WaitForTop();

  OpenPlace(NEST);
  Look("observation_edit_away");
  Pass(4 * Hour);
  WaitUntil([this] { return app->stage.IsShown("報酬を受け取る"); });
  Look("observation_edit_returned");
  std::uint32_t snacks = AmountHeld(EnumItemType::MISC, "tavrin_snack");
  Touch("_observeButton");
  Film("observation_return", [this] { return IsTouchable("ObservationRewardModal/_buttonClose"); });
  Look("observation_rewards");
  CloseRewards();
  EXPECT_EQ(AmountHeld(EnumItemType::MISC, "tavrin_snack"), snacks + 10);
  EXPECT_EQ(AmountHeld(EnumItemType::RIDER_GEM, "rider_mio"),
            app->server.game.player.AmountOf(EnumItemType::RIDER_GEM, "rider_mio"));
  EXPECT_EQ(StateOf(NEST), NOT_STARTED);
  EXPECT_THAT(Texts(), Contains("準備完了")) << "the tags are still set";
  BackToHome();
}

TEST_F(ObservationRoad, TicketsShortenATrip) {
  OpenTop();
  Look("observation_top");
  ScrollTo(LIGHTHOUSE);
  Look("observation_top_locked");
  EXPECT_THAT(Texts(), Contains("第3章「灯台への道」をクリアすると解放"));
  ScrollTo(LIGHTHOUSE);
  app->stage.Tap(Banner(LIGHTHOUSE));
  app->stage.Wait(0.5);
  EXPECT_FALSE(app->stage.IsShown("ObservationList"));

  OpenPlace(RUINS);
  std::uint32_t before = Tickets();
  Touch("_observeShortcutButton");
  WaitFor("_useButton");
  Look("observation_tickets");
  EXPECT_THAT(Texts(), Contains("5"));  // tickets for the 4:40 that are left
  Touch("_useButton");
  WaitUntil([this] { return app->stage.IsShown("ObservationTicketUseCompleteModal/_text"); });
  Look("observation_tickets_done");
  EXPECT_THAT(Texts(), testing::IsSupersetOf({"4時間39分", "3時間39分"}));
  Touch("閉じる");
  EXPECT_EQ(Tickets(), before - 1);
  EXPECT_TRUE(IsNoticeDueAt(TeamOnServer(RUINS).EndAt));

  Touch("_observeShortcutButton");
  WaitFor("ObservationTicketUseModal/_plusButton");
  for (int i = 0; i < 3; ++i) Touch("ObservationTicketUseModal/_plusButton");
  EXPECT_THAT(Texts(), Contains("帰還済み"));
  Touch("_useButton");
  Touch("閉じる");
  EXPECT_EQ(StateOf(RUINS), HAS_RETURNED);
  EXPECT_EQ(Tickets(), before - 5);
  EXPECT_FALSE(app->stage.IsShown("_observeShortcutButton"));
  BackToHome();
}

TEST_F(ObservationRoad, ThereIsRoomForAsMuchAsAPlayerCanHold) {
  OpenTop([](SandboxPlayer& rich) {
    rich.Give({{EnumItemType::CURRENCY, "クレル", 999'999'999}, {EnumItemType::MISC, "observation_ticket", 9999}});
  });
  OpenPlace(MEADOW);
  EXPECT_EQ(Kurel(), 999'999'999u);
  Look("observation_edit_rich");
  Touch("_observeButton");
  WaitForTop();
  OpenPlace(RUINS);
  Touch("_observeShortcutButton");
  WaitFor("_useButton");
  EXPECT_EQ(Tickets(), 9999u);
  Look("observation_tickets_rich");
  app->stage.PressBack();
  WaitForMenu();
  BackToHome();
}

TEST_F(ObservationRoad, WhomKurelKeepAtHomeIsTold) {
  OpenTop([](SandboxPlayer& poor) {
    poor.Take({{EnumItemType::CURRENCY, "クレル", poor.AmountOf(EnumItemType::CURRENCY, "クレル") - 50}});
  });
  OpenPlace(MEADOW);
  Look("observation_edit_poor");
  Touch("_observeButton");
  CloseNotice("クレルが足りません。");
  EXPECT_EQ(CountCalls("api/observation/start"), 0);
  app->stage.PressBack();
  WaitForTop();
  Touch("_btnAllStart");
  CloseNotice("費用が足りません。");
  EXPECT_EQ(StateOf(MEADOW), NOT_STARTED);
}

TEST_F(ObservationRoad, ATicketThatComesTooLateIsKept) {
  OpenTop([](SandboxPlayer& player) { player.Take({{EnumItemType::MISC, "observation_ticket", 4999}}); });
  OpenPlace(RUINS);
  Touch("_observeShortcutButton");
  WaitFor("_useButton");
  BringBackOnServer(RUINS);
  Touch("_useButton");
  CloseNotice("使用できませんでした");
  EXPECT_EQ(Tickets(), 1u);
  EXPECT_EQ(StateOf(RUINS), HAS_RETURNED);
}

TEST_F(ObservationRoad, ATeamThatReturnsUnderTheTicketWindowCostsNoTicket) {
  OpenTop();
  OpenPlace(RUINS);
  std::uint32_t before = Tickets();
  Touch("_observeShortcutButton");
  WaitFor("_useButton");
  Pass(5 * Hour);
  WaitFor("_useButton");
  Touch("_useButton");
  CloseNotice("使用できませんでした");
  EXPECT_EQ(Tickets(), before);
  EXPECT_THAT(Texts(), Contains("報酬を受け取る"));
  BackToHome();
}

TEST_F(ObservationRoad, WithoutTicketsTheWindowSaysWhereToGetThem) {
  OpenTop([](SandboxPlayer& player) { player.Take({{EnumItemType::MISC, "observation_ticket", 5000}}); });
  OpenPlace(RUINS);
  Touch("_observeShortcutButton");
  WaitFor("キャンセル");
  Look("observation_no_tickets");
  EXPECT_FALSE(IsTouchable("_useButton"));
  app->stage.PressBack();
  WaitForMenu();
  EXPECT_EQ(CountCalls("api/observation/shortcut"), 0);
}

TEST_F(ObservationRoad, ATeamIsCalledBackWithoutFindsUnlessItHasReturned) {
  OpenTop();
  OpenPlace(RUINS);
  std::uint32_t before = Kurel();
  Touch("_observeButton");
  WaitFor("はい");
  Look("observation_retire");
  Touch("いいえ");
  WaitFor("_observeButton");
  EXPECT_EQ(StateOf(RUINS), STARTED);
  Touch("_observeButton");
  WaitFor("はい");
  Audio::RequestedSounds().Clear();
  Touch("はい");
  WaitUntil([] { return StateOf(RUINS) == NOT_STARTED; });
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 114"));
  EXPECT_FALSE(Audio::RequestedSounds().Contains("SeSystemRequest 1")) << "one sound for a touch";
  EXPECT_EQ(Kurel(), before);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  EXPECT_THAT(Texts(), Contains("準備完了"));

  Touch("_observeButton");
  WaitForTop();
  OpenPlace(RUINS);
  Touch("_observeButton");
  WaitFor("はい");
  BringBackOnServer(RUINS);
  Touch("はい");
  CloseNotice("観測隊は、もう帰還しています");
  EXPECT_EQ(StateOf(RUINS), HAS_RETURNED);

  app->stage.PressBack();
  WaitForTop();
  OpenPlace(MEADOW);
  Touch("_observeButton");
  WaitForTop();
  OpenPlace(MEADOW);
  Touch("_observeButton");
  WaitFor("はい");
  int calls = CountCalls("api/observation/retire");
  Pass(Hour);  // it returns while the question is open
  Touch("はい");
  CloseNotice("観測隊は、もう帰還しています");
  EXPECT_EQ(CountCalls("api/observation/retire"), calls);
  EXPECT_THAT(Texts(), Contains("報酬を受け取る"));
}

TEST_F(ObservationRoad, AllTeamsGoAndComeHomeTogether) {
  OpenTop();
  Touch("_btnAllEnd");  // the one that has returned
  SkipShow();
  CloseRewards();
  EXPECT_EQ(StateOf(FOREST), NOT_STARTED);
  EXPECT_FALSE(IsTouchable("_btnAllEnd"));

  app->server.game.Change([](SandboxPlayer& poor) {
    poor.Take({{EnumItemType::CURRENCY, "クレル", poor.AmountOf(EnumItemType::CURRENCY, "クレル") - 150}});
  });
  Touch("_btnAllStart");
  WaitFor("OK");
  Look("observation_all_start_poor");
  CloseNotice("費用が足りないため");
  EXPECT_EQ(StateOf(MEADOW), STARTED);
  EXPECT_EQ(StateOf(FOREST), NOT_STARTED) << "it can't be paid for";
  EXPECT_EQ(Kurel(), 50u);

  Pass(5 * Hour);
  WaitFor("_btnAllEnd");
  Touch("_btnAllEnd");
  SkipShow();
  WaitFor("ObservationRewardModal/_buttonClose");
  Look("observation_rewards_all");
  app->stage.PressBack();  // counts as OK
  WaitUntil([this] { return IsTouchable("_btnAllStart"); });
  EXPECT_EQ(Kurel(), 50 + 300 + 4000u);
  EXPECT_EQ(StateOf(MEADOW), NOT_STARTED);
  EXPECT_EQ(StateOf(RUINS), NOT_STARTED);
  BackToHome();
}

TEST_F(ObservationRoad, AFailedCallChangesNothingAndLeavesEveryButtonInUse) {
  OpenTop();
  auto fails = [this](const char* call, const std::function<void()>& act) {
    SCOPED_TRACE(call);
    std::string before = Teams();
    BreakCall(std::string("observation/") + call);
    act();
    CloseNotice("混み合っています。");
    MendCall(std::string("observation/") + call);
    EXPECT_EQ(Teams(), before);
  };
  fails("all_start", [this] { Touch("_btnAllStart"); });
  fails("all_end", [this] { Touch("_btnAllEnd"); });

  OpenPlace(MEADOW);
  fails("start", [this] { Touch("_observeButton"); });
  fails("set_party", [this] { Touch("_allTagCancelButton"); });
  Touch("_tagBannerList0");
  TouchRider("rider_aoi");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(1);
  fails("set_party", [this] { Touch("PartyTavrinList/_okButton"); });
  Touch("PartyTavrinList/_okButton");
  WaitForMenu();
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[0]->MasterRiderId, "rider_aoi");
  app->stage.PressBack();
  WaitForTop();

  OpenPlace(FOREST);
  fails("end", [this] { Touch("_observeButton"); });
  EXPECT_TRUE(IsTouchable("_observeButton"));
  app->stage.PressBack();
  WaitForTop();

  OpenPlace(RUINS);
  fails("shortcut", [this] {
    Touch("_observeShortcutButton");
    Touch("_useButton");
  });
  fails("retire", [this] {
    Touch("_observeButton");
    Touch("はい");
  });
  EXPECT_TRUE(IsTouchable("_observeShortcutButton"));
  BackToHome();

  BreakCall("observation/list");
  Touch("_buildupButton");
  Touch("_observationButton");
  Touch("OK");
  WaitForTop();
  EXPECT_THAT(Texts(), Contains("風見の草原")) << "as it was last known";
  BackToHome();
}

TEST_F(ObservationRoad, ChoosingTheCurrentRiderEmptiesHisSlot) {
  OpenTop();
  OpenPlace(MEADOW);
  Touch("_tagBannerList1");
  TouchRider("rider_dan");
  BreakCall("observation/set_party");
  Touch("PartyRiderList/_okButton");
  CloseNotice("混み合っています。");
  MendCall("observation/set_party");
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[1]->MasterRiderId, "rider_dan");
  Touch("PartyRiderList/_okButton");
  WaitForMenu();
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[1]->MasterRiderId, "なし");
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[2]->MasterRiderId, "rider_hina");
  EXPECT_THAT(Texts(), Contains("タッグを３組編成してください"));
  EXPECT_FALSE(IsTouchable("_observeButton"));
  Look("observation_edit_incomplete");

  Touch("_allTagCancelButton");
  WaitUntil([this] { return TeamOnServer(MEADOW).PartyArray[2]->MasterRiderId == "なし"; });
  WaitForMenu();
  EXPECT_FALSE(IsTouchable("_allTagCancelButton")) << "nobody is left";
  BackToHome();
}

TEST_F(ObservationRoad, ARiderTakesOverThePlaceAndTheTavrinOfAnotherEdition) {
  OpenTop([](SandboxPlayer& player) {
    WithoutTeams(player);
    player.Give({{EnumItemType::RIDER, "rider_aoi_5"}});
  });
  OpenPlace(MEADOW);
  PickTag(0, "rider_aoi");
  String tavrin = TeamOnServer(MEADOW).PartyArray[0]->MasterTavrinId;
  PickTag(0, "rider_aoi_5");
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[0]->MasterRiderId, "rider_aoi_5");
  EXPECT_EQ(TeamOnServer(MEADOW).PartyArray[0]->MasterTavrinId, tavrin);
  app->stage.PressBack();
  WaitForTop();

  OpenPlace(FOREST);  // here the tag belongs to another team
  Touch("_tagBannerList0");
  TouchRider("rider_aoi");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(0);
  EXPECT_FALSE(IsTouchable("PartyTavrinList/_okButton"));
}

TEST_F(ObservationRoad, AnAnswerThatBrokeOffIsAskedForAgainAndNothingIsPaidTwice) {
  OpenTop();
  std::uint32_t kurel = Kurel(), tickets = Tickets();
  auto loses = [this](const char* call, const std::function<void()>& act) {
    SCOPED_TRACE(call);
    SpoilAnswers(call, {.fault = FakeAnswer::DROPPED});
    act();
    WaitFor("リトライ");
    MendCall(std::string("observation/") + call);
    Touch("リトライ");
  };
  auto collect = [this] {
    SkipShow();
    CloseRewards();
  };
  loses("all_end", [this] { Touch("_btnAllEnd"); });
  collect();
  EXPECT_EQ(Kurel(), kurel + 900);
  loses("all_start", [this] { Touch("_btnAllStart"); });
  WaitUntil([] { return StateOf(FOREST) == STARTED; });
  EXPECT_EQ(Kurel(), kurel + 900 - 300 - 100);

  OpenPlace(FOREST);
  loses("shortcut", [this] {
    Touch("_observeShortcutButton");
    Touch("ObservationTicketUseModal/_plusButton");
    Touch("_useButton");
  });
  Touch("閉じる");
  EXPECT_EQ(Tickets(), tickets - 2);
  loses("end", [this] { Touch("_observeButton"); });
  collect();
  loses("start", [this] { Touch("_observeButton"); });
  WaitForTop();
  OpenPlace(FOREST);
  loses("retire", [this] {
    Touch("_observeButton");
    Touch("はい");
  });
  WaitUntil([] { return StateOf(FOREST) == NOT_STARTED; });
  EXPECT_EQ(Kurel(), kurel + 2 * 900 - 2 * 300 - 100);
  BackToHome();
}

TEST_F(ObservationRoad, WhatWasDoneWithoutAnAnswerShowsAtOnce) {
  OpenTop();
  std::uint32_t kurel = Kurel(), tickets = Tickets();
  auto closeFinds = [this] {
    WaitFor("OK");
    Touch("OK");
    app->stage.Wait(0.5);
  };
  LoseAnswerAndCancel("observation/all_end", [this] { Touch("_btnAllEnd"); });
  Look("observation_finds_without_answer");
  closeFinds();
  EXPECT_EQ(StateOf(FOREST), NOT_STARTED);
  EXPECT_EQ(Kurel(), kurel + 900);
  LoseAnswerAndCancel("observation/all_start", [this] { Touch("_btnAllStart"); });
  EXPECT_EQ(StateOf(FOREST), STARTED);
  EXPECT_FALSE(IsTouchable("_btnAllStart"));
  EXPECT_EQ(WrongBelongings(app->server.game), "");

  OpenPlace(FOREST);
  Touch("_observeShortcutButton");
  Touch("ObservationTicketUseModal/_plusButton");
  LoseAnswerAndCancel("observation/shortcut", [this] { Touch("_useButton"); });
  EXPECT_EQ(Tickets(), tickets - 2);
  EXPECT_THAT(Texts(), Contains("報酬を受け取る"));
  LoseAnswerAndCancel("observation/end", [this] { Touch("_observeButton"); });
  closeFinds();
  EXPECT_THAT(Texts(), Contains("準備完了"));
  LoseAnswerAndCancel("observation/start", [this] { Touch("_observeButton"); });
  EXPECT_EQ(StateOf(FOREST), STARTED);
  EXPECT_TRUE(IsTouchable("_observeShortcutButton"));
  std::uint64_t back = TeamOnServer(FOREST).EndAt;
  EXPECT_TRUE(IsNoticeDueAt(back));
  Touch("_observeButton");
  LoseAnswerAndCancel("observation/retire", [this] { Touch("はい"); });
  EXPECT_FALSE(IsNoticeDueAt(back));
  EXPECT_THAT(Texts(), Contains("準備完了"));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  LoseAnswerAndCancel("observation/set_party", [this] { Touch("_allTagCancelButton"); });
  EXPECT_THAT(Texts(), Contains("タッグを３組編成してください"));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  BackToHome();
}

TEST_F(ObservationRoad, WhatWasSentIsNotLostWithItsRefresh) {
  OpenTop();
  OpenPlace(FOREST);
  BreakCall("user/resource");
  Touch("_observeButton");
  Touch("OK");
  SkipShow();
  CloseRewards();
  EXPECT_EQ(CountCalls("api/observation/end"), 1);
  Touch("_observeButton");
  Touch("OK");
  WaitForTop();
  EXPECT_EQ(StateOf(FOREST), STARTED);
  MendCall("user/resource");
  BackToHome();
}

TEST_F(ObservationRoad, TheFirstVisitIsExplainedAndALongListOfFindsScrolls) {
  TouchEntry([](SandboxPlayer& player) {
    FindById(player.contentViews, &CommonAllContentRelease::ContentReleaseId, "観測隊")->ViewRelease = 1;
    auto returned = FindById(player.observations, &CommonObservationTeam::MasterObservationId, Ids[FOREST]);
    player.observations.RemoveAll([](auto& team) { return team->MasterObservationId == Ids[PEAK]; });
    returned->MasterObservationId = Ids[PEAK];
  });
  WaitUntil([this] { return app->stage.IsShown("観測隊を送ろう"); });
  Touch("_buttonClose");
  WaitUntil([this] {
    return app->server.game.player.contentViews.Any(
        [](auto& view) { return view->ContentReleaseId == "観測隊" && view->ViewRelease == 2; });
  });
  Touch("ObservationTop/_helpButton");
  WaitUntil([this] { return app->stage.IsShown("観測隊を送ろう"); });
  Look("observation_help");
  Touch("_buttonClose");
  WaitForTop();
  OpenPlace(PEAK);
  Look("observation_edit_many");
  Touch("_observeButton");
  SkipShow();
  WaitFor("ObservationRewardModal/_buttonClose");
  Look("observation_rewards_many");
  CloseRewards();
  BackToHome();
}

TEST_F(ObservationRoad, TeamsGoOnWhileTheGameIsClosed) {
  OpenTop();
  auto endAt = TeamOnServer(RUINS).EndAt;
  Stop();
  Start();
  ArriveAtHome();
  EXPECT_EQ(StateOf(RUINS), STARTED);
  EXPECT_EQ(ObservationManager::Instance()->Teams.At(RUINS)->Record->EndAt, endAt);
  StartDaysLater(1);
  ArriveAtHome();
  EXPECT_EQ(StateOf(RUINS), HAS_RETURNED);
}

TEST_F(ObservationRoad, ATeamThatReturnsUnderTheMenuIsMarkedThere) {
  OpenTop();
  Touch("_btnAllEnd");
  SkipShow();
  CloseRewards();
  Touch("_btnAllStart");
  WaitUntil([] { return StateOf(FOREST) == STARTED; });
  app->stage.PressBack();
  WaitFor("_observationButton");
  app->stage.Wait(0.5);
  EXPECT_FALSE(app->stage.IsShown("_observationButton/NewBadge"));
  Pass(5 * Hour);
  EXPECT_TRUE(app->stage.IsShown("_observationButton/NewBadge"));
}

TEST_F(ObservationRoad, AnIncompleteTeamIsToldWhatItLacks) {
  OpenTop();
  OpenPlace(SPRING);
  auto& menu = app->stage.Get<ObservationTeamScreen>("ObservationList");
  for (auto press : {&ObservationTeamScreen::StartTrip, &ObservationTeamScreen::SpendTickets}) {
    menu.StartTask((menu.*press)());
    CloseNotice("観測隊のメンバーが足りません。");
  }
  EXPECT_EQ(CountCalls("api/observation/start"), 0);
  app->stage.PressBack();
  WaitForTop();

  OpenPlace(MEADOW);  // at home, with tickets that cover the whole way
  auto& ready = app->stage.Get<ObservationTeamScreen>("ObservationList");
  ready.StartTask(ready.SpendTickets());
  WaitFor("_useButton");
  Look("observation_send_with_tickets");
  Touch("_useButton");
  WaitUntil([this] { return app->stage.IsShown("報酬を受け取る"); });
  EXPECT_EQ(StateOf(MEADOW), HAS_RETURNED);
}

}  // namespace
}  // namespace velden
