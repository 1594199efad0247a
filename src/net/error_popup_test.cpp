#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "boot/web_view_manager.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial/tutorial_manager.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

using Select = WebRequestManager::ERROR_POP_SELECT;

struct ErrorPopupTest : testing::Test {
  ErrorPopupTest() {
    VeldenManager::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
    server.On("next", FakeAnswer{});
    stage.world.scenePath = [](String name) { return name; };
  }

  struct TitleWay : Component {
    Task Leave() {
      co_await NextFrame(3);
      hasLeft = true;
    }
    bool hasLeft = false;
  };

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  TitleWay* screen = stage.world.Create<TitleWay>("Screen");
  WebRequestState& state = *WebRequestManager::state;
  std::string resumeFile = Platform::Current().paths.persistent.str() + "/battle_interruption.dat";
};

TEST_F(ErrorPopupTest, TheServersActionDecidesWhatThePlayerCanDo) {
  struct {
    int action, code;
    bool isTutorial;
    const char* button;  // null: nothing is shown
    Select choice;
    bool isNetworkError = true;
  } cases[] = {
      {2, 1, false, "キャンセル", Select::POP_SELECT_CANCEL},
      {3, 1, false, "OK", Select::POP_SELECT_OK},
      {3, 42002, false, "OK", Select::POP_SELECT_OK, false},
      {3, 40009, true, nullptr, Select::POP_SELECT_TUTORIAL_QUEST_RESTART},
      {6, 1, false, "Playストア", Select::POP_SELECT_STORE},
      {0, 10010, false, "問い合わせ", Select::POP_SELECT_SUPPORT},
      {1, 10011, false, "利用規約", Select::POP_SELECT_POLICY},
      {0, 10014, false, nullptr, Select::POP_SELECT_TERMS_OF_SERVICE},
      {4, 10014, false, "タイトル", Select::POP_SELECT_TITLE},
      {0, 1, false, "タイトル", Select::POP_SELECT_TITLE},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(testing::Message() << "action " << c.action << " code " << c.code);
    if (!std::filesystem::exists(resumeFile)) std::ofstream(resumeFile) << "a battle";
    VeldenManager::state->TutorialStep = c.isTutorial ? 1200 : TutorialManager::TUTORIAL_COMPLETE;
    server.On("act", {.status = 400, .body = Format("{{\"code\": {0}, \"action\": {1}}}", c.code, c.action).str()});
    server.calls.clear();
    Started run = screen->StartTask(
        WebRequestManager::OrderExecute(
            screen, {New<RequestTask>(RequestTask{"act", "", {}}), New<RequestTask>(RequestTask{"next", "", {}})},
            screen->Leave())
            .IgnoringResult());
    if (c.button) {
      stage.WaitUntil([&] { return state.IsDisplayPopup; });
      stage.Wait(1);
      stage.Tap(c.button);
    }
    stage.WaitUntil([&] { return run.IsOver(); });
    EXPECT_EQ(state.PopupSelect, c.choice);
    EXPECT_EQ(state.IsNetworkError, c.isNetworkError);
    EXPECT_EQ(std::ranges::count(server.calls, "next", &FakeCall::path), !c.isNetworkError);
    EXPECT_EQ(std::filesystem::exists(resumeFile), c.code < 40000);
    EXPECT_EQ(state.IsTutorialQuestRestart, c.choice == Select::POP_SELECT_TUTORIAL_QUEST_RESTART);
    EXPECT_EQ(state.IsDisplayTermsOfService, c.choice == Select::POP_SELECT_TERMS_OF_SERVICE);
    EXPECT_FALSE(state.IsDisplayPopup);
    if (c.choice != Select::POP_SELECT_TITLE) continue;
    EXPECT_TRUE(screen->hasLeft);
    stage.WaitUntil([&] { return stage.world.activeScene().name == "MaintenanceCheck"; });
    break;
  }
}

}  // namespace
}  // namespace velden
