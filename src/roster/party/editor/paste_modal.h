// Asks whether to paste one party over another.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class PartyPasteModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyPasteModal";

  Ref<bool> result = New<bool>(false);  // true if the player agreed
  void Open(const String& copyFromPartyName, const String& copyToPartyName);

 private:
  void OnPasteButtonClicked();
  void CloseByButton() override;

  Part<TextElement> _copyFromPartyNameText{this, "_copyFromPartyNameText"};
  Part<TextElement> _copyToPartyNameText{this, "_copyToPartyNameText"};
  Part<Button> _pasteButton{this, "_pasteButton"};
};

}  // namespace velden
