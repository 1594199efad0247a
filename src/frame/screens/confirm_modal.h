// A modal that asks: its `_okButton` says yes, its close button and the back key say no.
//
//   if (!co_await AnswerOf<SellModal>(SellModal::PREFAB, goods)) co_return;  // calls its Init(goods)
#pragma once
#include "frame/screens/modal.h"
#include "frame/screens/sub_screen.h"

namespace velden {

class ConfirmModal : public VeldenModalBaseController {
 public:
  Action<bool> OnFinishAction;  // once it has closed; true: by its OK button
  void OnModalCloseAction() override;

 protected:
  void Open();  // with its sound, and its way back

 private:
  static Task Close(Ptr<ConfirmModal> modal);
  void OnOkButtonClicked();

  Layout<Button> _okButton{this, "_okButton"};
  bool _isOk = false, _isClosing = false;
};

template <class Modal, class... Arguments>
TaskOf<bool> AnswerOf(String path, Arguments... arguments) {
  auto isOk = New<bool>(false);
  SubScreen<Modal> modal(path);
  modal->OnFinishAction = [isOk](bool flag) { *isOk = flag; };
  modal->Init(arguments...);
  co_await modal.Closed();
  co_return *isOk;
}

}  // namespace velden
