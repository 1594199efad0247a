// A modal that asks: its `_okButton` says yes, its close button and the back key say no.
//
//   if (!co_await AnswerOf<SellModal>(SellModal::PREFAB, goods)) co_return;  // calls its Init(goods)
#pragma once
#include "frame/screens/modal.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"

namespace velden {

class ConfirmModal : public ModalWindow {
 public:
  Ref<bool> result = New<bool>(false);  // true: its OK button was pressed

 protected:
  void Open(std::int32_t openSe = Se::SND_SYSTEM_INFOMENU);

 private:
  void CloseByButton() override;
  void OnOkButtonClicked();

  Part<Button> _okButton{this, "_okButton"};
  bool _isClosing = false;
};

template <class Modal, class... Arguments>
TaskOf<bool> AnswerOf(String path, Arguments... arguments) {
  SubScreen<Modal> modal(path);
  modal->Init(arguments...);
  co_return co_await modal.Result();
}

}  // namespace velden
