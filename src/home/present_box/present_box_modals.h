// The windows that follow a receive: what has come, or that nothing could.
#pragma once
#include "frame/screens/modal.h"
#include "home/present_box/present_list.h"

namespace velden {

class PresentBoxGetModalController : public VeldenModalBaseController {
 public:
  void Initialize() override { SetUsualCloseAction(); }
  void Open(const OutputBoxPresentListOpen& received);

 private:
  Part<TextElement> _headerText{this, "_headerText"};
  Part<PresentBoxVerticalViewController> _verticalController{this, "_verticalController"};
};

class PresentBoxCantGetModalController : public VeldenModalBaseController {
 public:
  void Initialize() override { SetUsualCloseAction(); }
  void Open();

 private:
  Part<TextElement> _headerText{this, "_headerText"};
};

}  // namespace velden
