// The climb of a tower: the first visit, walks until the stamina ends, the goal, and servers that fail.
#include <gmock/gmock.h>

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "basics/utility.h"
#include "client/testing/belongings.h"
#include "client/testing/road.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "engine/app/finder.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/results/floor_clear.h"
#include "sandbox/blank_record.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/server_side.h"
#include "sound/audio_access.h"
#include "state/holdings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class TowerRoad : public Road {
 protected:
  void EnterTower() {
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
  }
  using Prepare = std::function<void(SandboxPlayer&)>;
  static Prepare WithStamina(std::uint32_t stamina) {
    return [=](SandboxPlayer& who) { who.towers[0]->exploration->amount = stamina; };
  }

  // Every step finds the same treasure, and meets nobody.
  void StartBefore(std::uint32_t floor, std::uint32_t progress = 0, const Prepare& prepare = {}) {
    StartAs([&] {
      constexpr auto Find = static_cast<std::uint32_t>(EnumTowerFloorEventType::TREASURE);
      SandboxPlayer who = PlayerInTower(floor, progress);
      for (int i = 0; i < 20; ++i)
        who.towers[0]->steps.Add(New<sandbox::TowerStep>(Find, 0u, New<sandbox::Item>(Treasure)));
      if (prepare) prepare(who);
      return who;
    });
    MarkTowerAsVisited();
  }
  // Starts at the lantern, with all notices closed.
  void StartInTower(std::uint32_t floor, std::uint32_t progress = 0, const Prepare& prepare = {}) {
    StartBefore(floor, progress, prepare);
    ArriveAtHome();
    EnterTower();
    WaitUntilReady();
  }
  // Closes whatever tells of finds and cleared floors, and walks on from dragons.
  void WaitUntilReady() {
    WaitUntil([this] {
      for (const char* next : {"先へ進む", "閉じる", "_staging"})
        if (IsTouchable(next)) app->stage.Tap(next);
      return IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton");
    });
  }
  void WaitPastFinds(const char* target) {
    WaitUntil([=, this] {
      if (app->stage.IsShown("探索結果") && IsTouchable("閉じる")) app->stage.Tap("閉じる");
      return IsTouchable(target);
    });
  }
  void WalkToDragon(std::uint32_t step) {  // on the servers and in the client
    constexpr auto Encounter = static_cast<std::uint32_t>(EnumTowerFloorEventType::GROUP_BOSS);
    app->server.game.Change(
        [=](SandboxPlayer& who) { who.towers[0]->steps[static_cast<int>(step)]->event = Encounter; });
    Tower().TowerFloorEventList[static_cast<int>(step)]->EventType = Encounter;
    Touch("_crossingButton");
  }
  void Walk() {
    int walks = CountCalls("api/tower/start");
    Touch("_crossingButton");
    WaitUntil([=, this] { return CountCalls("api/tower/start") > walks; });
    WaitUntilReady();
  }
  // Refuses a call only in the tower's scene, because the footer sends some of the same calls on the way there.
  enum Action { OK = 3, TO_TITLE = 4 };
  void RefuseInTower(const std::string& call, Action action) {
    app->server.On("api/" + call, [=, this](const FakeCall& sent) {
      if (app->stage.world.activeScene().name != "Tower") return app->server.Answer(sent);
      std::string error =
          R"({"code": 1, "name": "エラー", "message": "だめ", "action": )" + std::to_string(action) + "}";
      return FakeAnswer{.status = 400, .body = error};
    });
  }
  void TakeOneStep() {
    String before = app->stage.TextOf("_towerStaminaText");
    Touch("_crossingButton");
    WaitUntil([=, this] { return app->stage.TextOf("_towerStaminaText") != before; });
    Touch("_crossingButton");
  }
  static int IgnitionCount() {  // of the lantern, so far
    int count = 0;
    for (auto& sound : Audio::RequestedSounds()) count += sound == "SeTowerRaid 6";
    return count;
  }
  void ExpectAsOnServer() {
    EXPECT_EQ(Holdings::GetItemAmount(Treasure.type, Treasure.id),
              app->server.game.player.AmountOf(Treasure.type, Treasure.id));
    EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), StaminaOnServer());
    EXPECT_EQ(Tower().FloorProgress, RunOnServer().progress);
    EXPECT_EQ(Tower().Floor, RunOnServer().floor);
    EXPECT_FALSE(TouchCover::IsUp());
  }

  sandbox::TowerRun& RunOnServer() { return *app->server.game.player.towers[0]; }
  std::uint32_t StaminaOnServer() { return sandbox::StaminaNow(*RunOnServer().exploration).amount; }
  static TowerState& Tower() { return *TowerCommon::state; }

  static inline const sandbox::Item Treasure{EnumItemType::CURRENCY, "クレル", 100};
};

