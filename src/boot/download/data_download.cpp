#include "boot/download/data_download.h"

#include "basics/utility.h"
#include "boot/download/download_question_modal.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"
#include "storage/download/damaged_download_mark.h"
#include "storage/download/master_data_local_data.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(DataDownload, "DataDownloadController")

void DataDownload::Created() {
  auto make = [this](const char* name, Ref<DownloadSetting> setting) {
    auto* manager = gameObject().NewChild(name)->Add<DataDownloadManager>();
    manager->SetSetting(std::move(setting));
    return manager;
  };
  _assetDownload = make("ResourceDownloadManager", New<DownloadSettingAsset>());
  _tableDownload = make("MasterDownloadManager", New<DownloadSettingMaster>());
}

// ---- what is missing

TaskOf<DownloadPlan> DataDownload::Prepare(Ref<DownloadView> view, DownloadOptions options) {
  constexpr int SilentTries = 6;
  StayAwake awake;
  _background.Stop();
  _view = std::move(view);
  _options = std::move(options);
  _silentTriesLeft = SilentTries;
  _hasTimedOut = false;
  _reportedInBackground = 0;
  _mayBeDamaged = DamagedDownloadMark::Exists();
  while (!co_await RemoveOldData() || !co_await FetchLists())
    if (!co_await ReportAndAskForRetry()) co_return DownloadPlan::FAILED;

  DownloadPlan plan = co_await Decide(GetDownloadTotalSize());
  if (plan == DownloadPlan::ACCEPTED) co_return plan;
  if (plan == DownloadPlan::NOT_NECESSARY) {
    End();
  } else {
    _assetDownload->ClearFilesToFetch();
    _tableDownload->ClearFilesToFetch();
    _view->End();
  }
  co_return plan;
}

TaskOf<bool> DataDownload::RemoveOldData() {
  if (!BundleFiles::DeleteLegacyFiles()) co_return false;
  if (std::string bytes = LocalSaveManager::Load(MasterDataLocalData::FileName); !bytes.empty()) {
    try {  // it says which version of the app downloaded the master data
      auto local = Decode<MasterDataLocalData>(bytes);
      if (local && !local->AppVersion.IsNullOrEmpty()) co_return true;
    } catch (const std::exception& error) {
      Log::Debug(error.what());
    }
  }
  co_return co_await Worker::Run([folder = DownloadSettingMaster().SaveRootPath()] {
    try {
      Utility::DeleteContents(folder);
      return true;
    } catch (const std::exception&) {
      return false;
    }
  });
}

TaskOf<bool> DataDownload::FetchLists() {
  if (!co_await FetchListInfos()) co_return false;
  const Connection& connection = *Connection::state;
  _hasNewSet = false;
  co_return co_await FetchListIfNew(_assetDownload, connection.assetBundleHash) &&
      co_await FetchListIfNew(_tableDownload, connection.masterDataHash);
}

// Fetches both kinds at once. If one fails, this doesn't wait for the other, which may be stuck.
TaskOf<bool> DataDownload::FetchListInfos() {
  StartedTask assets = StartTask(_assetDownload->FetchListInfo().IgnoringResult());
  StartedTask tables = StartTask(_tableDownload->FetchListInfo().IgnoringResult());
  auto hasFailed = [this] { return _assetDownload->IsError() || _tableDownload->IsError(); };
  while (!hasFailed() && (!assets.IsOver() || !tables.IsOver())) co_await NextFrame();
  assets.Stop();
  tables.Stop();
  co_return !hasFailed();
}

TaskOf<bool> DataDownload::FetchListIfNew(Ptr<DataDownloadManager> manager, String storedHash) {
  bool isNew = manager->downloadListInfo->hash != storedHash;
  _hasNewSet |= isNew;
  if (!isNew && !_mayBeDamaged) co_return true;
  co_return co_await manager->FetchList() && co_await manager->PlanDownload(nullptr, _mayBeDamaged);
}

// ---- the player decides

TaskOf<DownloadPlan> DataDownload::Decide(std::uint64_t totalBytes) {
  if (!totalBytes) {
    if (!_options.isPreTutorial) {  // the tutorial keeps its own hashes
      co_await ConfirmSet(_assetDownload, Connection::state->assetBundleHash);
      co_await ConfirmSet(_tableDownload, Connection::state->masterDataHash);
    }
    co_return DownloadPlan::NOT_NECESSARY;
  }
  bool asksPlayer = _options.asksPlayer && _hasNewSet;  // damaged files are replaced unasked
  if (asksPlayer && !co_await AskPlayer(totalBytes)) co_return DownloadPlan::DENIED;
  std::uint64_t free = Utility::GetFreeDiskSpace();
  if (totalBytes <= free) co_return DownloadPlan::ACCEPTED;
  Log::Debug(Format("空き容量不足: DataSize={0} FreeSize={1}", totalBytes, free));
  co_await TellOfFullDisk(totalBytes);
  co_return DownloadPlan::NO_ROOM;
}

