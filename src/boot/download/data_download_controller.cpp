#include "boot/download/data_download_controller.h"

#include "basics/utility.h"
#include "boot/download/download_modal_controller.h"
#include "engine/platform/worker.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "net/codec/codec.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_data_utility.h"
#include "storage/download/download_doubt.h"
#include "storage/download/master_data_local_data.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(DataDownloadController)

using PHASE = DataDownloadController::DOWNLOAD_PHASE;

static PHASE WaitAfter(PHASE phase) { return static_cast<PHASE>(static_cast<std::int32_t>(phase) + 1); }

void DataDownloadController::Created() {
  auto make = [](const char* name, Ref<IDataDownloadSetting> setting) {
    auto* manager = World::Current().Create<DataDownloadManager>(name);
    manager->SetSetting(std::move(setting));
    return manager;
  };
  _dlAssetManager = make("ResourceDownloadManager", New<DownloadSettingAsset>());
  _dlMasterManager = make("MasterDownloadManager", New<DownloadSettingMaster>());
}

void DataDownloadController::Init(Ref<DataDownloadPlugin> plugin, bool isPreTutorial) {
  Notify(DataDownloadPlugin::EventType::DESTROY_IMMEDIATE);  // to the one before
  _plugin = std::move(plugin);
  _isPreTutorial = isPreTutorial;
  _awake.emplace();
  isError = false;
  Notify(DataDownloadPlugin::EventType::INIT);
  _phaseStatus = PHASE::INIT;
}

// ---- phase by phase

auto DataDownloadController::AssetSide() const -> Side {
  return {_dlAssetManager,
          PHASE::GET_ASSET_DOWNLOAD_LIST_INFO,
          PHASE::GET_ASSET_DOWNLOAD_LIST,
          PHASE::LOAD_ASSET_DOWNLOAD_LIST,
          PHASE::GET_MASTER_DOWNLOAD_LIST_INFO,
          PHASE::START_ASSET_DOWNLOAD};
}
auto DataDownloadController::MasterSide() const -> Side {
  return {_dlMasterManager,
          PHASE::GET_MASTER_DOWNLOAD_LIST_INFO,
          PHASE::GET_MASTER_DOWNLOAD_LIST,
          PHASE::LOAD_MASTER_DOWNLOAD_LIST,
          PHASE::DOWNLOAD_SIZE_CHECK,
          PHASE::START_MASTER_DOWNLOAD};
}

void DataDownloadController::Update() {
  _progressInfo = DataDownloadUtility::GetProgressInfo(_dlMode == DlMode::MASTER_ONLY ? nullptr : _dlAssetManager,
                                                       _dlMasterManager);
  DataDownloadContextParam context = Context();
  if (_work.IsOver()) Act();
  if (_plugin) _plugin->Update(context);
}

