#include "boot/movie/movie_download.h"

#include "boot/download/download_question_modal.h"
#include "engine/platform/platform.h"
#include "frame/screens/sub_screen.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"

namespace velden {

VELDEN_COMPONENT(MovieDownload, "MovieDownloadController")

// The movie's bundle, and the list that is needed to find bundles.
static Array<String> MovieFiles() {
  String platform = AssetBundleManager::GetPlatformName();
  return {"movie", platform, platform + ".manifest"};
}

void MovieDownload::Created() {
  _assetDownload = gameObject().NewChild("ResourceDownloadManagerMovie")->Add<DataDownloadManager>();
  _assetDownload->SetSetting(New<DownloadSettingMovieOnly>());
}

TaskOf<bool> MovieDownload::Fetch(bool asksPlayer) {
  StayAwake awake;
  _view = New<DownloadGauge>();
  while (!co_await ChooseFiles())
    if (!co_await AskToTryAgain()) co_return false;
  if (asksPlayer && _assetDownload->GetDownloadSize() && !co_await AskPlayer()) co_return false;
  auto showProgress = [this] { _view->Update(DataDownloadUtility::ProgressOf(_assetDownload, nullptr).Percent()); };
  while (!co_await _assetDownload->Download(showProgress)) {
    do
      if (!co_await AskToTryAgain()) co_return false;
    while (!co_await _assetDownload->ChooseFilesAgain(MovieFiles()));
  }
  _view->End();
  co_return true;
}

TaskOf<bool> MovieDownload::ChooseFiles() {
  if (!co_await _assetDownload->FetchListInfo()) co_return false;
  if (MovieFiles().All([](const String& name) { return BundleFiles::IsDownloaded(name); })) co_return true;
  co_return co_await _assetDownload->FetchList() && co_await _assetDownload->PlanDownload(MovieFiles());
}

TaskOf<bool> MovieDownload::AskPlayer() {
  SubScreen<DownloadQuestionModal> question(DownloadQuestionModal::PREFAB);
  question->Open("ムービーダウンロード",
                 "オープニングムービーをダウンロードします。\n物語は、ムービーのあとに続きます。\n"
                 "キャンセルすると、タイトルに戻ります。",
                 _assetDownload->GetDownloadSize());
  co_return co_await question.Result();
}

TaskOf<bool> MovieDownload::AskToTryAgain() {
  Ref<DownloadError> error = _assetDownload->GetErrorInfo();
  _assetDownload->DeleteBadFiles();
  _assetDownload->ClearError();
  return _view->HandleError(error, /*mayTellPlayer=*/true);
}

}  // namespace velden
