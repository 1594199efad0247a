#include "boot/title/title_menu_modal.h"

#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "boot/title/repair_question_modal.h"
#include "engine/objects/templates.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "home/account/account_transfer_modal.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TitleMenuModal, "TitleMenuModalController")
VELDEN_COMPONENT(RepairQuestionModal, "RedownloadController")

void TitleMenuModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_dataMigrateButton, &TitleMenuModal::OnMigrateButtonClicked);
  OnClick(_redownloadButton, &TitleMenuModal::OnRedownloadButtonClicked);
  OnClick(_contactButton, &TitleMenuModal::OnSupportButtonClicked);
  ModalOpen();
}

Task TitleMenuModal::OnMigrateButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccountTransferModal> modal(AccountTransferModal::PREFAB);
  if (co_await modal.Result()) ModalClose();
}

Task TitleMenuModal::OnRedownloadButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!co_await AnswerOf<RepairQuestionModal>(RepairQuestionModal::PREFAB)) co_return;
  *result = true;
  ModalClose();
}

// Logs in first if there is an account, so that the support page gets the player's id.
Task TitleMenuModal::OnSupportButtonClicked() {
  if (LoadAccount()) {
    LoadingHold loading;
    co_await AccountRequest::LogIn(/*showsErrors=*/false).IgnoringResult();
  }
  WebViewManager::Instance()->ShowInBrowser(WebPageKind::URL_SUPPORT);
}

}  // namespace velden