void DataDownloadController::Act() {
  switch (_phaseStatus) {
    case PHASE::INIT:
      _work = StartTask(RemoveOldData());
      return;
    case PHASE::GET_ASSET_DOWNLOAD_LIST_INFO:
      GetListInfo(AssetSide(), VeldenManager::state->AssetBundleHash);
      return AskForMasterInfoBeside();
    case PHASE::GET_MASTER_DOWNLOAD_LIST_INFO:
      return GetMasterListInfo();
    case PHASE::GET_ASSET_DOWNLOAD_LIST:
      return GetList(AssetSide());
    case PHASE::GET_MASTER_DOWNLOAD_LIST:
      return GetList(MasterSide());
    case PHASE::WAIT_ASSET_DOWNLOAD_LIST_INFO:
    case PHASE::WAIT_ASSET_DOWNLOAD_LIST: {
      HasFailed(AssetSide(), PHASE::GET_ASSET_DOWNLOAD_LIST_INFO);
      return;
    }
    case PHASE::WAIT_MASTER_DOWNLOAD_LIST_INFO:
    case PHASE::WAIT_MASTER_DOWNLOAD_LIST: {
      HasFailed(MasterSide(), PHASE::GET_MASTER_DOWNLOAD_LIST_INFO);
      return;
    }
    case PHASE::LOAD_ASSET_DOWNLOAD_LIST:
      return LoadList(AssetSide());
    case PHASE::LOAD_MASTER_DOWNLOAD_LIST:
      return LoadList(MasterSide());
    case PHASE::DOWNLOAD_SIZE_CHECK:
      return DlSizeCheck();
    case PHASE::START_ASSET_DOWNLOAD:
      _dlAssetManager->StartDownload();
      _phaseStatus = PHASE::WAIT_ASSET_DOWNLOAD;
      return Report(CallbackType::DOWNLOAD_START);
    case PHASE::WAIT_ASSET_DOWNLOAD:
      if (!HasFailed(AssetSide(), PHASE::START_ASSET_DOWNLOAD) && _dlAssetManager->IsFinished()) {
        bool isAll = _dlMasterManager->IsFinished() && !_dlMasterManager->downloadList.Count();
        _phaseStatus = isAll ? PHASE::INIT_RESOURCE_MANAGER : PHASE::START_MASTER_DOWNLOAD;
      }
      return;
    case PHASE::START_MASTER_DOWNLOAD:
      _dlMasterManager->StartDownload();
      _phaseStatus = PHASE::WAIT_MASTER_DOWNLOAD;
      return;
    case PHASE::WAIT_MASTER_DOWNLOAD:
      if (!HasFailed(MasterSide(), PHASE::START_MASTER_DOWNLOAD) && _dlMasterManager->IsFinished())
        _phaseStatus = PHASE::INIT_RESOURCE_MANAGER;
      return;
    case PHASE::INIT_RESOURCE_MANAGER:
      if (std::exchange(_isInDoubt, false)) {
        DownloadDoubt::Clear();
        AssetBundleManager::SetFlag(AssetBundleManager::SaveDataType::LOAD_WARNING, false);
      }
      Notify(DataDownloadPlugin::EventType::DESTROY);
      _phaseStatus = PHASE::FINISH;
      return;
    case PHASE::FINISH:
      _awake.reset();
      return;
    case PHASE::SHOW_ERROR:
      return HandleError();
    default:
      return;
  }
}

Task DataDownloadController::RemoveOldData() {
  bool isRemoved = ResourceDataUtility::DeleteLegacyFile();
  bool isKnown = false;  // by which version of the app the master data came
  if (std::string bytes = LocalSaveManager::Load(MasterDataLocalData::FileName); !bytes.empty()) {
    try {
      auto local = Decode<MasterDataLocalData>(bytes);
      isKnown = local && !local->AppVersion.IsNullOrEmpty();
    } catch (const std::exception& error) {
      Log::Debug(error.what());
    }
  }
  if (!isKnown)
    isRemoved &= co_await Worker::Run([folder = DownloadSettingMaster().SaveRootPath()] {
      try {
        Utility::DeleteDirectory(folder);
        return true;
      } catch (const std::exception&) {
        return false;
      }
    });
  if (!isRemoved) co_return ShowError(PHASE::INIT);
  muteRetryCnt = 5;
  _standsStill = false;
  _isInDoubt = DownloadDoubt::Exists();
  _hasNews = false;
  EndAskingBeside();
  _phaseStatus = PHASE::GET_ASSET_DOWNLOAD_LIST_INFO;
}

void DataDownloadController::GetListInfo(const Side& side, const String& storedHash) {
  _phaseStatus = WaitAfter(side.getInfo);
  side.manager->GetDownloadListInfo(
      this, [this, side, storedHash](const Ref<DLListInfo>& info) { TakeListInfo(side, storedHash, *info); });
}

void DataDownloadController::TakeListInfo(const Side& side, const String& storedHash, const DLListInfo& info) {
  _hasNews |= info.hash != storedHash;
  _phaseStatus = info.hash == storedHash && !_isInDoubt ? side.next : side.getList;
}

void DataDownloadController::AskForMasterInfoBeside() {
  if (std::exchange(_isMasterInfoAsked, true)) return;
  _askingBeside =
      _dlMasterManager->GetDownloadListInfo(this, [this](const Ref<DLListInfo>& info) { _masterInfo = info; });
}

// Nothing of a failed try goes on into the next: a call that stands still would hold up whoever waits beside it.
void DataDownloadController::EndAskingBeside() {
  _askingBeside.Stop();
  _isMasterInfoAsked = false;
  _masterInfo = nullptr;
}

