#include "players/profile/profile_modals.h"

#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ProfileMessageModal, "UserProfileMessageEditController")
VELDEN_COMPONENT(UserIdModal, "UserIDConfirmationModalController")

void CopyShownText(const TextElement& shown) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Platform::Current().SetClipboardText(shown.text);
}

void UserIdModal::Initialize() {
  PlainModal::Initialize();
  OnClick(_gameIdCopyButton, [this] { CopyShownText(*_gameIdLabel); });
}

void UserIdModal::Open(const String& gameId) {
  _gameIdLabel->text = gameId;
  PlainModal::Open(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden
