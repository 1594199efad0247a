// From the icon through the title, and what may go wrong on the way.
#include <gmock/gmock.h>

#include <set>

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "basics/define.h"
#include "client/testing/road.h"
#include "engine/app/finder.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/audio_system.h"
#include "engine/platform/platform.h"
#include "engine/testing/listening.h"
#include "frame/input/input_locks.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/platform/eco_save_data.h"
#include "frame/popups/loading_holds.h"
#include "frame/resources/message.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/character/riding.h"
#include "net/connection.h"
#include "sound/audio.h"
#include "state/home/notification_manager.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using testing::IsSupersetOf;

constexpr const char* TouchToStart = "画面をタッチしてスタート";

class TitleRoad : public Road {
 protected:
  void StartAsOldPlayer() { StartAs(SeasonedPlayer, Device::ACCOUNT_ONLY); }
  std::set<std::string> DownloadedFiles() const {
    std::set<std::string> files;
    for (const FakeCall& call : app->server.calls)
      if (call.path.starts_with("dl/") && call.path.find("/Dl") == call.path.npos) files.insert(call.path);
    return files;
  }
  void CloseNews() {
    Touch("閉じる");
    ExpectToArrive(ContentSource::DOWNLOADED);
  }
  // Checks what "Loading" relies on, however the player got there. `root` is where assets are read from.
  void ExpectToArrive(ContentSource root) {
    WaitForScene("Loading");
    app->stage.Step(2);
    EXPECT_EQ(VeldenManager::state->userId, LoadAccount()->UserId);
    EXPECT_EQ(AssetBundleManager::state->source, root);
    EXPECT_FALSE(AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND));
    EXPECT_NE(Message::Get(MessageSheet::COMMON, "NOTHING"), "");
    EXPECT_TRUE(EcoPerformanceManager::Instance()->IsDeviceMeasured());
    EXPECT_TRUE(LoadingIndicators::IsTipsLoadingShown());
    EXPECT_FALSE(TouchCover::IsUp());
    EXPECT_GT(std::ranges::count(Platform::Current().analytics.events, "velden_login", &AnalyticsEvent::name), 0);
    EXPECT_GT(CountCalls("api/quest/progress"), 0);
    EXPECT_GT(CountCalls("api/raid/progress"), 0);
  }
  std::string LastHeader(const char* path, const char* header) const {
    auto& calls = app->server.calls;
    auto last = std::find_if(calls.rbegin(), calls.rend(), [&](const FakeCall& call) { return call.path == path; });
    return last == calls.rend() ? "(no call)" : last->Header(header);
  }
};

TEST_F(TitleRoad, ItsMusicIsHeardAndLoops) {
  auto music = [&]() -> AudioSource* {
    for (auto& source : app->stage.world.FindAll<AudioSource>())
      if (source->IsPlaying() && source->clip->name == "title") return &*source;
    return nullptr;
  };
  StartAs(SeasonedPlayer);
  WaitFor(TouchToStart);
  app->stage.Wait(1);
  ASSERT_TRUE(music());
  app->stage.Wait(music()->clip->Length());
  ASSERT_TRUE(music());
  AudioSystem::OpenLoopback();
  EXPECT_GT(Listen(1).Level(), 0.01);
}