// No button sends a call during a walk, but one may still fail. Then its error is open when the walk or the day ends.
// Whatever the player has answered to an earlier error, nothing is sent again, and nothing leads to the title.
TEST_F(TowerRoad, ARefusedPurchaseIsNotPaidUnasked) {
  auto buyDuringWalk = [this](bool hasRetriedBefore) {
    StartBefore(12, 1000, WithStamina(35));
    ArriveAtHome();
    if (hasRetriedBefore) LeaveUnanswered("tower/resource");
    Touch("_towerRaidButtonForHome");
    if (hasRetriedBefore) RetryLater("tower/resource");
    WaitForScene("Tower");
    WaitUntilReady();
    app->server.On("api/tower/stamina/buy", [this](const FakeCall& sent) {
      bool isFirst = CountCalls("api/tower/stamina/buy") == 1;
      FakeAnswer answer =
          isFirst ? FakeAnswer{.status = 400, .body = R"({"code": 1, "action": 3})"} : app->server.Answer(sent);
      answer.delay = 1;
      return answer;
    });
    Touch("_crossingButton");
    app->stage.Wait(0.3);
    SpendWithoutButton(StaminaPool::Exploration.Buy(1));
    WaitFor("OK");
  };
  for (bool hasRetriedBefore : {true, false}) {
    SCOPED_TRACE(hasRetriedBefore);
    buyDuringWalk(hasRetriedBefore);
    app->stage.Wait(6);
    Touch("OK");
    Touch("WalkResultModal/_buttonClose");
    WaitUntilReady();
    EXPECT_EQ(CountCalls("api/tower/stamina/buy"), 1);
    EXPECT_EQ(CountCalls("api/tower/end"), 1);
    ExpectAsOnServer();
    Stop();
  }
  buyDuringWalk(true);
  app->stage.Pause();
  app->stage.world.startedAt += std::int64_t{24} * 60 * 60 * 1000;
  app->stage.Resume();
  Touch("タイトル");
  WaitForScene("Title");
  EXPECT_EQ(CountCalls("api/tower/stamina/buy"), 1);
}

TEST_F(TowerRoad, AWalkLastsAsLongAsTheStamina) {
  StartInTower(12, 1000, WithStamina(35));
  EXPECT_TRUE(app->stage.Get<Animator>("_blockRewardsListAnimator").IsIn("Wait")) << "nothing has been found yet";
  Look("tower_climb");
  EXPECT_EQ(StaminaOnServer(), 35u);
  Walk();
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 5u);
  EXPECT_EQ(Tower().FloorProgress, 1000 + 3 * Tower().ProgressPerStep);
  ExpectAsOnServer();
  EXPECT_EQ(WrongBelongings(app->server.game), "");
  Look("tower_no_stamina");
  int calls = CountCalls("api/tower/end");
  Touch("_crossingButton");  // offers to recover it
  WaitFor("探索スタミナ回復");
  EXPECT_TRUE(app->stage.IsShown("_floorNumText")) << "the climb is seen behind it";
  app->stage.PressBack();
  WaitUntilReady();
  EXPECT_EQ(CountCalls("api/tower/end"), calls);
}

TEST_F(TowerRoad, ASecondTapStopsAndAKilledAppSpendsNothing) {
  StartInTower(12);
  EXPECT_EQ(IgnitionCount(), 1);
  Touch("_crossingButton");
  WaitUntil([this] { return app->stage.Get<Animator>("_getTreasureAnim").IsIn("get"); });
  WaitUntil([this] { return app->stage.TextOf("_towerStaminaText") == "80/100"; });
  for (const char* door : {"_towerBreakPowerRecoveryButton", "_howToButton", "_menuButton"})
    EXPECT_FALSE(IsTouchable(door)) << door << " would cover the lantern";
  Touch("_crossingButton");
  WaitUntilReady();
  EXPECT_EQ(IgnitionCount(), 1) << "it has burnt all the while";
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 80u);
  ExpectAsOnServer();

  Touch("_crossingButton");
  WaitUntil([this] { return app->stage.TextOf("_towerStaminaText") == "60/100"; });
  Stop();
  Start();
  ArriveAtHome();
  EnterTower();
  WaitUntilReady();
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow(), 80u);
  ExpectAsOnServer();

  Tower().TowerFloorEventList.Clear();  // nobody walks beyond what the servers have told
  Touch("_crossingButton");
  app->stage.Wait(1);
  WaitUntilReady();
  EXPECT_EQ(CountCalls("api/tower/end"), 0);
}

