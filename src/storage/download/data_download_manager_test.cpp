#include "storage/download/data_download_manager.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "net/connection.h"
#include "net/web_request_manager.h"
#include "storage/local_save_manager.h"
#include "storage/testing/published_set.h"

namespace velden {
namespace {

std::string ReadWhole(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  return file ? std::string(std::istreambuf_iterator<char>(file), {}) : "(none)";
}

TaskOf<bool> FetchLists(Ptr<DataDownloadManager> manager) {
  co_return co_await manager->FetchListInfo() && co_await manager->FetchList();
}
// Everything that a controller does.
TaskOf<bool> BringInStep(Ptr<DataDownloadManager> manager) {
  co_return co_await FetchLists(manager) && co_await manager->PlanDownload() && co_await manager->Download();
}
TaskOf<bool> TryAgain(Ptr<DataDownloadManager> manager) {
  co_return co_await manager->ChooseFilesAgain() && co_await manager->Download();
}
Task Note(TaskOf<bool> work, Ref<bool> result) { *result = co_await work; }

class DownloadTest : public testing::Test {
 protected:
  DownloadTest() {
    Connection::state->downloadHost = server.Url().substr(0, server.Url().size() - 1);
    for (int i = 0; i < 20; ++i) assets.files["ui/part" + std::to_string(i)] = std::string(1000 + i, char('a' + i));
    assets.Publish("v1");
  }
  DataDownloadManager* NewManager(Ref<DownloadSetting> setting = New<DownloadSettingAsset>()) {
    auto* manager = stage.world.Create<DataDownloadManager>("Manager");
    manager->SetSetting(setting);
    return manager;
  }
  void WaitUntil(const Func<bool>& condition) {
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return condition();
    });
  }
  bool Finish(DataDownloadManager& manager, TaskOf<bool> work) {  // false: an error came
    auto isDone = New<bool>(false);
    StartedTask run = manager.StartTask(Note(std::move(work), isDone));
    WaitUntil([&] { return run.IsOver(); });
    stage.Step(3);
    return *isDone;
  }
  bool Download(DataDownloadManager& manager) { return Finish(manager, BringInStep(&manager)); }
  int CallsFor(const std::string& part) {
    return static_cast<int>(
        std::ranges::count_if(server.calls, [&](auto& call) { return call.path.find(part) != call.path.npos; }));
  }

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  PublishedSet assets{server, "Asset/Android/"};
  std::filesystem::path folder = home.folder() / "data/DL_Asset";
};

TEST_F(DownloadTest, BringsAFolderInStepWithWhatIsPublished) {
  std::filesystem::create_directories(folder / "old");
  std::ofstream(folder / "old/left") << "from an older version";
  auto* manager = NewManager();
  ASSERT_TRUE(Download(*manager));
  for (auto& [path, bytes] : assets.files) EXPECT_EQ(ReadWhole(folder / path), bytes);
  EXPECT_EQ(manager->fetchedCount, 20);
  EXPECT_LE(server.connectionCount, DataDownloadManager::RequestMax);
  EXPECT_FALSE(std::filesystem::exists(folder / "old"));  // a file may have that name next time
  EXPECT_FALSE(std::filesystem::exists(folder / "DlFileList.dat"));
  EXPECT_FALSE(std::filesystem::exists(folder / "HashCheckData.dat"));
  EXPECT_EQ(Connection::state->assetBundleHash, String(assets.Hash()));
  EXPECT_EQ(Connection::state->assetBundleVersion, "v1");
  EXPECT_NE(LocalSaveManager::Load("assetBundleLocal.dat"), "");

  // Only what has changed comes again.
  assets.files["ui/part3"] = "new";
  assets.files.erase("ui/part4");
  assets.files["movie"] = "comes first";
  assets.Publish("v2");
  ASSERT_TRUE(Download(*NewManager()));
  EXPECT_EQ(CallsFor("v2/"), 3);  // with the list
  EXPECT_EQ(ReadWhole(folder / "ui/part3"), "new");
  EXPECT_FALSE(std::filesystem::exists(folder / "ui/part4"));

  // With nothing to do it still proves the whole.
  manager = NewManager();
  ASSERT_TRUE(Download(*manager));
  EXPECT_EQ(manager->fileCount, -1);
  EXPECT_EQ(CallsFor("v2/"), 4);
}

