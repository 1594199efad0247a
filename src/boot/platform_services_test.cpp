#include <gmock/gmock.h>

#include "api/mission/mission_calls.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "frame/platform/achievements.h"
#include "frame/platform/analytics.h"
#include "frame/platform/in_app_review.h"
#include "frame/testing/game_stage.h"
#include "launch/identifier_manager.h"
#include "net/connection.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::IsEmpty;

class PlatformServicesTest : public testing::Test {
 protected:
  PlatformServicesTest() {
    Connection::state->apiHost = server.Url();
    std::filesystem::create_directory(LocalSaveManager::SavePath().str());
  }
  GameStage stage{"Home"};
  FakeServer server;
  Platform& platform = Platform::Current();
  GameServices& games = platform.gameServices;
};

TEST_F(PlatformServicesTest, AnalyticsHearOfPlayersOnly) {
  auto analytics = AnalyticsManager::Instance();
  analytics->LogEvent(TrackedEvent::LOGIN_SUCCESS);
  EXPECT_THAT(platform.analytics.events, IsEmpty());
  VeldenManager::state->userId = "u1";
  analytics->LogEvent(TrackedEvent::LOGIN_SUCCESS);
  analytics->LogEvent(TrackedEvent::CURRENT_SCENE, 0, "Party");
  ASSERT_EQ(platform.analytics.events.size(), 2u);
  EXPECT_EQ(platform.analytics.events[0].name, "velden_login");
  auto& event = platform.analytics.events[1];
  EXPECT_EQ(event.name, "velden_current_scene");
  EXPECT_EQ(event.parameters[2].value, (std::variant<std::int64_t, String>(String("u1"))));
  EXPECT_EQ(event.parameters[4].value, (std::variant<std::int64_t, String>(String("Party"))));
  stage.Step(3);
  EXPECT_EQ(platform.crashReports.keys["environment"], "Production");
  EXPECT_EQ(IdentifierManager::Instance()->AndroidID, platform.device.id);

  platform.analytics.missing = "its library";
  EXPECT_NO_THROW(analytics->LogEvent(TrackedEvent::LOGIN_SUCCESS));
  EXPECT_EQ(platform.analytics.events.size(), 2u);
}

TEST_F(PlatformServicesTest, ARefusalIsRemembered) {
  games.acceptsSignIn = false;
  auto manager = Achievements::Instance();
  stage.Step(2);
  EXPECT_TRUE(LoadLocal<GameServicesLocalData>()->_refusesLogin);
  games.acceptsSignIn = true;
  manager->Init();  // as in the next run
  stage.Step(2);
  EXPECT_FALSE(games.isSignedIn);

  server.On("game_mission/google_play/sync_list",
            {.body = Encode(New<OutputGameMissionGooglePlaySyncList>(Array<String>::Empty()))});
  manager->StartTask(manager->ShowAchievementsUI());  // but a player who opens them is asked again
  stage.WaitUntil([&] { return games.achievementViewCount == 1; });
  EXPECT_FALSE(LoadLocal<GameServicesLocalData>()->_refusesLogin);
}

TEST_F(PlatformServicesTest, UnlocksWhatTheServerListsUntilOneFails) {
  server.On("game_mission/google_play/sync_list",
            {.body = Encode(New<OutputGameMissionGooglePlaySyncList>(Array<String>{"a", "b", "c"}))});
  std::vector<std::string> told;
  server.On("game_mission/google_play/sync", [&](const FakeCall& call) {
    auto input = Decode<InputGameMissionGooglePlaySync>(call.body);
    for (const String& id : input->SyncIdListArray) told.push_back(id.str());
    return FakeAnswer{};
  });
  auto manager = Achievements::Instance();
  stage.Step(2);
  for (bool isRefused : {true, false}) {
    games.failingAchievements = isRefused ? std::vector<String>{"b"} : std::vector<String>{};
    StartedTask sync = manager->StartTask(manager->ShowAchievementsUI());
    stage.WaitUntil([&] { return sync.IsOver(); });
    EXPECT_EQ(games.progress.ContainsKey("c"), !isRefused);
    EXPECT_EQ(games.achievementViewCount, isRefused ? 0 : 1);
    EXPECT_EQ(told.size(), isRefused ? 0u : 3u);
  }
}

TEST_F(PlatformServicesTest, AsksForAReviewWhenNothingMoves) {
  auto ask = [&] { return Ptr<InAppReview>(stage.world.Create<InAppReview>("InAppReview")); };
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  Ptr<InAppReview> review = ask();
  stage.Step(10);
  EXPECT_EQ(platform.storeReview.launchCount, 0);
  FadeInOut::Instance()->UncoverAtOnce();
  stage.Step(10);
  EXPECT_EQ(platform.storeReview.launchCount, 1);
  EXPECT_FALSE(review) << "it goes when it is done";

  platform.storeReview.requestError = "7";
  review = ask();
  stage.Step(10);
  stage.ExpectLog(LogKind::ERROR, "InAppReview(requestFlowOperation.Error) : 7");
  EXPECT_FALSE(review->IsFinished);
  review->Finish(true);
  EXPECT_TRUE(review->IsFinished);
}

}  // namespace
}  // namespace velden
