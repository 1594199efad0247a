// The home screen: its figures and their talk, its buttons and banners, and what it shows on arrival.
#include <gmock/gmock.h>

#include "api/gacha/gacha.h"
#include "api/mission/missions.h"
#include "api/quest/quest_list.h"
#include "api/ranking/combat_power.h"
#include "api/user/resource.h"
#include "basics/find_object.h"
#include "basics/utility.h"
#include "client/testing/belongings.h"
#include "client/testing/road.h"
#include "engine/audio/audio_mixer.h"
#include "engine/objects/world.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "home/screen/disaster_block.h"
#include "home/screen/home_screen.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/mission_kinds.h"
#include "master/testing/fill_table.h"
#include "models/character/rider_face.h"
#include "sandbox/player/clock.h"
#include "sandbox/rules/home.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/announcements.h"
#include "state/economy/special_pass_common.h"
#include "state/gacha_banners.h"
#include "state/home/likes_of_today.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

class HomeRoad : public Road {
 protected:
  void VisitPresents() {
    Touch("_presentButton");
    WaitFor("受け取り履歴");
    Touch("_backButton");
    WaitForScene("Home");
  }
  void WaitForText(const char* element, const String& text) {
    WaitUntil([=, this] { return app->stage.IsShown(element) && app->stage.TextOf(element) == text; });
  }
  void WaitForSilence() {
    WaitUntil([this] { return !app->stage.IsShown("_talkWindowText"); });
    app->stage.Wait(0.5);
  }
  bool MovesLips() const { return FindActiveObject("RiderPos")->GetInChildren<RiderFace>().front()->IsLipSyncing(); }
  void ForgetOffers() { LocalSaveManager::TrySave(Announcements::ReadIdsFile, "", LocalSaveManager::SavePath()); }
  static void ForgetLikes() { SaveLocal(LikesOfToday{.LikedUserIds = List<String>::Empty()}); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }

  static void SetKnownScales(std::uint32_t amount) {
    auto& points = VeldenManager::state->items->amountsByType[EnumItemType::EVENT_POINT];
    if (points.IsNull()) points = Dictionary<String, std::uint32_t>::Empty();
    points["dragon_scale"] = amount;
  }
  float BarWidth() const { return app->stage.Find("_subjugationGaugeBarTrans").transform.sizeDelta.x; }
};

TEST_F(HomeRoad, TheRiderGreetsOnceAndAnswersTouches) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_EQ(FindActiveObject("MonsterPos")->ChildCount(), 1);
  EXPECT_EQ(app->stage.TextOf("_totalPowerText"), Format("{0}", PlayerOnServer().bestPower));
  VeldenManager::state->missions->isGreetingDue = true;
  VisitPresents();
  WaitUntil([this] { return app->stage.IsShown("_talkWindowText"); });
  EXPECT_TRUE(MovesLips());
  WaitForText("_talkWindowText", "待ってたよ！　今日はどこまで走ろうか？");
  Look("home_greeting");
  EXPECT_FALSE(VeldenManager::state->missions->isGreetingDue);
  WaitForSilence();
  EXPECT_FALSE(MovesLips());
  Look("home");

  std::vector<std::string> firstLines;
  for (int talk = 0; talk < 3; ++talk) {
    Touch("_riderTap");
    app->stage.Wait(0.35);
    EXPECT_TRUE(app->stage.TextOf("_talkWindowText").Contains("</color>")) << "the rest is still unseen";
    Touch("_riderTap");
    EXPECT_FALSE(app->stage.TextOf("_talkWindowText").Contains("</color>")) << "a touch completes the line";
    firstLines.push_back(app->stage.TextOf("_talkWindowText").str());
    if (firstLines.back() == "風が変わったね。") {
      Touch("_riderTap");
      WaitForText("_talkWindowText", "こういう日は、いいことがあるんだ。");
    }
    WaitForSilence();
  }
  EXPECT_NE(firstLines[0], firstLines[1]);
  EXPECT_NE(firstLines[1], firstLines[2]);
}

