#include "boot/download/download_modal_controller.h"

#include "boot/download/download_utility.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DownloadModalController)

void DownloadModalController::Set(const String& titleText, const String& messageText, std::uint64_t byteSize,
                                  Action<> yesFunc, Action<> noFunc) {
  auto size = DataDownloadUtility::RoundSize(byteSize);
  _titleText->text = titleText;
  _messageText->text = messageText;
  _fileSizeText->text = size.number;
  _unitText->text = size.unit;
  OnClick(_okButton, [this, yesFunc] { Answer(yesFunc); });
  OnClick(_buttonClose, [this, noFunc] { Answer(noFunc); });
  OpenList::Of(gameObject()).way = PressesOneOf({_buttonClose});
  _question.emplace();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void DownloadModalController::Answer(const Action<>& func) {
  if (!_question) return;
  _question.reset();
  func();
  ModalClose();
}

void DownloadModalController::OnModalCloseAction() {
  if (_destroyAction) _destroyAction();
  gameObject().Destroy();
}

}  // namespace velden
