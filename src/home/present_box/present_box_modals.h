// The windows shown after receiving presents: what was received, or that nothing could be.
#pragma once
#include "frame/screens/modal.h"
#include "home/present_box/present_list.h"

namespace velden {

class PresentsReceivedModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }
  void Open(const OutputBoxPresentListOpen& received);

 private:
  Part<TextElement> _headerText{this, "_headerText"};
  Part<PresentList> _list{this, "_verticalController"};
};

class PresentsRefusedModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }
  void Open();

 private:
  Part<TextElement> _headerText{this, "_headerText"};
};

}  // namespace velden
