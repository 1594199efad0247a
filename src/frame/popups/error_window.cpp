// The window of an ErrorPopup, and what its buttons do.
#include "engine/platform/platform.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_opening.h"
#include "net/error_popup.h"
#include "net/request_runs.h"
#include "net/request_settings.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

struct OpenMark {  // ends with the popup's task, as when an error appears while a scene fades out
  explicit OpenMark(Ref<ErrorPopup> error) : popup(std::move(error)) {}
  OpenMark(const OpenMark&) = delete;
  ~OpenMark() { popup->isOpen = false; }
  Ref<ErrorPopup> popup;
};

Popup OpenWindow(const NetworkError& error) {
  constexpr std::int32_t DecideSound = 1;  // SND_SYSTEM_DECIDE
  String text = Format("{0}\n\nエラーコード: {1}", error.message.Replace("\\n", "\n"), error.code);
  auto ask = [&](const char* button) { return Popup::Ok(error.name, text, {.okText = button, .isError = true}); };
  switch (error.offer) {
    case ErrorOffer::RETRY:
      return ask("リトライ");
    case ErrorOffer::RETRY_OR_CANCEL:
      return Popup::YesNo(error.name, text, {.yesText = "リトライ", .noText = "キャンセル", .isError = true});
    case ErrorOffer::SUPPORT_OR_POLICY:
      return Popup::YesNo(error.name, text,
                          {.yesText = "問い合わせ", .noText = "利用規約", .noSe = DecideSound, .isError = true});
    case ErrorOffer::STORE:
      return ask("ストア");
    case ErrorOffer::OK:
    case ErrorOffer::GO_ON:
      return ask("OK");
    default:
      return ask("タイトル");
  }
}

AfterError AfterAnswer(ErrorOffer offer, PopupAnswer pressed) {
  if (pressed == PopupAnswer::NONE) return AfterError::NONE;
  switch (offer) {
    case ErrorOffer::RETRY:
    case ErrorOffer::RETRY_OR_CANCEL:
      return pressed == PopupAnswer::YES ? AfterError::RETRY : AfterError::GIVE_UP;
    case ErrorOffer::GO_ON:
      return AfterError::GO_ON;
    case ErrorOffer::TITLE:
      return AfterError::TITLE;
    default:
      return AfterError::GIVE_UP;
  }
}

void ForgetInterruptedBattle() { LocalSaveManager::Delete("battle_interruption.dat"); }

Task Ask(Ref<ErrorPopup> popup, NetworkError error) {
  OpenMark mark(popup);
  std::optional<LoadingPause> pause(std::in_place);
  Popup window = OpenWindow(error);
  PopupAnswer pressed = co_await window.Answer();
  while (error.offer == ErrorOffer::STORE && pressed != PopupAnswer::NONE) {  // it stays: this version can't go on
    Platform::Current().OpenUrl(SettingsOf<RequestSettings>().storePage);
    pressed = co_await window.Answer();
  }
  popup->answer = AfterAnswer(error.offer, pressed);
  pause.reset();
  if (popup->answer == AfterError::GO_ON) ForgetInterruptedBattle();
  co_await window.CloseAndWait();
  if (error.offer != ErrorOffer::SUPPORT_OR_POLICY) co_return;
  if (pressed == PopupAnswer::YES) WebViewManager::Instance()->ShowInBrowser(WebPageKind::URL_SUPPORT);
  if (pressed == PopupAnswer::NO) WebViewManager::Instance()->ShowPage(WebPageKind::URL_POLICY_MENU);
}

bool OpenWindowOf(const Ref<ErrorPopup>& popup, const NetworkError& error) {
  if (error.offer == ErrorOffer::NEW_TERMS) {
    popup->answer = AfterError::NEW_TERMS;
    return false;
  }
  if (error.offer == ErrorOffer::TUTORIAL_BATTLE) {
    ForgetInterruptedBattle();
    popup->answer = AfterError::TUTORIAL_BATTLE;
    return false;
  }
  World::Current().Create<Component>("ErrorPopup")->StartTask(Ask(popup, error));
  return true;
}

const DoorWay window(OpenErrorWindow, OpenWindowOf);
const DoorWay title(LeaveForTitle, [] { LoadScene(nullptr, SceneName::MaintenanceCheck, {.fades = false}); });

}  // namespace
}  // namespace velden
