// The repair of the game's data, which the title's menu offers: everything except the account, the device's settings
// and what the player has begun is deleted and downloaded again.
#include "basics/define.h"
#include "boot/title/title_scene.h"
#include "frame/popups/questions.h"
#include "master/loading.h"
#include "net/connection.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/home/notification_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"
#include "storage/assets/resource_loading.h"
#include "storage/download/damaged_download_mark.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

void Report(FreeLogKind id, const String& text) {
  WebRequestManager::SendLogs({LogRequest::KpiClientFreeLog(id, text)});
}

// Forgets the downloads' hashes first: if a file can't be deleted, the next login still checks every file.
void DeleteData() {
  Connection::state->assetBundleHash = Connection::state->masterDataHash = "";
  DamagedDownloadMark::Set();
  NotificationManager::Instance()->WithdrawAll();  // the next login schedules them anew
  LocalSaveManager::DeleteMarks();
  LocalSaveManager::ForgetDownloads();
  BundleFiles::DeleteDownloads();
  TableFolders::DeleteDownloadedTables();
  ResourceLoading::SwitchSource(ContentSource::SHIPPED);
}

}  // namespace

Task TitleScene::RepairData() {
  try {
    DeleteData();
  } catch (const std::exception& error) {
    Log::Error(error.what());
    co_return TellOfFailedRepair();
  }
  Report(FreeLogKind::WORK_RESTORATION, "[Message]DL data deleted");

  AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, false);
  bool isRepaired = co_await DownloadAll();
  PlayMusic();
  if (isRepaired)
    co_await TellAndWait("再ダウンロード完了", "ゲームデータの再ダウンロードが完了しました。", Se::SND_SYSTEM_DECIDE,
                         {.openSe = Se::SND_SYSTEM_WINDOW_OPEN, .additionalSe = Se::SND_SYSTEM_MONEY});
}

void TitleScene::TellOfFailedRepair() {
  Tell("ゲームデータ再ダウンロードエラー",
       String("ゲームデータの再ダウンロードに失敗しました。\n\n") + DownloadError::RestartAdvice,
       {.okText = "閉じる", .yesSe = Popup::SILENT, .isError = true});
  Report(FreeLogKind::ERROR_DOWNLOAD,
         "[Code]ReDownload Delete [Title] ダウンロードエラー[Message] "
         "ゲームデータの再ダウンロードに失敗しました。");
}

}  // namespace velden
