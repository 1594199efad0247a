#include "frame/screens/text_entry_modal.h"

#include <regex>

#include "engine/ui/player_text.h"
#include "engine/values/utf8.h"
#include "sound/se.h"

namespace velden {

char32_t TextEntryModal::ValidateInput(char32_t character) {
  bool needsSurrogates = character > 0xFFFF;
  return needsSurrogates || IsOtherSymbolOrNumber(character) || IsInvisibleCharacter(character) ? 0 : character;
}

String TextEntryModal::WithoutMarkup(const String& text) {
  std::string kept = text.str();
  for (const char* markup : {"<(/)?[bi]>", "<quad.*>", "<quad "})
    kept = std::regex_replace(kept, std::regex(markup, std::regex::icase), "");
  return kept;
}

void TextEntryModal::Initialize() {
  _inputField->SetText("");
  _inputField->characterLimit = _rules.maxLength;
  _inputField->onValidateInput = &ValidateInput;
  _inputField->onEndEdit.Add(Guard(this, [this](const String&) { OnEndEdit(); }));
  _changeButton->interactable = false;
}

void TextEntryModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  _changeButton->interactable = !IsBlankText(_inputField->Text());
}

String TextEntryModal::EnteredText() const { return CutToUtf16Units(_inputField->Text().view(), _rules.maxLength); }

void TextEntryModal::OnEndEdit() {
  _inputField->SetText(_rules.removesMarkup ? WithoutOuterBlanks(WithoutMarkup(EnteredText())) : EnteredText());
}

void TextEntryModal::OpenForChange(const String& text) {
  SetUsualCloseAction();
  OnClick(_changeButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    *result = EnteredText();
    _closeButton->onClick.Invoke();
  });
  _inputField->SetText(text);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void TextEntryModal::CloseByButton() {
  if (result->IsNull()) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
