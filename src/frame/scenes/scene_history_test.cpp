#include "frame/scenes/scene_history.h"

#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/ui/image.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/menu/footer_menu.h"
#include "frame/platform/analytics.h"
#include "frame/popups/popup.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/day_change.h"
#include "frame/testing/game_stage.h"
#include "frame/tutorial/tutorial_manager.h"
#include "net/connection.h"
#include "sound/audio.h"
#include "sound/engine/audio_scene_bgm_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
constexpr auto Short = FadeInOut::FADE_TIME::SUPER_SHORT;

class SceneChangeTest : public testing::Test {
 protected:
  SceneChangeTest() {
    VeldenManager::state->tutorialStep = TutorialComplete;
    for (GameObject* manager :
         {&TutorialManager::Instance()->gameObject(), &AnalyticsManager::Instance()->gameObject()})
      manager->KeepAcrossScenes();
  }
  // What the new scene's controller does.
  void Arrive(const char* scene) {
    stage.WaitUntil([&] { return stage.Scene() == scene && FadeInOut::Instance()->IsCovered(); });
    FadeInOut::Instance()->FadeIn(0, 0, 0, Short);
    stage.WaitUntil([] { return !FadeInOut::Instance()->IsFadingOrCovered(); });
    EXPECT_TRUE(InputDispatcher::IsEnabled());
  }
  Ptr<Component> NewOwner() { return stage.world.Create<Component>("Screen"); }
  std::vector<String> History() const {
    std::vector<String> names;
    for (auto& left : state.history) names.push_back(left.name);
    return names;
  }

  GameStage stage{"Home"};
  SceneChangeState& state = *SceneHistory::state;
};

TEST_F(SceneChangeTest, GoesThereAndBackBehindAFade) {
  VeldenManager::state->userId = "u1";  // else nobody is told where the player goes
  std::vector<std::string> calls;
  auto note = [&](const char* what) { return [&calls, what] { calls.push_back(what); }; };
  Listening fadeOut(state.onFadeOut, [&](std::int32_t milliseconds) { calls.push_back(std::to_string(milliseconds)); });
  LoadScene(NewOwner(), "Party", {.isInHistory = true, .onCovered = note("covered")});
  EXPECT_THAT(calls, ElementsAre("200"));
  EXPECT_FALSE(InputDispatcher::IsEnabled());
  Arrive("Party");
  EXPECT_THAT(calls, ElementsAre("200", "covered"));
  EXPECT_EQ(state.previousScene, "Home");
  EXPECT_EQ(Platform::Current().crashReports.keys["CurrentScene"], "Party");
  EXPECT_EQ(Platform::Current().analytics.events.back().name, "velden_current_scene");

  LoadScene(nullptr, "Buildup", {.isInHistory = true});
  Arrive("Buildup");
  LoadScene(nullptr, "Buildup", {.isInHistory = true});  // anew
  Arrive("Buildup");
  EXPECT_EQ(state.previousScene, "Party");
  EXPECT_THAT(History(), ElementsAre("Home", "Party"));
  for (const char* scene : {"Party", "Home", "Home"}) {
    SceneHistory::LoadPreviousScene(nullptr);
    Arrive(scene);
  }
  EXPECT_THAT(History(), IsEmpty());
}

TEST_F(SceneChangeTest, AReturnLeavesTheHistoryAsItWasThere) {
  for (const char* scene : {"Tower", "Raid", "Tower", "Raid", "TowerLog"}) {
    LoadScene(nullptr, scene, {.isInHistory = true});
    Arrive(scene);
  }
  for (int time = 0; time < 2; ++time) {  // also where the player is there already
    LoadScene(nullptr, "Tower", {.isReturn = true});
    Arrive("Tower");
    EXPECT_THAT(History(), ElementsAre("Home", "Tower", "Raid")) << time;
  }
}

TEST_F(SceneChangeTest, WhatCameBeforeHomeIsForgotten) {
  for (const char* scene : {"Party", "Shop", "Home", "Party", "Shop", "Home", "Gacha"}) {  // by the footer
    LoadScene(nullptr, scene, {.isInHistory = true});
    Arrive(scene);
  }
  EXPECT_THAT(History(), ElementsAre("Shop", "Home"));
  SceneHistory::LoadPreviousScene(nullptr);
  Arrive("Home");
}

