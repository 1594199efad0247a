#include "roster/cards/voice_button.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(VoiceButton)

void VoiceButton::Set(const String& text, Marks marks) const {
  gameObject().SetActive(true);
  _titleText->text = text;
  _lock->SetActive(marks.isLocked);
  _megaphone->SetActive(marks.isSpoken);
  _unspokenMark->SetActive(!marks.isSpoken);
}

}  // namespace velden
