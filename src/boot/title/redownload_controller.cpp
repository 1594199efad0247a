#include "boot/title/redownload_controller.h"

#include "basics/define.h"
#include "boot/download/data_download_controller.h"
#include "boot/title/title_scene_controller.h"
#include "engine/ui/canvas.h"
#include "frame/input/input_locks.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "master/loading.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/home/notification_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_data_utility.h"
#include "storage/assets/resource_loading.h"
#include "storage/download/download_doubt.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(RedownloadController)

namespace {

void Report(LogRequest::FREE_LOG_ID id, const String& text) {
  WebRequestManager::LogOrderExecute({LogRequest::KpiClientFreeLog(id, text)});
}
}  // namespace

void RedownloadController::Initialize() {
  SetUsualCloseAction();
  OnClick(_okButton, &RedownloadController::OnOkButtonClicked);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void RedownloadController::OnOkButtonClicked() {
  if (std::exchange(_isOk, true)) return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  try {
    DeleteAll();
    Report(LogRequest::FREE_LOG_ID::WORK_RESTORATION, "[Message]DL data deleted");
    ModalClose();
  } catch (const std::exception& error) {
    Log::Error(error.what());
    _isOk = false;
    CloseWithSound();
    ShowFailure();
  }
}

// What is known of the downloads goes first: where a file can't be deleted, the next login still looks at each of them.
void RedownloadController::DeleteAll() {
  VeldenManager::state->AssetBundleHash = VeldenManager::state->MasterDataHash = "";
  DownloadDoubt::Note();
  NotificationManager::Instance()->WithdrawAll();  // their record goes, and the next login schedules them anew
  LocalSaveManager::AllDelete(false);
  LocalSaveManager::DLDataDelete();
  ResourceDataUtility::DeleteDLAssets();
  MasterDataUtility::DeleteDLMaster();
  ResourceLoading::SwitchResourceLoadRootPath(Common::Define::LoadType::STREAMING);
}

void RedownloadController::ShowFailure() {
  Tell("ゲームデータ再ダウンロードエラー",
       "ゲームデータの再ダウンロードに失敗しました。\n症状が改善のために、\n"
       "端末の電源を落とし、再起動していただいた後に、\n再度試していただけますようお願い致します。\n\n"
       "それでも症状が改善されない場合は、\nお問い合わせいただけますようお願い致します。",
       {.okText = "閉じる", .yesSe = Popup::NOT_PLAY, .isErrorPop = true});
  Report(LogRequest::FREE_LOG_ID::ERROR_DOWNLOAD,
         "[Code]ReDownload Delete [Title] ダウンロードエラー[Message] "
         "ゲームデータの再ダウンロードに失敗しました。");
}

void RedownloadController::OnModalCloseAction() {
  if (_destroyAction) _destroyAction(_isOk);
  _isOk ? StartDownload() : gameObject().Destroy();
}

// The window stays, unseen, until the download has ended, and keeps touches from the title.
void RedownloadController::StartDownload() {
  _titleCover->SetActive(true);
  OpenList::Open(gameObject());  // below the download's own windows
  _dlController = World::Current().Find("DataDownloadController")->Get<DataDownloadController>();
  _dlController->StateReset();
  _dlController->Init(New<DataDownloadPluginNormal>(), false);
  _dlController->Callback = [download = _dlController](DataDownloadController::CallbackType type) {
    if (type == DataDownloadController::CallbackType::DOWNLOAD_ACCEPT)
      AudioCommonSystem::GetBgmMainRequest()->BgmRequest(AudioRequestDef::SndBgmMain::SND_BGM_MAIN_MENU_MAIN);
    download->Callback = {};
  };
  StartTask(DlFinishCheckCoroutine());
  AssetBundleManager::SetFlag(AssetBundleManager::SaveDataType::LOAD_WARNING, false);
}

Task RedownloadController::DlFinishCheckCoroutine() {
  while (!_dlController->IsFinished()) co_await NextFrame();
  if (auto* title = World::Current().FindOne<TitleSceneController>()) title->PlayMusic();
  if (!_dlController->IsErrorFinished()) {
    TouchInvalidController::Hide();
    co_await TellAndWait("再ダウンロード完了", "ゲームデータの再ダウンロードが完了しました。", Se::SND_SYSTEM_KETTEI,
                         {.openSe = Se::SND_SYSTEM_WINDOW_OPEN, .additionalSe = Se::SND_SYSTEM_MONEY});
  }
  _dlController->SetPhaseStatusNone();
  gameObject().Destroy();
}

}  // namespace velden
