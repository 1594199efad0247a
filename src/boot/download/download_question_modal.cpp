#include "boot/download/download_question_modal.h"

#include "boot/download/download_utility.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DownloadQuestionModal, "DownloadModalController")

void DownloadQuestionModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_okButton, &DownloadQuestionModal::Accept);
}

void DownloadQuestionModal::Open(const String& titleText, const String& messageText, std::uint64_t byteSize) {
  auto size = DataDownloadUtility::RoundSize(byteSize);
  _titleText->text = titleText;
  _messageText->text = messageText;
  _fileSizeText->text = size.number;
  _unitText->text = size.unit;
  _loadingPause.emplace();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void DownloadQuestionModal::Accept() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = true;
  _loadingPause.reset();
  ModalClose();
}

void DownloadQuestionModal::CloseByButton() {
  _loadingPause.reset();
  ModalWindow::CloseByButton();
}

}  // namespace velden