TEST_F(DownloadTest, EachFailureIsToldAndTheNextTryGoesOn) {
  std::string list = FileListBytes(assets.List()), info = R"({"listver": "v1", "hash": ")" + assets.Hash() + R"("})";
  auto listOf = [](std::vector<PublishedFile> files) { return FakeAnswer{.body = FileListBytes(files)}; };
  struct {
    const char* path;
    FakeAnswer answer;
    DownloadErrorCode code;
    ErrorOffer offer;
  } cases[] = {
      {"DlListInfo.json", {.status = 404}, DownloadErrorCode::NO_LIST_INFO, DownloadError::RETRY},
      {"DlListInfo.json", {.body = "{\"listver\""}, DownloadErrorCode::NO_LIST_INFO, DownloadError::RETRY},
      {"DlListInfo.json", {.body = "{\"listver\": \"v1\"}"}, DownloadErrorCode::NO_LIST_INFO, DownloadError::RETRY},
      {"DlListInfo.json",
       {.body = "{\"listver\": \"v1\", \"hash\": \"?\"}"},
       DownloadErrorCode::TOTAL_DIGEST,
       DownloadError::TITLE},
      {"v1/DlFileList.dat", {.fault = FakeAnswer::DROPPED}, DownloadErrorCode::NO_LIST_INFO, DownloadError::RETRY},
      {"v1/DlFileList.dat", {.body = list.substr(0, 300)}, DownloadErrorCode::LIST_NOT_READ, DownloadError::RETRY},
      {"v1/DlFileList.dat", listOf({{"a", "", 1}, {"a", "", 1}}), DownloadErrorCode::LIST_NOT_READ,
       DownloadError::RETRY},
      {"v1/DlFileList.dat", listOf({{"../a", "", 1}}), DownloadErrorCode::LIST_NOT_READ, DownloadError::RETRY},
      {"v1/DlFileList.dat", listOf({{"ui/../../a", "", 1}}), DownloadErrorCode::LIST_NOT_READ, DownloadError::RETRY},
      {"v1/DlFileList.dat", listOf({{"/tmp/a", "", 1}}), DownloadErrorCode::LIST_NOT_READ, DownloadError::RETRY},
      {"v1/ui/part7", {.status = 503}, DownloadErrorCode::SERVER_ACCESS, DownloadError::RETRY},
      {"v1/ui/part7",
       {.body = std::string(1007, 'h'), .fault = FakeAnswer::CUT_SHORT},
       DownloadErrorCode::SERVER_ACCESS,
       DownloadError::RETRY},
      {"v1/ui/part7", {.body = std::string(1006, 'h')}, DownloadErrorCode::FILE_SIZE, DownloadError::RETRY},
      {"v1/ui/part7", {.body = std::string(1007, 'x')}, DownloadErrorCode::FILE_DIGEST, DownloadError::RETRY},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(NameOf(c.code).str() + " " + c.path);
    std::filesystem::remove_all(folder);
    assets.Publish("v1");
    server.On(assets.root + c.path, c.answer);
    auto* manager = NewManager();
    ASSERT_FALSE(Download(*manager));
    EXPECT_EQ(manager->GetErrorInfo()->Code(), c.code);
    EXPECT_EQ(manager->GetErrorInfo()->networkError.offer, c.offer);
    EXPECT_FALSE(std::filesystem::exists(folder / "ui/part7") && c.code != DownloadErrorCode::TOTAL_DIGEST);

    assets.Publish("v1");
    server.calls.clear();
    manager->ClearError();
    EXPECT_TRUE(Download(*manager));
    bool hadFiles = c.code == DownloadErrorCode::TOTAL_DIGEST;
    EXPECT_LE(CallsFor("ui/"), hadFiles ? 0 : 20);
  }
}