TEST_F(HomeRoad, TheFirstArrivalOnADeviceShowsThePasses) {
  StartAs(SeasonedPlayer);
  StartDaysLater(1);
  LocalSaveManager::Delete(SpecialPassLocalData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  LocalSaveManager::Delete("contentFirstViewTutorial.dat");
  WaitFor("画面をタッチしてスタート");
  ASSERT_TRUE(SpecialPassCommon::state->LocalData->IsFirstHomeVisit);
  EnterHome();
  Touch("PopupWithImage/_buttonClose");  // they explain themselves the first time
  WaitFor("_activeEffectButton");
  SettleAtHome();
  EXPECT_FALSE(SpecialPassCommon::state->LocalData->IsFirstHomeVisit);
}

TEST_F(HomeRoad, NothingIsOfferedForMoneyBeforeTheSecondChapterIsOver) {
  StartAs([] {
    SandboxPlayer player = SeasonedPlayer();
    player.quests.RemoveAll([](auto& quest) { return quest->id == "第2章_バトルクエスト_3_N"; });
    return player;
  });
  StartDaysLater(1);
  LocalSaveManager::Delete(SpecialPassLocalData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  EnterHome();
  for (int frames = 0; frames < 300; ++frames) {
    app->stage.Step();
    ASSERT_FALSE(app->stage.IsShown("_activeEffectButton") || app->stage.IsShown("_orbPurchaseButton"));
  }
  SettleAtHome();
  EXPECT_TRUE(SpecialPassCommon::state->LocalData->IsFirstHomeVisit) << "the offer is still to come";
}

TEST_F(HomeRoad, EveryFavoriteTagStandsThereAndTalks) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  for (auto rider : PlayerOnServer().riders.ToArray()) {
    String category = rider->id.Replace("rider_", "");
    if (category == "aoi") continue;
    *VeldenManager::state->favoriteTag = {category,
                                          FindById(PlayerOnServer().tavrins, &sandbox::Tavrin::owner, category)->id};
    VeldenManager::state->missions->isGreetingDue = true;
    VisitPresents();
    WaitUntil([this] { return app->stage.IsShown("_talkWindowText"); });
    app->stage.Wait(2);
    EXPECT_NE(app->stage.TextOf("_talkRiderText"), "アオイ");
    Look("home_" + category.str());
  }
}

// The limited greeting has a voice of its own, which is looked for in two folders.
TEST_F(HomeRoad, TheNewYearHasItsOwnGreeting) {
  StartAs(SeasonedPlayer);
  StartDaysLater(103);
  ArriveAtHome();
  VeldenManager::state->missions->isGreetingDue = true;
  VisitPresents();
  WaitForText("_talkWindowText", "あけましておめでとう！　今年もいっしょに飛ぼうね！");
  EXPECT_FALSE(AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND));
  WaitForSilence();
  Touch("_riderTap");
  WaitUntil([this] { return app->stage.IsShown("_talkWindowText"); }, 1);
}

TEST_F(HomeRoad, ARiderWhoseGreetingIsPutOffByANoticeAnswersTouches) {
  StartAs(SeasonedPlayer);
  StartDaysLater(103);
  ArriveAtHome();
  VeldenManager::state->missions->isGreetingDue = true;
  SpecialPassCommon::state->LocalData->IsFirstHomeVisit = true;
  VisitPresents();
  SettleAtHome();  // closes the offer of passes, which leads to no greeting
  app->stage.Wait(3);
  EXPECT_FALSE(app->stage.IsShown("_talkWindowText"));
  Touch("_riderTap");
  WaitUntil([this] { return app->stage.IsShown("_talkWindowText"); }, 2);
  WaitForSilence();
  VisitPresents();
  WaitForText("_talkWindowText", "あけましておめでとう！　今年もいっしょに飛ぼうね！");
}

