// The download of the game's data: first the asset bundles, then the master data. It asks the player once, looks for
// room on the device, and tries again where something fails:
//
//   _download->Init(New<DataDownloadPluginNormal>(), false);
//   _download->Callback = ...;
//   while (!_download->IsFinished()) co_await NextFrame();
//   if (_download->IsErrorFinished()) ... the player declined, or there was no room
//   _download->SetPhaseStatusNone();
#pragma once
#include "boot/download/download_plugins.h"
#include "engine/platform/platform.h"
#include "storage/download/data_download_manager.h"

namespace velden {

// Formerly with DOWNLOAD_NO_NECCESARY.
VELDEN_ENUM(DataDownloadController_CallbackType, DOWNLOAD_NOT_NECESSARY, DOWNLOAD_ACCEPT, DOWNLOAD_DENIED,
            CANNOT_DOWNLOAD, DOWNLOAD_START)
VELDEN_ENUM(DataDownloadController_DlMode, NORMAL, MASTER_ONLY, NUM)
VELDEN_ENUM(DataDownloadController_DOWNLOAD_PHASE, NONE, INIT, GET_ASSET_DOWNLOAD_LIST_INFO,
            WAIT_ASSET_DOWNLOAD_LIST_INFO, GET_ASSET_DOWNLOAD_LIST, WAIT_ASSET_DOWNLOAD_LIST, LOAD_ASSET_DOWNLOAD_LIST,
            DOWNLOAD_SIZE_CHECK, WAIT_DOWNLOAD_SIZE_CHECK, START_ASSET_DOWNLOAD, WAIT_ASSET_DOWNLOAD,
            GET_MASTER_DOWNLOAD_LIST_INFO, WAIT_MASTER_DOWNLOAD_LIST_INFO, GET_MASTER_DOWNLOAD_LIST,
            WAIT_MASTER_DOWNLOAD_LIST, LOAD_MASTER_DOWNLOAD_LIST, START_MASTER_DOWNLOAD, WAIT_MASTER_DOWNLOAD,
            INIT_RESOURCE_MANAGER, WAIT_RESOURCE_MANAGER, FINISH, SHOW_ERROR, WAIT_ERROR)

class DataDownloadController : public Component {
 public:
  using CallbackType = DataDownloadController_CallbackType;
  using DlMode = DataDownloadController_DlMode;
  using DOWNLOAD_PHASE = DataDownloadController_DOWNLOAD_PHASE;

  void Init(Ref<DataDownloadPlugin> plugin, bool isPreTutorial);
  Action<CallbackType> Callback;
  void SetEnableBeforeDLPopup(bool isEnable) { _isShowDLPop = isEnable; }  // false: nobody is asked
  void SetPopMessage(const String& title, const String& message) {
    _popTitle = title;
    _popMessage = message;
  }
  void SetStartupDownloadProgress(float progress) {
    _startupDownloadProgress = progress;
  }  // percent already done when it starts

  float GetDownloadProgress() const;  // percent
  std::uint64_t GetDownloadTotalSize() const;
  bool IsStarted() const { return _phaseStatus != DOWNLOAD_PHASE::NONE; }
  bool IsFinished() const { return _phaseStatus == DOWNLOAD_PHASE::FINISH; }
  bool IsErrorFinished() const { return isError; }
  void SetPhaseStatusNone() {
    _phaseStatus = DOWNLOAD_PHASE::NONE;
    _awake.reset();
  }
  void StateReset();
  void DontDestroyMode();  // it goes on while the scenes change
  void Destroy(bool isDestroySelf);

  void Created() override;
  void Update() override;
  void Destroyed() override { Destroy(false); }

 private:
  // One of the two downloads, with its phases.
  struct Side {
    Ptr<DataDownloadManager> manager;
    DOWNLOAD_PHASE getInfo, getList, loadList, next, start;  // each GET and START is followed by its WAIT
  };
  Side AssetSide() const;
  Side MasterSide() const;
  void Act();
  void AskForMasterInfoBeside();
  void EndAskingBeside();
  void GetMasterListInfo();
  void GetListInfo(const Side& side, const String& storedHash);
  void TakeListInfo(const Side& side, const String& storedHash, const DLListInfo& info);
  void GetList(const Side& side);
  void LoadList(const Side& side);
  bool HasFailed(const Side& side, DOWNLOAD_PHASE retryPhase);

  Task RemoveOldData();
  void DlSizeCheck();
  Task ProveSets();
  Task ProveSet(Ptr<DataDownloadManager> manager, String storedHash);
  Task AskPlayer(std::uint64_t total);
  void SelectDlOk();
  Task TellOfFullDisk(std::uint64_t total);
  void GiveUp(CallbackType callbackType);
  void ShowError(DOWNLOAD_PHASE retryPhase);
  void HandleError();
  Task TryAgain();
  void Report(CallbackType type) const;
  void Notify(DataDownloadPlugin::EventType event) const;
  DataDownloadContextParam Context() const;

  Setting<DlMode> _dlMode{this, "_dlMode", DlMode::NORMAL};

  DOWNLOAD_PHASE _phaseStatus = DOWNLOAD_PHASE::NONE, _errorPrevPhaseStatus = DOWNLOAD_PHASE::NONE;
  Ptr<DataDownloadManager> _dlAssetManager, _dlMasterManager;
  Ref<DataDownloadPlugin> _plugin;
  DataDownloadUtility::ProgressInfo _progressInfo;
  std::int32_t muteRetryCnt = 5;  // failures that are not shown; below 0: the next one is
  bool _standsStill = false;      // the last failure was a standstill: a second one is shown, too
  float _startupDownloadProgress = 0;
  bool isError = false, _isPreTutorial = false, _isShowDLPop = true;
  bool _isInDoubt = false;          // files of the known sets may be damaged
  bool _hasNews = false;            // of a set that isn't here
  bool _isMasterInfoAsked = false;  // beside the assets'
  Started _askingBeside;
  Ref<DLListInfo> _masterInfo;      // its answer, until it is taken
  std::optional<StayAwake> _awake;  // until it is over
  Started _work;                    // of a phase that takes longer than a frame
  String _popTitle = "ゲームデータ更新", _popMessage = "ゲームデータの更新を行います。";
};

}  // namespace velden
