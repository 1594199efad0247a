// Asks whether one party shall be pasted over another.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class PartyPasteModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyPasteModal";

  Ref<bool> result = New<bool>(false);  // true: it shall
  void Open(const String& copyFromPartyName, const String& copyToPartyName);

 private:
  void OnPasteButtonClicked();
  void CloseByButton() override;

  Part<TextElement> _copyFromPartyNameText{this, "_copyFromPartyNameText"};
  Part<TextElement> _copyToPartyNameText{this, "_copyToPartyNameText"};
  Part<Button> _pasteButton{this, "_pasteButton"};
};

}  // namespace velden
