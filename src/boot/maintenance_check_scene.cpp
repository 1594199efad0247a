// Before the title, and after every error that leads back to it: asks whether the game's servers are open to players.
#include "api/account/account_request.h"
#include "api/system/system.h"
#include "basics/wait_objects.h"
#include "engine/platform/platform.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/screen_controller.h"
#include "frame/screens/tutorial_overlay.h"
#include "talk/player/talk_script_manager.h"

namespace velden {

class MaintenanceCheckScene : public ScreenController {
 public:
  void Setup() override;

 private:
  enum class Service { OPEN, MAINTENANCE, ENDED, UNKNOWN };
  Task WaitUntilOpen();
  TaskOf<Service> FetchState(bool isFirst);
  Task ShowMaintenancePage();
  static Task ShowFinalNotice();
  void GoToTitle();
  static void OpenTwitter() { WebViewManager::Instance()->ShowInBrowser(WebPageKind::URL_TWITTER); }

  bool _isUnderMaintenance = false;  // according to the last answer
};
VELDEN_COMPONENT(MaintenanceCheckScene, "MaintenanceCheckSceneController")

void MaintenanceCheckScene::Setup() {
  if (GameHeader::Exists()) GameHeader::Instance()->Hide();
  if (FooterMenu::Exists()) FooterMenu::Instance()->Hide();
  FadeInOut::Instance()->UncoverAtOnce();
  if (TalkScriptManager::Exists()) TalkScriptManager::Instance()->DestroyScriptPlayer();
  TutorialOverlay::Destroy();
  // A download that continued across scenes.
  if (GameObject* download = World::Current().Find("DataDownloadController")) download->Destroy();
  StartTask(WaitUntilOpen());
}

Task MaintenanceCheckScene::WaitUntilOpen() {
  constexpr float SecondsBetweenChecks = 20;
  Service service = co_await FetchState(/*isFirst=*/true);
  while (service == Service::UNKNOWN) {
    co_await NextFrame();
    service = co_await FetchState(/*isFirst=*/true);
  }
  if (service == Service::OPEN) co_return GoToTitle();
  if (service == Service::ENDED) co_return co_await ShowFinalNotice();

  StartTask(ShowMaintenancePage());
  while (service != Service::OPEN) {
    co_await WaitForSecondsRealTime(SecondsBetweenChecks);
    service = co_await FetchState(/*isFirst=*/false);
  }
  WebViewManager::Instance()->EnableCloseButton();
}

// The error codes 999 and 9999 are answers here. 9999 counts only in the first check; during maintenance the last
// successful answer remains valid.
auto MaintenanceCheckScene::FetchState(bool isFirst) -> TaskOf<Service> {
  constexpr std::int32_t UnderMaintenance = 999, HasEnded = 9999;
  LoadingHold loading(/*blocksTouches=*/false);
  auto check = AccountRequest::AskAboutMaintenance();
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({check});
  if (!outcome) co_return Service::UNKNOWN;
  if (check.Answer()) _isUnderMaintenance = check.Answer()->IsMaintenance;
  if (outcome.errorCode == UnderMaintenance) co_return Service::MAINTENANCE;
  if (outcome.errorCode == HasEnded && isFirst) co_return Service::ENDED;
  co_return _isUnderMaintenance ? Service::MAINTENANCE : Service::OPEN;
}

Task MaintenanceCheckScene::ShowMaintenancePage() {
  co_await WebViewManager::Instance()->ShowPageInPopup(WebPageKind::URL_MAINTENANCE, "メンテナンス中",
                                                       {.jumpText = "公式SNS", .onJump = OpenTwitter});
  GoToTitle();
}

Task MaintenanceCheckScene::ShowFinalNotice() {
  auto pages = WebViewManager::Instance();
  ShownWebPage notice = pages->ShowPageInPopup(WebPageKind::URL_MAINTENANCE, "お知らせ");
  pages->EnableCloseButton();
  co_await notice;
  Platform::Current().Quit();
}

void MaintenanceCheckScene::GoToTitle() { LoadScene(this, SceneName::Title, {.fades = false}); }

}  // namespace velden
