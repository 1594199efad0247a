#include "boot/movie/movie_download_controller.h"

#include "boot/download/download_modal_controller.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_data_utility.h"

namespace velden {

VELDEN_COMPONENT(MovieDownloadController)

using MoviePhase = MovieDownloadController::DOWNLOAD_PHASE;

// Its bundle, and the list by which bundles are found.
static Array<String> MovieFiles() {
  String platform = AssetBundleManager::GetPlatformName();
  return {"movie", platform, platform + ".manifest"};
}

void MovieDownloadController::Created() {
  _dlAssetManager = World::Current().Create<DataDownloadManager>("ResourceDownloadManagerMovie");
  _dlAssetManager->SetSetting(New<DownloadSettingMovieOnly>());
}

void MovieDownloadController::Destroyed() {
  if (_dlAssetManager) _dlAssetManager->gameObject().Destroy();
}

void MovieDownloadController::Init(Ref<DataDownloadPlugin> plugin) {
  _plugin = std::move(plugin);
  _phaseStatus = MoviePhase::TUTORIAL_INIT;
}

void MovieDownloadController::Update() {
  Act();
  _progressInfo = DataDownloadUtility::GetProgressInfo(_dlAssetManager, nullptr);
  if (_plugin) _plugin->Update(Context());
}

void MovieDownloadController::Act() {
  switch (_phaseStatus) {
    case MoviePhase::TUTORIAL_INIT:
      _awake.emplace();
      isError = false;
      _phaseStatus = MoviePhase::TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO;
      return Notify(DataDownloadPlugin::EventType::INIT);
    case MoviePhase::TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO:
      if (Popup::IsOpenPopup()) return;
      _phaseStatus = MoviePhase::TUTORIAL_WAIT_ASSET_DOWNLOAD_LIST_INFO;
      _dlAssetManager->GetDownloadListInfo(this, [this](const auto&) { OnListInfo(); });
      return;
    case MoviePhase::TUTORIAL_WAIT_ASSET_DOWNLOAD_LIST_INFO:
      if (!_dlAssetManager->IsError()) return;
      _errorPrevPhaseStatus = MoviePhase::TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO;
      _phaseStatus = MoviePhase::SHOW_ERROR;
      return;
    case MoviePhase::TUTORIAL_MOVIE_DOWNLOAD:
      return ChooseFiles();
    case MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_START:
      _dlAssetManager->StartDownload();
      _phaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_WAIT;
      return;
    case MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_WAIT:
      if (_dlAssetManager->IsError()) {
        _errorPrevPhaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_START;
        _phaseStatus = MoviePhase::SHOW_ERROR;
      } else if (_dlAssetManager->IsFinished()) {
        Notify(DataDownloadPlugin::EventType::DESTROY);
        _phaseStatus = MoviePhase::FINISH;
      }
      return;
    case MoviePhase::SHOW_ERROR:
      return ShowError();
    case MoviePhase::FINISH:
      return _awake.reset();
    default:
      return;
  }
}

void MovieDownloadController::OnListInfo() {
  if (MovieFiles().All([](const String& name) { return ResourceDataUtility::IsAssetExist(name); })) {
    Notify(DataDownloadPlugin::EventType::DESTROY);
    _phaseStatus = MoviePhase::FINISH;
  } else {
    _dlAssetManager->GetDownloadList(this, [this] { _phaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD; });
  }
}

void MovieDownloadController::ChooseFiles() {
  _errorPrevPhaseStatus = MoviePhase::TUTORIAL_GET_ASSET_DOWNLOAD_LIST_INFO;
  if (Popup::IsOpenPopup()) return;
  _phaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_SHOW_POP;
  auto decide = [this](bool isLoaded) {
    if (!isLoaded)
      _phaseStatus = MoviePhase::SHOW_ERROR;
    else if (_isShowPop && GetDownloadTotalSize())
      StartTask(AskPlayer());
    else
      _phaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_START;
  };
  StartTask(_dlAssetManager->LoadLists(decide, MovieFiles()));
}

Task MovieDownloadController::AskPlayer() {
  SubScreen<DownloadModalController> question(DownloadModalController::PREFAB);
  question->Set("ムービーダウンロード",
                "オープニングムービーをダウンロードします。\n物語は、ムービーのあとに続きます。\n"
                "キャンセルすると、タイトルに戻ります。",
                GetDownloadTotalSize());
  if (co_await question.Result())
    _phaseStatus = MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_START;
  else
    LoadScene(nullptr, SceneName::MaintenanceCheck);
}

void MovieDownloadController::ShowError() {
  Ref<DLErrorInfo> error = _dlAssetManager->GetErrorInfo();
  if (error) {
    _dlAssetManager->DeleteErrorFile();
    _dlAssetManager->ClearError();
  }
  _phaseStatus = MoviePhase::WAIT_ERROR;
  auto retry = Guard(this, [this] { StartTask(TryAgain()); });
  if (_plugin) _plugin->HandleError(error, retry, true, nullptr);
}

Task MovieDownloadController::TryAgain() {
  if (_errorPrevPhaseStatus == MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_START) co_await _dlAssetManager->ChooseFilesAgain();
  _phaseStatus = _errorPrevPhaseStatus;
}

void MovieDownloadController::SelectErrorOk() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  _dlAssetManager->InitDownloadList();
  Notify(DataDownloadPlugin::EventType::DESTROY);
  isError = true;
  _phaseStatus = MoviePhase::FINISH;
}

void MovieDownloadController::Notify(DataDownloadPlugin::EventType event) const {
  if (_plugin) _plugin->ProcessEvent(event, Context());
}
DataDownloadContextParam MovieDownloadController::Context() const {
  return {_progressInfo, _phaseStatus == MoviePhase::TUTORIAL_MOVIE_DOWNLOAD_WAIT};
}

}  // namespace velden