void DataDownloadController::GetMasterListInfo() {
  const String& storedHash = VeldenManager::state->MasterDataHash;
  if (HasFailed(MasterSide(), PHASE::GET_MASTER_DOWNLOAD_LIST_INFO)) return;
  if (_isMasterInfoAsked && !_masterInfo) return;  // it is on its way
  _isMasterInfoAsked = false;
  if (auto info = std::exchange(_masterInfo, nullptr)) return TakeListInfo(MasterSide(), storedHash, *info);
  GetListInfo(MasterSide(), storedHash);
}

void DataDownloadController::GetList(const Side& side) {
  _phaseStatus = WaitAfter(side.getList);
  side.manager->GetDownloadList(this, [this, side] { _phaseStatus = side.loadList; });
}

void DataDownloadController::LoadList(const Side& side) {
  auto goOn = [this, side](bool isLoaded) {
    if (!isLoaded) return ShowError(side.getList);
    _phaseStatus = side.next;
  };
  _work = StartTask(side.manager->LoadLists(goOn, /*onlyThese=*/nullptr, /*checkCRC=*/_isInDoubt));
}

bool DataDownloadController::HasFailed(const Side& side, PHASE retryPhase) {
  if (side.manager->IsError()) ShowError(retryPhase);
  return side.manager->IsError();
}

// ---- the player decides

void DataDownloadController::DlSizeCheck() {
  std::uint64_t total = GetDownloadTotalSize();
  if (!total) {
    _phaseStatus = PHASE::INIT_RESOURCE_MANAGER;
    if (!_isPreTutorial) _work = StartTask(ProveSets());  // the tutorial keeps its own hashes
    return Report(CallbackType::DOWNLOAD_NOT_NECESSARY);
  }
  _phaseStatus = PHASE::WAIT_DOWNLOAD_SIZE_CHECK;
  if (!_isShowDLPop || !_hasNews) return SelectDlOk();  // what was damaged is mended unasked
  StartTask(AskPlayer(total));
}

Task DataDownloadController::AskPlayer(std::uint64_t total) {
  using Question = DownloadModalController;
  SubScreen<Question> question(_isPreTutorial ? Question::PRE_TUTORIAL_PREFAB : Question::PREFAB);
  question->Set(_popTitle, _popMessage, total);
  co_await question.Result() ? SelectDlOk() : GiveUp(CallbackType::DOWNLOAD_DENIED);
}

// The app may have been killed between the last file and the check of the set's hash. Without that check the set's hash
// is never stored, and the servers believe that the old data are here.
Task DataDownloadController::ProveSets() {
  co_await ProveSet(_dlAssetManager, VeldenManager::state->AssetBundleHash);
  co_await ProveSet(_dlMasterManager, VeldenManager::state->MasterDataHash);
}
Task DataDownloadController::ProveSet(Ptr<DataDownloadManager> manager, String storedHash) {
  if (manager->downloadListInfo->hash == storedHash) co_return;
  manager->StartDownload();
  while (!manager->IsFinished() && !manager->IsError()) co_await NextFrame();
  manager->ClearError();  // the player goes on with what is here
}

void DataDownloadController::SelectDlOk() {
  std::uint64_t total = GetDownloadTotalSize(), free = Utility::GetFreeDiskSpace();
  if (total <= free) {
    _phaseStatus = PHASE::START_ASSET_DOWNLOAD;
    return Report(CallbackType::DOWNLOAD_ACCEPT);
  }
  Log::Debug(Format("空き容量不足: DataSize={0} FreeSize={1}", total, free));
  _phaseStatus = PHASE::WAIT_ERROR;
  StartTask(TellOfFullDisk(total));
}

Task DataDownloadController::TellOfFullDisk(std::uint64_t total) {
  LoadingPause question;
  auto news = Popup::Ok(
      "空き容量不足",
      "データを保存するための空き容量が不足しています。\n\nデータサイズ: " + DataDownloadUtility::GetByteString(total),
      {.yesSe = Se::SND_SYSTEM_CANCEL});
  if (co_await AnswerTo(std::move(news)) == PopupAnswer::YES) GiveUp(CallbackType::CANNOT_DOWNLOAD);
}

void DataDownloadController::GiveUp(CallbackType callbackType) {
  _dlAssetManager->InitDownloadList();
  _dlMasterManager->InitDownloadList();
  Notify(DataDownloadPlugin::EventType::DESTROY);
  isError = true;
  _phaseStatus = PHASE::FINISH;
  Report(callbackType);
}