TEST_F(HomeRoad, NewsAreReadAndABannerSendsItsPresentOnce) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  WaitUntil([this] { return app->stage.IsShown("_noticeBadgeCtrl"); });
  Touch("_newsButton");
  Touch("閉じる");
  WaitUntil([this] { return !app->stage.IsShown("_noticeBadgeCtrl"); });

  auto& strip = app->stage.Get<HorizontalScrollView>("_bannerScrollView");
  WaitUntil([&] { return strip.GetCurrentIndex() == 1; }, 11);
  app->stage.Wait(1);
  Look("home_banner_story");
  WaitUntil([&] { return strip.GetCurrentIndex() == 2; }, 11);
  int presents = PlayerOnServer().presents.Count();
  for (int touch = 0; touch < 2; ++touch) {
    app->stage.Wait(1);
    app->stage.Tap(*strip.GetCurrentNodeObject());
    Touch("閉じる");
    WaitUntil([&] { return app->stage.TextOf("_presentBadgeCtrl") == Format("{0}", presents + 2); });
  }
  EXPECT_EQ(CountCalls("api/home/banner_reward"), 2);
  EXPECT_EQ(PlayerOnServer().presents.Count(), presents + 2);
}

TEST_F(HomeRoad, ALikesMissionCountsThoughTheNewsAreReadFirst) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  ForgetLikes();
  VisitPresents();
  Touch("一括いいね");
  WaitUntil([this] { return CountCalls("api/like/execute") == 1; });
  BreakCall("user/resource");
  Touch("閉じる");
  app->stage.Wait(1);
  MendCall("user/resource");
  Touch("_newsButton");
  Touch("閉じる");
  app->stage.Wait(2);
  VisitPresents();
  app->stage.Wait(2);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(HomeRoad, EachArrivalShowsOneNoticeAndThenTheNewRecord) {
  StartAs(SeasonedPlayer);
  ForgetOffers();
  SaveLocal(TotalCombatPowerLocalData{.highestShownPower = 100});
  EnterHome();
  WaitFor("イベント\nクエストへ");
  Look("home_offer");
  EXPECT_EQ(app->stage.TextOf("_totalPowerText"), "100");
  Touch("閉じる");
  WaitForText("_addPowerText", Format("+{0}", PlayerOnServer().bestPower - 100));
  Look("home_record");
  WaitForText("_totalPowerText", Format("{0}", PlayerOnServer().bestPower));
  EXPECT_EQ(PlayerOnServer().Count("offer/" + sandbox::FestivalAnnouncementId()), 1u);

  AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, true);
  VisitPresents();
  WaitFor("タイトルへ");
  Look("home_damaged_data");
  Touch("閉じる");
  app->stage.Wait(1);
  EXPECT_FALSE(AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND));
  EXPECT_FALSE(app->stage.IsShown("_addPowerText")) << "a record is celebrated once";

  ForgetLikes();
  SaveLocal(LocalGachaReviewData{.hasDrawnFiveStars = true});  // no store here asks for a review
  VisitPresents();
  WaitFor("一括いいね");
  Touch("閉じる");
  WaitFor("_presentButton");
  EXPECT_EQ(CountCalls("api/like/last_likes"), 1);
  EXPECT_EQ(CountCalls("api/offer_wall/read"), 1);
}

TEST_F(HomeRoad, AnOffersButtonLeadsToItsQuestsWithOneReport) {
  StartAs(SeasonedPlayer);
  StartDaysLater(1);
  ForgetOffers();
  EnterHome();
  Touch("イベント\nクエストへ");
  WaitForScene("QuestStorySelect");
  EXPECT_TRUE(VeldenManager::state->missions->isGreetingDue) << "the rider still greets for the login bonus";
  Touch("_backButton");
  WaitUntil([this] {
    app->stage.PressBack();
    return World::Current().activeScene().name == "Home";
  });
  WaitFor("_presentButton");
  EXPECT_EQ(CountCalls("api/offer_wall/read"), 1);
}

