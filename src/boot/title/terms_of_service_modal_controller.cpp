#include "boot/title/terms_of_service_modal_controller.h"

#include "basics/utility.h"
#include "frame/input/input_locks.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/popup.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TermsOfServiceModalController)

void TermsOfServiceModalController::Init(GetCoroutine getCoroutine, Action<> callback, bool isFirst) {
  _isFirst = isFirst;
  _policyButton->onClick.Clear();
  OnClick(_policyButton, [] { RequestWebView(WebViewManager::URLType::URL_POLICY); });
  _privacyButton->onClick.Clear();
  OnClick(_privacyButton, [] { RequestWebView(WebViewManager::URLType::URL_PRIVACY); });
  OnClick(_okButton, [this] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    ModalClose();
    _isOk = true;
  });
  SetUsualCloseAction();
  _getCoroutine = std::move(getCoroutine);
  _destroyAction = std::move(callback);
  _isOk = false;
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ModalOpen();
}

void TermsOfServiceModalController::ChangeUpdateText() {
  if (_titleText) _titleText->text = UPDATE_TITLE;
  if (_descriptionText) _descriptionText->text = UPDATE_DESCRIPTION;
}

void TermsOfServiceModalController::RequestWebView(WebViewManager_URLType urlType) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  WebViewManager::Instance()->RequestWebView(urlType);
}

void TermsOfServiceModalController::OnModalCloseAction() {
  constexpr std::uint32_t Agreed = 2;
  if (_isOk) {
    StartTask(_getCoroutine());
    _isFirst ? KpiLogFirstRules(Agreed) : KpiLogUpdateRules(Agreed);
  }
  if (_destroyAction) _destroyAction();
  gameObject().Destroy();
}

void TermsOfServiceModalController::KpiLogFirstRules(std::uint32_t step) {
  WebRequestManager::LogOrderExecute({LogRequest::KpiFirstRules(step)});
}
void TermsOfServiceModalController::KpiLogUpdateRules(std::uint32_t step) {
  WebRequestManager::LogOrderExecute({LogRequest::KpiUpdateRules(step)});
}

}  // namespace velden
