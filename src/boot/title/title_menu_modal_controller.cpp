#include "boot/title/title_menu_modal_controller.h"

#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "boot/account/data_migrate_controller.h"
#include "boot/title/redownload_controller.h"
#include "boot/web_view_manager.h"
#include "engine/ui/canvas.h"
#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TitleMenuModalController)

void TitleMenuModalController::Initialize() {
  OnClick(_buttonClose, &TitleMenuModalController::Close);
  OnClick(_dataMigrateButton, &TitleMenuModalController::OnMigrateButtonClicked);
  OnClick(_redownloadButton, &TitleMenuModalController::OnRedownloadButtonClicked);
  OnClick(_contactButton, &TitleMenuModalController::OnSupportButtonClicked);
  ModalOpen();
}

void TitleMenuModalController::UpdateFrame() {
  VeldenModalBaseController::UpdateFrame();
  CheckBackKey();
}
void TitleMenuModalController::CheckBackKey() {
  if (!_isModal && Utility::CheckBackKeyDown() && !TouchInvalidController::IsShow()) Close();
}

void TitleMenuModalController::Close() {
  if (!_isModal) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

void TitleMenuModalController::OnModalCloseAction() {
  if (_destroyAction) _destroyAction();
  gameObject().Destroy();
}

void TitleMenuModalController::OnMigrateButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _isModal = true;
  auto* modal = _dataMigrateModal.Create();
  modal->SetDestroyAction(Guard(this, [this](bool isClose) { IsModalOff(isClose); }));
  PutAbove(*modal);
}

void TitleMenuModalController::OnRedownloadButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _isModal = true;
  auto* modal = _redownloadModal.Create();
  modal->Init(Guard(this, [this](bool isClose) { IsModalOff(isClose); }));
  PutAbove(*modal);
}

void TitleMenuModalController::PutAbove(const Component& modal) const {
  modal.gameObject().GetOrAdd<Canvas>()->sortingOrder = gameObject().GetOrAdd<Canvas>()->sortingOrder + 1;
}

void TitleMenuModalController::IsModalOff(bool isClose) {
  if (isClose) Close();
  _isModal = false;
}

void TitleMenuModalController::OnSupportButtonClicked() { StartTask(ToSupport()); }

// Logs in first where there is an account, so that the support page gets the player's id.
Task TitleMenuModalController::ToSupport() {
  if (LoadAccount()) {
    LoadingDisp::ShowMiniLoading(true);
    co_await WebRequestManager::OrderExecute(this, {AccountRequest().AccountAuthLoginRequest()},
                                             /*showErrorDialog=*/false)
        .IgnoringResult();
    LoadingDisp::HideMiniLoading();
  }
  WebViewManager::Instance()->RequestBrowser(WebViewManager::URLType::URL_SUPPORT);
}

}  // namespace velden