TEST_F(TitleRoad, LeadsANewPlayerIntoTheGameWhileItsDataComes) {
  Start();
  WaitForScene("Startup");
  app->stage.Wait(1);
  Look("startup");
  WaitFor(TouchToStart);
  Look("title");
  Touch(TouchToStart);
  WaitFor("同意しない");
  Look("title_terms");
  Touch("同意しない");
  Touch(TouchToStart);
  EXPECT_FALSE(LoadAccount());
  Touch("同意する");
  WaitFor("ダウンロード");
  Look("download_ask_tutorial");
  Touch("ダウンロード");
  ExpectToArrive(ContentSource::SHIPPED);
  Look("loading");
  EXPECT_EQ(std::filesystem::status(Platform::Current().paths.persistent.str() + "/account.dat").permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  WaitUntil([] { return Connection::state->masterDataHash.Length() == 32; });  // the download went on

  Start();
  Touch(TouchToStart);
  ExpectToArrive(ContentSource::SHIPPED);
  EXPECT_EQ(LastHeader("api/raid/progress", "Asset-Hash"), "TUTORIAL");
  EXPECT_EQ(LastHeader("api/raid/progress", "Master-Hash"), "TUTORIAL");
  EXPECT_EQ(CountCalls("api/user/register"), 0);
  EXPECT_TRUE(DownloadedFiles().empty());
  EXPECT_TRUE(IsMusicPlaying("title"));
  WaitForScene("ScenarioQuest");
  app->stage.Step(2);
  EXPECT_FALSE(IsMusicPlaying("title")) << "the story has its own";
}

TEST_F(TitleRoad, LetsAnOldPlayerDownloadOnceAndReadTheNewsOnceADay) {
  StartAsOldPlayer();
  Touch(TouchToStart);
  WaitFor("ダウンロード");
  Look("download_ask");
  Touch("ダウンロード");
  WaitFor("今日はもう表示しない");
  Look("title_news");
  EXPECT_EQ(CountCalls("api/title/banner"), 0);
  Touch("今日はもう表示しない");
  CloseNews();

  Start();
  WaitFor("TitleBanner");
  Look("title_with_banner");
  Touch("TitleBanner");
  Touch("はい");
  WaitUntil([] { return !Platform::Current().openedUrls.empty(); });
  Touch(TouchToStart);
  ExpectToArrive(ContentSource::DOWNLOADED);
  EXPECT_EQ(LastHeader("api/raid/progress", "Master-Hash").size(), 32u);
  EXPECT_EQ(CountCalls("dl/"), 2);  // only whether there is anything new
}

TEST_F(TitleRoad, DownloadsAllThatARiderNeedsToRideHisTavrin) {
  StartAsOldPlayer();
  Touch(TouchToStart);
  Touch("ダウンロード");
  CloseNews();
  WaitForScene("Home");
  std::size_t errors = app->stage.Logged(LogKind::ERROR).size();
  auto built = [this](const Ref<ModelHandle>& handle) {
    WaitUntil([&] { return handle->IsCompleted(); });
    return handle->Model();
  };
  for (const auto& category : MasterTavrinCategory::Instance().Records())
    for (auto role : {MONSTER_TYPE::TAVRIN, MONSTER_TYPE::ENEMY})
      built(MonsterModelFactory::CreateModel({category.ResourceId, role}))->Destroy();

  auto tavrin = built(MonsterModelFactory::CreateModel({"0001"}));
  for (const auto& row : MasterRider::Instance().Records()) {
    using enum RiderModelKind;
    auto rider = built(RiderModelFactory::CreateModel({MasterRider::Instance().Get(row.Id), BATTLE_STAGED}));
    rider->Get<RiderMounting>()->Ride(tavrin, true, RiderMotionPlayer::RIDER_MOTION_ID::RIDE_WAIT);
    WaitUntil([&] { return rider->parent() != nullptr; });
    app->stage.Wait(0.5);
    EXPECT_LT((rider->FindDeep("_j000")->transform.WorldPosition() - rider->transform.WorldPosition()).Length(), 0.2);
    EXPECT_GT(rider->FindDeep("_j100")->ChildCount(), 0) << "his weapon";
    rider->Destroy();
  }
  EXPECT_THAT(app->stage.Logged(LogKind::ERROR), testing::SizeIs(errors));
}

TEST_F(TitleRoad, KeepsAnOldPlayerWhoDeclinesTheDownloadAtTheTitle) {
  StartAsOldPlayer();
  Touch(TouchToStart);
  Touch("キャンセル");
  app->stage.Wait(20);
  EXPECT_EQ(app->stage.world.activeScene().name, "Title");
  EXPECT_EQ(CountCalls("api/quest/progress"), 0);
  EXPECT_TRUE(DownloadedFiles().empty());
  Touch(TouchToStart);
  WaitFor("ダウンロード");
}

TEST_F(TitleRoad, TakesNoPageOfAHotspotForAnAnswerAboutTheTerms) {
  for (const char* path : {"api/user/terms_of_service_check", "api/user/terms_of_service_update"}) {
    StartAsOldPlayer();
    app->server.game.player.hasAgreed = false;
    app->server.On(path, {.body = "<html>Wi-Fi: please log in</html>"});
    Touch(TouchToStart);
    if (String(path).EndsWith("update")) Touch("同意する");
    WaitFor("予期せぬエラー");
    Touch("タイトル");
    WaitForScene("MaintenanceCheck");
    WaitFor(TouchToStart);
  }
}

TEST_F(TitleRoad, ShowsHowFarADownloadHasCome) {
  auto stallDownload = [this] {
    app->server.OnOthers([this](const FakeCall& call) {
      bool isStalled = call.path.starts_with("dl/") && DownloadedFiles().size() > 40;
      return isStalled ? FakeAnswer{.fault = FakeAnswer::SILENT} : app->server.Answer(call);
    });
    Touch("ダウンロード");
    WaitUntil([this] { return DownloadedFiles().size() > 40; });
  };
  Start();
  Touch(TouchToStart);
  Touch("同意する");
  stallDownload();
  WaitForScene("Loading");
  Look("download_in_background");
  EXPECT_TRUE(app->stage.IsShown("ダウンロード中"));

  Stop();
  StartAsOldPlayer();
  Touch(TouchToStart);
  stallDownload();
  Look("download_gauge");
  EXPECT_NE(app->stage.TextOf("ProgressText"), "0.0%");
}

TEST_F(TitleRoad, GoesOnWithADownloadThatBrokeOff) {
  StartAsOldPlayer();
  Touch(TouchToStart);
  Touch("ダウンロード");
  WaitUntil([&] { return DownloadedFiles().size() > 50; });
  std::set<std::string> first = DownloadedFiles(), twice;

  Start();
  Touch(TouchToStart);
  Touch("ダウンロード");
  WaitFor("閉じる");
  std::ranges::set_intersection(first, DownloadedFiles(), std::inserter(twice, twice.end()));
  EXPECT_LE(twice.size(), 16u);  // those that were being downloaded
  EXPECT_GT(DownloadedFiles().size(), 20u);
  CloseNews();
}

TEST_F(TitleRoad, AsksForChangedTermsUntilTheyAreAgreedTo) {
  StartAsOldPlayer();
  app->server.game.player.hasAgreed = false;
  Touch(TouchToStart);
  WaitFor("利用規約の一部変更");
  Look("title_changed_terms");
  Touch("同意しない");
  Touch(TouchToStart);
  WaitFor("利用規約の一部変更");
  Touch("同意する");
  Touch("ダウンロード");
  WaitFor("閉じる");
  EXPECT_TRUE(app->server.game.player.hasAgreed);
  EXPECT_EQ(CountCalls("api/kpi/update_rules_step"), 3);  // shown twice, agreed to once
  CloseNews();
}

TEST_F(TitleRoad, WaitsForTheEndOfAMaintenance) {
  Start();
  app->server.On("api/system/maintenance_check", {.fault = FakeAnswer::SILENT});
  WaitForScene("MaintenanceCheck");
  Look("maintenance_check");

  Start();
  app->server.game.isUnderMaintenance = true;
  WaitFor("公式SNS");
  WaitFor("Page/content");
  Look("maintenance");
  app->stage.Wait(30);
  EXPECT_FALSE(IsTouchable("閉じる"));
  app->server.On("api/system/maintenance_check", {.status = 400, .body = R"({"code": 999})"});
  app->stage.Wait(20);
  EXPECT_FALSE(IsTouchable("閉じる"));
  app->server.On("api/system/maintenance_check", [this](const FakeCall& call) { return app->server.Answer(call); });
  app->server.game.isUnderMaintenance = false;
  Touch("閉じる");
  WaitFor(TouchToStart);

  Start();
  app->server.On("api/system/maintenance_check", {.status = 400, .body = R"({"code": 9999})"});
  WaitFor("Page/content");
  Look("maintenance_final_notice");
  Touch("閉じる");
  WaitUntil([] { return Platform::Current().hasQuit; });
}

TEST_F(TitleRoad, TriesEachCallAgainThatFails) {
  StartAsOldPlayer();
  std::set<std::string> failed;
  app->server.OnOthers([&](const FakeCall& call) {
    bool isFile = call.path.starts_with("dl/") || call.path.starts_with("web/") || call.path.starts_with("api/kpi/");
    if (!isFile && failed.insert(call.path).second) return FakeAnswer{.fault = FakeAnswer::DROPPED};
    return app->server.Answer(call);
  });
  for (const char* target : {TouchToStart, "ダウンロード", "閉じる"}) {
    for (;; Touch("リトライ")) {
      WaitUntil([&] { return IsTouchable("リトライ") || IsTouchable(target); });
      if (!IsTouchable("リトライ")) break;
    }
    Touch(target);
  }
  WaitForScene("Loading");
  EXPECT_THAT(failed, IsSupersetOf({"DLData/Production/30/Endpoint_0_android.json", "api/system/maintenance_check",
                                    "api/user/login", "api/user/terms_of_service_check", "api/quest/progress",
                                    "api/raid/progress"}));
}

TEST_F(TitleRoad, LeadsBackToTheTitleWhereTheServerRefuses) {
  Start();
  std::set<std::string> refused;
  app->server.OnOthers([&](const FakeCall& call) {
    bool isMeant =
        call.path == "api/user/register" || call.path == "api/user/login" || call.path == "api/raid/progress";
    if (!isMeant || !refused.insert(call.path).second) return app->server.Answer(call);
    return FakeAnswer{.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "だめ", "action": 4})"};
  });
  Touch(TouchToStart);
  Touch("同意する");
  auto returnToTitle = [this] {
    WaitFor("タイトル");
    Look("title_error");
    Touch("タイトル");
    WaitForScene("MaintenanceCheck");
  };
  returnToTitle();  // not registered: the terms are shown again
  Touch(TouchToStart);
  Touch("同意する");
  returnToTitle();  // registered, but not logged in
  Touch(TouchToStart);
  Touch("あとで");
  VeldenManager::state->shops->shopList.Add({});
  returnToTitle();
  Touch(TouchToStart);
  EXPECT_EQ(VeldenManager::state->shops->shopList.Count(), 0);  // the title forgets the player's state
  Touch("あとで");
  ExpectToArrive(ContentSource::SHIPPED);
}

