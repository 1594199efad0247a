// What the player sees of a failure, and where each choice leads.
#include "boot/web_view_manager.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_opening.h"
#include "home/tutorial/tutorial_manager.h"
#include "net/network_error.h"
#include "net/request_settings.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using Select = WebRequestManager::ERROR_POP_SELECT;

constexpr auto InterruptedBattleFile = "battle_interruption.dat";

void Answer(Select choice, std::int32_t sound) {
  PlaySe(sound);
  WebRequestManager::state->PopupSelect = choice;
}
void AnswerAndClose(Select choice, std::int32_t sound = Se::SND_SYSTEM_KETTEI) {
  Answer(choice, sound);
  Popup::DestroyPopup([] { WebRequestManager::state->IsDisplayPopup = false; });
}

void SelectGoToTitle() { AnswerAndClose(Select::POP_SELECT_TITLE); }
void SelectOk() { AnswerAndClose(Select::POP_SELECT_OK); }
void SelectGoToSupport() { AnswerAndClose(Select::POP_SELECT_SUPPORT); }
void SelectGoToPolicy() { AnswerAndClose(Select::POP_SELECT_POLICY); }
void SelectCancel() {
  AnswerAndClose(Select::POP_SELECT_CANCEL, Se::SND_SYSTEM_CANCEL);
  TouchInvalidController::RestoreShow();
}
void SelectRetry(bool isShowMiniLoading) {
  AnswerAndClose(Select::POP_SELECT_RETRY);
  if (isShowMiniLoading) LoadingDisp::ShowMiniLoading(false);
  TouchInvalidController::RestoreShow();
}
void SelectGoToStore() {  // the popup stays: this version can't go on
  WebRequestManager::state->IsDisplayPopup = false;
  Answer(Select::POP_SELECT_STORE, Se::SND_SYSTEM_KETTEI);
  Platform::Current().OpenUrl(SettingsOf<RequestSettings>().storePage);
}
void SelectOkAndDeleteBattleInterruptionData() {
  SelectOk();
  LocalSaveManager::Delete(InterruptedBattleFile);
}

}  // namespace

void WebRequestManager::ShowErrorPopup(const String&, NetworkError error) {
  bool isShowMiniLoading = LoadingDisp::IsShowMiniLoading();
  LoadingDisp::HideMiniLoading(false);
  if (error.action == 5 || error.action == 2)
    TouchInvalidController::ForceHideBackup();  // a retry puts it back
  else
    TouchInvalidController::ForceHide();

  state->IsDisplayPopup = true;
  auto handleSilently = [](Select outcome) {
    state->IsDisplayPopup = false;
    state->PopupSelect = outcome;
  };
  String text = Format("{0}\n\nエラーコード: {1}", error.message.Replace("\\n", "\n"), error.code);
  auto ask = [&](const char* button, void (*chosen)()) {
    Popup::GeneratePopupOk(error.name, text, chosen, {.okText = button, .isErrorPop = true});
  };
  auto retry = [isShowMiniLoading] { SelectRetry(isShowMiniLoading); };

  switch (error.action) {
    case 2:
      return Popup::GeneratePopupYesNo(error.name, text, retry, SelectCancel,
                                       {.yesText = "リトライ", .noText = "キャンセル", .isErrorPop = true});
    case 3:
      if (!CheckDeleteBattleInterruptionData(error.code)) return ask("OK", SelectOk);
      if (TutorialManager::Instance()->IsEndTutorial()) {
        state->IsNetworkError = false;  // the run goes on
        return ask("OK", SelectOkAndDeleteBattleInterruptionData);
      }
      handleSilently(Select::POP_SELECT_TUTORIAL_QUEST_RESTART);
      return LocalSaveManager::Delete(InterruptedBattleFile);
    case 4:
      return ask("タイトル", SelectGoToTitle);
    case 5:
      return Popup::GeneratePopupOk(error.name, text, retry, {.okText = "リトライ", .isErrorPop = true});
    case 6:
      return ask("Playストア", SelectGoToStore);
  }
  switch (error.code) {
    case 10010:
    case 10011:
      return Popup::GeneratePopupYesNo(error.name, text, SelectGoToSupport, SelectGoToPolicy,
                                       {.yesText = "問い合わせ", .noText = "利用規約", .isErrorPop = true});
    case 10014:
      return handleSilently(Select::POP_SELECT_TERMS_OF_SERVICE);
  }
  Platform::Current().neverSleeps = false;
  ask("タイトル", SelectGoToTitle);
}

bool WebRequestManager::CheckDeleteBattleInterruptionData(std::int32_t errorCode) {
  constexpr std::int32_t others[] = {41001, 41002, 42001, 42002, 43001, 43002};
  return (errorCode >= 40001 && errorCode <= 40009) || std::ranges::count(others, errorCode);
}

Task WebRequestManager::ErrorProcessOther(Task titleBackCoroutine) {
  switch (state->PopupSelect) {
    case Select::POP_SELECT_TITLE:
      co_await titleBackCoroutine;
      LoadScene(nullptr, "MaintenanceCheck", {.fades = false});
      Log::Debug("タイトルへ遷移");
      break;
    case Select::POP_SELECT_SUPPORT:
      WebViewManager::Instance()->RequestBrowser(WebViewManager::URLType::URL_SUPPORT);
      break;
    case Select::POP_SELECT_POLICY:
      WebViewManager::Instance()->RequestWebView(WebViewManager::URLType::URL_POLICY_MENU);
      break;
    case Select::POP_SELECT_TERMS_OF_SERVICE:
      state->IsDisplayTermsOfService = true;
      break;
    case Select::POP_SELECT_TUTORIAL_QUEST_RESTART:
      state->IsTutorialQuestRestart = true;
      break;
    default:
      break;
  }
}

}  // namespace velden
