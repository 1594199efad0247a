#include "boot/title/title_menu_modal_controller.h"

#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "boot/title/repair_question_modal.h"
#include "engine/objects/templates.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "home/account/data_migrate_controller.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TitleMenuModalController)
VELDEN_COMPONENT(RepairQuestionModal, "RedownloadController")

void TitleMenuModalController::Initialize() {
  SetUsualCloseAction();
  OnClick(_dataMigrateButton, &TitleMenuModalController::OnMigrateButtonClicked);
  OnClick(_redownloadButton, &TitleMenuModalController::OnRedownloadButtonClicked);
  OnClick(_contactButton, &TitleMenuModalController::OnSupportButtonClicked);
  ModalOpen();
}

Task TitleMenuModalController::OnMigrateButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<DataMigrateController> modal(DataMigrateController::PREFAB);
  if (co_await modal.Result()) ModalClose();
}

Task TitleMenuModalController::OnRedownloadButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!co_await AnswerOf<RepairQuestionModal>(RepairQuestionModal::PREFAB)) co_return;
  *result = true;
  ModalClose();
}

// Logs in first where there is an account, so that the support page gets the player's id.
Task TitleMenuModalController::OnSupportButtonClicked() {
  if (LoadAccount()) {
    LoadingHold loading;
    co_await AccountRequest::LogIn(/*showsErrors=*/false).IgnoringResult();
  }
  WebViewManager::Instance()->ShowInBrowser(WebViewManager::URLType::URL_SUPPORT);
}

}  // namespace velden