TEST_F(TowerRoad, EachFindGlidesInAndTheDustOfTheLastStepSettles) {
  StartInTower(12);
  auto& strip = app->stage.Get<ScrollRect>("_horizontalViewController");
  auto newest = [&] {  // where it begins in the strip
    float place = 0;
    for (auto& cell : strip.content->children())
      if (cell->activeSelf()) place = std::max(place, cell->transform.anchoredPosition.x);
    return place + strip.content->transform.anchoredPosition.x;
  };
  auto progress = TowerProgressTimeline::Find();
  GameObject& dust = *progress->gameObject().FindDeep("_brakeEft");
  Touch("_crossingButton");
  for (const char* finds : {"3", "4"}) {  // two finds fill the strip
    WaitUntil([=, this] { return app->stage.TextOf("_getTreasureNumText") == finds; });
    EXPECT_LT(strip.NormalizedPosition().x, 0.9f) << finds;
    WaitUntil([&] { return strip.NormalizedPosition().x > 0.99f; });
    EXPECT_LT(newest(), strip.transform().Size().x / 2) << finds;
  }
  Touch("_crossingButton");
  WaitUntil([=] { return progress->PresentSection() == ClimbSection::STEP_WAIT; });
  EXPECT_TRUE(dust.activeInHierarchy());
  app->stage.Wait(10);
  EXPECT_FALSE(dust.activeInHierarchy());
}

TEST_F(TowerRoad, AClearedFloorPaysAndLeadsToTheNext) {
  StartInTower(12, 9900, FollowSomebodyOnTheFloor);
  Touch("_crossingButton");
  Film("tower_goal", [this] {
    for (const char* next : {"先へ進む", "閉じる"})
      if (IsTouchable(next)) app->stage.Tap(next);
    return IsTouchable("_staging") && app->stage.IsShown("_clearFloorText");
  });
  Look("tower_floor_clear");
  app->stage.Hold(*FindShown(app->stage.world, "_blockNowRewardTrans/_allThumbnailController").front(), 1.2);
  WaitFor("閉じる");
  Touch("閉じる");
  WaitUntil([this] { return IsTouchable("_staging"); });
  app->stage.PressBack();  // counts as a tap
  app->stage.Wait(1.5);
  Look("tower_next_floor");
  EXPECT_EQ(app->stage.TextOf("_clearFloorText"), "12");
  EXPECT_EQ(RunOnServer().floor, 13u);
  app->stage.Tap("_staging");
  WaitFor("フレンドの到達状況");
  Look("tower_friends");
  Touch("_bulkLikeButton");
  WaitUntil([this] { return app->server.game.player.givenLikes.Count() > 10; });
  WaitFor("閉じる");
  EXPECT_FALSE(IsTouchable("_bulkLikeButton"));
  EXPECT_FALSE(IsTouchable("_likeToggleButton/_likeToggleButton"));
  WaitUntilReady();
  EXPECT_EQ(app->stage.TextOf("_floorNumText"), "13");
  ExpectAsOnServer();
}

TEST_F(TowerRoad, WhatDoesNotFitIsSaidToLieInThePresentBox) {
  auto tellsOfPresents = testing::Contains(testing::HasSubstr("プレゼントボックスに送られました。"));
  auto fillPouch = [](SandboxPlayer& who) {
    sandbox::ServerSide side;
    GiveAllThatFits(who);
  };
  StartInTower(12, 9900, fillPouch);
  Touch("_crossingButton");
  WaitPastFinds("_staging");
  Look("tower_floor_clear_full");
  EXPECT_THAT(app->stage.Texts(), tellsOfPresents);

  StartInTower(12, 0, fillPouch);
  TakeOneStep();
  WaitUntil([this] { return app->stage.IsShown("探索結果") && IsTouchable("閉じる"); });
  Look("tower_walk_result_full");
  EXPECT_THAT(app->stage.Texts(), tellsOfPresents);
}

