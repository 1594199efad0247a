#include "frame/screens/spend.h"

#include <gtest/gtest.h>

#include "api/user/user_request.h"
#include "engine/testing/fake_server.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/testing/game_stage.h"
#include "net/request_task.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

TEST(SpendTest, SendsOnceAndLetsGoWhenItIsCutOff) {
  GameStage stage;
  FakeServer server;
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.fault = FakeAnswer::SILENT}; });
  VeldenManager::state->apiHost = server.Url("api/");
  auto press = [](Component* screen) {
    return screen->StartTask(Spend(screen, {UserRequest().UserStaminaBuyRequest(1)}).IgnoringResult());
  };

  auto* screen = stage.world.Create<Component>("Screen");
  press(screen);
  EXPECT_TRUE(press(screen).IsOver());
  stage.WaitUntil([&] { return server.calls.size() == 1; });
  EXPECT_TRUE(TouchInvalidController::IsShow());

  screen->gameObject().Destroy();
  stage.Step(2);
  EXPECT_FALSE(TouchInvalidController::IsShow() || LoadingDisp::IsShowMiniLoading());
  press(stage.world.Create<Component>("Next"));
  stage.WaitUntil([&] { return server.calls.size() == 2; });
}

TEST(SpendTest, AnOfferThatHasEndedIsNotPaidButAskedForAgain) {
  GameStage stage;
  FakeServer server;
  VeldenManager::state->apiHost = server.Url("api/");
  ExSceneManager::state->_beforeTime = DateTime::Now();
  auto* screen = stage.world.Create<Component>("Screen");
  Refresh offers = Refresh().InDoubt(Refresh().Then(UserRequest().UserResourceRequest({.Header = true})));
  Started spending = screen->StartTask(
      Spend(screen, {UserRequest().UserStaminaBuyRequest(1)}, offers, Offer{.window = {.end = 1}}).IgnoringResult());
  stage.WaitUntil([&] { return stage.IsShown("期間が終了しました。"); });
  EXPECT_TRUE(server.calls.empty());
  stage.Wait(1);
  stage.Tap("閉じる");
  stage.WaitUntil([&] { return spending.IsOver(); });
  ASSERT_EQ(server.calls.size(), 1u);
  EXPECT_EQ(server.calls[0].path, "api/user/resource");
}

}  // namespace
}  // namespace velden
