#include <gmock/gmock.h>

#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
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

TEST_F(PlainGetTest, SmallFilesThatArriveOneAfterTheOtherAreNoStandstill) {
  server.On("small", {.body = std::string(100, 'x'), .delay = 0.9});
  constexpr int Files = 128;
  std::vector<Started> runs;
  for (int i = 0; i < Files; ++i)
    runs.push_back(screen->StartTask(WebRequestManager::RequestBytes(
        server.Url("small"), [this](const std::string& bytes) { texts.push_back(bytes); }, /*isOpenErrorPop=*/false,
        [this](std::int64_t status) { errors.push_back(status); }, /*size=*/100)));
  stage.WaitUntil([&] { return std::ranges::all_of(runs, &Started::IsOver); });
  EXPECT_EQ(texts.size(), Files);
  EXPECT_THAT(errors, testing::IsEmpty());
}

}  // namespace
}  // namespace velden