// Between two windows that follow a walk, the back key does nothing.
TEST_F(TowerRoad, TheBackKeyLeavesNoResultHalfSeen) {
  StartInTower(12, 9900);
  Touch("_crossingButton");
  WaitFor("閉じる");
  int visits = CountCalls("api/tower/user_log/list");
  WaitUntil([&] {
    app->stage.PressBack();
    return CountCalls("api/tower/user_log/list") > visits || app->stage.world.activeScene().name != "Tower";
  });
  EXPECT_EQ(app->stage.world.activeScene().name, "Tower");
  WaitUntilReady();
  EXPECT_EQ(app->stage.TextOf("_floorNumText"), "13");
}

TEST_F(TowerRoad, TheNameOfAClimberWhoPassesCoversNeitherSignsNorThePlayer) {
  StartInTower(12);
  WaitUntil([this] { return app->stage.IsShown("_rivalUnit/Name"); }, 30);
  auto areaOf = [](const GameObject& object, float width) {  // up to its right edge
    Rect rect = object.transform.LocalRect();
    Vector2 high{rect.x + rect.width, rect.y + rect.height};
    Vector2 low = Interface::ToScreen(object.transform, {high.x - width, rect.y});
    Vector2 size = Interface::ToScreen(object.transform, high) - low;
    return Rect{low.x, low.y, size.x, size.y};
  };
  auto areApart = [](const Rect& a, const Rect& b) {
    return a.x >= b.x + b.width || a.x + a.width <= b.x || a.y >= b.y + b.height || a.y + a.height <= b.y;
  };
  const GameObject& tavrin = *FindShown(app->stage.world, "_mainUnit/Monster").front();
  Rect player = areaOf(tavrin, tavrin.transform.Size().x);
  auto& text = app->stage.Get<TextElement>("_rivalUnit/Name");
  int frames = 0;
  for (; app->stage.IsShown("_rivalUnit/Name"); app->stage.Step()) {
    Rect name = areaOf(text.gameObject(), text.PreferredWidth());
    if (name.width < 1) continue;  // it grows as he comes
    ++frames;
    for (auto* sign : app->stage.world.FindAll<Button>()) {
      Rect area = areaOf(sign->gameObject(), sign->transform().Size().x);
      ASSERT_TRUE(areApart(name, area) || !IsTouchable(sign->gameObject().name.str().c_str()))
          << sign->gameObject().name.str() << " from " << area.x << ", the name until " << name.x + name.width;
    }
    ASSERT_TRUE(areApart(name, player));
  }
  EXPECT_GT(frames, 50);
}

TEST_F(TowerRoad, TheLastFloorBeforeTheTopIsAnnounced) {
  StartInTower(99, 9000);
  Touch("_crossingButton");
  WaitPastFinds("_staging");
  app->stage.Step(5);
  EXPECT_TRUE(app->stage.Get<Animator>("_staging/_animator").IsIn("In02BeforeTop"));
  Look("tower_last_floor_clear");
  app->stage.Tap("_staging");
  app->stage.Wait(1.5);
  Look("tower_top_rewards");  // the longest list
  WaitUntilReady();
  EXPECT_EQ(Tower().Floor, 100u);
  EXPECT_FALSE(TowerCommon::IsPastTop());
  ExpectAsOnServer();
}