TEST_F(HomeRoad, TheArenaAndTheDisasterCanBeEnteredDirectly) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  using Door = void (HomeScreen::*)();
  for (auto [door, scene] : {std::pair<Door, const char*>(&HomeScreen::GoToArena, "BattleArena"),
                             {&HomeScreen::GoToDisaster, "DodevoDidivaDisaster"}}) {
    (app->stage.Get<HomeScreen>("Home").*door)();
    WaitForScene(scene);
    WaitUntil([&] {
      for (const char* target : {"閉じる", "_backButton"})
        if (IsTouchable(target)) app->stage.Tap(target);
      return app->stage.world.activeScene().name == "Home";
    });
    SettleAtHome();
  }
}

TEST_F(HomeRoad, TheRankingsLastDayIsToldOnce) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto& ranking = *VeldenManager::state->groupRanking;
  ranking.Start = sandbox::Now() - 6 * sandbox::Day;
  ranking.End = sandbox::Now() + 600;
  VisitPresents();
  WaitFor("ランキングへ");
  Look("home_ranking_last_day");
  Touch("ランキングへ");
  WaitForScene("Menu");
  Touch("参加");
  WaitFor("_profileButton");
  Touch("_backButton");
  WaitFor("_presentButton");
}

TEST_F(HomeRoad, PointsThatExpireSoonAreToldOnce) {
  StartAs([] {
    SandboxPlayer player = SeasonedPlayer();
    player.Give({{EnumItemType::ZUVE_POINT, "zuve_kazami", 150}});
    return player;
  });
  ArriveAtHome();
  auto end = static_cast<std::uint32_t>(sandbox::Now() + 2 * sandbox::Day);
  FillTable<MasterZuvePointGameMissionGroup>(
      {New<MasterZuvePointGameMissionGroupRecord>("zuve_kazami", 0u, end, end, 1u)});
  VisitPresents();
  WaitFor("交換所へ");
  Look("home_points_expire");
  Touch("閉じる");
  VisitPresents();
  WaitFor("_presentButton");
}

TEST_F(HomeRoad, ABeginnerIsGuidedOnceAndSeesWhatWaits) {
  using enum EnumGameMissionType;
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_FALSE(app->stage.IsShown("_beginnerMissionBtn"));
  auto waiting = [](EnumGameMissionType type, std::uint32_t count) {
    return New<CommonResourceReceivableGameMissionCount>(static_cast<std::uint32_t>(type), count);
  };
  Touch("_presentButton");
  WaitFor("受け取り履歴");
  *VeldenManager::state->missions->summary = {{waiting(DAILY, 2), waiting(BEGINNER, 5), waiting(LIMITED, 1)},
                                              {New<CommonGameMissionRecord>("初心者用ミッション1")}};
  Touch("_backButton");
  WaitFor("初心者\nミッションへ");
  Look("home_beginner_guide");
  Touch("閉じる");
  WaitFor("_questDodevoDidivaDisasterButton");
  Look("home_beginner");
  EXPECT_EQ(app->stage.TextOf("_beginnerMissionTxt"), "最初の一歩");
  EXPECT_EQ(app->stage.TextOf("_missionBadgeCtrl"), "3");
  VisitPresents();
  WaitFor("_beginnerMissionBtn");
}

TEST_F(HomeRoad, TheQuestButtonFollowsWhatBeginsAndEndsMeanwhile) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  WaitFor("_questDodevoDidivaDisasterButton");
  VeldenManager::state->quests->disasterQuestList.Clear();
  WaitFor("_questBattleArenaButton");
  CommonQuestNode& tournament = *BattleArenaCommon::FindOpenTournament()->NodeInfo;
  tournament.EndDate = tournament.ResultsEndDate = Utility::GetServerTimeNow();
  WaitFor("_questButton");
  EXPECT_FALSE(app->stage.IsShown("_questBattleArenaButton"));

  VeldenState& state = *VeldenManager::state;
  state.questStaminaLastRecoverTime = Utility::GetServerTimeNow();
  for (std::uint32_t stamina : {0u, state.questStaminaMax}) {
    state.questStaminaAtLastRecovery = stamina;
    WaitUntil([=, this] { return app->stage.IsShown("_questButtonInfo") == (stamina > 0); }, 2);
  }
}

