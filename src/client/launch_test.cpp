#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/popups/popup.h"
#include "frame/scenes/fade.h"
#include "launch/launcher.h"
#include "net/connection.h"
#include "sound/audio.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

class LaunchTest : public Road {
 protected:
  const String& SceneName() const { return app->stage.world.activeScene().name; }
};

TEST_F(LaunchTest, LeavesDevelopersWhereTheyBegan) {
  Start("Gallery");
  Touch("_backButton");
  app->stage.Wait(4);
  EXPECT_EQ(SceneName(), "Gallery");
  EXPECT_TRUE(FadeInOut::Exists());

  app->stage.Press("_backButton", 0);
  app->stage.PressAt({1, 1}, 1);  // one finger is enough for this game
  EXPECT_EQ(Input::TouchCount(), 1);
  app->stage.Release(0);
  app->stage.Release(1);
}

TEST_F(LaunchTest, ReportsEachExceptionOnce) {
  Start();
  auto fail = [&](const std::string& reason) {
    Log::Exception(reason);
    app->stage.ExpectLog(LogKind::EXCEPTION, reason);
    app->stage.Step(2);
  };
  auto reports = [&] { return CountCalls("api/kpi/client_free_log"); };
  WaitForScene("Startup");
  fail("early");
  WaitForScene("Title");
  EXPECT_EQ(reports(), 0);
  fail("first");
  fail("first");
  EXPECT_EQ(reports(), 1);
  for (int i = 0; i < 64; ++i) fail(Format("other {0}.", i).str());
  fail("first");
  EXPECT_EQ(reports(), 66);
}

TEST_F(LaunchTest, AReleasePrintsNothingButReportsExceptionsWithTheirTrace) {
  unsetenv("VELDEN_LOG");
  Start();
  Launcher::state->hasDebugTools = false;
  testing::internal::CaptureStderr();
  WaitForScene("Title");
  Event<> broken;
  broken.Add([] { throw std::runtime_error("broken"); });
  broken.Invoke();
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
  app->stage.ExpectLog(LogKind::EXCEPTION, "broken");
  WaitUntil([&] { return CountCalls("api/kpi/client_free_log") == 1; });
  auto report = std::ranges::find(app->server.calls, "api/kpi/client_free_log", &FakeCall::path);
  EXPECT_THAT(report->body, testing::HasSubstr("[Scene]Title [condition]callback: broken [stackTrack]client_test+0x"));
}

TEST_F(LaunchTest, PlaysTheSoundsAsThePlayerHasSetThem) {
  Start();
  WaitForScene("Startup");
  SaveLocal(OptionLocalData{.VolumeBGM = -9, .VolumeSE = -7, .IsMuteSE = true});
  WaitForScene("Title");
  EXPECT_EQ(Audio::GetAudioManager()->GetVolume(0), -9);
  EXPECT_EQ(Audio::GetAudioManager()->GetVolume(1), -80);
  EXPECT_EQ(Audio::GetAudioManager()->GetVolume(3), -3);
}

TEST_F(LaunchTest, TheLogoCanBeSkippedOnceItWasSeen) {
  Start();
  WaitForScene("Startup");
  app->stage.Wait(0.3);
  app->stage.Tap("_logoButton");
  app->stage.Wait(0.1);
  EXPECT_FALSE(FadeInOut::Instance()->IsFadingOrCovered());
  app->stage.Wait(0.3);
  app->stage.Tap("_logoButton");
  app->stage.Step(2);
  EXPECT_TRUE(FadeInOut::Instance()->IsFadingOrCovered());
  WaitForScene("Title");
}

TEST_F(LaunchTest, AsksAgainForAnEndpointFileThatIsNone) {
  Start();
  Platform::Current().appVersion = "2.10.5";
  const char* path = "DLData/Production/210/Endpoint_5_android.json";
  app->server.On(path, {.status = 404});
  WaitFor("リトライ");
  EXPECT_THAT(app->stage.Texts(),
              testing::Contains("通信環境の良い場所で、\n再度お試しください。\n\nエラーコード: 404"));
  app->server.On(path, {.body = "<html>Wi-Fi: please log in</html>"});
  Touch("リトライ");
  WaitFor("リトライ");
  app->server.On(path, {.body = R"({"api": "http://api", "dl": "http://dl", "web": "http://web"})"});
  Touch("リトライ");
  WaitForScene("MaintenanceCheck");
  EXPECT_EQ(Connection::state->apiHost, "http://api/");
  EXPECT_EQ(Connection::state->downloadHost, "http://dl");
  EXPECT_EQ(Connection::state->webHost, "http://web/");
}

TEST(StoragePermissionTest, IsAskedForOnceForEachAnswer) {
  Stage stage;
  StoragePermission& permission = Platform::Current().storagePermission;
  permission.state = 1;
  stage.world.LoadScene("Startup");
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("端末権限設定のお願い"));
  stage.Tap("OK");
  stage.Wait(1);
  EXPECT_EQ(permission.requestCount, 1);
  EXPECT_FALSE(Popup::IsAnyOpen());
  permission.state = 4;
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("端末権限エラー"));
  stage.Tap("OK");
  stage.Wait(1);
  EXPECT_TRUE(Platform::Current().hasQuit);
}

}  // namespace
}  // namespace velden