TEST_F(TowerRoad, BeyondTheTopAllIsToldOnce) {
  StartBefore(100, 9000);
  TowerLocalData shown = TowerLocalData::Load();
  shown.HasSeenLoopInfo = false;
  shown.ClimberRankingSeenTowerId = "";
  shown.Save();
  ArriveAtHome();
  EnterTower();
  WaitUntilReady();
  Touch("_crossingButton");
  WaitPastFinds("_battleButton");
  app->server.game.Change([](SandboxPlayer& who) { who.towers[0]->floorBoss->CurrentHp = 1; });
  Touch("_battleButton");
  WaitForScene("Battle");
  FightBattle();
  WaitUntil([this] {
    if (IsTouchable("_okButton")) app->stage.Tap("_okButton");
    return app->stage.IsShown("塔の頂に到達！");
  });
  app->stage.Wait(3);
  Look("tower_top_clear");
  WaitUntil([this] {
    if (IsTouchable("_staging") && !app->stage.IsShown("_clearFloorText")) app->stage.Tap("_staging");
    return app->stage.IsShown("_clearFloorText");
  });
  Look("tower_top_floor_clear");
  const std::pair<const char*, const char*> News[] = {{"頂の先へ", "tower_beyond_the_top"},
                                                      {"ランキング解放", "tower_ranking_opens"},
                                                      {"最速踏破", "tower_among_the_fastest"},
                                                      {"最速ランキング", "tower_fastest_climbers"}};
  bool hasMusicFaded = false;
  for (auto [news, picture] : News) {
    WaitUntil([&] {
      hasMusicFaded |= !FindShown(app->stage.world, "BgmFadeObj").empty();
      for (const char* result : {"探索結果", "フレンドの到達状況"})
        if (app->stage.IsShown(result) && IsTouchable("閉じる")) app->stage.Tap("閉じる");
      if (IsTouchable("_staging")) app->stage.Tap("_staging");
      return app->stage.IsShown(news) && IsTouchable("閉じる");
    });
    Look(picture);
    Touch("閉じる");
  }
  WaitUntilReady();
  EXPECT_TRUE(hasMusicFaded) << "the top has its own";
  EXPECT_EQ(Tower().Floor, 101u);
  TowerLocalData told = TowerLocalData::Load();
  EXPECT_TRUE(told.HasSeenLoopInfo && !TowerSchedule::IsClimberRankingDue());
}

TEST_F(TowerRoad, TheMenuStaysShutOnTheWay) {
  StartInTower(12, 1000);
  auto pressMenu = [this] {
    app->stage.PressAt(app->stage.MiddleOf("ClimbHome/_menuButton"));
    app->stage.Release();
    app->stage.Wait(0.5);
    return app->stage.IsShown("_menuBlock/_closeButton");
  };
  Touch("_crossingButton");
  EXPECT_FALSE(pressMenu());
  Touch("_crossingButton");
  WaitUntilReady();
  EXPECT_TRUE(pressMenu());
}

TEST_F(TowerRoad, WhoDeclinesAFightWalksOn) {
  StartInTower(12, 1000);
  auto meetDragon = [this](std::uint32_t step) {
    WalkToDragon(step);
    WaitPastFinds("先へ進む");
  };
  meetDragon(0);
  Look("tower_encounter");
  Touch("先へ進む");
  WaitUntilReady();
  ExpectAsOnServer();
  EXPECT_EQ(Tower().Floor, 12u);
  EXPECT_TRUE(IsTouchable("_raidButton")) << "the dragon waits";

  meetDragon(0);
  Touch("raidBattleButton");
  WaitForScene("Raid");
  WaitFor("_battleButton");
  Touch("_menuButton");  // its menu was shut during the walk
  app->stage.Wait(0.3);
  Touch("_menuBlock/_closeButton");
  WaitFor("_battleButton");
  app->stage.PressBack();
  WaitForScene("Tower");
  WaitUntilReady();
  ExpectAsOnServer();

  meetDragon(static_cast<std::uint32_t>(Tower().TowerFloorEventList.Count()) -
             2);  // with the last step: the goal follows
  Touch("先へ進む");
  WaitUntil([this] { return IsTouchable("_staging"); });
  WaitUntilReady();
  ExpectAsOnServer();
  EXPECT_EQ(Tower().Floor, 13u);
}

TEST_F(TowerRoad, WithoutAGroupADragonIsPassed) {
  StartInTower(12, 1000);
  auto none = New<OutputRaidResource>();
  FillBlanks(CodecOf<Ref<OutputRaidResource>>::value, &none);
  app->server.On("api/raid/resource", {.body = Encode(none)});
  Tower().RaidGroups.Clear();
  WalkToDragon(0);
  WaitPastFinds("_crossingButton");
  EXPECT_EQ(TowerProgressTimeline::Find()->PresentSection(), ClimbSection::STEP_WAIT);
  EXPECT_TRUE(IsTouchable("_towerPartyButton"));
}

TEST_F(TowerRoad, AFloorsBossWaitsAtItsEnd) {
  StartInTower(30, 9500);
  Touch("_crossingButton");
  WaitPastFinds("_battleButton");
  app->stage.Wait(2);  // it leaps, and turns around
  Look("tower_floor_boss");
  EXPECT_TRUE(TowerFloors::GetRaidBossInfo(/*isSolo=*/true));
  ExpectAsOnServer();
}

