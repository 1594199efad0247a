#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "net/http_status.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

class PlainGetTest : public testing::Test {
 protected:
  TaskResult<FileAnswer> Get(const char* path, std::size_t size = 0) {
    return {screen, WebRequestManager::FetchFile(server.Url(path), size)};
  }
  Stage stage;
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
  WebRequestState& state = *WebRequestManager::state;
};

TEST_F(PlainGetTest, TheCallerHearsWhyThereIsNoFile) {
  auto missing = Get("missing");
  stage.WaitUntil([&] { return missing.IsOver(); });
  EXPECT_FALSE(*missing);
  EXPECT_EQ(missing->status, 404);
  EXPECT_EQ(server.calls.back().Header("OS"), Platform::Current().device.system.str());
  server.Refuse();
  auto refused = Get("missing");
  stage.WaitUntil([&] { return refused.IsOver(); });
  EXPECT_FALSE(*refused);
  EXPECT_EQ(refused->status, 0);
}

TEST_F(PlainGetTest, AStalledFileIsGivenUpWhenNoOtherMoves) {
  server.On("stalled", {.fault = FakeAnswer::SILENT});
  server.On("file", {.body = std::string(1000, 'x')});
  auto stalled = Get("stalled"), second = Get("stalled?2");
  server.On("stalled?2", {.fault = FakeAnswer::SILENT});
  for (int i = 0; i < 3; ++i) {
    stage.Step(9, 1);
    EXPECT_FALSE(stalled.IsOver());
    auto moving = Get("file");
    stage.Step(5, 0);
    EXPECT_TRUE(moving.IsOver());
  }
  EXPECT_EQ(state.runningDownloads, 2);
  stage.Step(11, 1);
  EXPECT_TRUE(stalled.IsOver());
  EXPECT_EQ(stalled->status, HttpStatus::RequestTimeout);
  EXPECT_FALSE(second.IsOver());  // after a failure, the others wait longer
  stage.Step(18, 1);
  EXPECT_FALSE(second.IsOver());
  stage.Step(3, 1);
  EXPECT_TRUE(second.IsOver());
  EXPECT_EQ(state.runningDownloads, 0);

  server.On("trickle", {.body = std::string(5000, 'x'), .fault = FakeAnswer::TRICKLING});
  auto trickle = Get("trickle");
  stage.Step(21, 1);
  EXPECT_TRUE(trickle.IsOver()) << "a byte now and then is no progress";

  auto last = Get("stalled");
  stage.Step(3);
  last.Stop();
  EXPECT_EQ(state.runningDownloads, 0);
}

TEST_F(PlainGetTest, SmallFilesThatArriveOneAfterTheOtherAreNoStandstill) {
  server.On("small", {.body = std::string(100, 'x'), .delay = 0.9});
  constexpr int Files = 128;
  std::vector<TaskResult<FileAnswer>> files;
  for (int i = 0; i < Files; ++i) files.push_back(Get("small", 100));
  stage.WaitUntil([&] { return std::ranges::all_of(files, &TaskResult<FileAnswer>::IsOver); });
  EXPECT_TRUE(std::ranges::all_of(files, [](auto& file) { return file->bytes.size() == 100; }));
}

}  // namespace
}  // namespace velden