TEST_F(SceneChangeTest, WithoutAFadeItIsThereInTheNextFrame) {
  Listening fadeOut(state.onFadeOut, [](std::int32_t) { ADD_FAILURE() << "there is no fade"; });
  LoadScene(nullptr, "Party", {.fades = false});
  stage.Step();
  EXPECT_EQ(stage.Scene(), "Party");
  EXPECT_TRUE(InputDispatcher::IsEnabled());
}

TEST_F(SceneChangeTest, WhatASceneShallOpenBelongsToItsChangeAlone) {
  LoadScene(nullptr, "Party", {.page = ScenePage::PARTY_BLESS});
  stage.Step(3);
  LoadScene(nullptr, "Buildup", {.selected = "rider"});  // in its place
  Arrive("Buildup");
  SceneOpening opening = TakeOpening();
  EXPECT_EQ(opening.page, ScenePage::NONE);
  EXPECT_EQ(opening.selected, "rider");
  EXPECT_EQ(TakeOpening().selected, "") << "it is taken once";

  LoadScene(nullptr, "Party", {.page = ScenePage::PARTY_BLESS});
  Arrive("Party");  // which doesn't ask for it
  LoadScene(nullptr, "Buildup");
  Arrive("Buildup");
  EXPECT_EQ(TakeOpening().page, ScenePage::NONE);
}

TEST_F(SceneChangeTest, ASceneOpensAgainAsItWasWhenItWasLeft) {
  String shown = "list";
  OpenOnReturn([&] { return SceneOpening{.selected = shown}; });
  shown = "detail";
  LoadScene(nullptr, "Party", {.isInHistory = true});
  Arrive("Party");
  EXPECT_EQ(TakeOpening().selected, "");
  LoadScene(nullptr, "Buildup", {.isInHistory = true});
  Arrive("Buildup");
  for (const char* scene : {"Party", "Home"}) {
    SceneHistory::LoadPreviousScene(nullptr);
    Arrive(scene);
    EXPECT_EQ(TakeOpening().selected, scene == std::string("Home") ? "detail" : "");
  }
}

TEST_F(SceneChangeTest, NobodyComesInTheWayOfTheTitle) {
  LoadScene(nullptr, "MaintenanceCheck", {.fades = false});
  LoadScene(NewOwner(), "Party");
  SceneHistory::LoadPreviousScene(NewOwner());
  stage.Wait(2);
  EXPECT_EQ(stage.Scene(), "MaintenanceCheck");
  EXPECT_TRUE(InputDispatcher::IsEnabled());
}

TEST_F(SceneChangeTest, ASceneThatIsStillLoadingIsLeftForTheTitle) {
  struct Slow : CoveredScene {
    Slow() : CoveredScene({.header = false, .footer = false}) {}
    Task Load() override {
      while (!isThere) co_await NextFrame();
    }
    bool isThere = false;
  };
  auto* scene = stage.world.Create<Slow>("Slow");
  stage.Step(2);
  LoadScene(nullptr, "MaintenanceCheck");  // a new day has begun
  stage.Step();
  scene->isThere = true;
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "MaintenanceCheck");
}

TEST_F(SceneChangeTest, AChangeThatStillWaitsGivesWayToTheTitle) {
  TouchBlock loading;
  LoadScene(NewOwner(), "Party");
  LoadScene(nullptr, "MaintenanceCheck");  // a new day has begun
  stage.Step(3);
  loading.Release();
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "MaintenanceCheck");
}

TEST_F(SceneChangeTest, WhoeverUncoversASceneThatIsBeingLeftComesTooLate) {
  const Action<> ways[] = {[] { FadeInOut::Instance()->FadeIn(0, 0, 0, Short); },
                           [] { FadeInOut::Instance()->UncoverAtOnce(); },
                           [] { FadeInOut::Instance()->CoverAtOnce(0, 0, 0); }};
  for (auto& uncover : ways) {
    LoadScene(nullptr, "Party");
    stage.Step(3);
    uncover();
    Arrive("Party");
    LoadScene(nullptr, "Home");
    Arrive("Home");
  }
}

TEST_F(SceneChangeTest, AFadeEndsWithItsSceneWhereAnotherWayIsQuicker) {
  LoadScene(nullptr, "Party");
  stage.Step(3);
  LoadScene(nullptr, "Buildup", {.fades = false});
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Buildup");
  EXPECT_TRUE(!FadeInOut::Instance()->IsFadingOrCovered() && InputDispatcher::IsEnabled());
}

TEST_F(SceneChangeTest, WaitsForTheTouchBlocker) {
  TouchBlock loading;
  LoadScene(NewOwner(), "Party");
  stage.Wait(1);
  EXPECT_FALSE(FadeInOut::Instance()->IsFadingOrCovered());
  loading.Release();
  Arrive("Party");
}