TEST_F(TowerRoad, WhoLostToAFloorsBossFallsBack) {
  StartBefore(30, 9500, [](SandboxPlayer& who) { who.towers[0]->hasFallen = true; });
  ArriveAtHome();
  EnterTower();
  WaitFor("OK");
  Look("tower_fallen");
  Touch("OK");
  WaitUntilReady();
  EXPECT_FALSE(RunOnServer().hasFallen);
  ExpectAsOnServer();
}

TEST_F(TowerRoad, ALockedTowerTellsWhatOpensIt) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  VeldenManager::state->contentRelease.Remove("vude");
  LoadScene(nullptr, "Tower", {.isInHistory = true});
  WaitForScene("Tower");
  WaitFor("OK");
  Look("tower_locked");
  Touch("OK");
  WaitForScene("Home");
  SettleAtHome();
}

TEST_F(TowerRoad, ANewTowersStoryComesFirst) {
  StartAs(SeasonedPlayer);
  MarkTowerAsVisited();  // marks the tower before this one
  constexpr int DaysToTheNextTower = 1640;
  StartDaysLater(DaysToTheNextTower);
  app->server.On(
      "api/tower/user_log/list",
      {.body = Encode(New<OutputTowerUserLogList>(Array<Ref<CommonTowerUserLog>>::Empty()))});  // nobody has been there
  ArriveAtHome();
  Touch("_towerRaidButtonForHome");
  WaitForScene("ScenarioQuest");
  WaitUntil([this] {
    for (const char* skip : {"_button1", "skipButton"})
      if (IsTouchable(skip)) app->stage.Tap(skip);
    return app->stage.world.activeScene().name == "Tower";
  });
  WaitUntilReady();
  EXPECT_FALSE(app->stage.IsShown("_towerLogTicker"));
  EXPECT_EQ(TowerCommon::CurrentTowerId(), "tsukikage");
  EXPECT_EQ(TowerLocalData::Load().EnteredTowerId, "tsukikage");
}

