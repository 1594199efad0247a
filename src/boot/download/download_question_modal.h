// Asks before a download, and tells its size:
//
//   SubScreen<DownloadQuestionModal> question(DownloadQuestionModal::PREFAB);
//   question->Open(title, message, size);
//   if (co_await question.Result()) Begin();
#pragma once
#include "engine/ui/text_element.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/modal.h"

namespace velden {

class DownloadQuestionModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DownloadModal";
  static constexpr auto PreTutorialPrefab = "UI/Title/Prefab/DownloadModalPreTutorial";

  Ref<bool> result = New<bool>(false);  // the player wants it
  void Open(const String& titleText, const String& messageText, std::uint64_t byteSize);
  void Initialize() override;

 private:
  void Accept();
  void CloseByButton() override;
  std::optional<LoadingPause> _loadingPause;  // until it is answered
  Part<TextElement> _titleText{this, "_titleText"}, _messageText{this, "_messageText"};
  Part<TextElement> _fileSizeText{this, "_fileSizeText"}, _unitText{this, "_unitText"};
  Part<Button> _okButton{this, "_okButton"};
};

}  // namespace velden