TEST_F(HomeRoad, AFreeDrawIsMarkedUntilItsBannerEnds) {
  constexpr auto Mark = "_gachaButton/_infoController";
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_TRUE(app->stage.IsShown(Mark));
  auto banners = VeldenManager::state->shops->gachaBanners.ToArray();
  for (auto& banner : banners) banner->EndDate = Utility::GetServerTimeNow() + 1;
  GachaBanners::ReplaceBanners(banners);
  EXPECT_TRUE(app->stage.IsShown(Mark));
  WaitUntil([=, this] { return !app->stage.IsShown(Mark); }, 3);
}

TEST_F(HomeRoad, FailedRequestsLeaveItUsable) {
  StartAs(SeasonedPlayer);
  ForgetOffers();
  ForgetLikes();
  BreakCall("offer_wall/read");
  BreakCall("like/last_likes");
  EnterHome();
  Touch("閉じる");
  Touch("OK");
  VisitPresents();  // the offer counts as read: the likes are next, and fail without a word
  WaitFor("_presentButton");
  MendCall("like/last_likes");
  VisitPresents();
  WaitFor("一括いいね");
  Touch("閉じる");
  BreakCall("web/notice/is_new");
  Touch("_newsButton");
  Touch("閉じる");
  WaitFor("_presentButton");
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("エラー")) << "for a badge that nobody has asked for";
}

TEST_F(HomeRoad, AnArrivalTellsOnceThatItsRefreshIsRefusedAndAsksForNewsAllTheSame) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  BreakCall("user/resource");
  int asked = CountCalls("api/web/notice/is_new");
  VisitPresents();
  Touch("OK");
  app->stage.Wait(2);
  EXPECT_TRUE(IsTouchable("_presentButton"));
  EXPECT_EQ(CountCalls("api/web/notice/is_new"), asked + 1);
}

TEST_F(HomeRoad, WhatAFailedRefreshHasLeftOldIsAskedForOnTheNextArrival) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  app->server.game.Change([](SandboxPlayer& bought) {
    bought.Give({{EnumItemType::RIDER_GEM, "rider_aoi", 5}});
    bought.bestPower += 100;
  });
  VeldenManager::state->belongingsAreOld.Mark();
  VisitPresents();
  WaitForText("_addPowerText", "+100");
  SettleAtHome();
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  EXPECT_FALSE(VeldenManager::state->belongingsAreOld);
}

TEST_F(HomeRoad, EachGainInStrengthIsCountedAndNoneUnderAWindow) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  std::uint32_t& power = VeldenManager::state->maxTotalCombatPower;
  Touch("_staminaButton");
  WaitFor("閉じる");
  power += 50;
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("_addPowerText"));
  Touch("閉じる");
  WaitForText("_addPowerText", "+50");
  power += 30;
  WaitForText("_addPowerText", "+30");
  WaitForText("_totalPowerText", Format("{0}", power));
}

TEST_F(HomeRoad, VoicesAreLowWhileAWindowLiesOverIt) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto mix = [] { return Audio::GetAudioMixerManager()->CurrentSnapshot()->name; };
  for (const char* door : {"_staminaButton", "_newsButton"}) {
    app->stage.Wait(0.5);
    EXPECT_EQ(mix(), "com_Base") << door;
    Touch(door);
    WaitFor("閉じる");
    EXPECT_EQ(mix(), "lb_otherwindow_vo_duck") << door;
    Touch("閉じる");
  }
}

TEST_F(HomeRoad, TheGaugesHumEndsWhenAnotherDisasterIsShown) {
  StartAs([] {
    SandboxPlayer player = SeasonedPlayer();
    player.items.RemoveAll([](auto& item) { return item->id == "dragon_scale"; });
    return player;
  });
  ArriveAtHome();
  do Touch("_dodevoDidivaDisasterInfoChangeButton");
  while (app->stage.TextOf("_dodevoDidivaDisasterInfoText") != "眠らぬ竜の来襲");
  Touch("_presentButton");
  WaitFor("受け取り履歴");
  SetKnownScales(5000);
  Touch("_backButton");
  auto hums = [] { return Audio::SystemSoundPlayer()->IsSounding(Se::SND_SYSTEM_DHD_LIGHTEFFECT_LOOP); };
  WaitUntil(hums);
  Touch("_dodevoDidivaDisasterInfoChangeButton");
  app->stage.Wait(1);
  EXPECT_FALSE(hums());
}