// Each of the calls that settle a walk, refused once: the walk counts once or not at all, and the tower can be used.
TEST_F(TowerRoad, NoFailureCountsAWalkTwice) {
  StartInTower(12);
  for (const char* broken : {"tower/end", "tower/resource", "raid/resource", "user/resource", "tower/start"}) {
    std::uint32_t before = StaminaOnServer();
    BreakCall(broken);
    TakeOneStep();
    Touch("OK");
    MendCall(broken);
    if (std::string(broken) != "tower/end") {  // what was found is shown all the same
      WaitUntil([this] { return app->stage.IsShown("探索結果"); });
      Touch("閉じる");
    }
    WaitUntil([this] {
      if (IsTouchable("OK")) app->stage.Tap("OK");
      return IsTouchable("_towerRaidButtonForHome") ||
             (IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton"));
    });
    if (IsTouchable("_towerRaidButtonForHome")) EnterTower();
    WaitUntilReady();
    EXPECT_EQ(StaminaOnServer(), std::string(broken) == "tower/end" ? before : before - 10) << broken;
    ExpectAsOnServer();
  }
}

TEST_F(TowerRoad, AClearedFloorIsToldThoughTheNewsBehindItAreRefused) {
  StartInTower(12, 9900);
  BreakCall("tower/resource");
  Touch("_crossingButton");
  Touch("OK");
  MendCall("tower/resource");
  WaitPastFinds("_staging");
  WaitUntil([this] { return app->stage.IsShown("_clearFloorText"); });
  WaitUntilReady();
  EXPECT_EQ(TowerCommon::state->Floor, 13u);
  ExpectAsOnServer();
}

TEST_F(TowerRoad, AWalkWhoseAnswerIsGivenUpCountsOnce) {
  StartInTower(12);
  std::uint32_t before = StaminaOnServer();
  LoseAnswerAndCancel("tower/end", [this] { TakeOneStep(); });
  WaitUntil([this] { return IsTouchable("_towerRaidButtonForHome") || IsTouchable("_crossingButton"); });
  if (IsTouchable("_towerRaidButtonForHome")) EnterTower();
  WaitUntilReady();
  EXPECT_EQ(StaminaOnServer(), before - 10);
  ExpectAsOnServer();
}

TEST_F(TowerRoad, WhatALostWalkHasFoundIsInTheBagAtHomeToo) {
  StartInTower(12);
  RefuseInTower("tower/user_log/list", OK);  // so that the tower doesn't open again
  LoseAnswerAndCancel("tower/end", [this] { TakeOneStep(); });
  Touch("OK");
  WaitForScene("Home");
  SettleAtHome();
  app->stage.Wait(1);
  EXPECT_EQ(Holdings::GetItemAmount(Treasure.type, Treasure.id),
            app->server.game.player.AmountOf(Treasure.type, Treasure.id));
}

TEST_F(TowerRoad, FindsReachTheBagAlsoWhereTheTowerCannotBeEnteredAgain) {
  StartInTower(12);
  RefuseInTower("tower/resource", OK);
  TakeOneStep();
  WaitUntil([this] {
    for (const char* next : {"OK", "閉じる"})
      if (IsTouchable(next)) app->stage.Tap(next);
    return IsTouchable("_towerRaidButtonForHome");
  });
  SettleAtHome();
  EXPECT_EQ(Holdings::GetItemAmount(Treasure.type, Treasure.id),
            app->server.game.player.AmountOf(Treasure.type, Treasure.id));
}

TEST_F(TowerRoad, AnAnswerThatIsLostIsAskedForAgain) {
  StartInTower(12, 0, WithStamina(10));  // for one step
  int lost = 0;
  app->server.On("api/tower/end", [&](const FakeCall& sent) {
    FakeAnswer answer = app->server.Answer(sent);
    if (!lost++) answer.fault = FakeAnswer::DROPPED;
    return answer;
  });
  Touch("_crossingButton");
  WaitUntil([this] {
    if (IsTouchable("リトライ")) app->stage.Tap("リトライ");
    return CountCalls("api/tower/end") > 1;
  });
  WaitUntilReady();
  EXPECT_EQ(StaminaOnServer(), 0u);
  ExpectAsOnServer();
}

// The question comes while the last step is still being run, and the player takes his time with the answer.
TEST_F(TowerRoad, AnUnheardCallCanBeSentAgainLater) {
  StartInTower(12);
  for (const char* unheard : {"tower/end", "tower/resource", "raid/resource", "user/resource", "tower/start"}) {
    SCOPED_TRACE(unheard);
    std::uint32_t before = StaminaOnServer();
    LeaveUnanswered(unheard);
    TakeOneStep();
    RetryLater(unheard);
    WaitUntilReady();
    EXPECT_EQ(StaminaOnServer(), before - 10);
    ExpectAsOnServer();
  }
}

TEST_F(TowerRoad, WhileTheServersAreSilentThePlayerSeesThatItLoads) {
  StartInTower(12);
  app->server.On("api/raid/resource", {.fault = FakeAnswer::SILENT});
  TakeOneStep();
  String left = app->stage.TextOf("_towerStaminaText");
  WaitUntil([] { return LoadingIndicators::IsMiniLoadingShown(); }, 5);
  app->stage.Step(800, 0.1);
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown());
  EXPECT_EQ(app->stage.TextOf("_towerStaminaText"), left) << "the step is paid once";
  RetryLater("raid/resource");
  WaitUntilReady();
  ExpectAsOnServer();
}

TEST_F(TowerRoad, ASessionThatHasEndedLeadsToTheTitle) {
  StartBefore(12);
  for (const char* refused : {"tower/resource", "tower/end"}) {  // on the way in, and after a walk
    SCOPED_TRACE(refused);
    ArriveAtHome();
    RefuseInTower(refused, TO_TITLE);
    EnterTower();
    if (std::string(refused) == "tower/end") {
      WaitUntilReady();
      TakeOneStep();
    }
    Touch("タイトル");
    MendCall(refused);
    WaitForScene("Title");
    app->stage.Wait(3);
    EXPECT_EQ(app->stage.world.activeScene().name, "Title");
    EXPECT_FALSE(TouchCover::IsUp());
  }
}

// Whatever waits at a floor's end is settled as the player enters, without a touch.
TEST_F(TowerRoad, AGoalThatCannotBeSettledHoldsNobody) {
  StartBefore(12, 10000);
  ArriveAtHome();
  RefuseInTower("tower/end", OK);
  EnterTower();
  Touch("OK");
  WaitForScene("Home");
  SettleAtHome();
  MendCall("tower/end");
  EnterTower();
  WaitUntilReady();
  EXPECT_EQ(Tower().Floor, 13u);
}