TEST_F(TitleRoad, RepairsTheGamesDataFromTheMenu) {
  StartAsOldPlayer();
  WaitFor("メニュー");
  SaveLocal(OptionLocalData{.VolumeBGM = -7, .IsMuteSE = true});
  VeldenManager::state->roster->selectedPartyNo = 3;
  UserLocalData::Save(New<UserLocalData>(UserLocalData{.SpeedType = 2, .SkipsDemos = true, .AutoType = 1}));
  EcoPerformanceManager::Instance()->SetFrameRate(EcoPerformanceManager::FrameRateQuality::HIGH);
  EcoPerformanceManager::Instance()->Save();
  NoticeSwitches notices{.stamina = false, .observation = true, .remote = true, .others = true};
  NotificationManager::Instance()->SetSwitches(notices);
  Touch("メニュー");
  WaitFor("お問い合わせ");
  Look("title_menu");
  Touch("_dataMigrateButton");
  Look("title_data_transfer");
  Touch("DataMigrateModal/_closeButton");
  Touch("お問い合わせ");
  WaitUntil([] { return !Platform::Current().openedUrls.empty(); });
  Touch("_redownloadButton");
  Look("title_redownload");
  Touch("キャンセル");
  Touch("_redownloadButton");
  Touch("OK");
  Touch("ダウンロード");
  WaitUntil([this] {
    bool isDone = !FindShown(app->stage.world, "再ダウンロード完了").empty();
    EXPECT_FALSE(!isDone && IsTouchable("メニュー")) << "the title waits for the download";
    return isDone;
  });
  WaitFor("ゲームデータの再ダウンロードが完了しました。");
  Touch("OK");
  EXPECT_TRUE(IsMusicPlaying("title")) << "again, after the download's music";
  EXPECT_TRUE(LoadAccount());
  EXPECT_TRUE(LoadLocal<OptionLocalData>()->IsMuteSE) << "what is set belongs to the device";
  EXPECT_EQ(Audio::GetAudioManager()->GetVolume(AudioMixerManager::VOLUME_TYPE_BGM), -7);
  auto battles = UserLocalData::Load();
  EXPECT_TRUE(battles->PartySetNo == 3 && battles->SpeedType == 2 && battles->SkipsDemos && battles->AutoType == 1);
  EcoSaveData performance;
  EXPECT_TRUE(performance.Load());
  EXPECT_EQ(performance.GetValue(EcoSaveData::SaveDataType::FRAME_RATE), 3);
  auto kept = LoadLocal<NotificationLocalData>();
  EXPECT_TRUE(!kept->_enableStaminaPush && kept->_enableObservationPush);
  std::size_t files = DownloadedFiles().size();
  EXPECT_GT(files, 100u);
  Touch(TouchToStart);
  CloseNews();
  EXPECT_EQ(DownloadedFiles().size(), files);
}

}  // namespace
}  // namespace velden
