#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "net/codec/json.h"
#include "net/endpoint.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

class PlainGetTest : public testing::Test {
 protected:
  Started Get(const char* path, bool isOpenErrorPop = false) {
    return screen->StartTask(WebRequestManager::Request(
        server.Url(path), [this](const String& text) { texts.push_back(text.str()); }, isOpenErrorPop,
        [this](std::int64_t status) { errors.push_back(status); }));
  }
  Stage stage;
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
  WebRequestState& state = *WebRequestManager::state;
  std::vector<std::string> texts;
  std::vector<std::int64_t> errors;
};

TEST_F(PlainGetTest, ThePlayerCanAskAgainUntilTheFileIsThere) {
  Started run = Get("endpoint.json", true);
  stage.WaitUntil([] { return bool(ErrorPopup::Open()); });
  stage.Wait(1);
  EXPECT_THAT(stage.Texts(), testing::Contains("通信環境の良い場所で、\n再度お試しください。\n\nエラーコード: 404"));
  server.On("endpoint.json", [](const FakeCall& call) {
    EXPECT_EQ(call.Header("OS"), Platform::Current().device.system.str());
    return FakeAnswer{.body = R"({"api": "https://api.invalid", "more": [1], "web": null})"};
  });
  stage.Tap("リトライ");
  stage.WaitUntil([&] { return run.IsOver(); });
  ASSERT_EQ(texts.size(), 1u);
  auto endpoint = DecodeJson<Endpoint>(texts[0]);
  EXPECT_EQ(endpoint->api, "https://api.invalid");
  EXPECT_TRUE(endpoint->web.IsNull() && endpoint->dl.IsNull());
}

TEST_F(PlainGetTest, WithoutPopupsTheCallerHearsTheStatus) {
  Started run = Get("missing");
  stage.WaitUntil([&] { return run.IsOver(); });
  server.Refuse();
  run = Get("missing");
  stage.WaitUntil([&] { return run.IsOver(); });
  EXPECT_THAT(errors, testing::ElementsAre(404, 0));
  EXPECT_FALSE(ErrorPopup::Open());
}

TEST_F(PlainGetTest, AStalledFileIsGivenUpWhenNoOtherMoves) {
  server.On("stalled", {.fault = FakeAnswer::SILENT});
  server.On("file", {.body = std::string(1000, 'x')});
  Started stalled = Get("stalled"), second = Get("stalled?2");
  server.On("stalled?2", {.fault = FakeAnswer::SILENT});
  for (int i = 0; i < 3; ++i) {
    stage.Step(9, 1);
    EXPECT_FALSE(stalled.IsOver());
    Started moving = Get("file");
    stage.Step(5, 0);
    EXPECT_TRUE(moving.IsOver());
  }
  EXPECT_EQ(state.filesOnTheWay, 2);
  stage.Step(11, 1);
  EXPECT_TRUE(stalled.IsOver());
  EXPECT_EQ(errors.size(), 1u);  // after a failure the others have more patience
  stage.Step(18, 1);
  EXPECT_FALSE(second.IsOver());
  stage.Step(3, 1);
  EXPECT_TRUE(second.IsOver());
  EXPECT_EQ(state.filesOnTheWay, 0);

  server.On("trickle", {.body = std::string(5000, 'x'), .fault = FakeAnswer::TRICKLING});
  Started trickle = Get("trickle");
  stage.Step(21, 1);
  EXPECT_TRUE(trickle.IsOver()) << "a byte now and then is no progress";

  Started last = Get("stalled");
  stage.Step(3);
  last.Stop();
  EXPECT_EQ(state.filesOnTheWay, 0);
}

}  // namespace
}  // namespace velden
