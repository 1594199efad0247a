#include "boot/download/data_download.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "net/connection.h"
#include "sound/audio.h"
#include "storage/testing/published_set.h"

namespace velden {
namespace {

// The result of a download, as its caller gets it.
struct Outcome {
  std::optional<DownloadPlan> plan;
  std::optional<bool> isFetched;
};

Task Download(Ptr<DataDownload> controller, bool asksPlayer, Ref<Outcome> outcome) {
  outcome->plan = co_await controller->Prepare(New<DownloadGauge>(), {.asksPlayer = asksPlayer});
  if (outcome->plan == DownloadPlan::ACCEPTED) outcome->isFetched = co_await controller->Fetch();
}

Task DownloadBehind(Ptr<DataDownload> controller) {
  co_await controller->Prepare(New<DownloadBanner>("ダウンロード中"), {.asksPlayer = false}).IgnoringResult();
  controller->FetchInBackground();
}

class DataDownloadTest : public testing::Test {
 protected:
  DataDownloadTest() {
    Connection::state->downloadHost = server.Url().substr(0, server.Url().size() - 1);
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
    stage.world.scenePath = [](String name) { return name; };
    for (int i = 0; i < 10; ++i) {
      assets.files["ui/part" + std::to_string(i)] = std::string(300, char('a' + i));
      tables.files["master_" + std::to_string(i) + ".pack"] = std::string(90, char('a' + i));
    }
    assets.Publish("a1");
    tables.Publish("m1");
  }
  void Start(bool asksPlayer = true) {
    outcome = New<Outcome>();
    run = controller->StartTask(Download(controller, asksPlayer, outcome));
  }
  void WaitUntil(const Func<bool>& condition) {
    stage.WaitUntil(
        [&] {
          Worker::WaitForAll();
          return condition();
        },
        30);
  }
  DownloadPlan Finish() {
    WaitUntil([&] { return run.IsOver(); });
    return *outcome->plan;
  }
  auto Count(const char* path) const { return std::ranges::count(server.calls, path, &FakeCall::path); }
  void Answer(const char* button) {
    WaitUntil([&] { return stage.IsShown(button); });
    stage.Wait(1);
    stage.Tap(button);
  }

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  PublishedSet assets{server, "Asset/Android/"}, tables{server, "Master/"};
  DataDownload* controller = stage.world.Create<DataDownload>("DataDownloadController");
  Ref<Outcome> outcome;
  StartedTask run;
};

TEST_F(DataDownloadTest, AsksOnceAndFetchesBothKinds) {
  Start();
  EXPECT_TRUE(Platform::Current().stayAwakeCount);
  WaitUntil([&] { return stage.IsShown("ダウンロード"); });
  EXPECT_EQ(stage.TextOf("_fileSizeText"), "4");  // 3,900 bytes
  EXPECT_EQ(stage.TextOf("_unitText"), "KB");
  Answer("ダウンロード");
  EXPECT_EQ(Finish(), DownloadPlan::ACCEPTED);
  EXPECT_EQ(outcome->isFetched, true);
  EXPECT_EQ(stage.TextOf("ProgressText"), "100.0%");
  EXPECT_TRUE(std::filesystem::exists(home.folder() / "data/DL_Master/master_3.pack"));
  stage.Step(2);
  EXPECT_FALSE(Platform::Current().stayAwakeCount);

  server.calls.clear();
  Start();
  EXPECT_EQ(Finish(), DownloadPlan::NOT_NECESSARY);
  EXPECT_EQ(server.calls.size(), 2);

  Connection::state->assetBundleHash = "";  // as if the app was killed just before the end
  Start();
  EXPECT_EQ(Finish(), DownloadPlan::NOT_NECESSARY);
  EXPECT_EQ(Connection::state->assetBundleHash, String(assets.Hash()));

  tables.files["master_3.pack"] = "new";  // only the second kind
  tables.Publish("m2");
  Start(/*asksPlayer=*/false);
  EXPECT_EQ(Finish(), DownloadPlan::ACCEPTED);
  EXPECT_EQ(Connection::state->masterDataHash, String(tables.Hash()));
}

TEST_F(DataDownloadTest, BothKindsAreAskedForAtOnceAndAFailureBesideIsAskedForAgain) {
  const std::string asked = "Master/DlListInfo.json";
  server.On(asked, [&, failures = 1](const FakeCall&) mutable {
    if (failures-- > 0) return FakeAnswer{.status = 500};
    return FakeAnswer{.body = R"({"listver": "m1", "hash": ")" + tables.Hash() + R"("})"};
  });
  Start(/*asksPlayer=*/false);
  Finish();
  EXPECT_EQ(outcome->isFetched, true);
  EXPECT_EQ(server.calls[1].path, asked);  // before the assets' list
  EXPECT_EQ(Count(asked.c_str()), 2);
  EXPECT_EQ(Connection::state->masterDataHash, String(tables.Hash()));
}

TEST_F(DataDownloadTest, ThePlayerMayDecline) {
  for (bool isBackKey : {false, true}) {
    Start();
    if (isBackKey) {
      WaitUntil([&] { return stage.IsShown("キャンセル"); });
      stage.Wait(1);
      stage.PressBack();
    } else {
      Answer("キャンセル");
    }
    EXPECT_EQ(Finish(), DownloadPlan::DENIED);
    stage.Wait(1);
    EXPECT_FALSE(stage.IsShown("キャンセル"));
  }
  EXPECT_FALSE(std::ranges::any_of(server.calls, [](auto& call) { return call.path.find("ui/") != call.path.npos; }));
}

TEST_F(DataDownloadTest, NothingBeginsWithoutRoom) {
  std::vector<PublishedFile> huge;
  for (int i = 0; i < 20000; ++i) huge.push_back({"huge" + std::to_string(i), "", 0x7fffffff});
  server.On("Asset/Android/a1/DlFileList.dat", {.body = FileListBytes(huge)});
  Start();
  Answer("ダウンロード");
  WaitUntil([&] { return stage.IsShown("空き容量不足"); });
  Answer("OK");
  EXPECT_EQ(Finish(), DownloadPlan::NO_ROOM);
  EXPECT_EQ(controller->GetDownloadTotalSize(), 0);
}

TEST_F(DataDownloadTest, SixFailuresAreSilentTheNextIsShownAndLogged) {
  server.On("Master/m1/master_5.pack", {.status = 500});
  Start(/*asksPlayer=*/false);
  WaitUntil([&] { return stage.IsShown("リトライ"); });
  EXPECT_EQ(Count("Master/m1/master_5.pack"), 7);
  EXPECT_EQ(Count("Master/m1/master_1.pack"), 1);  // what has come isn't fetched again
  EXPECT_EQ(Count("Asset/Android/a1/ui/part1"), 1);
  WaitUntil([&] { return Count("kpi/client_free_log") == 1; });
  tables.Publish("m1");
  Answer("リトライ");
  Finish();
  EXPECT_EQ(outcome->isFetched, true);
}

TEST_F(DataDownloadTest, AStandstillIsSoonToldOf) {
  auto breakAll = [&](FakeAnswer::Fault fault) {
    for (auto& [path, bytes] : assets.files) server.On("Asset/Android/a1/" + path, {.fault = fault});
    for (auto& [path, bytes] : tables.files) server.On("Master/m1/" + path, {.fault = fault});
  };
  auto secondsUntilTold = [&] {
    constexpr double Frame = 0.1;  // short compared with the waits, because each step of a start takes some frames
    double start = stage.world.unscaledTime;
    while (!stage.IsShown("リトライ") && stage.world.unscaledTime < start + 600) {
      stage.Step(1, Frame);
      Worker::WaitForAll();
    }
    return stage.world.unscaledTime - start;
  };
  auto tryAgain = [&] {
    Answer("リトライ");
    WaitUntil([&] { return !stage.IsShown("リトライ"); });
  };
  breakAll(FakeAnswer::SILENT);
  Start(/*asksPlayer=*/false);
  EXPECT_LT(secondsUntilTold(), 40) << "one silent try may mend it";
  breakAll(FakeAnswer::DROPPED);
  tryAgain();
  WaitUntil([&] { return stage.IsShown("リトライ"); });
  breakAll(FakeAnswer::SILENT);
  tryAgain();
  EXPECT_LT(secondsUntilTold(), 30);

  assets.Publish("a1");
  tables.Publish("m1");
  tryAgain();
  Finish();
  EXPECT_EQ(outcome->isFetched, true);

  server.On("Master/DlListInfo.json", {.fault = FakeAnswer::SILENT});
  server.On("Asset/Android/DlListInfo.json", {.fault = FakeAnswer::SILENT});
  Start(/*asksPlayer=*/false);
  EXPECT_LT(secondsUntilTold(), 50) << "the lists, too";
}

TEST_F(DataDownloadTest, InTheBackgroundAFileThatCannotBeKeptEndsIt) {
  std::filesystem::create_directories(home.folder() / "data/DL_Asset/ui/part5/in its place");
  controller->StartTask(DownloadBehind(controller));
  auto hasFailed = [&] {
    auto log = stage.Logged(LogKind::DEBUG);
    return std::ranges::any_of(log, [](auto& line) { return line.starts_with("DL_Error: file=ui/part5"); });
  };
  WaitUntil(hasFailed);
  stage.Wait(20);
  EXPECT_FALSE(stage.IsShown("タイトル"));
  EXPECT_FALSE(stage.IsShown("ダウンロード中"));
  EXPECT_FALSE(Platform::Current().stayAwakeCount) << "the screen may go off";
  EXPECT_EQ(Count("Asset/Android/a1/ui/part5"), 1);
}

TEST_F(DataDownloadTest, InTheBackgroundASetThatCannotBeProvenEndsIt) {
  Start(/*asksPlayer=*/false);
  Finish();
  Connection::state->assetBundleHash = "";  // all of its files are here, but weren't checked yet
  server.On("Asset/Android/DlListInfo.json", {.body = R"({"listver": "a1", "hash": "?"})"});
  tables.files["master_3.pack"] = "new";
  tables.Publish("m2");
  controller->StartTask(DownloadBehind(controller));
  WaitUntil([&] { return stage.IsShown("ダウンロード中") || stage.IsShown("タイトル"); });
  stage.Wait(5);
  EXPECT_FALSE(stage.IsShown("タイトル"));
}

TEST_F(DataDownloadTest, InTheBackgroundItWaitsQuietlyForItsHost) {
  server.On("Asset/Android/a1/ui/part5", {.status = 503});
  controller->StartTask(DownloadBehind(controller));
  WaitUntil([&] { return Count("Asset/Android/a1/ui/part5") > 0; });
  server.On("Asset/Android/DlListInfo.json", {.status = 404});
  WaitUntil([&] { return Count("Asset/Android/DlListInfo.json") > 10; });
  EXPECT_TRUE(stage.IsShown("ダウンロード中"));
  EXPECT_FALSE(stage.IsShown("リトライ"));
  EXPECT_EQ(Count("kpi/client_free_log"), 1);
  assets.Publish("a1");
  WaitUntil([&] { return Connection::state->assetBundleHash == String(assets.Hash()); });
}

TEST_F(DataDownloadTest, ASetThatIsReplacedMeanwhileGivesWayToTheNewOne) {
  server.On("Asset/Android/a1/ui/part5", {.fault = FakeAnswer::SILENT});
  Start(/*asksPlayer=*/false);
  WaitUntil([&] { return std::filesystem::exists(home.folder() / "data/DL_Asset/ui/part4"); });
  for (auto& [path, bytes] : assets.files) server.On("Asset/Android/a1/" + path, {.status = 404});
  server.On("Asset/Android/a1/DlFileList.dat", {.status = 404});
  assets.files["ui/part5"] = "new";
  assets.files.erase("ui/part6");
  assets.Publish("a2");
  server.On("Asset/Android/a2/DlFileList.dat", [&, failures = 1](const FakeCall&) mutable {
    return failures-- > 0 ? FakeAnswer{.status = 500} : FakeAnswer{.body = FileListBytes(assets.List())};
  });
  WaitUntil([&] { return run.IsOver() || stage.IsShown("リトライ"); });
  EXPECT_EQ(outcome->isFetched, true);
  EXPECT_EQ(Connection::state->assetBundleHash, String(assets.Hash()));
  EXPECT_EQ(Count("Asset/Android/a2/ui/part4"), 0) << "it is as it was";
}

TEST_F(DataDownloadTest, AnAnswerThatNamesNoSetIsAFailure) {
  server.On("Master/DlListInfo.json", {.body = "{}"});
  Start(/*asksPlayer=*/false);
  WaitUntil([&] { return run.IsOver() || stage.IsShown("リトライ"); });
  EXPECT_FALSE(run.IsOver());
}

TEST_F(DataDownloadTest, ANewDownloadTakesTheBannerOfTheOneBeforeAway) {
  server.On("Asset/Android/a1/ui/part5", {.fault = FakeAnswer::SILENT});
  controller->StartTask(DownloadBehind(controller));
  WaitUntil([&] { return stage.IsShown("ダウンロード中"); });
  Start();
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("ダウンロード中"));
}

TEST(DownloadUtilityTest, TellsSizesAndProgress) {
  struct {
    std::uint64_t size;
    const char* text;
  } cases[] = {{0, "0B"},           {500, "500B"},    {1024, "1024B"},          {1025, "2KB"},
               {1048576, "1024KB"}, {3145728, "3MB"}, {5'000'000'000, "4769MB"}};
  for (auto& c : cases) EXPECT_EQ(DataDownloadUtility::SizeText(c.size), c.text);
  EXPECT_EQ(DataDownloadUtility::PercentText(0), "0.0%");
  EXPECT_EQ((DataDownloadUtility::ProgressInfo{8, 2}.Percent()), 25);
  EXPECT_EQ((DataDownloadUtility::ProgressInfo{0, 2}.Percent()), 0);
}

}  // namespace
}  // namespace velden