TEST_F(TowerRoad, WithoutItsCallsTheTowerCannotBeEntered) {
  StartBefore(101);
  TowerLocalData shown = TowerLocalData::Load();
  shown.SupportRewardCheckTime = 0;
  shown.ClimberRankingSeenTowerId = "";
  shown.Save();
  ArriveAtHome();
  for (const char* broken : {"tower/resource", "raid/resource", "party/list", "tower/start", "tower/user_log/list",
                             "tower/rental_party/reward", "user/resource", "tower/top_climber"}) {
    SCOPED_TRACE(broken);
    RefuseInTower(broken, OK);
    Touch("_towerRaidButtonForHome");
    WaitFor("OK");
    MendCall(broken);
    Touch("OK");
    WaitForScene("Home");
    SettleAtHome();
  }
  EnterTower();
  for (const char* news : {"貸し出しのお礼", "最速踏破", "最速ランキング"}) {
    WaitUntil([&] {
      EXPECT_FALSE(IsTouchable("_crossingButton")) << "nobody walks off before the last of them";
      return app->stage.IsShown(news) && IsTouchable("閉じる");
    });
    Touch("閉じる");
  }
  WaitUntilReady();
  ExpectAsOnServer();
}

TEST_F(TowerRoad, ATowerThatEndsMeanwhileLeadsToItsRanking) {
  StartInTower(12);
  auto tower = MasterTower::Instance().Get("hoshimi");
  tower->End = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - 1900);
  Touch("_crossingButton");
  WaitFor("OK");
  Look("tower_over");
  Touch("OK");
  WaitUntil([this] { return app->stage.IsShown("最終結果"); });
  EXPECT_EQ(CountCalls("api/tower/end"), 0);
}

TEST_F(TowerRoad, AFullRaidStaminaCallsOnceADragonHasBeenMet) {
  for (bool isMet : {false, true}) {
    StartBefore(12, 1000, [=](SandboxPlayer& who) {
      who.towers[0]->exploration->amount = 0;
      sandbox::ServerSide side;
      if (isMet) MeetGroupBoss(who, *who.towers[0]);
    });
    ArriveAtHome();
    EXPECT_EQ(app->stage.IsShown("_towerRaidButtonForHome/_blockInfoObject"), isMet);
    Stop();
  }
}

TEST_F(TowerRoad, AStaminaThatFillsUpCallsOnTheOpenMap) {
  constexpr auto Mark = "_eventSelectButtonList2/_imgExclamation";
  StartInTower(12, 1000, WithStamina(0));
  GoByFooter("_questButton");
  WaitFor("_eventSelectButtonList2");
  EXPECT_FALSE(app->stage.IsShown(Mark));
  Tower().TowerStaminaAtLastRecovery = Tower().TowerStaminaMax;
  WaitUntil([=, this] { return app->stage.IsShown(Mark); }, 2);
}

TEST_F(TowerRoad, TheFirstVisitExplainsItself) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EnterTower();
  Film("tower_opening", [this] {  // and the floor's start
    EXPECT_FALSE(IsTouchable("_crossingButton")) << "nobody walks off before the help";
    return IsTouchable("閉じる");
  });
  Look("tower_help");
  Touch("閉じる");
  WaitUntilReady();
  int calls = CountCalls("api/tower/start");
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForScene("Home");
  SettleAtHome();
  EnterTower();
  WaitUntil([&] { return CountCalls("api/tower/start") > calls; });
  WaitUntil([this] {
    EXPECT_FALSE(IsTouchable("閉じる"));
    return IsTouchable("_crossingButton");
  });
}

// What floors bring, and two screens that no button opens yet.
TEST_F(TowerRoad, TheRewardsOfAllFloorsAreListed) {
  StartInTower(12);
  SubScreen<AllFloorRewardsModal> rewards("UI/Tower/Prefab/FloorRewards");
  rewards->Open();
  WaitFor("閉じる");
  Look("tower_rewards_of_all_floors");
  EXPECT_EQ(app->stage.TextOf("_myTowerLevel"), "12");
  for (auto& floors : TowerFloors::GetTowerFloorRewards("hoshimi"))
    EXPECT_LE(TowerFloors::RewardsAt("hoshimi", floors->UnderFloor).Count(), FloorRewardRow::MostRewards);
  Touch("閉じる");
  WaitUntilReady();

  SubScreen<ContributionInfoModal> contribution("UI/Tower/Prefab/ContributionRewards");
  contribution->Open();
  WaitFor("閉じる");
  Look("tower_contribution_rewards");
  Touch("閉じる");
  WaitUntilReady();
}

}  // namespace
}  // namespace velden