TaskOf<bool> DataDownload::AskPlayer(std::uint64_t totalBytes) {
  using Question = DownloadQuestionModal;
  SubScreen<Question> question(_options.isPreTutorial ? Question::PreTutorialPrefab : Question::PREFAB);
  question->Open(_options.title, _options.message, totalBytes);
  co_return co_await question.Result();
}

Task DataDownload::TellOfFullDisk(std::uint64_t totalBytes) {
  LoadingPause question;
  co_await TellAndWait(
      "空き容量不足",
      String(DownloadError::FullDisk) + "\n\nデータサイズ: " + DataDownloadUtility::SizeText(totalBytes),
      Se::SND_SYSTEM_CANCEL, {});
}

// The app may have been killed between the last file and the check of the set's hash. Without that check the hash is
// never stored, and the servers believe that this device has the old data.
Task DataDownload::ConfirmSet(Ptr<DataDownloadManager> manager, String storedHash) {
  if (manager->downloadListInfo->hash == storedHash) co_return;
  co_await manager->Download().IgnoringResult();
  manager->ClearError();  // the player goes on with the data that he has
}

// ---- the files

TaskOf<bool> DataDownload::Fetch() {
  StayAwake awake;
  if (!co_await Fetch(_assetDownload) || !co_await Fetch(_tableDownload)) co_return false;
  End();
  co_return true;
}

void DataDownload::FetchInBackground() {
  gameObject().KeepAcrossScenes();
  _view->Update(DownloadedPercent());  // shows that it has begun, even if no file is left to fetch
  _background = StartTask(FetchOrHideBanner());
}

// If it fails, its banner disappears. Whoever needs the data then fetches the rest.
Task DataDownload::FetchOrHideBanner() {
  if (!co_await Fetch()) _view = nullptr;
}

TaskOf<bool> DataDownload::Fetch(Ptr<DataDownloadManager> manager) {
  while (!co_await manager->Download([this] { _view->Update(DownloadedPercent()); })) {
    do
      if (!co_await ReportAndAskForRetry()) co_return false;
    while (!co_await manager->ChooseFilesAgain());
  }
  co_return true;
}

void DataDownload::End() {
  if (std::exchange(_mayBeDamaged, false)) {
    DamagedDownloadMark::Clear();
    AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, false);
  }
  _view->End();
}

// Handles a failure, of which the player may be told. False: the download ends here.
TaskOf<bool> DataDownload::ReportAndAskForRetry() {
  Ref<DownloadError> error;
  for (auto& manager : {_assetDownload, _tableDownload}) {
    if (!manager->IsError()) continue;
    manager->DeleteBadFiles();
    if (!error) error = manager->GetErrorInfo();
    manager->ClearError();
  }
  bool isRemovalError = !error;  // old data can't be removed
  if (isRemovalError) {
    error = New<DownloadError>(nullptr, DownloadErrorCode::OTHER, DownloadStage::OTHER, "ダウンロードエラー",
                               String("ゲームデータのダウンロードに失敗しました。\n\n") + DownloadError::RestartAdvice);
  }
  bool hadTimedOutBefore = std::exchange(_hasTimedOut, error->Code() == DownloadErrorCode::CONNECTION_TIMEOUT);
  bool mayTellPlayer = isRemovalError || _silentTriesLeft-- <= 0 || (hadTimedOutBefore && _hasTimedOut);
  auto& shown = error->networkError;
  // In the background the same failure may happen every few seconds, for hours.
  if (mayTellPlayer && (_background.IsOver() || std::exchange(_reportedInBackground, shown.code) != shown.code)) {
    String text = Format("[Code]{0} [Title]{1} [Message]{2}", shown.code, shown.name, shown.message);
    WebRequestManager::SendLogs({LogRequest::KpiClientFreeLog(FreeLogKind::ERROR_DOWNLOAD, text)});
  }
  co_return co_await _view->HandleError(error, mayTellPlayer);
}

// ---- how far it is

float DataDownload::DownloadedPercent() const {
  auto assets = _dlMode == DlMode::MASTER_ONLY ? nullptr : _assetDownload;
  float progress = DataDownloadUtility::ProgressOf(assets, _tableDownload).Percent();
  float before = _options.percentBefore;
  return static_cast<std::int32_t>(before) ? std::min(before + progress * (100 - before) / 100, 100.0f) : progress;
}

std::uint64_t DataDownload::GetDownloadTotalSize() const {
  std::uint64_t asset = _assetDownload->GetDownloadSize(), master = _tableDownload->GetDownloadSize();
  Log::Debug(Format("Asset:{0} Master:{1}", asset, master));
  return asset + master;
}

}  // namespace velden