// The disaster's event goes on for a while, so that its rewards can be fetched.
TEST_F(HomeRoad, ADisasterThatIsOverIsNotShownFirst) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  String first = app->stage.TextOf("_dodevoDidivaDisasterInfoText");
  String event = Disaster::state->ShownEventId;
  for (auto& disaster : VeldenManager::state->quests->disasterQuestList) {
    auto& node = *disaster->NodeList[0]->NodeInfo;
    auto info = Disaster::EventOfNode(node.Id);
    if (!info || info->MasterEventBaseId != event) continue;
    node.EndDate = Utility::GetServerTimeNow() - 1;
    node.ResultsEndDate = node.EndDate + 3600;
  }
  Disaster::state->ShownEventId = "";
  app->stage.Get<HomeDisasterBlock>("_disaster").ShowEvent(/*isArrival=*/true);
  EXPECT_NE(app->stage.TextOf("_dodevoDidivaDisasterInfoText"), first);
  EXPECT_TRUE(app->stage.IsShown("_blockPlays"));
  do Touch("_dodevoDidivaDisasterInfoChangeButton");
  while (app->stage.TextOf("_dodevoDidivaDisasterInfoText") != first);
  Look("home_disaster_over");
  EXPECT_FALSE(app->stage.IsShown("_blockPlays")) << "none of them can be used";
  EXPECT_TRUE(app->stage.IsShown("終了"));
}

TEST_F(HomeRoad, TheDisastersGaugeShowsThePointsWonSinceTheLastVisit) {
  constexpr auto Name = "眠らぬ竜の来襲";
  StartAs([] {
    SandboxPlayer player = SeasonedPlayer();
    player.items.RemoveAll([](auto& item) { return item->id == "dragon_scale"; });
    return player;
  });
  ArriveAtHome();
  EXPECT_EQ(app->stage.TextOf("_dodevoDidivaDisasterInfoText"), "竜影、港をわたる") << "one that can be fought today";
  auto turnToIt = [&] {  // past the others, which began later
    do Touch("_dodevoDidivaDisasterInfoChangeButton");
    while (app->stage.TextOf("_dodevoDidivaDisasterInfoText") != Name);
  };
  turnToIt();
  EXPECT_EQ(BarWidth(), 0);

  auto comeBackWith = [this](std::uint32_t scales) {
    Touch("_presentButton");
    WaitFor("受け取り履歴");
    SetKnownScales(scales);
    Touch("_backButton");
    SettleAtHome();
  };
  comeBackWith(75);
  EXPECT_LT(BarWidth(), 150);
  WaitUntil([this] { return BarWidth() == 150; });
  Look("home_disaster");

  comeBackWith(120);
  WaitFor("_dodevoDidivaDisasterGaugeBtn");
  Look("home_disaster_reward");
  turnToIt();
  app->stage.Step(2);
  EXPECT_TRUE(app->stage.IsShown("_dodevoDidivaDisasterGaugeBtn")) << "at once, without another fill";
  app->stage.Wait(0.5);
  ASSERT_TRUE(app->stage.IsShown("_questDodevoDidivaDisasterButtonInfo"));
  VeldenManager::state->questStaminaAtLastRecovery = 0;
  WaitUntil([this] { return !app->stage.IsShown("_questDodevoDidivaDisasterButtonInfo"); }, 2);
  app->stage.Step();
  EXPECT_EQ(app->stage.Find("_gaugeButtonAnim").transform.scale.x, 1) << "it doesn't appear anew with a mark's change";

  comeBackWith(5000);
  comeBackWith(5100);  // beyond the last reward, halfway to the next repeated one
  WaitUntil([this] { return BarWidth() == 100; });
}

}  // namespace

}  // namespace velden