// ---- errors

void DataDownloadController::ShowError(PHASE retryPhase) {
  _errorPrevPhaseStatus = retryPhase;
  _phaseStatus = PHASE::SHOW_ERROR;
}

void DataDownloadController::HandleError() {
  EndAskingBeside();
  Ref<DLErrorInfo> error;
  for (auto& manager : {_dlAssetManager, _dlMasterManager}) {
    if (!manager->IsError()) continue;
    manager->DeleteErrorFile();
    if (!error) error = manager->GetErrorInfo();
    manager->ClearError();
  }
  if (!error) {
    error = New<DLErrorInfo>(
        nullptr, DLErrorInfo::ERROR_CODE::OTHER, DLErrorInfo::PLACE::OTHER, "ダウンロードエラー",
        "ゲームデータのダウンロードに失敗しました。\n症状が改善のために、\n"
        "端末の電源を落とし、再起動していただいた後に、\n再度試していただけますようお願い致します。\n\n"
        "それでも症状が改善されない場合は、\nお問い合わせいただけますようお願い致します。");
    muteRetryCnt = -1;
  }
  _phaseStatus = PHASE::WAIT_ERROR;
  bool stoodStill = std::exchange(_standsStill, error->Code() == DLErrorInfo::ERROR_CODE::CONNECTION_TIMEOUT);
  bool isShown = muteRetryCnt < 0 || (stoodStill && _standsStill);
  auto tryAgain = Guard(this, [this] { _work = StartTask(TryAgain()); });
  if (_plugin && !_plugin->HandleError(error, tryAgain, isShown, this)) _awake.reset();
  if (isShown) {
    auto& shown = error->networkError;
    String text = Format("[Code]{0} [Title]{1} [Message]{2}", shown.code, shown.name, shown.message);
    WebRequestManager::LogOrderExecute({LogRequest::KpiClientFreeLog(LogRequest::FREE_LOG_ID::ERROR_DOWNLOAD, text)});
  }
  --muteRetryCnt;
}

// What has come already is not fetched again.
Task DataDownloadController::TryAgain() {
  if (_errorPrevPhaseStatus == PHASE::START_ASSET_DOWNLOAD) co_await _dlAssetManager->ChooseFilesAgain();
  if (_errorPrevPhaseStatus == PHASE::START_MASTER_DOWNLOAD) co_await _dlMasterManager->ChooseFilesAgain();
  _phaseStatus = _errorPrevPhaseStatus;
}

// ---- for callers

float DataDownloadController::GetDownloadProgress() const {
  float progress = _progressInfo.GetProgress(), before = _startupDownloadProgress;
  return static_cast<std::int32_t>(before) ? std::min(before + progress * (100 - before) / 100, 100.0f) : progress;
}

std::uint64_t DataDownloadController::GetDownloadTotalSize() const {
  std::uint64_t asset = _dlAssetManager->GetDownloadSize(), master = _dlMasterManager->GetDownloadSize();
  Log::Debug(Format("Asset:{0} Master:{1}", asset, master));
  return asset + master;
}

void DataDownloadController::StateReset() {
  _dlAssetManager->StateReset();
  _dlMasterManager->StateReset();
}

void DataDownloadController::DontDestroyMode() {
  for (GameObject* object : {&gameObject(), &_dlAssetManager->gameObject(), &_dlMasterManager->gameObject()})
    object->KeepAcrossScenes();
}

void DataDownloadController::Destroy(bool isDestroySelf) {
  for (auto& manager : {_dlAssetManager, _dlMasterManager})
    if (manager) manager->gameObject().Destroy();
  if (isDestroySelf) gameObject().Destroy();
  Notify(DataDownloadPlugin::EventType::DESTROY_IMMEDIATE);
}

void DataDownloadController::Report(CallbackType type) const {
  if (auto callback = Callback) callback(type);
}
void DataDownloadController::Notify(DataDownloadPlugin::EventType event) const {
  if (_plugin) _plugin->ProcessEvent(event, Context());
}
DataDownloadContextParam DataDownloadController::Context() const {
  return {_progressInfo, _phaseStatus == PHASE::WAIT_ASSET_DOWNLOAD || _phaseStatus == PHASE::WAIT_MASTER_DOWNLOAD};
}

}  // namespace velden