TEST_F(DownloadTest, ADownloadThatBreaksOffGoesOnAfterARestart) {
  for (auto& [path, bytes] : assets.files)
    if (path > "ui/part15") server.On(assets.root + "v1/" + path, {.fault = FakeAnswer::SILENT});
  auto* manager = NewManager();
  manager->StartTask(BringInStep(manager).IgnoringResult());
  WaitUntil([&] { return manager->fetchedCount >= 6; });
  int recorded = manager->fetchedCount;
  manager->gameObject().Destroy();  // with all that is under way
  stage.Step();
  Worker::WaitForAll();
  std::ofstream(folder / "LocalList.dat", std::ios::app | std::ios::binary) << std::string("\0\x20ui", 4);  // torn

  assets.Publish("v1");
  server.calls.clear();
  ASSERT_TRUE(Download(*NewManager()));
  EXPECT_LE(CallsFor("ui/"), 20 - recorded);
  for (auto& [path, bytes] : assets.files) EXPECT_EQ(ReadWhole(folder / path), bytes);
}

TEST_F(DownloadTest, APartOfTheFilesLeavesTheOthersOnTheList) {
  ASSERT_TRUE(Download(*NewManager()));
  assets.files["movie"] = "film";
  assets.Publish("v2");
  auto* manager = NewManager(New<DownloadSettingMovieOnly>());
  ASSERT_TRUE(Finish(*manager, FetchLists(manager)));
  ASSERT_TRUE(manager->LoadDownloadList(true));
  manager->LoadLocalList();
  manager->SetDownloadList({manager->FindListedFile("movie")});
  EXPECT_TRUE(manager->ChooseFiles(false));
  EXPECT_EQ(manager->GetDownloadSize(), 4);
  EXPECT_TRUE(Finish(*manager, manager->Download()));
  EXPECT_EQ(Connection::state->assetBundleVersion, "v1");

  server.calls.clear();
  ASSERT_TRUE(Download(*NewManager()));
  EXPECT_EQ(CallsFor("v2/"), 1);  // the list alone

  // After a partial download a full one works: what is no longer published leaves the list, too.
  assets.files.erase("ui/part4");
  assets.Publish("v3");
  ASSERT_TRUE(Download(*manager));
  manager->LoadLocalList();
  EXPECT_EQ(manager->localFiles.Count(), 20);
}

TEST_F(DownloadTest, AfterAnErrorItGoesOnWhereItStopped) {
  server.On(assets.root + "v1/ui/part7", {.status = 503});
  auto* manager = NewManager();
  EXPECT_FALSE(Download(*manager));
  manager->ClearError();
  assets.Publish("v1");
  int here = manager->localFiles.Count(), calls = CallsFor("ui/");
  EXPECT_TRUE(Finish(*manager, TryAgain(manager)));
  EXPECT_EQ(CallsFor("ui/") - calls, 20 - here);
  EXPECT_EQ(ReadWhole(folder / "ui/part7"), assets.files["ui/part7"]);
}

TEST_F(DownloadTest, WhoIsCutOffLeavesNothingUnderWay) {
  server.On(assets.root + "v1/ui/part7", {.fault = FakeAnswer::SILENT});
  auto* manager = NewManager();
  StartedTask run = manager->StartTask(BringInStep(manager).IgnoringResult());
  WaitUntil([&] { return manager->fetchedCount > 0; });
  EXPECT_GT(WebRequestManager::state->runningDownloads, 0);
  run.Stop();
  EXPECT_EQ(WebRequestManager::state->runningDownloads, 0);
}

}  // namespace
}  // namespace velden
