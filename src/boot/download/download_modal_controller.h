// Asks before a download, and tells its size.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/modal.h"

namespace velden {

class DownloadModalController : public VeldenModalBaseController {
 public:
  void Set(const String& titleText, const String& messageText, std::uint64_t byteSize, Action<> yesFunc,
           Action<> noFunc);
  void Initialize() override {}
  void OnModalCloseAction() override;
  Action<> _destroyAction;

 private:
  void Answer(const Action<>& func);
  std::optional<LoadingPause> _question;  // until it is answered
  Layout<TextElement> _titleText{this, "_titleText"}, _messageText{this, "_messageText"};
  Layout<TextElement> _fileSizeText{this, "_fileSizeText"}, _unitText{this, "_unitText"};
  Layout<Button> _okButton{this, "_okButton"};
};

}  // namespace velden
