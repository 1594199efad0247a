#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "api/tutorial/tutorial_steps.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "engine/testing/temporary_home.h"
#include "frame/platform/web_view_manager.h"
#include "net/any_call.h"
#include "net/connection.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using enum AfterError;

struct ErrorPopupTest : testing::Test {
  ErrorPopupTest() {
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
    server.On("next", FakeAnswer{});
    stage.world.scenePath = [](String name) { return name; };
  }

  static Ref<AnyCall> Call(const char* endpoint) { return New<AnyCall>(AnyCall{endpoint, "", {}}); }

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
  std::string resumeFile = Platform::Current().paths.persistent.str() + "/battle_interruption.dat";
};

TEST_F(ErrorPopupTest, TheServersActionDecidesWhatThePlayerCanDo) {
  struct {
    int action, code;
    bool isTutorial;
    const char* button;  // null: nothing is shown
    AfterError after;
  } cases[] = {
      {2, 1, false, "キャンセル", GIVE_UP},     {3, 1, false, "OK", GIVE_UP},
      {3, 42002, false, "OK", GO_ON},           {3, 40009, true, nullptr, TUTORIAL_BATTLE},
      {0, 10010, false, "問い合わせ", GIVE_UP}, {1, 10011, false, "利用規約", GIVE_UP},
      {0, 10014, false, nullptr, NEW_TERMS},    {4, 10014, false, "タイトル", TITLE},
      {0, 1, false, "タイトル", TITLE},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(testing::Message() << "action " << c.action << " code " << c.code);
    if (!std::filesystem::exists(resumeFile)) std::ofstream(resumeFile) << "a battle";
    VeldenManager::state->tutorialStep = c.isTutorial ? 1200 : TutorialComplete;
    server.On("act", {.status = 400, .body = Format("{{\"code\": {0}, \"action\": {1}}}", c.code, c.action).str()});
    server.calls.clear();
    TaskResult<RunOutcome> run(screen, WebRequestManager::RunInOrder({Call("act"), Call("next")}));
    if (c.button) {
      stage.WaitUntil([] { return bool(ErrorPopup::Current()); });
      stage.Wait(1);
      stage.Tap(c.button);
    }
    stage.WaitUntil([&] { return run.IsOver(); });
    bool goesOn = c.after == GO_ON;
    EXPECT_EQ(run->isDone, goesOn);
    EXPECT_EQ(run->after, goesOn ? NONE : c.after);
    EXPECT_EQ(run->errorCode, c.code);
    EXPECT_EQ(run->leadsToTitle, c.after == TITLE);
    EXPECT_EQ(std::ranges::count(server.calls, "next", &FakeCall::path), goesOn);
    EXPECT_EQ(std::filesystem::exists(resumeFile), c.code < 40000);
    EXPECT_FALSE(ErrorPopup::Current());
    if (c.after != TITLE) continue;
    stage.WaitUntil([&] { return stage.world.activeScene().name == "MaintenanceCheck"; });
    break;
  }
}

// This version can't go on: whoever comes back from the store without a newer one finds the same popup.
TEST_F(ErrorPopupTest, TheStoresPopupStaysAndNothingGoesOnBelowIt) {
  server.On("act", {.status = 400, .body = R"({"code": 1, "action": 6})"});
  TaskResult<RunOutcome> run(screen, WebRequestManager::RunInOrder({Call("act")}));
  stage.WaitUntil([] { return bool(ErrorPopup::Current()); });
  for (int touch = 1; touch <= 2; ++touch) {
    stage.Wait(1);
    stage.Tap("ストア");
    EXPECT_EQ(Platform::Current().openedUrls.size(), touch);
  }
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("ストア"));
  EXPECT_FALSE(run.IsOver());
}

}  // namespace
}  // namespace velden
