#include "boot/movie/movie_scene.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "api/tutorial/tutorial_calls.h"
#include "boot/download/data_download.h"
#include "boot/movie/movie_player.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/shipped.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "engine/video/video_player.h"
#include "frame/platform/eco_performance_manager.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/testing/published_set.h"

namespace velden {
namespace {

Task DownloadBehind(Ptr<DataDownload> download) {
  co_await download->Prepare(New<DownloadBanner>("ダウンロード中"), {.asksPlayer = false, .isPreTutorial = true})
      .IgnoringResult();
  download->FetchInBackground();
}

class MovieSceneTest : public testing::Test {
 protected:
  MovieSceneTest() {
    auto& state = *VeldenManager::state;
    Connection::state->downloadHost = server.Url().substr(0, server.Url().size() - 1);
    Connection::state->apiHost = server.Url();
    state.tutorialStep = 1100;
    server.On("tutorial/step", {.body = Encode(New<OutputTutorialStep>(OutputTutorialStep{1200}))});
    std::vector<std::string> problems;
    assets.files["movie"] = WriteBundle(Shipped::ReadSources("movie", "", problems));
    std::string manifest = R"({"movie": {"hash": "", "dependencies": []}})";
    assets.files["Android"] = WriteBundle({{"AssetBundleManifest", "manifest", "Android", manifest}});
    assets.files["Android.manifest"] = manifest;
    for (int i = 0; i < 30; ++i) assets.files["ui/part" + std::to_string(i)] = std::string(300, 'a');
    assets.Publish("a1");
    tables.Publish("m1");
    Templates::ProvideScenes(stage.world);
  }
  ~MovieSceneTest() override { AssetBundleManager::readsContent = true; }
  void Enter() {
    stage.world.LoadScene("MovieDataLoad");
    stage.Step(2);
  }
  void WaitUntil(const Func<bool>& condition) {
    stage.WaitUntil(
        [&] {
          Worker::WaitForAll();
          return condition();
        },
        40);
  }
  void WaitFor(const char* shown) {
    WaitUntil([&] { return stage.IsShown(shown); });
    stage.Wait(1);
  }
  void SeeBrokenMovie() {  // until he is told that all data is here
    assets.files["movie"] = WriteBundle({{"opmovie", "ogv", "movie", "OggS, and no more"}});
    assets.Publish("a1");
    server.On("Asset/Android/a1/ui/part9", {.fault = FakeAnswer::SILENT});
    Enter();
    WaitFor("ムービーダウンロード");
    stage.Tap("ダウンロード");
    WaitFor("ゲームデータダウンロード");
    AssetBundleManager::readsContent = false;  // the movie is read from the downloaded files
    stage.Tap("ダウンロード");
    WaitUntil([&] { return stage.world.FindAll<MoviePlayer>(/*inactiveToo=*/true).front()->TimesEnded > 0; });
    AssetBundleManager::readsContent = true;
    stage.ExpectLog(LogKind::ERROR, "this is no Ogg Theora");
    assets.Publish("a1");
    WaitFor("ゲームデータのダウンロードが完了しました。");
  }
  bool HasCalled(const char* path) const {
    return std::ranges::any_of(server.calls, [&](auto& call) { return call.path == path; });
  }

  Stage stage;
  TemporaryHome home;
  FakeServer server;
  PublishedSet assets{server, "Asset/Android/"}, tables{server, "Master/"};
};

TEST_F(MovieSceneTest, TheMovieComesFirstAndPlaysWhileTheRestIsFetched) {
  auto eco = EcoPerformanceManager::Instance();
  eco->gameObject().KeepAcrossScenes();
  eco->LoadSettings();
  server.On("Asset/Android/a1/ui/part9", {.fault = FakeAnswer::SILENT});
  Enter();
  WaitFor("ムービーダウンロード");
  EXPECT_EQ(stage.world.targetFrameRate, 60) << "while files come";
  stage.Look("movie_question");
  stage.Tap("ダウンロード");
  WaitFor("ゲームデータダウンロード");
  stage.Look("movie_data_question");
  EXPECT_TRUE(std::filesystem::exists(home.folder() / "data/DL_Asset/movie"));
  EXPECT_FALSE(HasCalled("Asset/Android/a1/ui/part1"));
  stage.Tap("ダウンロード");
  auto& player = *stage.world.FindAll<VideoPlayer>(/*inactiveToo=*/true).front();
  WaitUntil([&] { return player.IsPlaying(); });
  EXPECT_EQ(stage.world.targetFrameRate, 30) << "the player's own";
  EXPECT_EQ(std::ranges::count(server.calls, "Asset/Android/a1/movie", &FakeCall::path), 1);

  // If it is skipped before the download ends, it starts over, and counts as seen.
  WaitUntil([&] { return player.Time() > 7; });
  stage.Look("movie");
  stage.Tap("スキップ");
  stage.Wait(1);
  stage.Tap("PopupYesNo/_button1");
  stage.Wait(1);
  EXPECT_TRUE(player.IsPlaying());
  EXPECT_LT(player.Time(), 2);
  assets.Publish("a1");
  WaitFor("ゲームデータのダウンロードが完了しました。");
  stage.Look("after_film");
  VeldenManager::state->roster->selectedPartyNo = 4;
  stage.Tap("OK");
  WaitUntil([&] { return stage.world.activeScene().name == "NameInput" || HasCalled("tutorial/step"); });
  EXPECT_EQ(UserLocalData::Load()->PartySetNo, 1);
}

TEST_F(MovieSceneTest, ABrokenMovieCountsAsSeen) {
  SeeBrokenMovie();
  stage.Tap("OK");
  WaitUntil([&] { return HasCalled("tutorial/step"); });
}

TEST_F(MovieSceneTest, AfterTheFilmAFailedReportCanBeSentAgain) {
  server.On("tutorial/step",
            {.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})"});
  SeeBrokenMovie();
  stage.Tap("OK");
  WaitFor("エラー");
  stage.Tap("OK");
  WaitFor("リトライ");
  server.calls.clear();
  stage.Tap("リトライ");
  WaitUntil([&] { return HasCalled("tutorial/step"); });
}

TEST_F(MovieSceneTest, ABackgroundDownloadIsTakenOver) {
  server.On("Asset/Android/a1/ui/part9", {.fault = FakeAnswer::SILENT});
  auto* background = stage.world.Create<DataDownload>("DataDownloadController");
  background->StartTask(DownloadBehind(background));
  WaitUntil([&] { return background->DownloadedPercent() > 90; });
  server.calls.clear();
  server.On("Asset/Android/DlListInfo.json", {.status = 503});
  Enter();
  WaitFor("リトライ");
  assets.Publish("a1");
  stage.Tap("リトライ");
  WaitFor("次へ▶");  // without another question, and without fetching anything twice
  EXPECT_FALSE(HasCalled("Asset/Android/a1/ui/part1"));
  EXPECT_TRUE(HasCalled("Asset/Android/a1/ui/part9"));
  EXPECT_EQ(stage.world.FindAll<DataDownload>().size(), 1);
  stage.Tap("次へ▶");
  WaitUntil([&] { return HasCalled("tutorial/step"); });
}

}  // namespace
}  // namespace velden
