// The small windows of the player's own profile: his comment to edit, and his game id to note.
#pragma once
#include "frame/screens/text_entry_modal.h"

namespace velden {

class ProfileMessageModal : public TextEntryModal {
 public:
  static constexpr int MessageLengthMax = 60;
  ProfileMessageModal() : TextEntryModal({.maxLength = MessageLengthMax}) {}

  using TextEntryModal::OpenForChange;
};

class UserIdModal : public PlainModal {
 public:
  void Open(const String& gameId);
  void Initialize() override;

 private:
  Part<Button> _gameIdCopyButton{this, "_gameIdCopyButton"};
  Part<TextElement> _gameIdLabel{this, "gameIdLabel"};
};

void CopyShownText(const TextElement& shown);  // to the clipboard, with a button's sound

}  // namespace velden
