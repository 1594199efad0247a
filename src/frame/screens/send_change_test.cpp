#include "frame/screens/send_change.h"

#include <gtest/gtest.h>

#include "api/user/user_request.h"
#include "engine/testing/fake_server.h"
#include "frame/testing/game_stage.h"
#include "net/connection.h"

namespace velden {
namespace {

TEST(SpendTest, SendsOnceAndLetsGoWhenItIsCutOff) {
  GameStage stage;
  FakeServer server;
  server.OnOthers([](const FakeCall&) { return FakeAnswer{.fault = FakeAnswer::SILENT}; });
  Connection::state->apiHost = server.Url("api/");
  auto press = [](Component* screen) {
    return screen->StartTask(SendChange({UserRequest::BuyStaminaWithOrbs(1)}).IgnoringResult());
  };

  auto* screen = stage.world.Create<Component>("Screen");
  press(screen);
  EXPECT_TRUE(press(screen).IsOver());
  stage.WaitUntil([&] { return server.calls.size() == 1; });
  EXPECT_TRUE(TouchCover::IsUp());

  screen->gameObject().Destroy();
  stage.Step(2);
  EXPECT_FALSE(TouchCover::IsUp() || LoadingIndicators::IsMiniLoadingShown());
  press(stage.world.Create<Component>("Next"));
  stage.WaitUntil([&] { return server.calls.size() == 2; });
}

}  // namespace
}  // namespace velden
