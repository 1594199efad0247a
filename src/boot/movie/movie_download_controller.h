// Fetches the opening movie before everything else, unless it is there.
#pragma once
#include "boot/download/download_plugins.h"
#include "engine/platform/platform.h"
#include "storage/download/data_download_manager.h"

namespace velden {

VELDEN_ENUM(MovieDownloadController_DOWNLOAD_PHASE, NONE, FINISH, SHOW_ERROR, WAIT_ERROR, TUTORIAL_INIT,
            TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO, TUTORIAL_WAIT_ASSET_DOWNLOAD_LIST_INFO, TUTORIAL_MOVIE_DOWNLOAD,
            TUTORIAL_MOVIE_DOWNLOAD_SHOW_POP, TUTORIAL_MOVIE_DOWNLOAD_START, TUTORIAL_MOVIE_DOWNLOAD_WAIT)

class MovieDownloadController : public Component {
 public:
  using DOWNLOAD_PHASE = MovieDownloadController_DOWNLOAD_PHASE;
  void Init(Ref<DataDownloadPlugin> plugin);
  void SetEnableShowPop(bool isEnable) { _isShowPop = isEnable; }  // false: nobody is asked
  bool IsFinished() const { return _phaseStatus == DOWNLOAD_PHASE::FINISH; }
  bool IsErrorFinished() const { return isError; }
  void SetPhaseStatusNone() { _phaseStatus = DOWNLOAD_PHASE::NONE; }
  void ForceFinish() { _phaseStatus = DOWNLOAD_PHASE::FINISH; }
  void StateReset() { _dlAssetManager->StateReset(); }
  std::uint64_t GetDownloadTotalSize() const { return _dlAssetManager->GetDownloadSize(); }
  float GetDownloadProgress() const { return _progressInfo.GetProgress(); }  // percent
  void SelectErrorOk();

  void Created() override;
  void Update() override;
  void Destroyed() override;

 private:
  void Act();
  void OnListInfo();
  void ChooseFiles();
  Task AskPlayer();
  void ShowError();
  Task TryAgain();
  void Notify(DataDownloadPlugin::EventType event) const;
  DataDownloadContextParam Context() const;

  DOWNLOAD_PHASE _phaseStatus = DOWNLOAD_PHASE::NONE;
  DOWNLOAD_PHASE _errorPrevPhaseStatus = DOWNLOAD_PHASE::TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO;
  Ptr<DataDownloadManager> _dlAssetManager;
  DataDownloadUtility::ProgressInfo _progressInfo;
  Ref<DataDownloadPlugin> _plugin;
  std::optional<StayAwake> _awake;  // until it is over
  bool isError = false, _isShowPop = true;
};

}  // namespace velden