TEST_F(SceneChangeTest, ChangesThatGetInEachOthersWayLeaveNoLock) {
  Ptr<Component> owner = NewOwner();
  TouchBlock loading;
  LoadScene(owner, "Party");
  owner->gameObject().Destroy();
  stage.Step();
  loading.Release();
  EXPECT_TRUE(InputDispatcher::IsEnabled());

  LoadScene(nullptr, "Party");
  stage.Step(3);
  LoadScene(nullptr, "Buildup");
  Arrive("Buildup");
}

TEST_F(SceneChangeTest, ANewDayLeadsToTheTitle) {
  stage.world.startedAt = DateTime::At(2026, 5, 1, 4, 59).unixSeconds * 1000;
  state.changedAt = DateTime::Now();
  LoadScene(nullptr, "Party", {.isInHistory = true});
  Arrive("Party");
  stage.world.startedAt += 60'000;
  LoadScene(NewOwner(), "Buildup", {.selected = "rider", .isInHistory = true});
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Party");
  EXPECT_THAT(stage.Texts(), ElementsAre("日付変更", "日付が変わりました。\nタイトルに戻ります。", "タイトル"));
  stage.TakeSounds();
  stage.Tap("タイトル");
  EXPECT_EQ(stage.TakeSounds().front(), "SeSystemRequest 1");
  Arrive("MaintenanceCheck");
  EXPECT_EQ(TakeOpening().selected, "");
  EXPECT_THAT(History(), IsEmpty());
}

TEST_F(SceneChangeTest, ANewDayIsToldOnceWhoeverNoticesIt) {
  stage.world.startedAt = DateTime::At(2026, 5, 1, 4, 59).unixSeconds * 1000;
  state.changedAt = DateTime::Now();
  stage.world.startedAt += 60'000;
  OpenDayChangePopup(Short);       // the app has come back
  LoadScene(NewOwner(), "Party");  // auto laps go on behind it
  LoadScene(NewOwner(), "Party");
  stage.Wait(1);
  EXPECT_EQ(stage.Texts().size(), 3u);
  stage.Tap("タイトル");
  stage.Step(3);
  LoadScene(NewOwner(), "Party");  // and while it fades
  Arrive("MaintenanceCheck");
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(SceneChangeTest, ANewDayWaitsForTheEndOfABattle) {
  stage.world.startedAt = DateTime::At(2026, 5, 1, 4, 59).unixSeconds * 1000;
  state.changedAt = DateTime::Now();
  stage.world.startedAt += 60'000;
  LoadScene(nullptr, "Battle");
  Arrive("Battle");
  EXPECT_FALSE(Popup::IsAnyOpen());
  LoadScene(nullptr, "QuestResult");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Battle");
  stage.Tap("タイトル");
  Arrive("MaintenanceCheck");
}

TEST_F(SceneChangeTest, ThePlayersResourcesAreFetchedAfterMissions) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  LoadScene(nullptr, "GameMission", {.fades = false});
  stage.Step();
  VeldenManager::state->rewardsAreMissing.Mark();
  server.On("user/resource", {.fault = FakeAnswer::SILENT});
  Ptr<Component> owner = NewOwner();
  LoadScene(owner, "Home");
  stage.WaitUntil([&] { return !server.calls.empty(); });
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown());
  EXPECT_FALSE(FadeInOut::Instance()->IsFadingOrCovered());

  owner->gameObject().Destroy();  // cut off, it gives everything back
  stage.Step();
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown());
  EXPECT_TRUE(InputDispatcher::IsEnabled());
}

// The jingle of a defeat rings out under its page.
TEST_F(SceneChangeTest, EveryWayOutOfALostBattleHasItsMusic) {
  auto engine = Audio::GetAudioManager();
  engine->LoadSceneMusic();
  auto& music = engine->SceneBgmManager();
  for (const char* scene : {"Buildup", "Party", "QuestStorySelect", "BattleArena", "DodevoDidivaDisaster"})
    EXPECT_TRUE(music.MusicBetween("Battle", scene) != -1 || music.MusicOf(scene) != -1) << scene;
}

