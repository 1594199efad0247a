// From the touch on the title to the scene "Loading".
#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "boot/frame_rate_meter.h"
#include "boot/resolution_chooser.h"
#include "boot/title/terms_of_service_modal.h"
#include "boot/title/title_scene.h"
#include "engine/platform/platform.h"
#include "frame/platform/analytics.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/resources/message.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_manager.h"
#include "home/account/account_transfer_modal.h"
#include "net/connection.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"
#include "storage/download/damaged_download_mark.h"

namespace velden {

namespace {
// Below DownloadStep the game runs on the shipped set; up to LastBackgroundStep a background download is offered.
constexpr std::uint32_t DownloadStep = 1200, LastBackgroundStep = 1099;

}  // namespace

// ---- the touch

Task TitleScene::OnTouched() {
  constexpr std::int32_t Start = 1001;
  if (!_isTitleReady) co_return;
  if (_soundPlayer) _soundPlayer->Request(Start);
  if (LoadAccount()) co_return co_await BeginLogin();
  if (IsAccountUnreadable())
    StartTask(TellOfUnreadableAccount());
  else
    StartTask(AskNewPlayer());
}

Task TitleScene::TellOfUnreadableAccount() {
  constexpr auto Text =
      "この端末のアカウント情報が破損しており、\n読み込むことができませんでした。\n\n"
      "データ引き継ぎを行うと、\nこれまでのデータで再開できます。\n\n"
      "引き継ぎコードをお持ちでない場合は、\nメニューの「お問い合わせ」をご利用ください。\n\n"
      "「新しく始める」を選ぶと、この端末の\nこれまでのデータは使えなくなります。";
  auto answer = co_await AnswerTo(Popup::YesNoCancel(
      "アカウント情報の破損", Text, {.yesText = "データ引き継ぎ", .noText = "新しく始める", .isError = true}));
  if (answer == PopupAnswer::NO) co_await AskNewPlayer();
  if (answer != PopupAnswer::YES) co_return;
  SubScreen<AccountTransferModal> modal(AccountTransferModal::PREFAB);
  co_await modal.Closed();
}

Task TitleScene::AskNewPlayer() {
  if (co_await AnswerOf<TermsOfServiceModal>(TermsOfServiceModal::PREFAB, /*isFirst=*/true)) co_await BeginLogin();
}

Task TitleScene::BeginLogin() {
  if (!_isTitleReady || !_login.IsOver()) co_return;
  _login = StartTask(LogIn());
  co_await _login;
}

// ---- the login

Task TitleScene::LogIn() {
  LoadingHold loading;  // questions pause it

  AccountRequest account;
  bool isNewAccount = !LoadAccount();
  if (isNewAccount) {
    if (!co_await WebRequestManager::RunInOrder({account.Register()})) co_return PlayMusic();
  }
  if (!co_await AccountRequest::LogIn()) co_return PlayMusic();
  AnalyticsManager::Instance()->LogEvent(TrackedEvent::LOGIN_SUCCESS);

  RunOutcome terms = co_await WebRequestManager::RunInOrder({account.AskAboutTerms()});
  if (!terms && (terms.after != AfterError::NEW_TERMS || !co_await AskForNewTerms())) co_return PlayMusic();

  bool isReady = true;
  if (std::uint32_t step = TutorialManager::Instance()->GetTutorialStep(); step >= DownloadStep) {
    isReady = co_await DownloadAll();
  } else {
    UseShippedData();
    if (step <= LastBackgroundStep) isReady = co_await DownloadBehindTutorial();
  }
  if (!isReady) co_return PlayMusic();

  co_await MeasureDevice();  // with the shipped riders, among whom a raid's answer would miss newer ones
  auto openBattles = NewOpenBattles();
  StartedTask asked = StartTask(FetchOpenBattles(openBattles));
  co_await LoadSharedAssets();
  co_await asked;
  if (!co_await GoOnWithAnswer(openBattles)) co_return;
  if (DamagedDownloadMark::Exists() &&
      TutorialManager::Instance()->GetTutorialStep() >= DownloadStep) {  // damage was just found
    if (!co_await DownloadAll()) co_return PlayMusic();
    co_await LoadSharedAssets();
  }
  co_await TellWarnings();
  co_await TakeUpOpenBattle(openBattles, isNewAccount);
}

void TitleScene::GoToLoading() { LoadScene(this, SceneName::Loading, {.fades = false}); }

// ---- changed terms

TaskOf<bool> TitleScene::AskForNewTerms() {
  std::optional<LoadingPause> question(std::in_place);
  if (!co_await AnswerOf<TermsOfServiceModal>(TermsOfServiceModal::PREFAB, /*isFirst=*/false)) co_return false;
  question.reset();
  co_await WebRequestManager::RunInOrder({AccountRequest::AgreeToTerms()}).IgnoringResult();
  co_return true;
}

// ---- the game's data

TaskOf<bool> TitleScene::DownloadAll() {
  LoadingPause gauge;  // the gauge replaces the loading indicator
  TouchBlock block;
  DownloadPlan plan = co_await _dataDownload->Prepare(New<DownloadGauge>());
  if (plan != DownloadPlan::ACCEPTED) co_return plan == DownloadPlan::NOT_NECESSARY;
  Audio::MainMusicPlayer()->PlayMusic(SoundNumbers::SndBgmMain::SND_BGM_MAIN_MENU_MAIN);
  co_return co_await _dataDownload->Fetch();
}

void TitleScene::UseShippedData() {
  for (String* hash : {&Connection::state->assetBundleHash, &Connection::state->masterDataHash})
    *hash = Common::Define::TutorialDataHash;
  for (const char* key : {"AssetBundleHash", "MasterDataHash"})
    Platform::Current().crashReports.SetKey(key, Common::Define::TutorialDataHash);
}

// The tutorial begins while the data is downloaded, or without it.
TaskOf<bool> TitleScene::DownloadBehindTutorial() {
  if (_hasAnsweredDownload) co_return true;
  DownloadPlan plan = co_await _dataDownload->Prepare(
      New<DownloadBanner>("ダウンロード中"),
      {.title = "ゲームデータダウンロード",
       .message = "チュートリアルをプレイしながら、\nゲームデータのダウンロードを行います。\n"
                  "※端末によっては、動作が重くなる可能性がございます。",
       .isPreTutorial = true});
  if (plan == DownloadPlan::FAILED) co_return false;
  if (plan == DownloadPlan::ACCEPTED) _dataDownload->FetchInBackground();
  bool isLoaded = plan == DownloadPlan::ACCEPTED || plan == DownloadPlan::NOT_NECESSARY;
  WebRequestManager::SendLogs({LogRequest::KpiBackgroundDownload(isLoaded)});
  _hasAnsweredDownload = plan != DownloadPlan::NO_ROOM;
  co_return _hasAnsweredDownload;
}

// ---- what the game needs from here on

Task TitleScene::MeasureDevice() {
  if (EcoPerformanceManager::Instance()->IsDeviceMeasured()) co_return;
  Ptr<ResolutionChooser> chooser = World::Current().Create<ResolutionChooser>("TerminalSpecChekcer");
  chooser->gameObject().Add<FrameRateMeter>();
  ResourceLoading::SwitchSource(ContentSource::SHIPPED);
  co_await chooser->StartTask(chooser->MeasureAndChoose());
}

Task TitleScene::LoadSharedAssets() {
  ResourceManager::Instance()->UnloadAllAssetBundles();
  TutorialOverlay::ChooseDataByStep();
  co_await TutorialOverlay::Load();
  auto tips = co_await ResourceLoading::Load<TemplateFile>("UI/Tips/Prefab/TipsLoading", LifeSpan::FOREVER);
  if (tips) LoadingIndicators::InstallTips(*tips);
  co_await Message::LoadSheets(this);
  Audio::GetAudioManager()->LoadSceneMusic();
}

}  // namespace velden