TEST_F(SceneChangeTest, WhoCouldNotLeaveMayTryAgain) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  server.On("user/resource", {.status = 400, .body = R"({"code": 1, "action": 2})"});
  server.On("kpi/client_free_log", FakeAnswer{});
  LoadScene(nullptr, "GameMission", {.isInHistory = true});
  Arrive("GameMission");
  FooterMenu::Instance()->Show();
  auto goBack = [this] { stage.Get<Button>("_backButton").onClick.Invoke(); };
  VeldenManager::state->rewardsAreMissing.Mark();
  goBack();
  stage.WaitUntil([] { return Popup::IsAnyOpen(); });
  stage.Wait(1);
  stage.Tap("キャンセル");
  stage.WaitUntil([] { return !Popup::IsAnyOpen(); });
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "GameMission");
  EXPECT_TRUE(InputDispatcher::IsEnabled() && !TouchCover::IsUp());
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown());
  EXPECT_THAT(History(), ElementsAre("Home"));
  EXPECT_EQ(state.previousScene, "Home");
  goBack();
  Arrive("Home");
  EXPECT_THAT(History(), IsEmpty());

  auto fetches = [&] { return std::ranges::count(server.calls, "user/resource", &FakeCall::path); };
  EXPECT_EQ(fetches(), 1);
  LoadScene(NewOwner(), "Party");
  stage.WaitUntil([&] { return fetches() == 2; });  // the rewards are still to come
}

TEST_F(SceneChangeTest, WhatAChangeWouldOpenOnReturnIsGoneWhereItFails) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  server.On("user/resource", {.status = 400, .body = R"({"code": 1, "action": 2})"});
  server.On("kpi/client_free_log", FakeAnswer{});
  LoadScene(nullptr, "GameMission");
  Arrive("GameMission");
  VeldenManager::state->rewardsAreMissing.Mark();
  auto growTag = [&] {
    LoadScene(NewOwner(), "Buildup",
              {.isInHistory = true, .onReturn = New<SceneOpening>(SceneOpening{.selected = "its tag"})});
  };
  growTag();
  stage.WaitUntil([] { return Popup::IsAnyOpen(); });
  stage.Wait(1);
  stage.Tap("キャンセル");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "GameMission");
  LoadScene(nullptr, "Menu", {.isInHistory = true});
  Arrive("Menu");
  SceneHistory::LoadPreviousScene(nullptr);
  Arrive("GameMission");
  EXPECT_EQ(TakeOpening().selected, "");

  VeldenManager::state->rewardsAreMissing = StaleMark();
  growTag();
  Arrive("Buildup");
  SceneHistory::LoadPreviousScene(nullptr);
  Arrive("GameMission");
  EXPECT_EQ(TakeOpening().selected, "its tag");
}

class SeasonTest : public SceneChangeTest {
 protected:
  SeasonTest() {
    audio->ChangeMenuMusic("Sound/bgm/main/snd_bgm_main_stqr");  // of a season that is over
    stage.WaitUntil([&] { return audio->IsMenuMusicOutdated(); });
    audio->LastMusicNumber = 12;
    stage.TakeSounds();
    LoadScene(nullptr, "Party");
  }
  Ptr<AudioManager> audio = Audio::GetAudioManager();
};

TEST_F(SeasonTest, TheMenuMusicChangesWithIt) {
  Arrive("Party");
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("BgmMainRequest fade 0", "BgmCommonRequest stop 12",
                                              "BgmCommonRequest stop -1", "BgmCommonRequest 12"));
  EXPECT_FALSE(audio->IsMenuMusicOutdated());
}

TEST_F(SeasonTest, TheOldSceneStaysCoveredWhileTheMusicLoads) {
  stage.WaitUntil([] { return FadeInOut::Instance()->IsCovered(); });
  stage.WaitUntil([&] {
    FadeInOut::Instance()->FadeIn(0, 0, 0, Short);
    EXPECT_EQ(stage.Get<Image>("FadeInOutCanvas/FadeInOut").color->a, 1);
    return stage.Scene() == "Party";
  });
}

TEST_F(SeasonTest, WhileTheMusicLoadsAnotherWayCanBeTaken) {
  stage.WaitUntil([] { return FadeInOut::Instance()->IsCovered(); });
  LoadScene(nullptr, "MaintenanceCheck");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "MaintenanceCheck");
}

TEST_F(SceneChangeTest, LoginBonusesComeBeforeTheHomeScreen) {
  DoorWay(HasLoginBonus, [] { return true; });
  LoadScene(nullptr, "Home", {.isInHistory = true});
  Arrive("LoginBonus");
  EXPECT_THAT(History(), IsEmpty());
  VeldenManager::state->tutorialStep = 100;
  SceneHistory::LoadPreviousScene(nullptr);
  Arrive("Home");
  DoorWay(HasLoginBonus, [] { return false; });
}

}  // namespace
}  // namespace velden
